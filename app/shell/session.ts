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

/** The signed-in user. Two login pages leave the record of an earlier user: it doesn't count. */
export function currentUser() {
  const user = kept.value<User>('curUserInfo')
  const id = kept.text('user_id')
  return user?.user_id && (!id || String(user.user_id) === id) ? user : undefined
}

/** What a login that ended takes with it; who the user was and as what stays. */
export const dropSession = () => kept.remove('token', 'event_token', 'event_userinfo', 'cookieTime', 'ticket_my_code')
