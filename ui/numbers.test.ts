/*
 * Checks the short forms of counts and file sizes, and the hiding of long numbers.
 */
import { expect, test } from 'vitest'
import { formatBytes, formatCharCount, maskNumber } from './numbers'

// The largest unit that fits is taken, so 10,000 is 1.0w and not 10.0k.
test.each([
  [999, '999'],
  [1250, '1.3k'],
  [10_000, '1.0w'],
  [12_000_000, '1.2kw'],
])('%d people read %s', (count, text) => {
  expect(formatCharCount(count)).toBe(text)
})

// Seven digits are just enough for three in front and four behind; six are left alone.
test.each([
  ['会员13800000001到店，备用13900000002', 3, '会员138****0001到店，备用13900000002'],
  ['6222020200001234567', 6, '622202****4567'],
  ['8886666', 3, '888****6666'],
  ['分机123456', 3, '分机123456'],
])('of %s only the ends can be read', (text, front, masked) => {
  expect(maskNumber(text, front)).toBe(masked)
})

test.each([
  [1023, '1023B'],
  [1024, '1.00KB'],
  [3.5 * 2 ** 20, '3.50MB'],
])('%d bytes read %s', (bytes, text) => {
  expect(formatBytes(bytes)).toBe(text)
})
