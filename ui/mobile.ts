/** Eleven digits, the first 1 and the second 3 to 9. */
export const isMobile = (text: string) => /^1[3-9]\d{9}$/.test(text)

/** Hides the middle of the first mobile number in a text; numbers of other kinds are no secret. */
export const maskMobile = (text = '') => text.replace(/(\d{3})\d{4}(\d{4})/, '$1****$2')

/** A number without blanks, signs and the country's code. */
export const plainNumber = (text: string) => text.replace(/\D/g, '').replace(/^(00)?86/, '')

/**
 * What makes a field one for a phone number. Phones offer, and users paste, numbers with blanks and the country's code,
 * which a `maxlength` would cut at the wrong end.
 */
export const mobileInput = {
  type: 'tel',
  autocomplete: 'tel-national',
  formatter: plainNumber,
} as const

/** The same where landlines are taken too, which stay as they are typed. */
export const phoneInput = {
  type: 'tel',
  autocomplete: 'tel',
  formatter(text: string) {
    const mobile = mobileInput.formatter(text)
    return isMobile(mobile) ? mobile : text
  },
} as const
