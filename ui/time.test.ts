import { expect, test } from 'vitest'
import { timeText } from './time'

test.each([
  [new Date(2024, 0, 31, 9, 5).getTime(), '2024-01-31 09:05'],
  [new Date(2024, 0, 31, 9, 5).getTime() / 1000, '2024-01-31 09:05'],
  [`${new Date(2024, 0, 31, 9, 5).getTime() / 1000}`, '2024-01-31 09:05'],
  ['2024-01-31', '2024-01-31 00:00'],
  ['2024-01-31 09:05:00', '2024-01-31 09:05'],
  ['', ''],
  ['待定', ''],
])('%j reads "%s"', (time, text) => {
  expect(timeText(time, 'YYYY-MM-DD HH:mm')).toBe(text)
})
