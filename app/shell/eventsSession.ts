import { toast } from '../../host/say'
import { _post, ask } from './requests'
import { kept, token } from './session'

/** The user as the events back end knows them. */
interface EventsUserInfo {
  token: string
}

/** Opens the events session from the main one; rejects with false when none can be had. */
export async function $eventLogin(): Promise<EventsUserInfo> {
  const asker = token()
  const answer = await ask<{ data: { userinfo: EventsUserInfo } } | null>(
    _post,
    'user.useropen/getMarvoUserInfo',
    {},
    { empty: null },
  )
  // Who has left meanwhile leaves no session to the next user.
  if (!answer || token() !== asker) throw false
  if (answer.code !== 1 || !answer.data) {
    toast('数据异常，请重新登陆')
    throw false
  }
  const user = answer.data.data.userinfo
  kept.set('event_token', user.token)
  kept.set('event_userinfo', user)
  return user
}
