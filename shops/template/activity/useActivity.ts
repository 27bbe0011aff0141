import { computed, onMounted } from 'vue'
import type { SentTime } from '../../../ui/time'
import { useRecord } from '../../../ui/useRecord'
import { $api, askRecord } from '../core/api'

interface ShopActivity {
  title: string
  end_time: SentTime
  type_text: string
  /** The rules, a line each. */
  texts: string[]
}

/** The activity that a page shows the goods of. */
export function useActivity(id?: string) {
  const activity = useRecord(() => askRecord($api.activity.activity<ShopActivity>(id!)))
  // Its goods are asked for first.
  if (id) onMounted(activity.refresh)
  return computed(() => activity.data)
}
