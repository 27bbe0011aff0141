import { whenever } from '@vueuse/core'
import { currentPage, relaunch, type OpenPage } from '../../../host/stack'
import { pageMap } from '../core/build'
import { useModalStore } from '../core/stores/modal'
import { useUserStore } from '../core/stores/user'

/** A page for members that was opened by its address asks for the login, and loads anew once that is there. */
export function useLoginFirst(page: OpenPage) {
  const user = useUserStore()
  if (user.isLogin || !pageMap.get(`/${page.entry.path}`)?.meta?.auth) return
  useModalStore().showAuthModal()
  whenever(
    () => user.isLogin && currentPage.value === page,
    () => relaunch(page.address),
  )
}
