import { UNKNOWN } from './numbers'

/** An amount as it is written everywhere: "¥32.90". A text may name a range, or tell that the amount isn't known. */
export const inYuan = (amount: number | string = UNKNOWN) =>
  `¥${String(amount).replace(/\d+(\.\d+)?/g, number => Number(number).toFixed(2))}`

/**
 * The sum that a text names, as back ends take it. The empty text when it names none, or one with more decimals: what
 * somebody typed never becomes another sum.
 */
export function amountIn(text: string, decimals = 2) {
  const [, whole, part = ''] = /^0*(\d*)(?:\.(\d*))?$/.exec(text.trim()) ?? []
  if (!/\d/.test(text) || whole === undefined || /[1-9]/.test(part.slice(decimals))) return ''
  return [whole || '0', part.slice(0, decimals)].filter(Boolean).join('.')
}
