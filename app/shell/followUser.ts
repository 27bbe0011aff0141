import { followKept } from '../../host/followKept'
import { dropPicked } from '../../host/pickedFiles'
import { renewPages } from '../../host/stack'
import { useCloudAccount } from './cloud/account'
import { goOn } from './login'
import { im, imLogin } from './messaging/im'
import { currentUser, kept, token } from './session'
import { BottomComponent, ownHome } from './tabs'

/** Who was asked to sign in here has done so in another tab. */
function signedInThere() {
  if (!token()) return
  void imLogin(currentUser())
  goOn(ownHome())
}

/** Somebody may sign in or out in another tab: this one then begins anew as theirs. What is kept is theirs by then. */
export function followUser() {
  followKept(kept, 'user_id', () => {
    useCloudAccount().$reset()
    im.logout()
    dropPicked()
    renewPages()
    if (!token()) BottomComponent()
    signedInThere()
  })
  // The same user has signed in again.
  followKept(kept, 'token', signedInThere)
}
