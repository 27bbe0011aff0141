import { whenever } from '@vueuse/core'
import { ref } from 'vue'
import { currentPage, relaunch, type OpenPage } from '../../../host/stack'
import { pageMap } from '../core/build'
import { useModalStore } from '../core/stores/modal'
import { useUserStore } from '../core/stores/user'

/**
 * A page for members that was opened by its address asks for the login. It loads anew for whoever signs in: without a
 * login it has no data, and after one that ended perhaps somebody else's.
 */
export function useLoginFirst(page: OpenPage) {
  if (!pageMap.get(`/${page.entry.path}`)?.meta?.auth) return
  const user = useUserStore()
  const isStale = ref(!user.isLogin)
  if (isStale.value) useModalStore().showAuthModal()
  whenever(
    () => !user.isLogin,
    () => (isStale.value = true),
  )
  whenever(
    () => isStale.value && user.isLogin && currentPage.value === page,
    () => relaunch(page.address),
  )
}
