import { onShow } from '../../host/page'
import { doLogin } from '../shell/requests'
import { currentUser, token } from '../shell/session'

/** The user, whom the page is about. Who isn't signed in, or no longer, gets to the login, and back from there. */
export function useUser() {
  const user = currentUser()
  onShow(() => {
    if (!user || !token()) doLogin()
  })
  return user
}
