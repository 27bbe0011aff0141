import { ref } from 'vue'
import { onPageScroll } from '../../../host/page'
import { $platform } from '../core/platform'

/** From 0 at the top of the page to 1 once it is scrolled past its bar. */
export function useScrollFade() {
  const fade = ref(0)
  onPageScroll(top => (fade.value = top > $platform.navbar ? 1 : top * 0.01))
  return fade
}
