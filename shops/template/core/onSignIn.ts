import { watch } from 'vue'
import { useUserStore } from './stores/user'

/**
 * Runs when the user signs in while the component is there, also when one login takes the place of another: much of
 * what the back end tells is about them.
 */
export function onSignIn(run: () => unknown) {
  const user = useUserStore()
  watch([() => user.isLogin, () => user.session], ([isLogin]) => {
    if (isLogin) void run()
  })
}
