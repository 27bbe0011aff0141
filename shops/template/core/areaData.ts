import { ref } from 'vue'
import type { Province } from '../../../ui/RegionSheet.vue'
import { $api } from './api'
import { kept } from './kept'

/** The regions that a `RegionSheet` offers; the phone keeps them from the first time on. */
export function useAreaData() {
  const areaData = ref(kept.value<Province[]>('areaData'))

  /** Asks unless they are there: at once, and again when the user wants to choose and the first answer failed. */
  async function load() {
    if (areaData.value) return
    const answer = await $api.data.area<Province[]>()
    if (!answer || answer.error !== 0) return
    areaData.value = answer.data
    kept.set('areaData', answer.data)
  }
  void load()

  return { areaData, load }
}
