import { ref } from 'vue'
import type { Data } from '../../host/client'
import { onLoad } from '../../host/page'
import { _get, ask } from '../shell/requests'
import { kept } from '../shell/session'

/**
 * Where the two documents lie that users agree to, asked for with `about`. An address is missing where the back end has
 * named none, and both are until it has answered.
 */
export function usePolicy(about: Data = { platform: 'app', referee_id: kept.text('referee_id') }) {
  const policy = ref<{ service?: string; privacy?: string }>()
  onLoad(async () => {
    // What is sent gets the login into it.
    const answer = await ask<NonNullable<typeof policy.value>>(_get, 'user.userapple/policy', { ...about }, { empty: {} })
    policy.value = answer ?? {}
  })
  return policy
}
