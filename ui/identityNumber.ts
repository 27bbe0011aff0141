import { today } from './time'

/** Six digits of the region, the day of birth, three more digits and one to check by, which may be an X. */
export const isIdentityNumber = (text: string) =>
  /^[1-9]\d{5}(19|20)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/.test(text)

/** Counted by the year of birth alone. */
export const isSixteen = (text: string) => today().year() - Number(text.slice(6, 10)) >= 16
