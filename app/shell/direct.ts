import { createClient, type Data } from '../../host/client'
import { platform } from '../../host/system'
import { config, mainRoute } from './config'
import { kept, token } from './session'

const plain = createClient({ address: mainRoute, body: 'form' })

/**
 * The answer of a main back-end route that is asked without a session. What it refuses is shown to nobody;
 * nothing comes back when no answer came.
 */
export async function getPlain<T>(route: string, data?: Data) {
  const answer = await plain('GET', route, data).catch(() => undefined)
  return answer && typeof answer.body === 'object' ? (answer.body as { code: number; data: T }) : undefined
}

/** Records that the user did something. */
export function $buryingPoint(event_type: string) {
  void getPlain('user.Activity/addLog', {
    app_id: config.app_id,
    event_type,
    device: platform(),
    token: token(),
    channel_id: kept.text('channel_number'),
  })
}
