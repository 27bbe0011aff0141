/** Eleven digits, the first 1 and the second 3 to 9. */
export const isMobile = (text: string) => /^1[3-9]\d{9}$/.test(text)

/** Hides the middle of the first mobile number in a text; numbers of other kinds are no secret. */
export const maskMobile = (text: string) => text.replace(/(\d{3})\d{4}(\d{4})/, '$1****$2')

/**
 * What makes a field one for a phone number. Phones offer, and users paste, numbers with blanks and the country's code,
 * which a `maxlength` would cut at the wrong end.
 */
export const mobileInput = {
  type: 'tel',
  autocomplete: 'tel-national',
  formatter: (text: string) =>
    text
      .replace(/\D/g, '')
      .replace(/^(00)?86/, '')
      .slice(0, 11),
} as const
