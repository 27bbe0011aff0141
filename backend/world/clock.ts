/*
 * The time of the back ends, and what others do while it goes by: shops ship, reviews end, parcels arrive. Whatever is
 * due happens before the next request is answered, each at its own time; in a test only when the test lets time pass.
 */

/** How far a test has moved the clock on. */
let ahead = 0
/** Set while something runs that was due earlier. */
let moment: number | undefined
/** The earliest first. */
let due: { time: number; act: () => void }[] = []

export const now = () => moment ?? Date.now() + ahead

const SECOND = 1000
const MINUTE = 60 * SECOND
export const DAY = 24 * 60 * MINUTE

/** For seeds, which name days from now: a date would lie in the past one day. */
export const daysAgo = (days: number) => now() - days * DAY

/** How long others take. */
export const delays = {
  /** A person looks at an application, a sign-up or a finished work. */
  review: 30 * SECOND,
  /** Money is paid out, a shop answers, a parcel gets to its next station. */
  handling: MINUTE,
  /** A guest comes with a voucher; until then it can be given back. */
  visit: 5 * MINUTE,
}

export function at(time: number, act: () => void) {
  const place = due.findIndex(other => other.time > time)
  due.splice(place < 0 ? due.length : place, 0, { time, act })
}

/** What somebody else does meanwhile; it looks first whether it is still to be done. */
export const after = (wait: number, act: () => void) => at(now() + wait, act)

/** Runs what has come due, the earliest first. */
export function settle() {
  const end = now()
  try {
    while (due[0] && due[0].time <= end) {
      const { time, act } = due.shift()!
      moment = time
      act()
    }
  } finally {
    moment = undefined
  }
}

/** For tests. */
export function pass(time: number) {
  ahead += time
  settle()
}

/** Each new back end begins with it. */
export function restart() {
  ahead = 0
  due = []
}
