import { readAnswer } from './answer'
import { parseJson } from './text'

/** The longest that a request may take, and that an upload may stand still. */
const LONGEST = 60_000

export interface HttpAnswer {
  status: number
  /** The value of a JSON answer, else its text. */
  body: unknown
  headers: Headers
}

/** No answer came: "timeout", or "Network" when the server could not be reached. */
export class NoAnswer extends Error {}

/** Whether a server turned a request down, which has done nothing then. A login that it lacked may be had, and time too. */
export const isRefused = (status: number) => status >= 400 && status < 500 && status !== 401 && status !== 408

interface HttpCall {
  method?: string
  headers?: Record<string, string>
  body?: BodyInit
}

let common = () => ({}) as Record<string, string>
/** Headers that every request but an upload carries, whatever its caller set. */
export const setCommonHeaders = (headers: typeof common) => (common = headers)

let watcher: ((line: { method: string; path: string; result: number | string }) => void) | undefined
/** Tells of every request without what it carries. */
export const watchRequests = (watch: typeof watcher) => (watcher = watch)

export function request(address: string, call: HttpCall = {}) {
  return send(address, { ...call, headers: { ...call.headers, ...common() } })
}

/** Asks a host that isn't ours: with headers of our own, a browser would first ask it for leave, which few grant. */
export const requestElsewhere = (address: string) => send(address, {})

export interface Sending {
  headers?: Record<string, string>
  /** Hears how much has gone, from 0 to 1. */
  onProgress?: (gone: number) => void
  /** Ends it. */
  signal?: AbortSignal
}

/** Sends one file as multipart form data. */
export function upload(
  address: string,
  file: { field: string; file: File },
  fields: Record<string, string>,
  sending: Sending = {},
) {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) form.set(name, value)
  form.set(file.field, file.file)
  return answerTo('POST', address, () => post(address, form, sending))
}

const send = (address: string, call: HttpCall): Promise<HttpAnswer> =>
  answerTo(call.method ?? 'GET', address, async () => {
    const answer = await fetch(address, { ...call, signal: AbortSignal.timeout(LONGEST) })
    return { status: answer.status, text: await answer.text(), headers: answer.headers }
  })

/** `fetch` doesn't tell how far it is. A long video may take its time as long as it moves. */
const post = (address: string, body: FormData, { headers = {}, onProgress, signal }: Sending) =>
  new Promise<{ status: number; text: string }>((resolve, reject) => {
    signal?.throwIfAborted()
    const call = new XMLHttpRequest()
    let limit = 0
    const end = (reason: unknown) => {
      reject(reason)
      call.abort()
    }
    const moved = () => {
      clearTimeout(limit)
      limit = window.setTimeout(() => end(new DOMException('', 'TimeoutError')), LONGEST)
    }
    signal?.addEventListener('abort', () => end(signal.reason))
    call.upload.addEventListener('progress', ({ loaded, total }) => {
      moved()
      if (total) onProgress?.(loaded / total)
    })
    call.addEventListener('progress', moved)
    call.addEventListener('loadend', () => clearTimeout(limit))
    call.addEventListener('error', reject)
    call.addEventListener('load', () => resolve({ status: call.status, text: call.responseText }))
    call.open('POST', address)
    for (const [name, value] of Object.entries(headers)) call.setRequestHeader(name, value)
    moved()
    call.send(body)
  })

async function answerTo<Raw extends { status: number; text: string }>(method: string, address: string, ask: () => Promise<Raw>) {
  const tell = (result: number | string) => watcher?.({ method, path: new URL(address, location.href).pathname, result })
  try {
    const { text, ...answer } = await ask()
    tell(answer.status)
    return { ...answer, body: readAnswer(parseJson<unknown>(text) ?? text) }
  } catch (error) {
    // An iPhone gives a request up with the name that it has for those that are called off.
    const reason = error instanceof DOMException && /^(Timeout|Abort)Error$/.test(error.name) ? 'timeout' : 'Network'
    tell(reason)
    throw new NoAnswer(reason)
  }
}
