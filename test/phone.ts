import { vi } from 'vitest'
import { page } from 'vitest/browser'
import { createBackend } from '../backend'
import { cookies } from '../host/cookies'
import { atRest } from './atRest'

/** A request as the back end got it, its data in one record whichever way they travelled. */
export interface Sent {
  method: string
  route: string
  data: Record<string, string>
  headers: Headers
}

/** The back end does what it is asked, but its answer doesn't arrive. */
export const lost = { code: 'lost' }

/** `say` has the back end answer at once, for a test that lets it arrive later. */
type Reply = object | ((sent: Sent, say: () => Promise<Response>) => unknown)

/** Answers that differ from the development back end's, by route: a body, a Response, `lost`, or a function of the request. */
export type Answers<Route extends string = string> = { [Name in Route]?: Reply }

/** Once `change` was sent, `list` is asked for in vain: what a page then shows of the change is its own doing. */
export function unreadAfter<Route extends string>(change: Route, list: Route) {
  let isSent = false
  return {
    [change]: () => void (isSent = true),
    [list]: () => (isSent ? new Promise(() => {}) : undefined),
  } as Answers<Route>
}

/** Changes the fields of all answers on their way. */
export type Retell = (name: string, value: unknown) => unknown

/** What the browser calls itself. */
export type Phone = 'iPhone' | 'MicroMessenger'

interface Opening {
  /** Page and query, as they stand in the address. */
  path: string
  phone?: Phone
  /** What the phone keeps, by whole keys. */
  stored: Record<string, unknown>
  /** It has ended the last app, of which it still has what that kept. */
  restarts?: boolean
  answers: Answers
  retell?: Retell
  /** What a test calls the route of an address. */
  routeOf: (method: string, address: URL) => string
  /** Starts the app in an element and gives the way to end it. */
  start: (root: Element) => () => void
}

/** Warnings of components name those around them, without all that these hold. */
const { warn } = console
console.warn = (first, ...more) =>
  warn(first, ...(String(first).startsWith('[Vue warn]') ? more.filter(part => /^ at </.test(String(part))) : more))

let stop = () => {}
/** One that throws fails a single test. */
function stopLast() {
  const last = stop
  stop = () => {}
  last()
}

const databases = new Set<string>()
/**
 * Nothing that an app kept is left. What the last one was about to send it looks up and notes first, one after the other: that
 * goes in further rounds, so that it doesn't reach the next app.
 */
export async function emptyPhone() {
  localStorage.clear()
  window.name = ''
  for (let round = 0; round < 4; round++) {
    for (const { name } of await indexedDB.databases()) databases.add(name!)
    for (const name of databases) {
      await new Promise(done => Object.assign(indexedDB.deleteDatabase(name), { onsuccess: done }))
    }
  }
}

/** Opens an app on a page, as a reload would, over development back ends of its own. */
export async function openPhone({ path, phone, stored, restarts, answers, retell, routeOf, start }: Opening) {
  await atRest()
  stopLast()
  if (!restarts) await emptyPhone()
  vi.unstubAllGlobals()
  cookies.clear()
  Object.defineProperty(navigator, 'userAgent', { value: phone ?? 'Android', configurable: true })
  for (const [key, value] of Object.entries(stored)) {
    localStorage.setItem(key, typeof value === 'string' ? value : JSON.stringify(value))
  }
  history.replaceState(null, '', path ? `#/${path}` : '#')

  const backend = createBackend()
  const sent: Sent[] = []
  let ended = false
  const answerTo = async (address: string, call?: RequestInit): Promise<Response> => {
    const request = new Request(new URL(address, location.href), call)
    const data = await dataOf(request.clone())
    const asked = { method: request.method, route: routeOf(request.method, new URL(request.url)), data, headers: request.headers }
    sent.push(asked)
    const reply = answers[asked.route]
    const given = typeof reply === 'function' ? await reply(asked, async () => backend.fetch(asSent(request.clone()))) : reply
    const answer = given === undefined || given === lost ? await backend.fetch(asSent(request)) : given
    // What comes after the end of its app would reach the next one.
    if (ended) return new Promise(() => {})
    if (given === lost) throw new TypeError('lost')
    const whole = answer instanceof Response ? answer : Response.json(answer)
    const isPage = whole.headers.get('content-type')?.startsWith('text/html')
    return retell && !isPage
      ? new Response(JSON.stringify(await whole.json(), retell as (name: string) => unknown), whole)
      : whole
  }
  vi.stubGlobal('fetch', answerTo)
  vi.stubGlobal('XMLHttpRequest', uploadsTo(answerTo))

  const root = document.createElement('div')
  root.id = 'app'
  document.body.append(root)
  const end = start(root)
  stop = () => {
    ended = true
    try {
      end()
    } finally {
      root.remove()
    }
  }
  return { screen: page, sent, sentTo: (route: string) => sent.filter(request => request.route === route) }
}

/** With what the browser would add on the way. */
function asSent(request: Request) {
  const headers = new Headers([...request.headers, ['cookie', document.cookie], ['user-agent', navigator.userAgent]])
  return Object.defineProperty(request, 'headers', { value: headers })
}

/** What uploads use of the browser's own: the file goes in two halves before the answer comes. */
const uploadsTo = (answerTo: (address: string, call: RequestInit) => Promise<Response>) =>
  class extends EventTarget {
    upload = new EventTarget()
    status = 0
    responseText = ''
    private address = ''
    private method = ''
    private headers = new Headers()

    open(method: string, address: string) {
      this.method = method
      this.address = address
    }
    setRequestHeader(name: string, value: string) {
      this.headers.set(name, value)
    }
    /** Its answer goes nowhere then. */
    abort() {
      this.dispatchEvent = () => true
    }
    async send(body: FormData) {
      const { method, headers } = this
      const tell = (loaded: number) =>
        this.upload.dispatchEvent(new ProgressEvent('progress', { lengthComputable: true, loaded, total: 2 }))
      tell(1)
      try {
        const answer = await answerTo(this.address, { method, headers, body })
        tell(2)
        this.status = answer.status
        this.responseText = await answer.text()
        this.dispatchEvent(new ProgressEvent('load'))
      } catch {
        this.dispatchEvent(new ProgressEvent('error'))
      }
      this.dispatchEvent(new ProgressEvent('loadend'))
    }
  }

async function dataOf(request: Request) {
  const data: Record<string, string> = Object.fromEntries(new URL(request.url).searchParams)
  const type = request.headers.get('content-type') ?? ''
  if (type.includes('json')) Object.assign(data, await request.json())
  else if (type.includes('form')) {
    for (const [name, value] of await request.formData()) data[name] = typeof value === 'string' ? value : value.name
  }
  return data
}
