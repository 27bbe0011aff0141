import { switchTab } from '../../host/stack'
import { imLogin } from '../shell/messaging/im'
import { dropSession, identity, kept, type User } from '../shell/session'
import { BottomComponent, HOME, MERCHANT_HOME } from '../shell/tabs'

/** What every login does with the user it got: keeps the session, signs in to messaging and shows the home tab. */
export function openSession(user: User) {
  // Sessions that were opened for a former user end with theirs.
  dropSession()
  kept.set('token', user.token)
  kept.set('user_id', user.user_id)
  kept.set('curUserInfo', user)
  void imLogin(user)
  BottomComponent()
  switchTab(identity() === '商家' ? MERCHANT_HOME : HOME)
}
