import { answeredAhead, keepAhead } from '../../../host/ahead'
import { createClient, type Client, type Data } from '../../../host/client'

/*
 * A shop's back end as it is reached over the wire. What the shop opens on is asked for from here before any other code
 * has come, so this imports nothing that draws.
 */

const questionOf = (route: string, data: Data = {}) => route + JSON.stringify(data)

export function clientOf(server: () => string, session?: () => Record<string, string>): Client {
  const client = createClient({ address: route => `${server()}/shop/api/${route}`, body: 'json', session })
  return (method, route, data) => answeredAhead(questionOf(route, data)) ?? client(method, route, data)
}

/** Asks what the shop is going to ask. For what is the same for everybody: nobody is signed in yet. */
export const askAhead = (server: string, route: string) => keepAhead(questionOf(route), clientOf(() => server)('GET', route))
