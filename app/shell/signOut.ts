import { cookies } from '../../host/cookies'
import { createKept } from '../../host/kept'
import { forgetPicked } from '../../host/pickedFiles'
import { currentPage, relaunch, renewPages } from '../../host/stack'
import { useCloudAccount } from './cloud/account'
import { LOGIN, rememberPage } from './login'
import { im } from './messaging/im'
import { kept } from './session'
import { BottomComponent } from './tabs'

/** All values at the app's origin: its own, and those of the web-view shops. */
const origin = createKept('')

/** Whoever signs in next has it replace the former user's phone, who would go on being told of their messages here. */
const PUSH_TOKEN = 'pushToken'

/** What outlives a change of users. Whatever else is kept is somebody's own, or is soon fetched again. */
const ofThePhone = [
  PUSH_TOKEN,
  // Its settings, numbers and place.
  ...['identity', 'firstEnter', 'isDebug', 'ios_config', 'deviceId', 'oaid', 'visitcode', 'latandlon', 'map', 'rank_address'],
  // The links and codes that were opened last: who signs in then may have come by them.
  ...['referee_id', 'ticket_invite_code', 'fxpid', 'user_code_string'],
  // What open pages are about, which begin anew with it.
  ...['task_type', 'shopId', 'buydata', 'config', 'currentPage', 'currentPageOptions'],
]

/** Ends all that goes by a login, also at the web-view shops, and empties the phone but for some values. */
function forgetUser(staying: string[]) {
  im.logout()
  useCloudAccount().logout()
  origin.clear(staying.map(kept.name))
  cookies.clear()
  void forgetPicked()
}

/** Leaves nothing of a user to another one, who signs in without their having signed out. */
export const makeWay = () => forgetUser(ofThePhone)

/** Leaves nothing of the user on the phone. */
export function signOut() {
  forgetUser([PUSH_TOKEN])
  BottomComponent()
  renewPages(currentPage.value)
}

/** The same, and somebody else may sign in. */
export function leaveToLogin() {
  signOut()
  rememberPage()
  relaunch(LOGIN)
}
