import { createClient } from '../../host/client'
import { Refusal } from '../../ui/outcome'
import { replyTo, type Reading, type Reply } from './replies'
import { NO_ANSWER, type Send } from './requests'

/** A back end of its own that knows its user by a token. */
export function createService(url: string, token: () => string, reading: Reading): Send {
  const client = createClient({
    address: route => `${url}/${route}`,
    body: 'json',
    session: () => ({ token: token() }),
  })
  return <T>(route: string, data = {}) => replyTo<T>(reading, () => client('POST', route, data))
}

/** What was answered, where that is told in place: rejects with words for the user. */
export async function dataOf<T>(answer: Promise<Reply<T>>) {
  const reply = await answer
  if (reply.came === 'answer') return reply.envelope.data
  if (reply.came === 'refusal') throw new Refusal(reply.envelope.msg, reply.envelope.code)
  // Of a login that has ended the user has read.
  throw new Error(reply.came === 'nothing' ? NO_ANSWER : '')
}
