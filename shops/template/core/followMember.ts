import { watch } from 'vue'
import { followKept } from '../../../host/followKept'
import { renewPages } from '../../../host/stack'
import { kept, memberKey } from './kept'
import { useModalStore } from './stores/modal'
import { useUserStore } from './stores/user'

/** Pages begin anew for another member, be it that they signed in here or, as anybody may sign out there, in another tab. */
export function followMember() {
  const user = useUserStore()
  /** Whose pages are open. */
  let owner: number | undefined
  watch(
    () => user.userInfo.id,
    id => {
      if (!id) return
      const before = kept.value<number>(memberKey())
      if (before && before !== id) kept.remove('searchHistory')
      kept.set(memberKey(), id)
      if (owner && owner !== id) renewPages()
      owner = id
    },
  )
  followKept(kept, memberKey(), () => {
    if (kept.value<number>(memberKey()) === owner) return
    owner = undefined
    // What is kept is theirs by then.
    user.begin()
    if (user.isLogin) useModalStore().closeAuthModal()
    renewPages()
  })
}
