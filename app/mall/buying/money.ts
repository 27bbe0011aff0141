/** An amount in whole cents. Further decimals are cut off, and 1.15 is 115, though 1.15 * 100 is a little less. */
export const centsOf = (yuan: number | string) => Math.trunc(Number((Number(yuan) * 100).toFixed(4))) || 0

/** Cents as people read them, such as 19.80. */
export const yuanOf = (cents: number) => (cents / 100).toFixed(2)

/** Adds amounts in yuan to the cent. */
export const sumYuan = (amounts: (number | string)[]) => yuanOf(amounts.reduce<number>((sum, amount) => sum + centsOf(amount), 0))
