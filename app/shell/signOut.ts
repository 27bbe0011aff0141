import { cookies } from '../../host/cookies'
import { createKept } from '../../host/kept'
import { renewPages } from '../../host/stack'
import { useCloudAccount } from './cloud/account'
import { useChatKit } from './messaging/chatKit'
import { im } from './messaging/im'

/** Ends what goes by a login of its own: instant messaging, the cloud account and the chat kit. */
export function leaveServices() {
  im.logout()
  useCloudAccount().logout()
  useChatKit().$reset()
}

/** Leaves nothing of the user on the phone. The web-view shops keep their values at the same origin. */
export function signOut() {
  leaveServices()
  createKept('').clear()
  cookies.clear()
  renewPages()
}
