import { today } from './time'

/** Six digits of the region, the day of birth, three more digits and one to check by, which may be an X. */
export const isIdentityNumber = (text: string) =>
  /^[1-9]\d{5}(19|20)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/.test(text)

/** Counted by the year of birth alone. */
export const isSixteen = (text: string) => today().year() - Number(text.slice(6, 10)) >= 16

/** What makes a field one for such a number. Users paste it with blanks, of which a `maxlength` would cut the end. */
export const identityInput = { formatter: (text: string) => text.replace(/\s/g, '') }
