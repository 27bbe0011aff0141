import { createClient } from '../../host/client'
import { toast } from '../../host/say'
import { config, mainRoute } from './config'
import { REFUSED, replyTo } from './replies'
import { dataReading, NO_ANSWER, type Send } from './requests'
import { kept, shared, token } from './session'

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

/** The session lasts no longer than the app's login, by which it began. */
export const theatreUser = () => (token() ? theatreUserIn(kept.value('userinfo')) : undefined)

const client = createClient({ address: mainRoute, body: 'json' })
const send: Send = route => replyTo(dataReading, () => client('POST', route, { app_id: String(config.app_id), token: token() }))

/** Opens the theatre's session by the app's login. Who gets none has been told, on whichever page they wait for it by then. */
export const $theatreLogin = shared(async () => {
  const reply = await send<{ data?: { userinfo?: TheatreUser } }>('user.useropen/getTheaterUserInfo')
  if (reply.came === 'ending') return
  if (reply.came === 'nothing') return void toast(NO_ANSWER)
  const { code, data, msg } = reply.envelope
  if (reply.came === 'refusal' || (!data && Number(code) !== 1)) return void toast(msg || REFUSED)
  const user = theatreUserIn(data?.data?.userinfo)
  kept.set('userinfo', user)
  if (!user) toast('剧场暂时无法登录，请稍后再试')
  return user
})
