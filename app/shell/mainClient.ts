import { promiseTimeout } from '@vueuse/core'
import { answeredAhead, keepAhead } from '../../host/ahead'
import { createClient, type Client, type Data } from '../../host/client'
import { setCommonHeaders } from '../../host/http'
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

const session = (data: Data) => void Object.assign(data, { token: token(), app_id: config.app_id })
const client = createClient({ address: mainRoute, body: 'form', session })

/** The same back end where it takes JSON. */
export const mainJson = createClient({ address: route => `${config.app_url}/api/${route}`, body: 'json', session })

const questionOf = (route: string, data: Data) => JSON.stringify([token(), route, data])

/** Asks what a page is going to ask; the page then gets this answer. */
export const askAhead = (route: string, data: Data) => keepAhead(questionOf(route, data), client('GET', route, { ...data }))

/** Waits a moment for what was asked ahead: an answer that is about there is drawn at once with its page. */
export const askedAhead = () => Promise.race([Promise.allSettled(window.askedAhead?.values() ?? []), promiseTimeout(20)])

export const main: Client = (method, route, data = {}) => answeredAhead(questionOf(route, data)) ?? client(method, route, data)
