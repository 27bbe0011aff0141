import { createClient, type Method } from '../../host/client'
import { upload } from '../../host/http'
import { config } from '../shell/config'
import { replyTo, type Answered, type Reading } from '../shell/replies'
import type { Send } from '../shell/requests'
import { $theatreLogin, theatreUser } from '../shell/theatreSession'

const address = (route: string) => `${config.webUrl}/api/${route}`
const client = createClient({ address, body: 'form' })

/** Guests have no session that could begin anew: their pages ask them to sign in. */
const reading: Reading = {
  endings: { '-1': '' },
  renew: async () => !!theatreUser() && !!(await $theatreLogin()),
}

/** Lists, episodes and the home page come as they are, without a code. */
const withCode = ({ status, body }: Answered): Answered => ({
  status,
  body: typeof body === 'object' && body && !('code' in body) ? { code: 1, msg: '', data: body } : body,
})

const reply = <T>(call: () => Promise<Answered>, how = reading) => replyTo<T>(how, async () => withCode(await call()))

/** Who is signed in at the theatre, in the words of its routes; guests are nobody's 0. */
function session() {
  const user = theatreUser()
  return { token: user?.token ?? '', uid: user?.id ?? 0 }
}

const member =
  (method: Method): Send =>
  (route, data) =>
    reply(() => client(method, route, { ...data, ...session() }))

/** Asks what the theatre tells everybody, whatever code comes along. */
export const theatreGet: Send = (route, data) => reply(() => client('GET', route, data), { ...reading, refuses: () => false })

/** Asks and changes what belongs to the user. Many changes travel as a question too. */
export const memberGet = member('GET')
export const memberPost = member('POST')

/** Stores the `file` of the data for the user. */
export const memberUpload: Send = (route, { file } = {}) =>
  reply(() => {
    const { token, uid } = session()
    const fields = { token, uid: String(uid) }
    return upload(`${address(route)}?token=${encodeURIComponent(token)}`, { field: 'file', file: file as File }, fields)
  })

/** Pictures of the theatre have an address of their own or lie with the app's. */
export const theatrePicture = (path = '') => (!path || path.includes('http') ? path : config.imgUrl + path)

/** A user's face; older accounts hold whole pictures as text, which aren't shown. */
export const facePicture = (avatar = '') => (avatar.includes('data:image') ? '' : theatrePicture(avatar))
