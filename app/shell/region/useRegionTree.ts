import { shallowRef, watch, type Ref } from 'vue'
import type { Province } from '../../../ui/RegionSheet.vue'
import { _get, ask, askQuietly } from '../requests'

interface Regions {
  regionData: Province[]
}
const ROUTE = 'user.address/getRegion'

/**
 * Every province with its cities and districts: large, so it is asked for when the sheet opens, unless it comes `early`, and
 * anew after a failure.
 */
export function useRegionTree(show: Ref<boolean>, early = false) {
  const tree = shallowRef<Province[]>()
  let first = early ? askQuietly<Regions>(_get, ROUTE) : undefined
  async function load() {
    tree.value = undefined
    const answer = (await first) ?? (await ask<Regions>(_get, ROUTE))
    first = undefined
    tree.value = answer?.regionData ?? []
  }
  watch(show, now => now && !tree.value?.length && load(), { immediate: true })
  return tree
}
