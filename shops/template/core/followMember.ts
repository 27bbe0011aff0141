import { watch } from 'vue'
import { followKept } from '../../../host/followKept'
import { renewPages } from '../../../host/stack'
import { kept, memberId, memberKey, newLoginKey, own } from './kept'
import { useModalStore } from './stores/modal'
import { useUserStore } from './stores/user'

/** Pages begin anew for another member, be it that they signed in here or, as anybody may sign out there, in another tab. */
export function followMember() {
  const user = useUserStore()
  watch(
    () => user.userInfo.id,
    (id, before) => {
      if (!id) return
      const { owner } = user
      const member = (user.owner = String(id))
      const former = kept.text(memberKey())
      if (former && former !== member) kept.remove(own('searchHistory'))
      kept.set(memberKey(), member)
      kept.remove(newLoginKey())
      if (!owner || owner === member) return
      // Nobody has signed out here.
      if (before) user.begin()
      renewPages()
    },
    { flush: 'sync' },
  )
  followKept(kept, memberKey(), () => {
    if (memberId() === user.owner) return
    user.owner = memberId()
    // What is kept is theirs by then.
    user.begin()
    if (user.isLogin) useModalStore().closeAuthModal()
    renewPages()
  })
}
