import { shallowRef, watch, type Ref } from 'vue'
import type { Province } from '../../../ui/RegionSheet.vue'
import { _get, ask } from '../requests'

/** Every province with its cities and districts. One that could not be had is asked for again when the sheet opens. */
export function useRegionTree(show: Ref<boolean>) {
  const tree = shallowRef<Province[]>()
  async function load() {
    tree.value = undefined
    const answer = await ask<{ regionData: Province[] }>(_get, 'user.address/getRegion')
    tree.value = answer?.data.regionData ?? []
  }
  void load()
  watch(show, now => {
    if (now && tree.value?.length === 0) void load()
  })
  return tree
}
