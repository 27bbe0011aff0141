import { ref } from 'vue'
import type { Province } from '../../../ui/RegionSheet.vue'
import { $api, ask } from './api'
import { kept } from './kept'

/** The regions that a `RegionSheet` offers; the phone keeps them from the first time on. */
export function useAreaData() {
  const areaData = ref(kept.value<Province[]>('areaData'))

  /** Asks unless they are there: at once, and again when the user wants to choose and the first answer failed. */
  async function load() {
    if (areaData.value) return
    const area = await ask($api.data.area<Province[]>())
    if (!area) return
    areaData.value = area
    kept.set('areaData', area)
  }
  void load()

  return { areaData, load }
}
