import { onMounted, ref } from 'vue'
import type { SentTime } from '../../../ui/time'
import { $api, ask } from '../core/api'

interface ShopActivity {
  title: string
  end_time: SentTime
  type_text: string
  /** The rules, a line each. */
  texts: string[]
}

/** The activity that a page shows the goods of. */
export function useActivity(id?: string) {
  const activity = ref<ShopActivity>()
  // Its goods are asked for first.
  if (id) onMounted(async () => (activity.value = await ask($api.activity.activity<ShopActivity>(id))))
  return activity
}
