import { DAY, now } from './clock.ts'
import type { Person } from './people.ts'

const YEAR = 365 * DAY

/** When somebody's membership ends; nothing where they hold none any more. */
export function untilOf({ memberships }: Person, kind: string) {
  const end = memberships.get(kind) ?? 0
  return end > now() ? end : undefined
}

/** A year more; what is left stays. */
export const join = (me: Person, kind: string) => void me.memberships.set(kind, (untilOf(me, kind) ?? now()) + YEAR)

/** The four grades of who earns with the app. Everybody may try the first. */
export const gradeOf = (me: Person) => [4, 3, 2].find(grade => untilOf(me, `grade${grade}`)) ?? 1
/** As badges tell them. */
export const levelsOf = (me: Person) =>
  Object.fromEntries([1, 2, 3, 4].map(grade => [`level_${grade}`, Number(grade > 1 && grade === gradeOf(me))]))
