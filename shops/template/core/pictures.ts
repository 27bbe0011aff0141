import { promiseTimeout } from '@vueuse/core'
import { cdn } from './url'

/** So long a picture may keep waiting what needs its height; it counts as a square then. */
const PATIENCE = 1500

/** How many times as high as wide a stored picture is. It is at hand from then on. */
export async function ratioOf(path: string) {
  const image = new Image()
  image.src = cdn(path)
  await Promise.race([image.decode().catch(() => {}), promiseTimeout(PATIENCE)])
  return image.naturalHeight / image.naturalWidth || 1
}
