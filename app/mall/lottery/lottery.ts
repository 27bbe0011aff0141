/** What can be won; eight of them. */
export interface Prize {
  id: number
  name: string
  cover: string
}

/** The card by which the activity is shared. */
export interface ActivityCard {
  title: string
  sub_title: string
  image: string
}

/** Goods that somebody gets for little once enough friends have helped. */
export interface HelpGoods {
  id: number
  /** The headline. */
  content: string
  product_id: number
  image: string
  title: string
  price: string
  /** So many friends are needed, and so many have helped. */
  num: number
  use_num?: number
  user_list?: { avatarUrl: string }[]
  /** The code of this invitation. */
  invite_link: string
}

/** The prizes clockwise from the top left, by their places in the list: the button lies in their middle. */
export const ring = [0, 1, 2, 4, 7, 6, 5, 3]

/** The highlight goes round ten times; the last steps get slower by so many milliseconds each. */
const STEP = 30
const ROUNDS = 10
const SLOW = 27

/** How long the highlight waits before each of its steps until it stands on a place of the ring. */
export function spinTo(place: number) {
  const steps = ROUNDS * ring.length + place
  return Array.from({ length: steps }, (_, at) => STEP * Math.max(1, at + 1 - (steps - SLOW)))
}
