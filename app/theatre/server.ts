import { createClient, type Data, type Method } from '../../host/client'
import { toast } from '../../host/say'
import { settled, type Outcome } from '../../ui/outcome'
import { config } from '../shell/config'
import { theatreUser } from '../shell/theatreSession'

/** What most theatre routes answer. */
export interface TheatreAnswer<T = unknown> {
  /** 1: done. */
  code: number
  msg: string
  data: T
}

const client = createClient({ address: route => `${config.webUrl}/api/${route}`, body: 'form' })

/** The answer as it came, and nothing when none did. */
async function send<T extends object>(method: Method, route: string, data?: Data) {
  const answer = await client(method, route, data).catch(() => undefined)
  if (answer?.status === 200 && typeof answer.body === 'object') return answer.body as T
}

/** Who is signed in at the theatre, in the words of its routes; guests are nobody's 0. */
function session() {
  const user = theatreUser()
  return { token: user?.token ?? '', uid: user?.id ?? 0 }
}

/** Asks what the theatre tells everybody. */
export const theatreGet = <T extends object>(route: string, data?: Data) => send<T>('GET', route, data)

/** Asks and changes what belongs to the user. Many changes travel as a question too. */
export const memberGet = <T extends object = TheatreAnswer>(route: string, data?: Data) =>
  send<T>('GET', route, { ...data, ...session() })
export const memberPost = <T extends object = TheatreAnswer>(route: string, data?: Data) =>
  send<T>('POST', route, { ...data, ...session() })

/** Gives the answer when it says that all is well; otherwise the user reads why it isn't. */
export async function toastUnlessOk<T>(answer: Promise<TheatreAnswer<T> | undefined>) {
  const given = await answer
  if (given?.code === 1) return given
  if (given?.msg) toast(given.msg)
}

/** The same for a change: who gets no answer learns that it may have been made all the same. */
export async function toastUnlessDone(change: Promise<TheatreAnswer | undefined>): Promise<Outcome<TheatreAnswer>> {
  if (await change) return settled((await toastUnlessOk(change)) ?? false)
  toast('没有收到回复，请核对后再试')
  return settled(undefined)
}

/** Pictures of the theatre have an address of their own or lie with the app's. */
export const theatrePicture = (path = '') => (!path || path.includes('http') ? path : config.imgUrl + path)

/** A user's face; older accounts hold whole pictures as text, which aren't shown. */
export const facePicture = (avatar = '') => (avatar.includes('data:image') ? '' : theatrePicture(avatar))
