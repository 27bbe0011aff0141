import { createClient, type Client, type Data, type Method } from '../../host/client'
import { open } from '../../host/navigate'
import { hideLoading, showLoading, toast } from '../../host/say'
import { currentPage, renewPages } from '../../host/stack'
import { config, mainRoute } from '../shell/config'
import { NO_ANSWER, type ResponseEnvelope, type Send } from '../shell/requests'
import { dropSession, token, whoAsks } from '../shell/session'

/** The main back end as the group-buy pages ask it: with the login in a header too, and codes of its own. */
const client = (address: (route: string) => string, headers: () => Record<string, string>) =>
  createClient({
    address,
    body: 'json',
    session(data) {
      Object.assign(data, { app_id: config.app_id, token: token() })
      return headers()
    },
  })

const meals = client(mainRoute, () => ({ Authorization: token() }))
const account = client(route => `${config.app_url}/api/${route}`, () => ({ token: token() }))
const mall = client(mainRoute, () => ({ token: config.groupBuyFixedToken }))

/** The login isn't valid any more. */
const endings = [2, 10015, -1]

/** Sends as `ask` and `commit` take them. They say why the back end refused. */
const sender =
  (client: Client, method: Method, showsLoading = false): Send =>
  async <T>(route: string, data: Data = {}, success?: (envelope: ResponseEnvelope<T>) => void, _fail?: unknown, complete?: () => void) => {
    const before = token()
    const user = whoAsks()
    if (showsLoading) showLoading('')
    const answer = await client(method, route, data).catch(() => undefined)
    if (showsLoading) hideLoading()
    if (user.isGone()) return complete?.()
    const envelope = answer?.body as ResponseEnvelope<T> | undefined
    const code = Number(envelope?.code)
    if (code === 1) success?.(envelope!)
    else {
      if (endings.includes(code) && token() === before) {
        dropSession()
        open('pages/login/login')
        // What lies beneath shows what was the user's.
        if (before) renewPages(currentPage.value)
      }
      toast(envelope?.msg || NO_ANSWER)
    }
    complete?.()
  }

export const mealGet = sender(meals, 'GET')
export const mealPost = sender(meals, 'POST')
export const accountGet = sender(account, 'GET', true)
export const mallGet = sender(mall, 'GET', true)
export const mallPost = sender(mall, 'POST')

/** For what only a signed-in user can do. */
export function needLogin(message: string) {
  open('pages/login/login')
  toast(message)
}
