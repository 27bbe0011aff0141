import { computedAsync, useObjectUrl } from '@vueuse/core'
import { drawPoster } from './poster'

/** A text as a QR code: the picture, and an address to show it by. Neither is there while there is no text. */
export function useQrCode(text: () => string | undefined, width: number) {
  const picture = computedAsync(async () => {
    const qr = text()
    return qr ? drawPoster({ width, layers: [{ qr, x: 0, y: 0, width }] }) : undefined
  })
  return { picture, address: useObjectUrl(picture) }
}
