import { shallowRef, watch, type Ref } from 'vue'
import type { Province } from '../../../ui/RegionSheet.vue'
import { _get, ask } from '../requests'

/** Every province with its cities and districts: large, so it is asked for when the sheet opens, and anew after a failure. */
export function useRegionTree(show: Ref<boolean>) {
  const tree = shallowRef<Province[]>()
  async function load() {
    tree.value = undefined
    const answer = await ask<{ regionData: Province[] }>(_get, 'user.address/getRegion')
    tree.value = answer?.regionData ?? []
  }
  watch(show, now => now && !tree.value?.length && load(), { immediate: true })
  return tree
}
