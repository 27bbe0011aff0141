import { followKept } from '../../host/followKept'
import { renewPages } from '../../host/stack'
import { useCloudAccount } from './cloud/account'
import { goOn } from './login'
import { im, imLogin } from './messaging/im'
import { currentUser, kept, token } from './session'
import { BottomComponent, ownHome } from './tabs'

/** Somebody may sign in or out in another tab: this one then begins anew as theirs. What is kept is theirs by then. */
export const followUser = () =>
  followKept(kept, 'user_id', () => {
    useCloudAccount().$reset()
    im.logout()
    void imLogin(currentUser())
    renewPages()
    // Who was asked to sign in here has done so there.
    if (token()) goOn(ownHome())
    else BottomComponent()
  })
