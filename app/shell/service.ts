import { createClient, type Data } from '../../host/client'
import { Refusal } from '../../ui/outcome'
import { envelopeOf, NO_ANSWER } from './requests'

/** A back end of its own that knows its user by a token. The answer to a route; rejects with words for the user. */
export function createService(url: string, token: () => string) {
  const client = createClient({
    address: route => `${url}/${route}`,
    body: 'json',
    session: () => ({ token: token() }),
  })
  return async <T>(route: string, data?: Data): Promise<T> => {
    const answer = await client('POST', route, data).catch(() => undefined)
    const envelope = answer && envelopeOf<T>(answer)
    // The page of a server in between says nothing of what came of the request.
    if (!envelope) throw new Error(NO_ANSWER)
    if (envelope.code !== 1) throw new Refusal(envelope.msg, envelope.code)
    return envelope.data
  }
}
