import { onUnmounted, ref } from 'vue'
import { spinTo } from './lottery'

const PAUSE = 100

/** The highlight that goes round the prizes. */
export function useSpin() {
  /** Its place on the ring; none before the first draw. */
  const lit = ref<number>()
  const spinning = ref(false)
  let timer = 0
  onUnmounted(() => clearTimeout(timer))
  const wait = (ms: number) => new Promise<void>(done => (timer = window.setTimeout(done, ms)))

  /** Done once the highlight has come to rest there. */
  async function spin(place: number) {
    spinning.value = true
    lit.value = 0
    await wait(PAUSE)
    for (const ms of spinTo(place)) {
      await wait(ms)
      lit.value = (lit.value + 1) % 8
    }
    await wait(PAUSE)
    spinning.value = false
  }

  return { lit, spinning, spin }
}
