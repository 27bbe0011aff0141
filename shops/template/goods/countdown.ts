import { useNow } from '@vueuse/core'
import { computed } from 'vue'
import { momentOf, type SentTime } from '../../../ui/time'

const two = (count: number) => String(Math.max(0, Math.floor(count))).padStart(2, '0')

/** The time left until a moment, as it runs. `ms` falls below 0 when the moment has passed. */
export function getCountdown(end: () => SentTime) {
  const now = useNow({ interval: 1000 })
  return computed(() => {
    const ms = momentOf(end()).valueOf() - now.value.getTime()
    return { ms, h: two(ms / 3_600_000), m: two((ms / 60_000) % 60), s: two((ms / 1000) % 60) }
  })
}
