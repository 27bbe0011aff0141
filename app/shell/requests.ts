import type { Data, Method } from '../../host/client'
import type { HttpAnswer } from '../../host/http'
import { hideLoading, toast } from '../../host/say'
import { currentPage, renewPages, replace } from '../../host/stack'
import { main } from './mainClient'
import { dropSession, identity, kept, token, whoAsks } from './session'
import { BottomComponent } from './tabs'

/** What the main back end answers. */
export interface ResponseEnvelope<T = unknown> {
  /** 1 success, 0 refused with `msg`, -1 the login has expired, -2 the account is gone. */
  code: number
  msg: string
  data: T
}

type Success<T> = (envelope: ResponseEnvelope<T>) => void
/** Gets the whole answer, or the error when none came; nothing when the user knows already. */
type Fail = (answer?: HttpAnswer | Error) => void
export type Send = <T>(route: string, data?: Data, success?: Success<T>, fail?: Fail, complete?: Fail) => void

const loginPages = ['pages/login/login', 'pages/login/weblogin', 'pages/login/openlogin']

/** Opens the login page in place of the current one. A login page on top is left as it is. */
export function doLogin() {
  const page = currentPage.value
  if (page && loginPages.includes(page.entry.path)) return
  if (page) {
    kept.set('currentPage', page.entry.path)
    kept.set('currentPageOptions', page.query)
  }
  replace('/pages/login/openlogin')
}

/** The same for who was signed in until now. The pages beneath begin anew: they show what was the user's. */
export function leaveToLogin() {
  doLogin()
  renewPages(currentPage.value)
}

/** What the codes say that end a session. */
const endings = new Map([
  [-1, '登录失效, 重新登录'],
  [-2, '账号已被删除，请联系管理员！'],
])

/** Shows a message and goes on. */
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

/** `_get` and `_post` differ in what their callers have come to rely on. */
interface Manner {
  /** Runs on every answer to the present login, before it is read. */
  answered: () => void
  /** Whether `fail` hears of an ended session and of an answer that is no envelope. */
  failsOnAll: boolean
  ended: (data: Data) => void
}

const sender =
  (method: Method, { answered, failsOnAll, ended }: Manner): Send =>
  async <T>(route: string, data: Data = {}, success?: Success<T>, fail?: Fail, complete?: Fail) => {
    const before = token()
    const user = whoAsks()
    const answer = await main(method, route, data).catch((error: Error) => error)
    if (user.isGone()) {
      ended(data)
      return complete?.()
    }
    try {
      if (answer instanceof Error) {
        hideLoading()
        return fail?.(answer)
      }
      // A late answer to an earlier login says nothing about the present one.
      const late = token() !== before
      if (!late) answered()
      const envelope = envelopeOf<T>(answer)
      const ending = envelope && endings.get(envelope.code)
      const ends = ending && !late
      if (ends) {
        dropSession()
        toast(ending)
      }
      if (envelope?.code === 0) showError(envelope.msg || '操作失败', () => fail?.(answer))
      else if (envelope && !ending) success?.(envelope)
      else if (failsOnAll) fail?.(answer)
      if (ends && before) leaveToLogin()
      else if (ends) doLogin()
    } finally {
      ended(data)
      complete?.(answer)
    }
  }

/** Asks the main back end. Each answer puts the identity's tabs in place. */
export const _get = sender('GET', {
  answered() {
    if (identity()) BottomComponent()
    else kept.set('identity', '达人')
  },
  failsOnAll: true,
  ended: hideLoading,
})

/** Posts a form to the main back end. */
export const _post = sender('POST', {
  answered() {
    if (!identity()) doLogin()
  },
  failsOnAll: false,
  ended(data) {
    if (!data.isLoading) hideLoading()
  },
})

/** What the user has been told of is not told again. */
const exchange = <T>(send: Send, route: string, data?: Data, refused?: (msg: string) => void) =>
  new Promise<ResponseEnvelope<T> | undefined>(resolve =>
    send<T>(route, data, resolve, undefined, answer => {
      const envelope = answer instanceof Error ? undefined : answer && envelopeOf(answer)
      if (envelope?.code === 0) refused?.(envelope.msg)
      else if (answer && !envelope) toast(NO_ANSWER)
      resolve(undefined)
    }),
  )

/** Back ends send null or an empty list for a record that they don't have. */
export type MaybeEmpty<T> = T | null | []
const isEmpty = (data: unknown) => data === undefined || data === null || (Array.isArray(data) && !data.length)
/** The record in an answer's data, if there is one. */
export const present = <T extends object>(record?: MaybeEmpty<T>) => (isEmpty(record) ? undefined : (record as T))

function withData<T>(envelope?: ResponseEnvelope<T>) {
  if (!envelope || !isEmpty(envelope.data)) return envelope
  toast((Number(envelope.code) !== 1 && envelope.msg) || '没有取到数据，请稍后再看')
}

interface Asking<T> {
  /** Stands for an answer that may well be without data, as a list may. */
  empty?: T
  /** Gets the back end's words where they decide what is next. */
  refused?: (msg: string) => void
}

/**
 * The answer to a question. Nothing when it was refused, brought no data or didn't come; the user has been told then.
 * A list may be empty: `ask<Shop[]>(_get, route, {}, { empty: [] })`.
 */
export async function ask<T>(
  send: Send,
  route: string,
  data?: Data,
  ...[{ empty, refused } = {}]: T extends readonly unknown[] ? [Asking<T> & { empty: T }] : [Asking<T>?]
) {
  const envelope = await exchange<T>(send, route, data, refused)
  if (empty === undefined || !envelope) return withData(envelope)
  return isEmpty(envelope.data) ? { ...envelope, data: empty } : envelope
}

/** The same for what changes something: only code 1 says that it was done. Its data doesn't count. */
export async function commit(send: Send, route: string, data?: Data) {
  const envelope = await exchange(send, route, data)
  if (!envelope || Number(envelope.code) === 1) return envelope
  toast(envelope.msg || '操作失败')
}

/** A change whose answer the page goes on with, such as the number of a new order. */
export const commitFor = async <T>(send: Send, route: string, data?: Data) =>
  withData((await commit(send, route, data)) as ResponseEnvelope<T> | undefined)
