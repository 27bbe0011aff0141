import type { Component } from 'vue'
import { pages } from '../app/pages'
import { startApp } from '../app/start'
import { openPhone, type Answers, type Retell } from './phone'

export { lost, unreadAfter } from './phone'
export { signedIn } from './signedIn'

export interface Start {
  /** The phone; an Android where none is named. */
  phone?: 'iPhone'
  /** Values kept on the phone before the app starts. */
  stored?: Record<string, unknown>
  /** The phone has ended the last app, of which it still has what that kept. */
  restarts?: boolean
  answers?: Answers
  retell?: Retell
  /** Components in place of those that registered pages have, to try a shared piece inside a page. */
  components?: Record<string, Component>
}

/** A route of the main back end has several addresses. */
const routeOf = (_: string, { pathname, searchParams }: URL) =>
  (pathname === '/index.php' ? searchParams.get('s')! : pathname).replace(/^(\/index\.php)?\/(api\/)?/, '')

/** Opens the whole phone app on a page. */
export const openApp = (
  path = '',
  { phone, stored = { identity: '达人' }, restarts, answers = {}, retell, components = {} }: Start = {},
) =>
  openPhone({
    path,
    phone,
    restarts,
    stored: Object.fromEntries(Object.entries(stored).map(([key, value]) => [`zubo:${key}`, value])),
    answers,
    retell,
    routeOf,
    start: root =>
      startApp(
        root,
        pages.map(entry => {
          const component = components[entry.path]
          return component ? { ...entry, component: () => Promise.resolve({ default: component }) } : entry
        }),
      ),
  })
