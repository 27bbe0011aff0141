/** What people like in a number, the best first. Equal letters stand for equal digits. */
const patterns = [
  // AAA and longer
  /(\d)\1{2,}/,
  // AABB
  /(\d)\1(?!\1)(\d)\2/,
  // ABAB
  /(\d)(?!\1)(\d)\1\2/,
  // ABBA
  /(\d)(?!\1)(\d)\2\1/,
  // AB, any digit, BA
  /(\d)(?!\1)(\d)\d\2\1/,
  // ABAA and longer
  /(\d)(?!\1)\d\1{2,}/,
  // A pair, up to where its digit comes again
  /(\d)\1(?:(?!\1)\d)*/,
  // Three or four that count up
  /0123?|1234?|2345?|3456?|4567?|5678?|6789?|789/,
]

/** A number in three parts, of which the middle one is what people like in it. */
export function luckyPart(mobile: string) {
  const found = patterns.map(pattern => pattern.exec(mobile)).find(Boolean)
  if (!found) return [mobile, '', '']
  const end = found.index + found[0].length
  return [mobile.slice(0, found.index), found[0], mobile.slice(end)]
}
