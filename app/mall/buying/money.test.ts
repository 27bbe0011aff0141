/*
 * Checks the way from yuan to whole cents and back, and sums to the cent.
 */
import { expect, test } from 'vitest'
import { centsOf, sumYuan, yuanOf } from './money'

// 1.236 becomes 123.6 and is cut to 123; '-' becomes NaN, which falls back to 0.
test.each([
  ['1.15', '1.15'],
  [1.236, '1.23'],
  [1.2, '1.20'],
  [0.29, '0.29'],
  ['12345678.99', '12345678.99'],
  ['-', '0.00'],
])('%s has the whole cents %s', (amount, text) => expect(yuanOf(centsOf(amount))).toBe(text))

test('sums are right to the cent', () => {
  expect(sumYuan(['10.10', 20.2])).toBe('30.30')
  expect(sumYuan(Array<string>(10).fill('0.10'))).toBe('1.00')
  expect(sumYuan([])).toBe('0.00')
})
