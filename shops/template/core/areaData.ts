import { shallowRef } from 'vue'
import { toast } from '../../../host/say'
import type { Province } from '../../../ui/RegionSheet.vue'
import { $api, ask } from './api'
import { kept } from './kept'

/** The regions that a `RegionSheet` offers; the phone keeps them from the first time on. */
export function useAreaData() {
  const areaData = shallowRef(kept.value<Province[]>('areaData'))

  async function askAhead() {
    if (areaData.value) return
    const area = await ask($api.data.area<Province[]>())
    if (!area) return
    areaData.value = area
    kept.set('areaData', area)
  }
  void askAhead()

  /** For who wants to choose one: asks again unless they are there, and says when they don't come. */
  async function load() {
    await askAhead()
    if (!areaData.value) toast('地区没有加载出来，请稍后再试')
  }

  return { areaData, load }
}
