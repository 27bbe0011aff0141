import { promiseTimeout } from '@vueuse/core'
import { createClient, type Client, type Data } from '../../host/client'
import { NoAnswer, setCommonHeaders, type HttpAnswer } from '../../host/http'
import { platform } from '../../host/system'
import { config, edition, mainRoute } from './config'
import { token } from './session'

/*
 * The main back end as it is reached over the wire. The page that the app opens on is asked for from here before any
 * other code has come, so this imports nothing that draws.
 */

setCommonHeaders(() => ({
  'version-no': edition.name,
  process: 'production',
  'version-type': platform(),
}))

const client = createClient({
  address: mainRoute,
  body: 'form',
  session: data => void Object.assign(data, { token: token(), app_id: config.app_id }),
})

declare global {
  interface Window {
    /** What was asked before this page's main scripts ran, by a copy of this code. */
    askedAhead?: { question: string; answer: Promise<HttpAnswer> }
  }
}
const questionOf = (route: string, data: Data) => JSON.stringify([token(), route, data])

/** Asks what a page is going to ask; the page then gets this answer. */
export function askAhead(route: string, data: Data) {
  window.askedAhead = { question: questionOf(route, data), answer: client('GET', route, { ...data }) }
  // The page hears of it.
  window.askedAhead.answer.catch(() => {})
}

/** Waits a moment for what was asked ahead: an answer that is about there is drawn at once with its page. */
export const askedAhead = () => Promise.race([window.askedAhead?.answer.catch(() => {}), promiseTimeout(20)])

export const main: Client = (method, route, data = {}) => {
  const { askedAhead } = window
  if (askedAhead?.question !== questionOf(route, data)) return client(method, route, data)
  delete window.askedAhead
  return askedAhead.answer.catch(({ message }: Error) => {
    throw new NoAnswer(message)
  })
}
