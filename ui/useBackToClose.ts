import { watch, type Ref } from 'vue'
import { coverPage } from '../host/stack'

/** The back key closes what lies over the page, and only then the page. */
export function useBackToClose(show: Ref<boolean>) {
  watch(
    show,
    (shown, _, onCleanup) => {
      if (shown) onCleanup(coverPage(() => (show.value = false)))
    },
    { immediate: true },
  )
}
