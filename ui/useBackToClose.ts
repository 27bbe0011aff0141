import { watch, type Ref } from 'vue'
import { usePage } from '../host/page'
import { coverPage } from '../host/stack'

/**
 * The back key closes what lies over the page, unless it `stays`, and only then the page. Gives the layer that covers all
 * of the page, for who is held by a bar of it.
 */
export function useBackToClose(show: Ref<boolean>, stays = () => false) {
  const page = usePage()
  watch(
    show,
    (shown, _, onCleanup) => {
      if (shown) onCleanup(coverPage(() => stays() || (show.value = false), page))
    },
    { immediate: true },
  )
  return page.scroller?.parentElement
}
