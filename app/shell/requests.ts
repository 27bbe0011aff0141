import { createClient, type Client, type Data } from '../../host/client'
import type { HttpAnswer } from '../../host/http'
import { hideLoading, toast } from '../../host/say'
import { currentPage, replace } from '../../host/stack'
import { tabBar } from '../../host/tabBar'
import { config } from './config'
import { dropSession, identity, kept, token } from './session'
import { BottomComponent } from './tabs'

/** What the main back end answers. */
export interface ResponseEnvelope<T = unknown> {
  /** 1 success, 0 refused with `msg`, -1 the login has expired, -2 the account is gone. */
  code: number
  msg: string
  data: T
}

type Success<T> = (envelope: ResponseEnvelope<T>) => void
/** Gets the whole answer, or the error when none came. */
type Fail = (answer: HttpAnswer | Error) => void
type Send = <T>(route: string, data?: Data, success?: Success<T>, fail?: Fail, complete?: () => void) => void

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

/** What the codes say that end a session. */
const endings: Record<number, string> = {
  [-1]: '登录失效, 重新登录',
  [-2]: '账号已被删除，请联系管理员！',
}

const main = createClient({
  address: route => `${config.app_url}/index.php/api/${route}`,
  body: 'form',
  session: data => void Object.assign(data, { token: token(), app_id: config.app_id }),
})

/** Shows a message and goes on. */
export function showError(message: string, then?: () => void) {
  toast(message)
  then?.()
}

export function showSuccess(message: string, then?: () => void) {
  toast(message, { icon: 'success' })
  then?.()
}

const envelopeOf = <T>({ status, body }: HttpAnswer) =>
  status === 200 && typeof body === 'object' && body ? (body as ResponseEnvelope<T>) : undefined

/** Asks the main back end. Each answer puts the identity's tabs in place. */
export const _get: Send = <T>(
  route: string,
  data: Data = {},
  success?: Success<T>,
  fail?: Fail,
  complete?: () => void,
) => {
  const answered = (answer: HttpAnswer) => {
    if (identity()) BottomComponent()
    else kept.set('identity', '达人')
    const envelope = envelopeOf<T>(answer)
    if (!envelope) return fail?.(answer)
    const ending = endings[envelope.code]
    if (ending) {
      dropSession()
      toast(ending)
      fail?.(answer)
      doLogin()
    } else if (envelope.code === 0) showError(envelope.msg, () => fail?.(answer))
    else success?.(envelope)
  }
  void settle(main('GET', route, data), answered, fail, () => {
    tabBar.shown = true
    hideLoading()
    complete?.()
  })
}

/** Posts a form to the main back end. */
export const _post: Send = <T>(
  route: string,
  data: Data = {},
  success?: Success<T>,
  fail?: Fail,
  complete?: () => void,
) => {
  const answered = (answer: HttpAnswer) => {
    if (!identity()) doLogin()
    const envelope = envelopeOf<T>(answer)
    if (!envelope) return
    const ending = endings[envelope.code]
    if (ending) {
      dropSession()
      toast(ending)
      doLogin()
    } else if (envelope.code === 0) showError(envelope.msg, () => fail?.(answer))
    else success?.(envelope)
  }
  void settle(main('POST', route, data), answered, fail, () => {
    if (!data.isLoading) hideLoading()
    complete?.()
  })
}

/** Callers' steps run one by one; what one of them throws is theirs and stops no other. */
async function settle(
  sent: ReturnType<Client>,
  answered: (answer: HttpAnswer) => void,
  fail: Fail | undefined,
  complete: () => void,
) {
  try {
    const answer = await sent.catch((error: Error) => error)
    if (answer instanceof Error) {
      hideLoading()
      fail?.(answer)
    } else answered(answer)
  } finally {
    complete()
  }
}

/** The answer to a question. Nothing when it was refused or none came; the user has been told then. */
export function ask<T>(send: Send, route: string, data?: Data): Promise<ResponseEnvelope<T> | undefined> {
  return new Promise(resolve => send<T>(route, data, resolve, undefined, () => resolve(undefined)))
}

/** The same for what changes something: only code 1 says that it was done. */
export async function commit<T>(send: Send, route: string, data?: Data) {
  const envelope = await ask<T>(send, route, data)
  if (!envelope || Number(envelope.code) === 1) return envelope
  toast(envelope.msg)
}
