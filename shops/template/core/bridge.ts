import { useEventListener } from '@vueuse/core'
import { build } from './build'
import { $platform } from './platform'
import { useModalStore } from './stores/modal'
import { useUserStore } from './stores/user'

declare global {
  /** Takes a message of the phone app: the JSON text of a name and perhaps a value. */
  var getVueMessage: (text: string) => void
}

/** Where the phone app that frames the shop is served from. */
const hostOrigin = import.meta.env.VITE_HOST_ORIGIN ?? location.origin

/** Signs in whom the opener of the shop names. Whoever was signed in before may have been somebody else. */
export function takeLogin(token: string) {
  if (!token) return
  const user = useUserStore()
  void user.logout(true)
  user.setToken(token)
  useModalStore().closeAuthModal()
}

/** Listens to the phone app and tells it that the shop is ready. Messages carry a login: nobody else's are taken. */
export function startBridge() {
  const messages: typeof build.messages = { ...build.messages, Authorization: takeLogin }
  globalThis.getVueMessage = text => {
    const { name, value } = JSON.parse(text) as { name: string; value: never }
    if (Object.hasOwn(messages, name)) messages[name]!(value)
  }
  if (!$platform.inApp) return
  useEventListener(window, 'message', ({ source, origin, data }: MessageEvent) => {
    if (source === window.parent && origin === hostOrigin && typeof data === 'string') getVueMessage(data)
  })
  window.parent.postMessage({ data: { action: 'initSuccess' } }, hostOrigin)
}
