import type { Data } from '../../../host/client'
import { showLoading, toast } from '../../../host/say'
import { currentPage, relaunch, renewPages } from '../../../host/stack'
import { login as externalLogin } from '../../shell/externalLogin'
import { imLogin } from '../../shell/messaging/im'
import { commitFor, type _get } from '../../shell/requests'
import { dropSession, identity, kept, type User } from '../../shell/session'
import { makeWay } from '../../shell/signOut'
import { BottomComponent, HOME, MERCHANT_HOME } from '../../shell/tabs'

interface Steps {
  /** Signs in to the cloud account. */
  bridge?: true
  /** What opens then; without it the page goes on by itself. */
  then?: () => void
}

/** Opens the home tab of the stored identity, as far as it has one of its own. */
export const openOwnHome = () => openHome(identity() === '商家' ? MERCHANT_HOME : HOME)

/** Starts all tabs anew: they may show what belonged to another user. */
function openHome(path = HOME) {
  BottomComponent()
  relaunch(path)
}

const logins = {
  phone: { bridge: true, then: openOwnHome },
  douyin: { bridge: true, then: openOwnHome },
  weChat: { bridge: true },
  binding: { bridge: true, then: openHome },
  oneClick: { then: openHome },
  visitor: { then: openHome },
  web: { then: openHome },
  profile: {},
} satisfies Record<string, Steps>

/** Asks for a login. Gives the user whom the back end let in; nobody when it refused, which has been shown then. */
export async function login(send: typeof _get, route: string, data: Data, progress = '正在登录') {
  showLoading(progress, { masks: true })
  const answer = await commitFor<User>(send, route, data)
  if (!answer) return
  if (answer.data.token) return answer.data
  toast('登录失败，请重试')
}

/** Makes the phone the user's. Sessions that were opened for a former user end. */
export function openSession(user: User, way: keyof typeof logins) {
  const { bridge, then }: Steps = logins[way]
  dropSession()
  const former = kept.text('user_id')
  const isAnother = !!former && former !== String(user.user_id)
  if (isAnother) makeWay()
  kept.set('token', user.token)
  kept.set('user_id', user.user_id)
  kept.set('curUserInfo', user)
  if (bridge) void externalLogin(user.token, user.avatarUrl, way === 'binding')
  // Who has no number yet can chat once one is bound.
  if (user.mobile) void imLogin(user)
  if (then) then()
  else if (isAnother) renewPages(currentPage.value)
}
