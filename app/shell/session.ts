import { createKept } from '../../host/kept'

/** Everything the phone app keeps; a shop of the same origin keeps its own under bare names. */
export const kept = createKept('zubo:')

/** The user as a login answers it. */
export interface User {
  token: string
  user_id: number
  /** Also the user's id in instant messaging. */
  mobile: string
  nickName: string
  avatarUrl: string
  /** Their account in the serverless cloud. */
  uni_id?: string
}

export type Identity = '达人' | '商家'

export const token = () => kept.text('token')
export const identity = () => kept.text('identity') as Identity | ''

/** The signed-in user. The phone remembers who it was after the login has expired: nothing is done in their name then. */
export const currentUser = () => (token() ? kept.value<User>('curUserInfo') : undefined)

/** Remembers who asks, to tell once there is an answer whether it is still theirs: a former user's is nobody's. */
export function whoAsks() {
  const id = kept.text('user_id')
  return { isGone: () => !!id && id !== kept.text('user_id') }
}

/** What a login that ended takes with it; who the user was and as what stays. */
export const dropSession = () => kept.remove('token', 'event_token', 'event_userinfo', 'cookieTime', 'ticket_my_code')
