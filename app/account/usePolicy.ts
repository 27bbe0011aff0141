import { ref } from 'vue'
import { onLoad } from '../../host/page'
import { _get, ask } from '../shell/requests'
import { kept } from '../shell/session'

/** Where the two documents lie that users agree to. An address is missing while the back end has named none. */
export function usePolicy() {
  const policy = ref<{ service?: string; privacy?: string }>({})
  onLoad(async () => {
    const about = { platform: 'app', referee_id: kept.text('referee_id') }
    const answer = await ask<typeof policy.value>(_get, 'user.userapple/policy', about, { empty: {} })
    policy.value = answer ?? {}
  })
  return policy
}
