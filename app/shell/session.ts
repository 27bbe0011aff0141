import { createKept } from '../../host/kept'

/** Everything the phone app keeps; a shop of the same origin keeps its own under bare names. */
export const kept = createKept('zubo:')

/** The user as a login answers it. */
export interface User {
  token: string
  user_id: number
  /** Also the user's id in instant messaging. */
  mobile: string
  /** What they sign in by. */
  username?: string
  nickName: string
  avatarUrl: string
  /** Their account in the serverless cloud. */
  uni_id?: string
}

export type Identity = '达人' | '商家'

export const token = () => kept.text('token')
export const identity = () => kept.text('identity') as Identity | ''

/** The signed-in user. The phone remembers who it was after the login has expired: nothing is done in their name then. */
export function currentUser() {
  const user = token() ? kept.value<User>('curUserInfo') : undefined
  // Phones of old keep the id as a text.
  return user && Object.keys(user).length ? { ...user, user_id: Number(user.user_id) } : undefined
}

/** Remembers who asks, to tell once there is an answer whether it is still theirs. */
export function whoAsks() {
  const id = kept.text('user_id')
  const login = token()
  return {
    /** Another user has signed in: the answer is nobody's. */
    isGone: () => !!id && id !== kept.text('user_id'),
    /** The login is another one, of which the answer says nothing. */
    isLate: () => login !== token(),
  }
}

/** Pages that ask together share one session of another back end, as long as they are the same user's. */
export function shared<T>(open: () => Promise<T>) {
  let latest: { by: string; answer: Promise<T> } | undefined
  return async () => {
    if (latest?.by !== token()) latest = { by: token(), answer: open() }
    const mine = latest
    try {
      return await mine.answer
    } finally {
      if (latest === mine) latest = undefined
    }
  }
}

/** What a login that ended takes with it; who the user was and as what stays. */
export const dropSession = () => kept.remove('token', 'event_token', 'event_userinfo', 'cookieTime', 'ticket_my_code')
