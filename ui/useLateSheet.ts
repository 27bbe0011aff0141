import { shallowRef, watch, type Component, type Ref } from 'vue'
import { toast } from '../host/say'

/** A sheet that few open, its code asked for when they do. Code that can't be had is asked for again by the next tap. */
export function useLateSheet<Sheet extends Component>(show: Ref<boolean>, load: () => Promise<{ default: Sheet }>) {
  const sheet = shallowRef<Sheet>()
  watch(
    show,
    async now => {
      if (!now || sheet.value) return
      try {
        sheet.value = (await load()).default
      } catch {
        show.value = false
        toast('加载失败，请重试')
      }
    },
    { immediate: true },
  )
  return sheet
}
