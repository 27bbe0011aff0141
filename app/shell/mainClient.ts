import { createClient, type Client, type Data } from '../../host/client'
import { setCommonHeaders, type HttpAnswer } from '../../host/http'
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

let ahead: { question: string; answer: Promise<HttpAnswer> } | undefined
const questionOf = (route: string, data: Data) => JSON.stringify([route, data])

/** Asks what a page is going to ask; the page then gets this answer. */
export function askAhead(route: string, data: Data) {
  ahead = { question: questionOf(route, data), answer: client('GET', route, { ...data }) }
  // The page hears of it.
  ahead.answer.catch(() => {})
}

export const main: Client = (method, route, data = {}) => {
  if (ahead?.question !== questionOf(route, data)) return client(method, route, data)
  const { answer } = ahead
  ahead = undefined
  return answer
}
