import { useTimeoutFn } from '@vueuse/core'
import { onHide } from '../../../host/page'
import { kept } from '../../shell/session'

const TAPS = 15

/** So many taps, each soon after the one before, switch the debugger from the next start on. */
export function useDebugSwitch() {
  let count = 0
  const { start, stop } = useTimeoutFn(() => (count = 0), 2000, { immediate: false })
  onHide(stop)

  return function deBugOpen() {
    if (++count < TAPS) return start()
    stop()
    count = 0
    kept.set('isDebug', !kept.value('isDebug'))
    navigator.vibrate?.(400)
  }
}
