import { isRefused, type HttpAnswer } from '../../host/http'
import { endLogin } from './login'
import { whoAsks } from './session'

/** What the main back end answers, and most others. */
export interface ResponseEnvelope<T = unknown> {
  /** 1 success, 0 refused with `msg`. */
  code: number
  msg: string
  data: T
}

/** What came of a request. */
export type Reply<T = unknown> =
  | { came: 'answer' | 'refusal'; envelope: ResponseEnvelope<T> }
  /** No answer came, or none that can be read: what was asked for may be done all the same. */
  | { came: 'nothing' }
  /** The login has ended, of which the user has read; or somebody else has signed in meanwhile. */
  | { came: 'ending' }

/** How the answers of one back end are read. */
export interface Reading {
  /** The codes that end a login, and what the user then reads in place of the answer's words. */
  endings: Record<number, string>
  /** Whether a code refuses; any but 1 does where nothing else is told. */
  refuses?: (code: unknown) => boolean
  /**
   * For a session of its own, which begins anew by the app's login: what was turned away is then sent again. Unless it does,
   * the user has been told.
   */
  renew?: () => Promise<boolean>
  /** The page to sign in again on, unless it is the usual one. */
  login?: string
}

/** The headers say nothing here, and an upload has none to tell. */
export type Answered = Omit<HttpAnswer, 'headers'>

/** Stands for a refusal without words. */
export const REFUSED = '操作失败'

/** What was answered; nothing when it is a server's error page. */
export function envelopeOf<T>({ status, body }: Answered) {
  const envelope = typeof body === 'object' && body ? (body as ResponseEnvelope<T>) : undefined
  if (isRefused(status)) return { code: 0, msg: envelope?.msg || REFUSED } as ResponseEnvelope<T>
  return status === 200 ? envelope : undefined
}

const refusesAll = (code: unknown) => Number(code) !== 1

/**
 * The one way from a request to what came of it. A login that has ended is opened here, once `heard` has run, which every
 * answer to the present user reaches.
 */
export async function replyTo<T>(
  { refuses = refusesAll, endings, renew, login }: Reading,
  call: () => Promise<Answered>,
  heard?: (reply: Reply<T>, answer: Answered | Error) => void,
): Promise<Reply<T>> {
  const asker = whoAsks()
  const answer = await call().catch((error: Error) => error)
  if (asker.isGone()) return { came: 'ending' }
  const envelope = answer instanceof Error ? undefined : envelopeOf<T>(answer)
  const words = endings[Number(envelope?.code)]
  if (words !== undefined && !asker.isLate() && renew) {
    // What is turned away by a new session too says nothing of the login that it began by.
    return (await renew()) ? replyTo({ refuses, endings: {} }, call, heard) : { came: 'ending' }
  }
  const reply: Reply<T> = !envelope
    ? { came: 'nothing' }
    : words !== undefined
      ? { came: 'ending' }
      : { came: refuses(envelope.code) ? 'refusal' : 'answer', envelope }
  heard?.(reply, answer)
  if (reply.came === 'ending' && !asker.isLate()) endLogin(words || envelope?.msg || undefined, login)
  return reply
}
