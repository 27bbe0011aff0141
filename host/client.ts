import { request, type HttpAnswer } from './http'

export type Data = Record<string, unknown>

/** What tells one back end from another when a request is built. */
interface Policy {
  address: (route: string) => string
  /** How data travel that aren't in the address; a GET's always are. */
  body: 'form' | 'json'
  /** Puts the session into the caller's data and gives the headers, anew for each call. */
  session?: (data: Data) => Record<string, string> | void
}

export type Method = 'GET' | 'POST'
export type Client = (method: Method, route: string, data?: Data) => Promise<HttpAnswer>

/** The one way from a route and a record to a request. What an answer means is the back end's own matter. */
export function createClient({ address, body, session }: Policy): Client {
  return async (method, route, data = {}) => {
    const headers = { ...session?.(data) }
    const url = address(route)
    if (method === 'GET') {
      const query = formText(data)
      return request(query ? url + (url.includes('?') ? '&' : '?') + query : url, { headers })
    }
    return body === 'form'
      ? request(url, {
          method,
          headers: { 'content-type': 'application/x-www-form-urlencoded', ...headers },
          body: formText(data),
        })
      : request(url, { method, headers: { 'content-type': 'application/json', ...headers }, body: JSON.stringify(data) })
  }
}

/** Absent values are left out, records and lists travel as JSON text. */
function formText(data: Data) {
  const form = new URLSearchParams()
  for (const [name, value] of Object.entries(data)) {
    if (value === undefined || value === null) continue
    form.set(name, typeof value === 'object' ? JSON.stringify(value) : String(value))
  }
  return form.toString()
}
