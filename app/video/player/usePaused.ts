import { useDocumentVisibility } from '@vueuse/core'
import { ref, watch } from 'vue'
import { onHide, onShow, usePage } from '../../../host/page'
import { currentPage } from '../../../host/stack'

/** Whether what a page plays is paused: by the user, or because they are elsewhere. */
export function usePaused() {
  const paused = ref(false)
  const page = usePage()
  onHide(() => (paused.value = true))
  onShow(() => (paused.value = false))
  watch(useDocumentVisibility(), now => {
    if (currentPage.value === page) paused.value = now === 'hidden'
  })
  return paused
}
