import { useEventListener, useTimeoutFn } from '@vueuse/core'
import type { createKept } from './kept'
import { askNoMore } from './say'

/** Runs when another tab has changed a kept value, and what was kept with it. */
export function followKept(kept: ReturnType<typeof createKept>, key: string, run: () => void) {
  let before = kept.text(key)
  // The values of a login come one after the other.
  const { start: follow } = useTimeoutFn(
    () => {
      before = kept.text(key)
      // Whoever is asked isn't who was asked.
      askNoMore()
      run()
    },
    200,
    { immediate: false },
  )
  useEventListener(window, 'storage', ({ key: changed }) => changed === kept.name(key) && follow())
  // A phone tells a tab nothing that it had frozen.
  useEventListener(document, 'visibilitychange', () => {
    if (document.visibilityState === 'hidden') before = kept.text(key)
    else if (before !== kept.text(key)) follow()
  })
}
