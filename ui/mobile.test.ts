/*
 * Checks what the phone fields make of typed or pasted numbers.
 */
import { expect, test } from 'vitest'
import { mobileInput, phoneInput } from './mobile'

test.each(['13800000001', '+86 138 0000 0001', '0086-138-0000-0001'])('"%s" is a number', text => {
  expect(mobileInput.formatter(text)).toBe('13800000001')
  expect(phoneInput.formatter(text)).toBe('13800000001')
})

// Cut to eleven digits it would pass as 13911234567.
test("a number with a digit too many stays so, as cut it would be somebody else's", () =>
  expect(mobileInput.formatter('139112345678')).toBe('139112345678'))

// Its digits make no mobile number, so the text comes back with its signs.
test('a landline stays as it is typed', () => expect(phoneInput.formatter('0571-8600 0001')).toBe('0571-8600 0001'))
