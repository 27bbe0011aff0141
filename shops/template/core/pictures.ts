import { promiseTimeout } from '@vueuse/core'
import { cdn } from './url'

/**
 * How many times as high as wide a stored picture is, as its first bytes tell. What needs its height waits so many
 * milliseconds at most; it counts as a square then.
 */
export async function ratioOf(path: string, patience = 500) {
  const image = new Image()
  image.setAttribute('fetchpriority', 'low')
  image.src = cdn(path)
  const latest = Date.now() + patience
  while (!image.naturalWidth && !image.complete && Date.now() < latest) await promiseTimeout(30)
  // Once all that waits has come, the page's own picture has taken it over; who goes on to another page has the line to that.
  setTimeout(() => image.removeAttribute('src'), latest - Date.now() + 100)
  return image.naturalHeight / image.naturalWidth || 1
}
