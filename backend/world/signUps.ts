import { after, delays } from './clock.ts'

/**
 * How each kind of task numbers what becomes of a sign-up: whether its card is chosen, then with the work handed in. The
 * platform's own tasks are live shows, visits and clips; merchants have theirs done online or on the spot.
 */
export const states = {
  platform: { waiting: 0, agreed: 1, refused: 6, cancelled: 5, handedIn: 3, published: 2, accepted: 4 },
  online: { waiting: 11, agreed: 14, refused: -12, cancelled: -1, handedIn: 13, published: 15, accepted: 16 },
  offline: { waiting: 0, agreed: 1, refused: -2, cancelled: -1, handedIn: 3, published: 3, accepted: 2 },
}

/** Somebody looks at the card that has signed up, and takes it unless its level is too low. */
export function choose(one: { status: number }, kind: keyof typeof states, level: number, lowest: number) {
  const { waiting, agreed, refused } = states[kind]
  after(delays.review, () => {
    if (one.status === waiting) one.status = level < lowest ? refused : agreed
  })
}
