import { createClient, type Data, type Method } from '../../host/client'
import { cookies } from '../../host/cookies'
import { toast } from '../../host/say'
import { config } from './config'
import { _post, ask, doLogin, leaveToLogin, NO_ANSWER, present, type MaybeEmpty, type ResponseEnvelope, type Send } from './requests'
import { dropSession, kept, token, whoAsks } from './session'

/** So long the cookies of a merchant login are taken as valid. */
const LIFETIME = 28_740_000

const backOffice = createClient({ address: route => `${config.app_url}/index.php/supplier/${route}`, body: 'form' })

/** Pages that open together share one login, as long as they are the same user's. */
let login: { by: string; answer: ReturnType<typeof openMerchantSession> } | undefined

/** Makes sure of the merchant session; rejects with false when none can be had. */
export async function $SCookie(): Promise<true> {
  if (!token()) throw false
  if (Date.now() - (kept.value<number>('cookieTime') ?? 0) < LIFETIME) return true
  if (login?.by !== token()) login = { by: token(), answer: openMerchantSession() }
  const mine = login
  const answer = await mine.answer
  if (login === mine) login = undefined
  if (answer?.code !== 1) throw false
  return true
}

/** What the back end answers to the merchant login; code 1 opened the session. */
export async function openMerchantSession() {
  const asker = token()
  const answer = await ask<string[]>(_post, 'user.passport/supplierLogin', {}, { empty: [] })
  // Who has left meanwhile leaves no session to the next user.
  if (token() !== asker) return
  if (answer?.code === 1) {
    cookies.set(answer.data)
    kept.set('cookieTime', Date.now())
  }
  return answer
}

type Step<T> = (body?: ResponseEnvelope<T>) => void

/**
 * Asks the merchant back office and gives what it answered, refusals included: they are the caller's to show.
 * Without a session nothing is sent, no step runs and nothing comes back.
 */
export async function $SRequest<T>(
  method: string,
  route: string,
  data?: Data,
  success?: (body: ResponseEnvelope<T>) => void,
  fail?: Step<T>,
  complete?: Step<T>,
) {
  if (!(await $SCookie().catch(() => false))) return
  const before = token()
  const user = whoAsks()
  const answer = await backOffice(method.toUpperCase() as Method, route, data).catch(() => undefined)
  if (user.isGone()) return
  const body = answer?.body as ResponseEnvelope<T> | undefined
  if (body?.code === -1 && token() === before) {
    cookies.clear()
    dropSession()
    toast('登录失效, 重新登录')
    leaveToLogin()
  }
  if (Number(body?.code) === 1) success?.(body!)
  else fail?.(body)
  complete?.(body)
  return body
}

/** For what a page can do without: nobody is told when it doesn't come. */
export async function askOfficeQuietly<T extends object>(method: Method, route: string) {
  const answer = await $SRequest<MaybeEmpty<T>>(method, route)
  return Number(answer?.code) === 1 ? present(answer!.data) : undefined
}

/** The back office as `ask` and `commit` take it, which show why it refused. Who is signed out signs in first. */
const office =
  (method: Method): Send =>
  async (route, data, success, _fail, complete) => {
    if (!token()) doLogin()
    await $SRequest(method, route, data, success, body => {
      if (body?.code !== -1) toast(body ? body.msg || '操作失败' : NO_ANSWER)
    })
    complete?.()
  }
export const officeGet = office('GET')
export const officePost = office('POST')
