import { createClient, type Data, type Method } from '../../host/client'
import { cookies } from '../../host/cookies'
import { config } from './config'
import { doLogin } from './login'
import { envelopeOf, replyTo, type Reading, type Reply, type ResponseEnvelope } from './replies'
import { _post, type Send } from './requests'
import { kept, shared, token } from './session'

/** So long the cookies of a merchant login are taken as valid. */
const LIFETIME = 28_740_000

const backOffice = createClient({ address: route => `${config.app_url}/index.php/supplier/${route}`, body: 'form' })
const reading: Reading = { endings: { '-1': '登录失效, 重新登录' } }

const login = shared(openMerchantSession)

/** Makes sure of the merchant session; rejects with what came of it when none can be had. */
async function $SCookie(): Promise<true> {
  if (!token()) throw { came: 'ending' }
  if (Date.now() - (kept.value<number>('cookieTime') ?? 0) < LIFETIME) return true
  const reply = await login()
  if (reply.came !== 'answer') throw reply
  return true
}

export async function openMerchantSession(): Promise<Reply<string[] | null>> {
  const asker = token()
  const reply = await _post<string[] | null>('user.passport/supplierLogin')
  // Who has left meanwhile leaves no session to the next user.
  if (token() !== asker) return { came: 'ending' }
  if (reply.came !== 'answer') return reply
  if (reply.envelope.code !== 1) return { ...reply, came: 'refusal' }
  cookies.set(reply.envelope.data ?? [])
  kept.set('cookieTime', Date.now())
  return reply
}

type Step<T> = (body?: ResponseEnvelope<T>) => void

/** Asks the back office, also in steps. Without a session nothing is sent, and no step runs. */
export async function $SRequest<T>(
  method: string,
  route: string,
  data?: Data,
  success?: (body: ResponseEnvelope<T>) => void,
  fail?: Step<T>,
  complete?: Step<T>,
): Promise<Reply<T>> {
  try {
    await $SCookie()
  } catch (reply) {
    return reply as Reply<T>
  }
  return replyTo<T>(
    reading,
    () => backOffice(method.toUpperCase() as Method, route, data),
    (reply, answer) => {
      const body = answer instanceof Error ? undefined : envelopeOf<T>(answer)
      if (reply.came === 'answer') success?.(reply.envelope)
      else fail?.(body)
      complete?.(body)
    },
  )
}

/** The back office as `ask` and `commit` take it. Who is signed out signs in first. */
const office =
  (method: Method): Send =>
  (route, data) => {
    if (!token()) doLogin()
    return $SRequest(method, route, data)
  }
export const officeGet = office('GET')
export const officePost = office('POST')
