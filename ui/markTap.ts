interface Mark<Row, By extends unknown[]> {
  isOn: (row: Row) => boolean
  /** Shows the other state. */
  flip: (row: Row) => void
  /** Tells whether the new state was stored, here and to the user. */
  store: (row: Row, on: boolean, ...by: By) => Promise<boolean>
}

/**
 * The tap on a mark that shows at once, such as a like. Each record has one request under way at a time, and another one
 * follows only where the user has changed their mind by then. What couldn't be stored is taken back.
 */
export function markTap<Row extends object, By extends unknown[] = []>({ isOn, flip, store }: Mark<Row, By>) {
  const wanted = new WeakMap<Row, boolean>()
  return async function tap(row: Row, ...by: By) {
    flip(row)
    const isStoring = wanted.has(row)
    wanted.set(row, isOn(row))
    if (isStoring) return
    let stored = !isOn(row)
    while (wanted.get(row) !== stored && (await store(row, !stored, ...by))) stored = !stored
    wanted.delete(row)
    if (isOn(row) !== stored) flip(row)
  }
}
