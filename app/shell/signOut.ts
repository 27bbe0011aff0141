import { cookies } from '../../host/cookies'
import { createKept } from '../../host/kept'
import { forgetPicked } from '../../host/pickedFiles'
import { currentPage, renewPages } from '../../host/stack'
import { useCloudAccount } from './cloud/account'
import { im } from './messaging/im'
import { kept } from './session'
import { BottomComponent } from './tabs'

/** All values at the app's origin: its own, and those of the web-view shops under names without a colon. */
const origin = createKept('')

/** Ends what goes by a login of its own: instant messaging, the cloud account, the theatre and the web-view shops. */
export function leaveServices() {
  im.logout()
  useCloudAccount().logout()
  kept.remove('userinfo')
  origin.remove(...origin.keys().filter(key => !key.includes(':')))
}

/** Leaves nothing of the user on the phone. */
export function signOut() {
  leaveServices()
  origin.clear()
  cookies.clear()
  void forgetPicked()
  BottomComponent()
  renewPages(currentPage.value)
}
