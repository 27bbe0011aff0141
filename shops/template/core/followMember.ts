import { watch } from 'vue'
import { followKept } from '../../../host/followKept'
import { renewPages } from '../../../host/stack'
import { kept, memberId, memberKey } from './kept'
import { useModalStore } from './stores/modal'
import { useUserStore } from './stores/user'

/** Pages begin anew for another member, be it that they signed in here or, as anybody may sign out there, in another tab. */
export function followMember() {
  const user = useUserStore()
  /** Whose pages are open. */
  let owner = ''
  watch(
    () => user.userInfo.id,
    id => {
      if (!id) return
      const member = String(id)
      if (memberId() && memberId() !== member) kept.remove('searchHistory')
      kept.set(memberKey(), member)
      if (owner && owner !== member) renewPages()
      owner = member
    },
  )
  followKept(kept, memberKey(), () => {
    if (memberId() === owner) return
    owner = ''
    // What is kept is theirs by then.
    user.begin()
    if (user.isLogin) useModalStore().closeAuthModal()
    renewPages()
  })
}
