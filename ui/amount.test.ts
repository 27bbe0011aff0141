/*
 * Checks how typed text becomes a sum, with two decimals and with none, and how amounts are
 * written for reading.
 */
import { expect, test } from 'vitest'
import { amountIn, inYuan } from './amount'

// Zeros beyond the allowed decimals are dropped, other digits there refuse the text: "12.340"
// gives "12.34", "12.345" gives nothing.
test.each([
  ['10.5', '10.5', ''],
  ['100.00', '100.00', '100'],
  ['007', '7', '7'],
  ['0', '0', '0'],
  ['.50', '0.50', ''],
  ['10.', '10', '10'],
  ['12.340', '12.34', ''],
  ['12.345', '', ''],
  ['1,500', '', ''],
  ['1.2.3', '', ''],
  ['¥8', '', ''],
  ['.', '', ''],
  ['', '', ''],
])('"%s" is the sum "%s", and in whole yuan "%s"', (text, sum, whole) =>
  expect([amountIn(text), amountIn(text, 0)]).toEqual([sum, whole]),
)

test.each([
  ['32.90', '¥32.90'],
  ['39', '¥39'],
  ['100-400', '¥100-400'],
  [35.5, '¥35.5'],
  [0.1 + 0.2, '¥0.3'],
  [undefined, '¥-'],
])('%s yuan are written %s', (amount, written) => expect(inYuan(amount)).toBe(written))
