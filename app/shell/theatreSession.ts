import { createClient } from '../../host/client'
import type { Outcome } from '../../ui/outcome'
import { config, mainRoute } from './config'
import { envelopeOf } from './replies'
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

/** Whom a record names, complete. Back ends send an empty list for nobody. */
export const theatreUserIn = (record?: Partial<TheatreUser> | [] | null): TheatreUser | undefined => {
  if (!record || !('id' in record) || !record.id || !record.token) return
  const { id, token } = record
  const missing = { nickname: '', user_id: id, avatar: '', group_id: 1, dqts: 0, money: 0, score: 0 }
  return { ...missing, ...record, id, token, config: record.config ?? {} }
}

export const theatreUser = () => theatreUserIn(kept.value('userinfo'))

const client = createClient({ address: mainRoute, body: 'json' })

/** Opens the theatre's session from the main one: false when it is refused, and nothing when no answer comes. */
export async function $theatreLogin(): Promise<Outcome<TheatreUser>> {
  const asker = token()
  const answer = await client('POST', 'user.useropen/getTheaterUserInfo', {
    app_id: String(config.app_id),
    token: asker,
  }).catch(() => undefined)
  const envelope = answer && envelopeOf<{ data?: { userinfo?: TheatreUser } } | null>(answer)
  // Who has left meanwhile leaves no session to the next user.
  if (!envelope || token() !== asker) return
  const user = theatreUserIn(envelope.data?.data?.userinfo)
  if (!user) return false
  kept.set('userinfo', user)
  return user
}
