import type { Client, Data, Method } from '../../host/client'
import { hideLoading, toast, toastHere } from '../../host/say'
import { sendOnce, type MoneyAct } from '../../ui/changes'
import { Refusal, settled, type Outcome } from '../../ui/outcome'
import { pageIn, type ListPage, type SentPage } from '../../ui/usePagedList'
import { askNewcomer, settleIdentity } from './login'
import { main, mainJson } from './mainClient'
import { REFUSED, replyTo, type Answered, type Reading, type Reply, type ResponseEnvelope } from './replies'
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

/** How the main back end answers: codes that it doesn't refuse with are the caller's. */
export const mainReading: Reading = {
  endings: { '-1': '登录失效, 重新登录', '-2': '账号已被删除，请联系管理员！' },
  refuses: code => code === 0,
}

/** For routes whose code says nothing but that a login has ended: what came with it counts. */
export const dataReading: Reading = { ...mainReading, refuses: () => false }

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
  (client: Client, method: Method, { answered, failsOnAll, done }: Manner, reading = mainReading) =>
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
        reading,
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

/** The same for who signs in: without a login none can end, and the back end says why it lets nobody in. */
const arriving: Reading = { ...mainReading, endings: {} }
export const loginGet = sender(main, 'GET', asking, arriving)
export const loginPost = sender(main, 'POST', posting, arriving)

/** The same for gifts and gold coins, which go as JSON. */
export const coinGet = sender(mainJson, 'GET', asking, dataReading)
export const coinPost = sender(mainJson, 'POST', posting)

/** Back ends send nothing, an empty list or an empty record for a record that they don't have. */
export type MaybeEmpty<T> = T | []
const isEmpty = (data: unknown) => data === undefined || data === null || (typeof data === 'object' && !Object.keys(data).length)
/** The record in an answer's data, if there is one. */
export const present = <T extends object>(record?: MaybeEmpty<T>) => (isEmpty(record) ? undefined : (record as T))

/** What an answer holds, and `empty` where that may be nothing. Without data any code but 1 refuses. */
function dataIn<T>(reply: Reply<MaybeEmpty<T>>, empty?: T): T | Refusal | undefined {
  if (!('envelope' in reply)) return
  const { code, msg, data } = reply.envelope
  if (reply.came === 'refusal' || (isEmpty(data) && Number(code) !== 1)) return new Refusal(msg, Number(code))
  // A record in place of a list is none.
  if (Array.isArray(empty) && !Array.isArray(data ?? empty)) return
  return isEmpty(data) ? empty : (data as T)
}
const NO_DATA = '没有取到数据，请稍后再看'

/** `empty` stands for data that may well be missing, as those of a list may. */
type Question<T> = [send: Send, route: string, data?: Data, ...(T extends readonly unknown[] ? [{ empty: T }] : [{ empty?: T }?])]

/**
 * The data for `useRecord` and its like, which show why there are none: a refusal is thrown. Nothing when they didn't come.
 * The user has been told then.
 */
export async function askRecord<T>(...[send, route, data, { empty } = {}]: Question<T>): Promise<T | undefined> {
  const tell = toastHere()
  const reply = await send<MaybeEmpty<T>>(route, data)
  const found = dataIn(reply, empty)
  if (found instanceof Refusal) {
    tell(found.message || REFUSED)
    if (found.message) throw found
  } else if (found !== undefined) return found
  else if (reply.came !== 'ending') tell(reply.came === 'nothing' ? NO_ANSWER : NO_DATA)
}

/**
 * The data that answer a question. Nothing when it was refused, brought none or got no answer; the user has been told then.
 * A list may be empty: `ask<Shop[]>(_get, route, {}, { empty: [] })`.
 */
export const ask = <T>(...question: Question<T>) => askRecord<T>(...question).catch(passRefusal)
function passRefusal(reason: unknown): undefined {
  if (!(reason instanceof Refusal)) throw reason
}

/** The whole answer, for who goes by its words or its code. Nothing as with `ask`. */
export async function askEnvelope<T>(send: Send, route: string, data?: Data) {
  const tell = toastHere()
  const reply = await send<T | undefined>(route, data)
  if (reply.came === 'answer') return reply.envelope
  if (reply.came !== 'ending') tell(reply.came === 'nothing' ? NO_ANSWER : reply.envelope.msg || REFUSED)
}

const NO_ROWS = { data: [], last_page: 0 }

const askSent = async <T>(send: Send, route: string, data?: Data) =>
  (await askRecord<object>(send, route, data, { empty: NO_ROWS })) as SentPage<T> | undefined

/** A page of a list, as `usePagedList` takes it: `(page, held) => askPage(_get, 'user.order/lists', { page }, { held })`. */
export async function askPage<T>(
  send: Send,
  route: string,
  data: Data & { page: number },
  paging?: Parameters<typeof pageIn>[2],
): Promise<ListPage<T> | undefined> {
  return pageIn(await askSent<T>(send, route, data), data.page, paging)
}

/** The rows of a list that comes whole, as `useWholeList` takes them, wherever they lie in the answer. */
export const askRows = async <T>(send: Send, route: string, data?: Data) => pageIn(await askSent<T>(send, route, data), 1)?.rows

/** `ask` for what a page can do without, or looks for by itself: nobody is told when it doesn't come. */
export async function askQuietly<T>(send: Send, route: string, data?: Data, empty?: T) {
  const found = dataIn(await send<MaybeEmpty<T>>(route, data), empty)
  return found instanceof Refusal ? undefined : found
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
export const commit = <T>(send: Send, route: string, data?: Data, how?: Committing) =>
  change(send, route, data, how, envelope => envelope as ResponseEnvelope<T | undefined>)

/** A change that gives something the page goes on with, such as the number of a new order. */
export const commitFor = <T>(send: Send, route: string, data?: Data, how?: Committing) =>
  change<T>(send, route, data, how, ({ data }) => (isEmpty(data) ? void toast(NO_DATA) : (data as T)))

async function change<Done>(
  send: Send,
  route: string,
  data: Data = {},
  { again, same = data, act, refused }: Committing = {},
  done: (envelope: ResponseEnvelope) => Done | undefined,
) {
  async function once(refusal: string): Promise<Outcome<Done>> {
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
