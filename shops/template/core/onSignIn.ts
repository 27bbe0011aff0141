import { whenever } from '@vueuse/core'
import { useUserStore } from './stores/user'

/** Runs when the user signs in while the component is there: much of what the back end tells is about them. */
export function onSignIn(run: () => unknown) {
  const user = useUserStore()
  whenever(
    () => user.isLogin,
    () => run(),
  )
}
