import { onShow } from '../../host/page'
import { doLogin } from '../shell/requests'
import { currentUser } from '../shell/session'

/** The user, whom the page is about. Who isn't signed in gets to the login, and back from there. */
export function useUser() {
  const user = currentUser()
  onShow(() => {
    if (!user) doLogin()
  })
  return user
}
