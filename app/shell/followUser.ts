import { useEventListener, useTimeoutFn } from '@vueuse/core'
import { renewPages } from '../../host/stack'
import { useCloudAccount } from './cloud/account'
import { im, imLogin } from './messaging/im'
import { currentUser, kept } from './session'
import { BottomComponent } from './tabs'

const USER = 'user_id'

/** Somebody may sign in or out in another tab: this one then begins anew as theirs. What is kept is theirs by then. */
export function followUser() {
  let before = kept.text(USER)
  function beginAnew() {
    before = kept.text(USER)
    useCloudAccount().$reset()
    im.logout()
    void imLogin(currentUser())
    BottomComponent()
    renewPages()
  }
  // The values of a login come one after the other.
  const { start: follow } = useTimeoutFn(beginAnew, 200, { immediate: false })
  useEventListener(window, 'storage', ({ key }) => key === kept.name(USER) && follow())
  // A phone tells a tab nothing that it had frozen.
  useEventListener(document, 'visibilitychange', () => {
    if (document.visibilityState === 'hidden') before = kept.text(USER)
    else if (before !== kept.text(USER)) follow()
  })
}
