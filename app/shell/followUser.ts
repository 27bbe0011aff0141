import { followKept } from '../../host/followKept'
import { renewPages } from '../../host/stack'
import { useCloudAccount } from './cloud/account'
import { im, imLogin } from './messaging/im'
import { currentUser, kept } from './session'
import { BottomComponent } from './tabs'

/** Somebody may sign in or out in another tab: this one then begins anew as theirs. What is kept is theirs by then. */
export const followUser = () =>
  followKept(kept, 'user_id', () => {
    useCloudAccount().$reset()
    im.logout()
    void imLogin(currentUser())
    BottomComponent()
    renewPages()
  })
