import type { Client, Data, Method } from '../../host/client'
import { hideLoading, toast } from '../../host/say'
import { sendOnce, type MoneyAct } from '../../ui/changes'
import { Refusal, settled, type Outcome } from '../../ui/outcome'
import { pageIn, type ListPage, type SentPage } from '../../ui/usePagedList'
import { askNewcomer, settleIdentity } from './login'
import { main, mainJson } from './mainClient'
import { replyTo, type Answered, type Reading, type Reply, type ResponseEnvelope } from './replies'
import { kept, whoAsks } from './session'

/** A way to one of the back ends. */
export type Send = <T>(route: string, data?: Data) => Promise<Reply<T>>

export function showError(message: string, then?: () => void) {
  toast(message)
  then?.()
}

export function showSuccess(message: string, then?: () => void) {
  toast(message, { icon: 'success' })
  then?.()
}

export const NO_ANSWER = '网络异常，请稍后重试'
const REFUSED = '操作失败'

/** How the main back end answers: codes that it doesn't refuse with are the caller's. */
export const mainReading: Reading = {
  endings: { '-1': '登录失效, 重新登录', '-2': '账号已被删除，请联系管理员！' },
  refuses: code => code === 0,
}

/** Gets the whole answer, or the error when none came; nothing when the user knows already. */
type Step = (answer?: Answered | Error) => void

/** `_get` and `_post` differ in what their callers have come to rely on. */
interface Manner {
  /** Runs on every answer to the present login. */
  answered: () => void
  /** Whether `fail` hears of an ended session and of an answer that is no envelope. */
  failsOnAll: boolean
  done: (data: Data) => void
}

/** `ask` and `commit` read the reply. Who doesn't wait for it takes steps, and has the user told of a refusal. */
const sender =
  (client: Client, method: Method, { answered, failsOnAll, done }: Manner) =>
  async <T>(
    route: string,
    data: Data = {},
    success?: (envelope: ResponseEnvelope<T>) => void,
    fail?: Step,
    complete?: Step,
  ): Promise<Reply<T>> => {
    const asker = whoAsks()
    let came: Answered | Error | undefined
    const inSteps = success ?? fail ?? complete
    try {
      return await replyTo<T>(
        mainReading,
        () => client(method, route, data),
        (reply, answer) => {
          came = answer
          if (answer instanceof Error) hideLoading()
          else if (!asker.isLate()) answered()
          if (inSteps && reply.came === 'refusal') showError(reply.envelope.msg || REFUSED)
          if (reply.came === 'answer') success?.(reply.envelope)
          else if (failsOnAll || reply.came === 'refusal' || answer instanceof Error) fail?.(answer)
        },
      )
    } finally {
      done(data)
      complete?.(came)
    }
  }

const asking: Manner = { answered: settleIdentity, failsOnAll: true, done: hideLoading }
const posting: Manner = {
  answered: askNewcomer,
  failsOnAll: false,
  done(data) {
    if (!data.isLoading) hideLoading()
  },
}

/** Asks the main back end. Each answer puts the identity's tabs in place. */
export const _get = sender(main, 'GET', asking)
/** Posts a form to the main back end. */
export const _post = sender(main, 'POST', posting)

/** The same for gifts and gold coins, which go as JSON. */
export const coinGet = sender(mainJson, 'GET', asking)
export const coinPost = sender(mainJson, 'POST', posting)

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
  const reply = await send<T>(route, data)
  if (reply.came === 'nothing') toast(NO_ANSWER)
  if (reply.came === 'refusal') {
    toast(reply.envelope.msg || REFUSED)
    refused?.(reply.envelope.msg)
  }
  if (reply.came !== 'answer') return
  const { envelope } = reply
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

const NO_ROWS = { data: [], last_page: 0 }

/** A page of a list, as `usePagedList` takes it: `(page, held) => askPage(_get, 'user.order/lists', { page }, { held })`. */
export async function askPage<T>(
  send: Send,
  route: string,
  data: Data & { page: number },
  paging?: Parameters<typeof pageIn>[2],
): Promise<ListPage<T> | undefined> {
  return pageIn((await askRecord<object>(send, route, data, { empty: NO_ROWS })) as SentPage<T>, data.page, paging)
}

/**
 * The data alone of what a page can do without, or looks for by itself: nobody is told when it doesn't come. `empty` stands
 * for what has nothing in it yet.
 */
export async function askQuietly<T>(send: Send, route: string, data?: Data, empty?: T) {
  const reply = await send<MaybeEmpty<T>>(route, data)
  if (reply.came !== 'answer' || Number(reply.envelope.code) !== 1) return
  return isEmpty(reply.envelope.data) ? empty : (reply.envelope.data as T)
}

interface Committing {
  /** It may be sent twice: it only sets how something stands, or the page sends it by itself. */
  again?: boolean
  /** What it is known again by, where some of its data differ when it is repeated. */
  same?: unknown
  /** What it does with money, for the question whether to do so again. */
  act?: MoneyAct
  /**
   * Gets a refusal that decides what is next, and whether the change may be done all the same, by an earlier try. The user
   * reads the words it gives in place of the back end's, and none where they are ''.
   */
  refused?: (refusal: ResponseEnvelope, perhapsDone: boolean) => string | void
}

/**
 * Has something changed, never for what a page reads: only code 1 says that it was done, and its data doesn't
 * count. What the page shows is read again after any other outcome. Who sends the same once more after a lost answer is
 * asked first.
 */
export const commit = (send: Send, route: string, data?: Data, how?: Committing) => change(send, route, data, how)

/** A change whose answer the page goes on with, such as the number of a new order. */
export const commitFor = <T>(send: Send, route: string, data?: Data, how?: Committing) =>
  change(send, route, data, how, withData) as Promise<Outcome<ResponseEnvelope<T>>>

async function change(
  send: Send,
  route: string,
  data: Data = {},
  { again, same = data, act, refused }: Committing = {},
  done: (envelope: ResponseEnvelope) => ResponseEnvelope | undefined = envelope => envelope,
) {
  async function once(refusal: string): Promise<Outcome<ResponseEnvelope>> {
    // What is sent gets the login into it, which is not the page's to keep.
    const reply = await send(route, { ...data })
    if (reply.came === 'nothing') return void toast(NO_ANSWER)
    if (reply.came === 'ending') return false
    if (reply.came === 'answer' && Number(reply.envelope.code) === 1) return done(reply.envelope)
    const words = refused?.(reply.envelope, !!refusal) ?? (reply.envelope.msg || REFUSED)
    if (words) toast(refusal + words)
    return false
  }
  return settled(await (again ? once('') : sendOnce([kept.text('user_id'), route, same], once, act)))
}
