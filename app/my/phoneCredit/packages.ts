import { parseJson } from '../../../host/text'

/** Credit for a phone number, as its carrier offers it. */
export interface TopUpPackage {
  id: number | string
  name: string
  /** What it holds, a text a line. */
  details: string[]
}

/** The details come as the JSON text of a list; what is none says nothing. */
export function readPackage({ details, ...rest }: Omit<TopUpPackage, 'details'> & { details: string }): TopUpPackage {
  const lines = parseJson<unknown>(details)
  return { ...rest, details: Array.isArray(lines) ? lines.map(String) : [] }
}

/** Takes a short line as long as any other that fits the card's width. */
const SHORT = 10
const heightOf = ({ details }: TopUpPackage) =>
  JSON.stringify(details.map(line => (line.length > SHORT ? line : '-'.repeat(SHORT)))).length

/** Two columns of about the same height, which keep the order from top to bottom. */
export function inColumns(packages: TopUpPackage[]) {
  const columns = [0, 1].map(() => ({ packages: [] as TopUpPackage[], height: 0 })) as [Column, Column]
  for (const one of packages) {
    const [left, right] = columns
    const column = left.height <= right.height ? left : right
    column.packages.push(one)
    column.height += heightOf(one)
  }
  return columns.map(column => column.packages)
}

interface Column {
  packages: TopUpPackage[]
  height: number
}
