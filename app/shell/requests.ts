import type { Client, Data, Method } from '../../host/client'
import type { HttpAnswer } from '../../host/http'
import { confirm, hideLoading, toast } from '../../host/say'
import { Refusal, settled, type Outcome } from '../../ui/outcome'
import { askNewcomer, endLogin, settleIdentity } from './login'
import { main, mainJson } from './mainClient'
import { kept, whoAsks } from './session'

/** What the main back end answers. */
export interface ResponseEnvelope<T = unknown> {
  /** 1 success, 0 refused with `msg`, -1 the login has expired, -2 the account is gone. */
  code: number
  msg: string
  data: T
}

/** What came of a request. The user has read why it was refused, and of a login that ended, but not that nothing came. */
export type Reply<T = unknown> =
  | { came: 'answer' | 'refusal'; envelope: ResponseEnvelope<T> }
  /** No answer came, or none that can be read: what was asked for may be done all the same. */
  | { came: 'nothing' }
  /** The login has ended, for the reason that the user reads; or somebody else has signed in meanwhile. */
  | { came: 'ending'; reason?: string }

/** A way to one of the back ends. */
export type Send = <T>(route: string, data?: Data) => Promise<Reply<T>>

/** What the codes say that end a session. */
const endings = new Map([
  [-1, '登录失效, 重新登录'],
  [-2, '账号已被删除，请联系管理员！'],
])

export function showError(message: string, then?: () => void) {
  toast(message)
  then?.()
}

export function showSuccess(message: string, then?: () => void) {
  toast(message, { icon: 'success' })
  then?.()
}

export const NO_ANSWER = '网络异常，请稍后重试'

/** What was answered; nothing when it is a server's error page. */
export const envelopeOf = <T>({ status, body }: HttpAnswer) =>
  status === 200 && typeof body === 'object' && body ? (body as ResponseEnvelope<T>) : undefined

function replyOf<T>(answer: HttpAnswer | Error): Reply<T> {
  const envelope = answer instanceof Error ? undefined : envelopeOf<T>(answer)
  if (!envelope) return { came: 'nothing' }
  if (endings.has(envelope.code)) return { came: 'ending', reason: endings.get(envelope.code) }
  return { came: envelope.code === 0 ? 'refusal' : 'answer', envelope }
}

/** Gets the whole answer, or the error when none came; nothing when the user knows already. */
type Step = (answer?: HttpAnswer | Error) => void

/** `_get` and `_post` differ in what their callers have come to rely on. */
interface Manner {
  /** Runs on every answer to the present login, before it is read. */
  answered: () => void
  /** Whether the user reads why it was refused. */
  tells: boolean
  /** Whether `fail` hears of an ended session and of an answer that is no envelope. */
  failsOnAll: boolean
  done: (data: Data) => void
}

/** Beside the reply there are steps, for who doesn't wait for it. */
const sender =
  (client: Client, method: Method, { answered, tells, failsOnAll, done }: Manner) =>
  async <T>(
    route: string,
    data: Data = {},
    success?: (envelope: ResponseEnvelope<T>) => void,
    fail?: Step,
    complete?: Step,
  ): Promise<Reply<T>> => {
    const asker = whoAsks()
    const answer = await client(method, route, data).catch((error: Error) => error)
    if (asker.isGone()) {
      done(data)
      complete?.()
      return { came: 'ending' }
    }
    const reply = replyOf<T>(answer)
    try {
      if (answer instanceof Error) hideLoading()
      else if (!asker.isLate()) answered()
      if (tells && reply.came === 'refusal') toast(reply.envelope.msg || '操作失败')
      if (reply.came === 'answer') success?.(reply.envelope)
      else if (failsOnAll || reply.came === 'refusal' || answer instanceof Error) fail?.(answer)
      if (reply.came === 'ending' && !asker.isLate()) endLogin(reply.reason)
    } finally {
      done(data)
      complete?.(answer)
    }
    return reply
  }

const asking: Manner = { answered: settleIdentity, tells: true, failsOnAll: true, done: hideLoading }
const posting: Manner = {
  answered: askNewcomer,
  tells: true,
  failsOnAll: false,
  done(data) {
    if (!data.isLoading) hideLoading()
  },
}

