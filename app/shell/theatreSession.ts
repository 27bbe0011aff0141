import { createClient } from '../../host/client'
import { config, mainRoute } from './config'
import type { ResponseEnvelope } from './requests'
import { kept, token } from './session'

/** The user as the theatre knows them; the phone keeps the record while they are signed in there. */
export interface TheatreUser {
  id: number
  token: string
  nickname: string
  /** The id that the user sees. */
  user_id: number | string
  avatar: string
  /** 1 an ordinary member, above that a VIP. */
  group_id: number
  /** Days until the VIP membership ends; below 0 since it ended. */
  dqts: number
  /** Coins. */
  money: number | string
  /** Points. */
  score: number | string
  gender?: number
  realname?: string
  wechat?: string
  config: {
    /** 1: the user may invite a team. */
    iskq?: number
    /** What points are exchanged for. */
    jfdhsm?: string
  }
}

export const theatreUser = () => kept.value<TheatreUser>('userinfo')

const client = createClient({ address: mainRoute, body: 'json' })

/** Opens the theatre's session from the main one. Nobody comes back when none can be had. */
export async function $theatreLogin() {
  const asker = token()
  const answer = await client('POST', 'user.useropen/getTheaterUserInfo', {
    app_id: String(config.app_id),
    token: asker,
  }).catch(() => undefined)
  const body = answer?.body as Partial<ResponseEnvelope<{ data?: { userinfo?: TheatreUser } } | null>> | undefined
  const user = body?.data?.data?.userinfo
  // Who has left meanwhile leaves no session to the next user.
  if (!user || token() !== asker) return
  kept.set('userinfo', user)
  return user
}
