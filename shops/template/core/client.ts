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

/** Asks what the shop is going to ask, for whom the phone keeps a login where one is given. */
export function askAhead(server: string, route: string, login?: string) {
  const session = () => (login ? { Authorization: login } : {}) as Record<string, string>
  keepAhead(questionOf(route), clientOf(() => server, session)('GET', route))
}
