import { UNKNOWN } from './numbers'

/** An amount as its back end writes it: "¥32.90", "¥39", "¥100-400". A number has no zeros behind, whatever its sum came from. */
export const inYuan = (amount: number | string = UNKNOWN) => `¥${typeof amount === 'number' ? Number(amount.toFixed(2)) : amount}`

/**
 * The sum that a text names, as back ends take it. The empty text when it names none, or one with more decimals: what
 * somebody typed never becomes another sum.
 */
export function amountIn(text: string, decimals = 2) {
  const [, whole, part = ''] = /^0*(\d*)(?:\.(\d*))?$/.exec(text.trim()) ?? []
  if (!/\d/.test(text) || whole === undefined || /[1-9]/.test(part.slice(decimals))) return ''
  return [whole || '0', part.slice(0, decimals)].filter(Boolean).join('.')
}
