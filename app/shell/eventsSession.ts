import { toast } from '../../host/say'
import { _post, askEnvelope } from './requests'
import { kept, token } from './session'

/** The user as the events back end knows them. */
interface EventsUserInfo {
  token: string
}

/** Opens the events session from the main one; rejects with false when none can be had. */
export async function $eventLogin(): Promise<EventsUserInfo> {
  const asker = token()
  const answer = await askEnvelope<{ data?: { userinfo?: EventsUserInfo } }>(_post, 'user.useropen/getMarvoUserInfo')
  // Who has left meanwhile leaves no session to the next user.
  if (!answer || token() !== asker) throw false
  const user = Number(answer.code) === 1 && answer.data?.data?.userinfo
  if (!user) {
    toast('数据异常，请重新登陆')
    throw false
  }
  kept.set('event_token', user.token)
  kept.set('event_userinfo', user)
  return user
}
