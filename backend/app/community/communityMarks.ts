import type { People } from '../../world/people.ts'

type Row = Record<string, unknown>

export const hasRow = <T extends object>(rows: T[], row: T) => indexOf(rows, row) >= 0
const indexOf = (rows: object[], row: object) =>
  rows.findIndex(other => Object.entries(row).every(([name, value]) => (other as Row)[name] === value))

/** Puts a row in or takes it out. Gives by how much their number changed. */
export function setRow<T extends object>(rows: T[], row: T, on: boolean) {
  const at = indexOf(rows, row)
  if (at >= 0 === on) return 0
  if (!on) rows.splice(at, 1)
  else rows.push(row)
  return on ? 1 : -1
}

/** Who follows whom among the seeded people, by the ends of their numbers. */
const follows = ['12', '13', '14', '21', '31', '41', '51', '61', '23', '32', '47', '74', '25']

/** Who follows whom, and who liked and collected which videos, in the collections of the cloud. */
export function createMarks(people: People) {
  const idOf = (end: string) => people.withMobile(`1380000000${end}`)!.user_id
  const me = idOf('1')
  const qx_friends = follows.map(([from, to]) => ({ Uid: idOf(from!), fUid: idOf(to!) }))
  const qx_praise = ['video5', 'video7', 'video12', 'video20', 'video26'].map(vid => ({ uid: me, vid }))
  const qx_collect = ['video3', 'video9', 'video17'].map(vid => ({ uid: me, vid }))
  return { qx_friends, qx_praise, qx_collect }
}

export type Marks = ReturnType<typeof createMarks>
