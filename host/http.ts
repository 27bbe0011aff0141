import { parseJson } from './text'

/** The longest that a request, an upload or a download may take. */
const LONGEST = 60_000

export interface HttpAnswer {
  status: number
  /** The value of a JSON answer, else its text. */
  body: unknown
  headers: Headers
}

/** No answer came: "timeout", or "Network" when the server could not be reached. */
export class NoAnswer extends Error {}

export interface HttpCall {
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

/** Sends one file as multipart form data. */
export function upload(address: string, file: { field: string; file: File }, fields: Record<string, string>, headers = {}) {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) form.set(name, value)
  form.set(file.field, file.file)
  return send(address, { method: 'POST', headers, body: form })
}

async function send(address: string, call: HttpCall): Promise<HttpAnswer> {
  const tell = (result: number | string) =>
    watcher?.({ method: call.method ?? 'GET', path: new URL(address, location.href).pathname, result })
  try {
    const answer = await fetch(address, { ...call, signal: AbortSignal.timeout(LONGEST) })
    const text = await answer.text()
    tell(answer.status)
    return { status: answer.status, body: parseJson<unknown>(text) ?? text, headers: answer.headers }
  } catch (error) {
    const reason = error instanceof DOMException && error.name === 'TimeoutError' ? 'timeout' : 'Network'
    tell(reason)
    throw new NoAnswer(reason)
  }
}
