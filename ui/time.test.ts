/*
 * Checks that `timeText` and `momentOf` read the same moment from different notations, and that
 * empty, zero or wordy input gives no text.
 */
import { expect, test } from 'vitest'
import { momentOf, timeText } from './time'

/**
 * Month 0 is January; 01:05 in UTC is 09:05 in China.
 */
const seconds = Date.UTC(2024, 0, 31, 1, 5) / 1000

test.each([
  [seconds * 1000, '2024-01-31 09:05'],
  [seconds, '2024-01-31 09:05'],
  [`${seconds}`, '2024-01-31 09:05'],
  ['2024-01-31', '2024-01-31 00:00'],
  ['2024-01-31 09:05:00', '2024-01-31 09:05'],
  ['2024-01-31T01:05:00Z', '2024-01-31 09:05'],
  ['', ''],
  ['0', ''],
  ['待定', ''],
])('%j reads "%s" in China', (time, text) => {
  expect(timeText(time, 'YYYY-MM-DD HH:mm')).toBe(text)
})

test('a time without a zone counts from China, wherever the phone is', () => {
  expect(momentOf('2024-01-31 09:05:00').unix()).toBe(seconds)
})
