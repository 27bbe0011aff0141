import type { Data } from '../../../host/client'
import { showLoading, toast } from '../../../host/say'
import { currentPage, renewPages } from '../../../host/stack'
import { login as externalLogin } from '../../shell/externalLogin'
import { goOn } from '../../shell/login'
import { imLogin } from '../../shell/messaging/im'
import type { ResponseEnvelope } from '../../shell/replies'
import { commitFor, mainReading, type Send } from '../../shell/requests'
import { dropSession, kept, type User } from '../../shell/session'
import { makeWay } from '../../shell/signOut'
import { HOME, ownHome } from '../../shell/tabs'

interface Way {
  /** Signs in to the cloud account. */
  bridge?: true
  /** The home tab that opens when no page had asked for the login. */
  home?: () => string
}

const home = () => HOME

const ways = {
  phone: { bridge: true, home: ownHome },
  douyin: { bridge: true, home: ownHome },
  // It may still lack a number.
  weChat: { bridge: true },
  binding: { bridge: true, home },
  oneClick: { home },
  visitor: { home },
  web: { home },
  // It returns to the page that it was opened from.
  profile: {},
} satisfies Record<string, Way>

/** Asks for a login. Gives the user whom the back end let in; nobody when it refused, which has been shown then. */
export async function login(send: Send, route: string, data: Data, progress = '正在登录') {
  showLoading(progress, { masks: true })
  const refused = ({ code, msg }: ResponseEnvelope) => msg || mainReading.endings[code]
  const answer = await commitFor<User>(send, route, data, { again: true, refused })
  if (!answer) return
  if (answer.token) return answer
  toast('登录失败，请重试')
}

/** Makes the phone the user's. Sessions that were opened for a former user end. */
export function openSession(user: User, way: keyof typeof ways) {
  const { bridge, home }: Way = ways[way]
  dropSession()
  const former = kept.text('user_id')
  const isAnother = !!former && former !== String(user.user_id)
  if (isAnother) {
    makeWay()
    renewPages(currentPage.value)
  }
  kept.set('token', user.token)
  kept.set('user_id', user.user_id)
  kept.set('curUserInfo', user)
  if (bridge) void externalLogin(user.token, user.avatarUrl, way === 'binding')
  // Who has no number yet can chat once one is bound.
  if (user.mobile) void imLogin(user)
  if (home) goOn(home())
}
