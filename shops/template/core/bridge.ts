import { useEventListener } from '@vueuse/core'
import { parseJson } from '../../../host/text'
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

function tell(name: string, value: unknown) {
  if (Object.hasOwn(build.messages, name)) build.messages[name]!(value as never)
}

/** Listens to the phone app and tells it that the shop is ready. Messages carry a login: nobody else's are taken. */
export function startBridge() {
  // The phone app says each thing once. The name of a frame outlives a reload, and a new frame has none.
  const heard = { ...parseJson<Record<string, unknown>>(window.name) }
  globalThis.getVueMessage = text => {
    const { name, value } = JSON.parse(text) as { name: string; value?: unknown }
    if (name === 'Authorization') return takeLogin(value as string)
    tell(name, value)
    // One without a value leads to a page: who loads the shop anew stays where they are.
    if (value === undefined) return
    heard[name] = value
    window.name = JSON.stringify(heard)
  }
  if (!$platform.inApp) return
  // After the start has asked for the shop's settings: those that are asked for last count.
  queueMicrotask(() => Object.entries(heard).forEach(([name, value]) => tell(name, value)))
  useEventListener(window, 'message', ({ source, origin, data }: MessageEvent) => {
    if (source === window.parent && origin === hostOrigin && typeof data === 'string') getVueMessage(data)
  })
  window.parent.postMessage({ data: { action: 'initSuccess' } }, hostOrigin)
}
