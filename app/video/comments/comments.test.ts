import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getDateDiff } from './comments'

const now = new Date(2026, 4, 20, 12).getTime()
beforeEach(() => void vi.useFakeTimers({ now, toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())

const SECOND = 1000
const DAY = 86_400 * SECOND

test.each([
  [now + SECOND, '不久前'],
  [now - 59 * SECOND, '刚刚'],
  [(now - 7200 * SECOND) / SECOND, '2小时前'],
  [now - 7 * DAY, '1周前'],
  [now - 29 * DAY, '4周前'],
  [now - 120 * DAY, '4月前'],
  [now - 121 * DAY, '2026年01月19日'],
])('what was written at %d was written %s', (time, text) => expect(getDateDiff(time)).toBe(text))
