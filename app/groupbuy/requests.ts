import { createClient, type Client, type Data, type Method } from '../../host/client'
import { hideLoading, showLoading, toast } from '../../host/say'
import { config, mainRoute } from '../shell/config'
import { endLogin, PROFILE_LOGIN, userOrLogin } from '../shell/login'
import { envelopeOf, type Reply, type Send } from '../shell/requests'
import { token, whoAsks } from '../shell/session'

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
const endings = [2, 10015, -1]

/** Sends as `ask` and `commit` take them. They say why the back end refused. */
const sender =
  (client: Client, method: Method, showsLoading = false): Send =>
  async <T>(route: string, data: Data = {}): Promise<Reply<T>> => {
    const asker = whoAsks()
    if (showsLoading) showLoading('')
    const answer = await client(method, route, data).catch(() => undefined)
    if (showsLoading) hideLoading()
    if (asker.isGone()) return { came: 'ending' }
    const envelope = answer && envelopeOf<T>(answer)
    if (!envelope) return { came: 'nothing' }
    if (Number(envelope.code) === 1) return { came: 'answer', envelope }
    if (!endings.includes(Number(envelope.code))) {
      toast(envelope.msg || '操作失败')
      return { came: 'refusal', envelope }
    }
    if (!asker.isLate()) endLogin(envelope.msg || undefined, PROFILE_LOGIN)
    return { came: 'ending' }
  }

export const mealGet = sender(meals, 'GET')
export const mealPost = sender(meals, 'POST')
export const accountGet = sender(account, 'GET', true)
export const mallGet = sender(mall, 'GET', true)
export const mallPost = sender(mall, 'POST')

/** The user, for what nobody else may do. Others read why they get to the login. */
export function buyerOrLogin(why: string) {
  const user = userOrLogin(PROFILE_LOGIN)
  if (!user) toast(why)
  return user
}
