import { vi } from 'vitest'
import { page } from 'vitest/browser'
import type { Component } from 'vue'
import { pages } from '../app/pages'
import { startApp } from '../app/start'
import { createBackend } from '../backend'
import { cookies } from '../host/cookies'
import { atRest } from './atRest'

export { signedIn } from './signedIn'

/** A request as the back end got it, its data in one record whichever way they travelled. */
export interface Sent {
  method: string
  route: string
  data: Record<string, string>
  headers: Headers
}

type Reply = object | ((sent: Sent) => unknown)

export interface Start {
  /** The phone; an Android where none is named. */
  phone?: 'iPhone'
  /** Values kept on the phone before the app starts. */
  stored?: Record<string, unknown>
  /** Answers that differ from the development back end's, by route: a body, a Response, or a function of the request. */
  answers?: Record<string, Reply>
  /** Components in place of those that registered pages have, to try a shared piece inside a page. */
  components?: Record<string, Component>
}

let stop = () => {}

/** Opens the whole app on a page, as a reload would, over development back ends of its own. */
export async function openApp(path = '', { phone, stored = { identity: '达人' }, answers = {}, components = {} }: Start = {}) {
  await atRest()
  stop()
  localStorage.clear()
  cookies.clear()
  Object.defineProperty(navigator, 'userAgent', { value: phone ?? 'Android', configurable: true })
  for (const [key, value] of Object.entries(stored)) {
    localStorage.setItem(`zubo:${key}`, typeof value === 'string' ? value : JSON.stringify(value))
  }
  history.replaceState(null, '', path ? `#/${path}` : '#')

  const backend = createBackend()
  const sent: Sent[] = []
  let ended = false
  vi.stubGlobal('fetch', async (address: string, call?: RequestInit) => {
    const request = new Request(new URL(address, location.href), call)
    const asked = await record(request.clone())
    sent.push(asked)
    const reply = answers[asked.route]
    const given = typeof reply === 'function' ? await reply(asked) : reply
    const answer = given === undefined ? await backend.fetch(request) : given
    // What comes after the end of its app would reach the next one.
    if (ended) return new Promise(() => {})
    return answer instanceof Response ? answer : Response.json(answer)
  })

  const root = document.createElement('div')
  root.id = 'app'
  document.body.append(root)
  const entries = pages.map(entry => {
    const component = components[entry.path]
    return component ? { ...entry, component: () => Promise.resolve({ default: component }) } : entry
  })
  const end = startApp(root, entries)
  stop = () => {
    ended = true
    end()
    root.remove()
    vi.unstubAllGlobals()
  }
  return { screen: page, sent, sentTo: (route: string) => sent.filter(request => request.route === route) }
}

async function record(request: Request): Promise<Sent> {
  const { pathname, searchParams } = new URL(request.url)
  const data: Record<string, string> = Object.fromEntries(searchParams)
  const type = request.headers.get('content-type') ?? ''
  if (type.includes('json')) Object.assign(data, await request.json())
  else if (type.includes('form')) {
    for (const [name, value] of await request.formData()) data[name] = typeof value === 'string' ? value : value.name
  }
  const route = (pathname === '/index.php' ? data.s! : pathname).replace(/^(\/index\.php)?\/(api\/)?/, '')
  return { method: request.method, route, data, headers: request.headers }
}
