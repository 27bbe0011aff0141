/*
 * Turns touches on a scrolled element into a distance from 0 to 60 that the caller can draw. A
 * touch that starts at the top sets the origin, moves update the distance, and a release at the
 * full 60 calls `run`, which isn't awaited.
 */
import { useEventListener } from '@vueuse/core'
import { ref } from 'vue'

const ENOUGH = 60

/** Pulling a list down at its top; it only listens, so the list never waits for it. */
export function usePullDown(scroller: () => HTMLElement | null | undefined, run: () => void) {
  const pulled = ref(0)
  const refreshing = ref(false)
  let from: number | undefined

  const passive = { passive: true }
  useEventListener(
    scroller,
    'touchstart',
    ({ touches }: TouchEvent) => {
      from = scroller()!.scrollTop <= 0 && !refreshing.value ? touches[0]!.clientY : undefined
    },
    passive,
  )
  useEventListener(
    scroller,
    'touchmove',
    ({ touches }: TouchEvent) => {
      // Half the finger's way counts: 80 pixels give 40, 120 or more give 60.
      if (from !== undefined) pulled.value = Math.min(ENOUGH, Math.max(0, (touches[0]!.clientY - from) / 2))
    },
    passive,
  )
  useEventListener(scroller, ['touchend', 'touchcancel'], ({ type }: TouchEvent) => {
    if (pulled.value === ENOUGH && type === 'touchend') {
      refreshing.value = true
      run()
      setTimeout(() => {
        refreshing.value = false
        pulled.value = 0
      }, 600)
    } else if (!refreshing.value) pulled.value = 0
    from = undefined
  })
  return pulled
}
