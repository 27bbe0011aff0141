import type { Data } from '../../../host/client'
import { isRefused, NoAnswer, upload as send, type HttpAnswer } from '../../../host/http'
import { lightPicture } from '../../../host/lightPicture'
import { hideLoading, showLoading, toast, toastHere } from '../../../host/say'
import type { Outcome } from '../../../ui/outcome'
import { build } from './build'
import { clientOf } from './client'
import { memberId, sessionToken } from './kept'
import type { Route } from './routes'

export interface ShopEnvelope<T = unknown> {
  /** 0 is success; anything else is refused with `msg`. */
  error: number
  msg: string
  data: T
}

interface ShopRequest extends Pick<Route, 'method' | 'custom' | 'record'> {
  url: string
  data: Data
  /** What the words begin with that refuse it. */
  refusal?: string
}

const BUSY = '服务器开小差啦,请稍后再试~'
const FAILED = '网络请求出错'
const statusTexts: Record<number, string> = {
  400: '请求错误',
  403: '拒绝访问',
  404: '请求出错',
  408: '请求超时',
  429: '请求频繁, 请稍后再访问',
  500: BUSY,
  501: '服务未实现',
  502: '网络错误',
  503: '服务不可用',
  504: '网络超时',
  505: 'HTTP版本不受支持',
}

/** Whose the open pages are, and what an answer can do to their login. */
interface Session {
  owner: string
  /** Whether it is they who are signed in. Nothing when that can't be told. */
  isOwner: () => Promise<boolean | undefined>
  setToken: (token: string) => void
  end: () => void
}
export let session: Session
export const useSession = (given: Session) => (session = given)

const client = clientOf(() => build.shopBaseUrl, authorization)

function authorization(): Record<string, string> {
  const token = sessionToken()
  return token ? { Authorization: token } : {}
}

/**
 * The whole answer; nothing when no proper one came, and false when nothing was done. The user has read what went wrong,
 * unless the call is silent.
 */
export type Answer<T = unknown> = Promise<Outcome<ShopEnvelope<T>>>

/** Back ends send null, an empty list or an empty record for one that they don't have. */
const isRecord = (data: unknown) => typeof data === 'object' && !!data && !Array.isArray(data) && Object.keys(data).length > 0

/** Asks the shop's back end. */
export async function shopRequest<T>({ url, method, data, custom, record, refusal = '' }: ShopRequest): Answer<T> {
  const { loadingMsg, successMsg, showError = true, showSuccess = false } = custom ?? {}
  const hasLoading = custom?.showLoading ?? true
  const tell = method === 'GET' || custom?.asks ? toastHere() : toast
  // No page changes anything for another member than it was opened for.
  const isOwner = method === 'GET' || (await session.isOwner())
  if (!isOwner) {
    if (showError) toast(isOwner === false ? '登录账号已切换，内容没有提交' : FAILED)
    return false
  }
  const before = sessionToken()
  const member = memberId()
  if (hasLoading) showLoading(loadingMsg)
  const answer = await client(method, url, data).catch((error: NoAnswer) => error)
  const body = answer instanceof Error ? undefined : (answer.body as Partial<ShopEnvelope<T>> | undefined)
  const unanswered = failureOf(answer, before)
  // A late answer must not sign in again who has signed out meanwhile, nor in place of somebody else.
  const isGone = (before && !sessionToken()) || (member && member !== memberId())
  const renewed = unanswered === undefined && !(answer instanceof Error) && answer.headers.get('authorization')
  if (renewed && !isGone) session.setToken(renewed)
  if (hasLoading) hideLoading()
  // Whatever was asked may be done all the same: somebody on the way may have answered, such as the login page of a network.
  const isCut = body?.error === undefined || (body.error === 0 && record && !isRecord(body.data))
  const failure = unanswered ?? (isCut ? BUSY : undefined)
  const refused = 'status' in answer && isRefused(answer.status) && answer.status
  if (failure !== undefined && !refused) {
    const isEnding = isTurnedAway(answer)
    if (failure && (showError || (isEnding && before))) (isEnding ? toast : tell)((body?.error !== 0 && body?.msg) || failure)
    return isEnding ? false : undefined
  }
  const envelope = (
    refused ? { error: refused, msg: body?.msg || failure } : { ...body, msg: body?.msg ?? '' }
  ) as ShopEnvelope<T>
  if (envelope.error !== 0) {
    if (refusal) envelope.msg = refusal + (envelope.msg || BUSY)
    // Who hasn't bound WeChat is asked to by the page.
    if (showError && !envelope.msg.endsWith('miss_openid')) tell(envelope.msg || BUSY)
  } else if (envelope.msg && showSuccess) toast(successMsg || envelope.msg)
  return envelope
}

type Answered = Pick<HttpAnswer, 'status'> | NoAnswer

/** The login was none, or has ended. */
const isTurnedAway = (answer: Answered) => 'status' in answer && answer.status === 401

/** Why an answer is none, in the user's words. A login that ended has to be renewed; only the first to say so has words. */
function failureOf(answer: Answered, before: string) {
  if (answer instanceof Error) {
    if (answer.message === 'timeout') return '请求超时'
    return navigator.onLine ? '服务器异常' : '请检查您的网络连接'
  }
  if (answer.status >= 200 && answer.status < 300) return
  if (!isTurnedAway(answer)) return statusTexts[answer.status] ?? FAILED
  // An answer to an earlier login says nothing about the present one.
  if (sessionToken() !== before) return ''
  session.end()
  return before ? '您的登陆已过期' : '请先登录'
}

interface StoredFile {
  /** The stored path, and the whole address. */
  path: string
  fullurl: string
}

/** Stores a file. False when that failed; the user has been told then, unless it was called off. */
export async function upload(file: File, group = 'ugc', signal?: AbortSignal): Promise<StoredFile | false> {
  const before = sessionToken()
  const headers = { Accept: 'text/json', ...authorization() }
  const sent = { field: 'file', file: await lightPicture(file) }
  const answer = await send(`${build.shopBaseUrl}/file/api/upload`, sent, { group }, { headers, signal }).catch(
    (error: NoAnswer) => error,
  )
  if (signal?.aborted) return false
  if (answer instanceof Error) console.error('上传失败：', answer)
  const body = answer instanceof Error ? undefined : (answer.body as Partial<ShopEnvelope<StoredFile>> | undefined)
  const failure = failureOf(answer, before) ?? '上传失败'
  // This service refuses with 1 alone.
  if (body?.data && body.error !== 1) return body.data
  if (failure) toast(body?.msg || failure)
  return false
}
