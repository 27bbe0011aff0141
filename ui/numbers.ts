/** Stands where a number could not be had, which is not nought. */
export const UNKNOWN = '-'

const units = [
  { size: 10_000_000, unit: 'kw' },
  { size: 10_000, unit: 'w' },
  { size: 1000, unit: 'k' },
]

/** A large count as people write it: 1.2k, 3.5w, 1.2kw. */
export function formatCharCount(count?: number) {
  if (count === undefined) return UNKNOWN
  const unit = units.find(({ size }) => count >= size)
  return unit ? `${(count / unit.size).toFixed(1)}${unit.unit}` : String(count)
}

/** A count as a badge shows it. */
export const badgeOf = (count: number) => (count > 99 ? '99+' : String(count || ''))

/** Hides the middle of the first long number in a text, a phone number mostly; bank cards keep six digits in front. */
export const maskNumber = (text = '', front = 3) => text.replace(new RegExp(`(\\d{${front}})\\d*?(?=\\d{4}(?!\\d))`), '$1****')

const sizes = [
  { size: 2 ** 30, unit: 'GB' },
  { size: 2 ** 20, unit: 'MB' },
  { size: 2 ** 10, unit: 'KB' },
]

/** The size of a file as people read it. */
export function formatBytes(bytes: number) {
  const found = sizes.find(({ size }) => bytes >= size)
  return found ? `${(bytes / found.size).toFixed(2)}${found.unit}` : `${bytes}B`
}
