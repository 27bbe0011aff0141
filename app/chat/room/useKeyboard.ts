import { useEventListener, useTimeoutFn } from '@vueuse/core'
import { computed, reactive, ref, watch } from 'vue'

/** A browser's own bars take less from the screen than a keyboard. */
const LEAST = 150

/**
 * The room that is kept free under the bar where the user writes. The keyboard and the panels take turns in it, so that
 * the bar stays where it is. Some browsers make the whole page smaller for the keyboard, others lay it over the page.
 */
export function useKeyboard<Panel extends string>() {
  const panel = ref<Panel | ''>('')
  const screen = visualViewport!
  const measure = () => ({ page: innerHeight, seen: screen.height, width: innerWidth })
  const now = reactive({ ...measure(), tallest: innerHeight })
  useEventListener([window, screen], 'resize', () => {
    const turned = innerWidth !== now.width
    Object.assign(now, measure())
    now.tallest = turned ? innerHeight : Math.max(now.tallest, innerHeight)
    // What the browser scrolled to show the caret is in its place by itself.
    if (screen.offsetTop) window.scrollTo(0, 0)
  })

  const keyboard = computed(() => (now.tallest - now.seen > LEAST ? now.tallest - now.seen : 0))
  /** Panels are as high as the keyboard was. */
  const usual = ref(270)
  watch(keyboard, (height, before) => {
    if (height > before) usual.value = height
    if (!before) panel.value = ''
  })
  const room = computed(() => {
    const wanted = Math.max(keyboard.value, panel.value ? usual.value : 0)
    return Math.max(0, wanted - (keyboard.value ? now.tallest - now.page : 0))
  })

  /** The panel holds the place until the keyboard is there; where there is none, it goes by itself. */
  const { start: write, stop } = useTimeoutFn(() => (panel.value = ''), 400, { immediate: false })
  watch(panel, stop)

  return { panel, room, write }
}
