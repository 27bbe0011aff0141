import type { Outcome } from './outcome'

/** Stores whether a mark is on. What went wrong the user has read by then. */
type Storing<Row, By extends unknown[]> = (row: Row, on: boolean, ...by: By) => Promise<Outcome<unknown>>

type Mark<Row, By extends unknown[]> = {
  isOn: (row: Row) => boolean
  show: (row: Row, on: boolean) => void
} & (
  | {
      /** For back ends that are told the state: it may be sent twice. */
      set: Storing<Row, By>
    }
  | {
      /** For those that turn the mark over, whichever way it stands. */
      turn: Storing<Row, By>
      /** How it stands there. Nothing when that couldn't be read, of which the user has been told. */
      read: (row: Row, ...by: By) => Promise<boolean | undefined>
    }
)

/**
 * The tap on a mark that shows at once, such as a like. Each record has one request under way at a time, and another one
 * follows only where the user has changed their mind by then. What couldn't be stored is taken back. Tells whether the mark
 * has been stored as the last tap set it; taps in between tell nothing.
 */
export function markTap<Row extends object, By extends unknown[] = []>(mark: Mark<Row, By>) {
  const { isOn, show } = mark
  const wanted = new WeakMap<Row, boolean>()
  /** They may be turned over or not: the answer got lost. */
  const unsure = new WeakSet<Row>()

  async function store(row: Row, on: boolean, by: By) {
    if ('set' in mark) return mark.set(row, on, ...by)
    if (unsure.has(row)) {
      const is = await mark.read(row, ...by)
      if (is === undefined) return
      unsure.delete(row)
      if (is === on) return true
    }
    const outcome = await mark.turn(row, on, ...by)
    if (outcome === undefined) unsure.add(row)
    return outcome
  }

  return async function tap(row: Row, ...by: By) {
    const on = !isOn(row)
    show(row, on)
    const isStoring = wanted.has(row)
    wanted.set(row, on)
    if (isStoring) return false
    let stored = !on
    while (wanted.get(row) !== stored && (await store(row, !stored, by))) stored = !stored
    const isStored = wanted.get(row) === stored
    wanted.delete(row)
    if (isOn(row) !== stored) show(row, stored)
    return isStored
  }
}