/** Asks the main back end. Each answer puts the identity's tabs in place. */
export const _get = sender(main, 'GET', asking)
/** Posts a form to the main back end. */
export const _post = sender(main, 'POST', posting)
/** The same for what the user hasn't asked for. */
export const postQuietly = sender(main, 'POST', { ...posting, tells: false })

/** The same for gifts and gold coins, which go as JSON. */
export const coinGet = sender(mainJson, 'GET', asking)
export const coinPost = sender(mainJson, 'POST', posting)

/** What the user hasn't been told of yet is told. */
async function exchange<T>(
  send: Send,
  route: string,
  data?: Data,
  refused?: (msg: string) => void,
): Promise<Outcome<ResponseEnvelope<T>>> {
  const reply = await send<T>(route, data)
  if (reply.came === 'answer') return reply.envelope
  if (reply.came === 'refusal') refused?.(reply.envelope.msg)
  if (reply.came !== 'nothing') return false
  toast(NO_ANSWER)
}

/** Back ends send null, an empty list or an empty record for a record that they don't have. */
export type MaybeEmpty<T> = T | null | []
const isEmpty = (data: unknown) => data === undefined || data === null || (typeof data === 'object' && !Object.keys(data).length)
/** The record in an answer's data, if there is one. */
export const present = <T extends object>(record?: MaybeEmpty<T>) => (isEmpty(record) ? undefined : (record as T))

function withData<T>(envelope: ResponseEnvelope<T>) {
  if (!isEmpty(envelope.data)) return envelope
  toast((Number(envelope.code) !== 1 && envelope.msg) || '没有取到数据，请稍后再看')
}

interface Asking<T> {
  /** Stands for an answer that may well be without data, as a list may. */
  empty?: T
  /** Gets the back end's words where they decide what is next. */
  refused?: (msg: string) => void
}
type Question<T> = [
  send: Send,
  route: string,
  data?: Data,
  ...(T extends readonly unknown[] ? [Asking<T> & { empty: T }] : [Asking<T>?]),
]

/**
 * The answer to a question. Nothing when it was refused, brought no data or didn't come; the user has been told then.
 * A list may be empty: `ask<Shop[]>(_get, route, {}, { empty: [] })`.
 */
export async function ask<T>(...[send, route, data, { empty, refused } = {}]: Question<T>) {
  const envelope = await exchange<T>(send, route, data, refused)
  if (!envelope) return
  if (empty === undefined) return withData(envelope)
  // A record in place of a list is none.
  if (Array.isArray(empty) && !Array.isArray(envelope.data ?? empty)) return withData<T>({ ...envelope, data: [] as T })
  return isEmpty(envelope.data) ? { ...envelope, data: empty } : envelope
}

/** The same for `useRecord`: the data alone. Throws the refusal that then stands in place of the record. */
export async function askRecord<T>(...[send, route, data, asking]: Question<T>) {
  const refused = (words: string) => {
    if (words) throw new Refusal(words, 0)
  }
  const answer = await ask<T>(...([send, route, data, { ...asking, refused }] as unknown as Question<T>))
  return answer?.data
}

/**
 * Has something changed, never for what a page reads: only code 1 says that it was done, and its data doesn't
 * count. What the page shows is read again after any other outcome.
 */
export async function commit(send: Send, route: string, data?: Data) {
  const outcome = await exchange(send, route, data)
  if (!outcome || Number(outcome.code) === 1) return settled(outcome)
  toast(outcome.msg || '操作失败')
  return settled<ResponseEnvelope>(false)
}

/** A change whose answer the page goes on with, such as the number of a new order. */
export async function commitFor<T>(send: Send, route: string, data?: Data): Promise<Outcome<ResponseEnvelope<T>>> {
  const outcome = (await commit(send, route, data)) as Outcome<ResponseEnvelope<T>>
  return outcome && settled(withData(outcome))
}

/** The last new record to which no answer came. */
let unanswered = ''

/** Adds a record. It may be there though no answer came: who then sends the same again is asked first. */
export async function commitNew(send: Send, route: string, data: Data) {
  const record = JSON.stringify([kept.text('user_id'), route, data])
  if (record === unanswered) {
    hideLoading()
    const question = { text: '刚才没有收到答复，内容可能已经提交。要再提交一次吗？', confirm: '再次提交' }
    if (!(await confirm(question))) return false
  }
  // What is sent gets the login into it, by which the same record would look like another one.
  const outcome = await commit(send, route, { ...data })
  unanswered = outcome === undefined ? record : ''
  return outcome
}
