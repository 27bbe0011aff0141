/** What came from outside, as what it should be: nobody's screen goes blank over what somebody else left out. */

export type Raw = Record<string, unknown>

export const record = (value: unknown): Raw => (typeof value === 'object' && value ? (value as Raw) : {})
export const rows = (value: unknown) => (Array.isArray(value) ? value.map(record) : [])
export const text = (value: unknown) => (typeof value === 'string' || typeof value === 'number' ? String(value) : '')
export const texts = (value: unknown) => (Array.isArray(value) ? value.map(text).filter(Boolean) : [])
export const number = (value: unknown) => Number(text(value)) || 0
export const oneOf = <T extends string>(known: readonly T[], value: unknown) => known.find(one => one === value)
