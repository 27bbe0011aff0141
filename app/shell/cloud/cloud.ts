import type { Data } from '../../../host/client'
import { upload, type Sending } from '../../../host/http'
import { config } from '../config'
import { replyTo, type Reading, type Reply } from '../replies'
import { askQuietly, type Send } from '../requests'
import { createService } from '../service'
import { token } from '../session'
import { record, rows } from '../whole'

/** A value, or what it must be among, not among, or no less than. A field that holds a list meets it with any of its values. */
type Condition = string | number | { in: (string | number)[] } | { notIn: string[] } | { atLeast: number }

export interface Query {
  /** By field; "userInfo.Uid" is a field of a record in the record. */
  where: Record<string, Condition>
  /** The field that the newest record has the highest value in; the oldest come first without one. */
  newestBy?: string
  skip?: number
  limit?: number
}

const reading: Reading = { endings: { '-1': '' } }
const call = createService(config.cloudUrl, token, reading)

/** These are done once an answer comes, whatever code lies in its data. */
const marks: unknown[] = ['addfriends', 'addlike', 'addplnumb']

/**
 * The functions of the app's serverless cloud, as `ask` and `commit` take them. Some tell within their data how they ended:
 * above 0 it is done, and a link is analyzed at 0.
 */
export const cloudSend: Send = async <T>(route: string, sent?: Data): Promise<Reply<T>> => {
  const reply = await call<T>(route, sent)
  const { code, msg, data } = record(reply.came === 'answer' && reply.envelope.data)
  if (reply.came !== 'answer' || typeof code !== 'number' || marks.includes(sent?.dotpye)) return reply
  const isDone = route === 'analyze' ? code === 0 : code > 0
  const envelope = { code: Number(isDone), msg: String(msg ?? ''), data: (data === undefined ? reply.envelope.data : data) as T }
  return { came: isDone ? 'answer' : 'refusal', envelope }
}

/** The records of a collection that a query finds. Nobody is told when they don't come: nothing is given then. */
export async function queryCloud<T>(collection: string, query: Query) {
  const found = await askQuietly<object>(cloudSend, `collection/${collection}`, { ...query }, [])
  return found && (rows(found) as T[])
}

/** Stores a file, whose id is the answer. */
export const storeInCloud = (path: string, file: File, sending?: Sending) =>
  replyTo<string>(reading, () => upload(`${config.cloudUrl}/file`, { field: 'file', file }, { path, token: token() }, sending))
