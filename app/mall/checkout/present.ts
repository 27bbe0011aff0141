/** Back ends send null or an empty list for a record that they don't have. */
export type MaybeEmpty<T> = T | null | []
export const present = <T extends object>(record?: MaybeEmpty<T>) =>
  record && !(Array.isArray(record) && !record.length) ? (record as T) : undefined
