import { computed } from 'vue'
import { onShow } from '../../../host/page'
import { useRecord } from '../../../ui/useRecord'
import { cloudSend } from '../../shell/cloud/cloud'
import { askQuietly } from '../../shell/requests'
import { kept } from '../../shell/session'
import { number, record } from '../../shell/whole'

/** Back ends leave out what there is none of. */
function totalsIn(sent: unknown) {
  const counts = record(sent)
  const total = (name: string) => number(record(counts[name]).total)
  return { fans: total('fans'), focus: total('focus'), praise: total('praise') }
}

/** How many follow somebody, and what they follow and like: as the phone knows it, then as it is. */
export function useCounts(Uid: number, key: string) {
  const counted = useRecord(async () => {
    // Nobody is signed in.
    if (!Uid) return
    const fresh = await askQuietly<object>(cloudSend, 'show', { action: 'my/count', data: { Uid } })
    if (fresh) kept.setCopy(key, fresh)
    return fresh
  })
  counted.data = kept.value(key)
  onShow(counted.refresh)
  return { counts: computed(() => totalsIn(counted.data)), count: counted.refresh }
}
