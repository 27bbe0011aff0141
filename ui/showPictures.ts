import { showImagePreview } from 'vant/es/image-preview'
import 'vant/es/image-preview/style'
import { coverPage } from '../host/stack'

/** Shows pictures over the whole screen, from one of them on. The back key closes them. */
export function showPictures(images: string[], startPosition = 0) {
  const preview = showImagePreview({ images, startPosition, closeOnPopstate: false, onClose: () => uncover() })
  const uncover = coverPage(() => preview?.close())
}
