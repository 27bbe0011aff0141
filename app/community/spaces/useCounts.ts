import { ref } from 'vue'
import { onShow } from '../../../host/page'
import { cloud } from '../../shell/cloud/cloud'
import { kept } from '../../shell/session'

type Counts = Record<'fans' | 'focus' | 'praise' | 'collect', { total: number }>

/** How many follow somebody, and what they follow, like and collect: as the phone knows it, then as it is. */
export function useCounts(Uid: number, key: string) {
  const counts = ref(kept.value<Counts>(key))
  async function count() {
    // Nobody is signed in.
    if (!Uid) return
    const fresh = await cloud.call<Counts | null>('show', { action: 'my/count', data: { Uid } }).catch(() => null)
    if (!fresh) return
    counts.value = fresh
    kept.set(key, fresh)
  }
  onShow(count)
  return { counts, count }
}
