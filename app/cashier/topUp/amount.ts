/** An amount in yuan as it is typed: digits and one ".", with two digits after it at most. */
export function clearNoNum(typed: string) {
  if (typed === '.') return '0.'
  const [whole = '', ...rest] = typed
    .replace(/[^\d.]/g, '')
    .replace(/^\./, '')
    .split('.')
  if (rest.length) return `${whole}.${rest.join('').slice(0, 2)}`
  return whole && String(Number(whole))
}
