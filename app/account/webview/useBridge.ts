import { useEventListener } from '@vueuse/core'
import type { Ref } from 'vue'

/** What a web app hears, as JSON text. */
export interface BridgeMessage {
  name: string
  value?: unknown
}

/** Talks with the web app in a frame: no other window and no other origin is heard or hears. */
export function useBridge(frame: Ref<HTMLIFrameElement | null>, origin: string, onAction: (action: unknown) => void) {
  useEventListener(window, 'message', (event: MessageEvent<{ data?: { action?: unknown } } | null>) => {
    if (event.source !== frame.value?.contentWindow || event.origin !== origin) return
    onAction(event.data?.data?.action)
  })
  return (message: BridgeMessage) => frame.value?.contentWindow?.postMessage(JSON.stringify(message), origin)
}
