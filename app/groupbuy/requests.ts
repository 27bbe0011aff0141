import { createClient, type Client, type Data, type Method } from '../../host/client'
import { hideLoading, showLoading, toast } from '../../host/say'
import { config, mainRoute } from '../shell/config'
import { PROFILE_LOGIN, userOrLogin } from '../shell/login'
import { replyTo, type Reading } from '../shell/replies'
import type { Send } from '../shell/requests'
import { token } from '../shell/session'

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
const account = client(
  route => `${config.app_url}/api/${route}`,
  () => ({ token: token() }),
)
const mall = client(mainRoute, () => ({ token: config.groupBuyFixedToken }))

/** The login isn't valid any more. */
const reading: Reading = { endings: { 2: '', 10015: '', '-1': '' }, login: PROFILE_LOGIN }

const sender =
  (client: Client, method: Method, showsLoading = false): Send =>
  async <T>(route: string, data?: Data) => {
    if (showsLoading) showLoading('')
    const reply = await replyTo<T>(reading, () => client(method, route, data))
    if (showsLoading) hideLoading()
    return reply
  }

export const mealGet = sender(meals, 'GET')
export const mealPost = sender(meals, 'POST')
export const accountGet = sender(account, 'GET', true)
export const mallGet = sender(mall, 'GET', true)
export const mallPost = sender(mall, 'POST')

/** Asks a whole address, which takes the login as a further value. */
export const addressGet = sender(
  createClient({ address: String, body: 'json', session: data => void (data.token = token()) }),
  'GET',
)

/** The user, for what nobody else may do. Others read why they get to the login. */
export function buyerOrLogin(why: string) {
  const user = userOrLogin(PROFILE_LOGIN)
  if (!user) toast(why)
  return user
}
