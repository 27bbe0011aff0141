import { createClient, type Data, type Method } from '../../host/client'
import { cookies } from '../../host/cookies'
import { toast } from '../../host/say'
import { config } from './config'
import { endLogin, doLogin } from './login'
import {
  envelopeOf,
  NO_ANSWER,
  postQuietly,
  present,
  type MaybeEmpty,
  type Reply,
  type ResponseEnvelope,
  type Send,
} from './requests'
import { kept, token, whoAsks } from './session'

/** So long the cookies of a merchant login are taken as valid. */
const LIFETIME = 28_740_000

const backOffice = createClient({ address: route => `${config.app_url}/index.php/supplier/${route}`, body: 'form' })

/** Pages that open together share one login, as long as they are the same user's. */
let login: { by: string; answer: ReturnType<typeof openMerchantSession> } | undefined

/** Makes sure of the merchant session; rejects with the reason when none can be had. */
export async function $SCookie(): Promise<true> {
  if (!token()) throw ''
  if (Date.now() - (kept.value<number>('cookieTime') ?? 0) < LIFETIME) return true
  if (login?.by !== token()) login = { by: token(), answer: openMerchantSession() }
  const mine = login
  const { isOpen, words } = await mine.answer
  if (login === mine) login = undefined
  if (!isOpen) throw words
  return true
}

/** Opens the session, or gives the words why not: who asked for it shows them. */
export async function openMerchantSession() {
  const asker = token()
  const reply = await postQuietly<string[] | null>('user.passport/supplierLogin')
  // Who has left meanwhile leaves no session to the next user.
  if (token() !== asker || reply.came === 'ending') return { isOpen: false, words: '' }
  if (reply.came === 'nothing') return { isOpen: false, words: NO_ANSWER }
  const { code, msg, data } = reply.envelope
  if (code !== 1) return { isOpen: false, words: msg || '操作失败' }
  cookies.set(data ?? [])
  kept.set('cookieTime', Date.now())
  return { isOpen: true, words: msg }
}

/** Nothing is sent without a session. */
async function exchange<T>(method: Method, route: string, data?: Data): Promise<Reply<T>> {
  try {
    await $SCookie()
  } catch (words) {
    return { came: 'ending', reason: words as string }
  }
  const asker = whoAsks()
  const answer = await backOffice(method, route, data).catch(() => undefined)
  if (asker.isGone()) return { came: 'ending' }
  const envelope = answer && envelopeOf<T>(answer)
  if (!envelope) return { came: 'nothing' }
  if (envelope.code === -1 && !asker.isLate()) endLogin()
  return { came: Number(envelope.code) === 1 ? 'answer' : 'refusal', envelope }
}

type Step<T> = (body?: ResponseEnvelope<T>) => void

/** The same by its name of old, in steps. Without a session none of them runs. */
export async function $SRequest<T>(
  method: string,
  route: string,
  data?: Data,
  success?: (body: ResponseEnvelope<T>) => void,
  fail?: Step<T>,
  complete?: Step<T>,
) {
  const reply = await exchange<T>(method.toUpperCase() as Method, route, data)
  if (reply.came === 'ending') return
  const body = reply.came === 'nothing' ? undefined : reply.envelope
  if (reply.came === 'answer') success?.(reply.envelope)
  else fail?.(body)
  complete?.(body)
}

/** For what a page can do without: nobody is told when it doesn't come. `empty` stands for a record that has nothing in it yet. */
export async function askOfficeQuietly<T extends object>(method: Method, route: string, empty?: T) {
  const reply = await exchange<MaybeEmpty<T>>(method, route)
  return reply.came === 'answer' ? (present(reply.envelope.data) ?? empty) : undefined
}

/** The back office as `ask` and `commit` take it, which shows why it refused. Who is signed out signs in first. */
const office =
  (method: Method): Send =>
  async <T>(route: string, data?: Data) => {
    if (!token()) doLogin()
    const reply = await exchange<T>(method, route, data)
    if (reply.came === 'refusal' && reply.envelope.code !== -1) toast(reply.envelope.msg || '操作失败')
    if (reply.came === 'ending' && reply.reason) toast(reply.reason)
    return reply
  }
export const officeGet = office('GET')
export const officePost = office('POST')
