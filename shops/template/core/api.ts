import type { Data } from '../../../host/client'
import { markOf, sendOnce, unanswered } from '../../../ui/changes'
import { Refusal, settled, type Outcome } from '../../../ui/outcome'
import { build } from './build'
import { sessionToken } from './kept'
import { session, shopRequest, upload, type Answer, type ShopEnvelope } from './request'
import { isRoute, routes, type Route } from './routes'

type Value = string | number
type Arguments<Member extends Route> = [
  ...(Member['path'] extends `${string}:${string}` ? [id: Value] : []),
  ...(Member['as'] extends string ? [value?: unknown] : [data?: object]),
]
type Api<Table> = {
  [Name in keyof Table]: Table[Name] extends Route
    ? <T = unknown>(...given: Arguments<Table[Name]>) => Answer<T>
    : Api<Table[Name]>
}

/** Lists that a shop may narrow to what it is opened for. */
const narrowed: Route[] = [routes.goods.list, routes.user.address.list]

const member =
  (route: Route) =>
  (...given: unknown[]) => {
    const url = route.path.replace(/:\w+/g, () => encodeURIComponent(String(given.shift())))
    const [last] = given
    const data = { ...(route.as ? { [route.as]: last } : (last as Data)) }
    if (narrowed.includes(route)) Object.assign(data, build.listQuery?.())
    const request = { ...route, url, data }
    if (route.method === 'GET' || route.custom?.again) return shopRequest(request)
    return changeOnce(request)
  }

/**
 * Known by whose the page is: whose a new login is, the request itself may have to ask. What was sent before anybody knew
 * that is still known by the login.
 */
async function changeOnce(request: Parameters<typeof shopRequest>[0]): Answer {
  let refused: ShopEnvelope | undefined
  const { url, data, custom } = request
  const sentBy = (who: string) => [who, url, custom?.same ? data[custom.same] : data]
  const early = sentBy(sessionToken())
  const sent = !session.owner || (await unanswered.has(markOf(early))) ? early : sentBy(session.owner)
  const send = async (refusal: string) => {
    const envelope = await shopRequest({ ...request, refusal })
    if (!envelope || envelope.error === 0) return envelope
    refused = envelope
    return false
  }
  const outcome = await sendOnce(sent, send, custom?.act)
  return refused ?? outcome
}

const membersOf = <Table extends object>(table: Table) =>
  Object.fromEntries(
    Object.entries(table).map(([name, entry]): [string, unknown] => [name, isRoute(entry) ? member(entry) : membersOf(entry)]),
  ) as Api<Table>

const members = membersOf(routes)

/** The shop's back end, by the names of the route table. Each call says what went wrong itself. */
export const $api = { ...members, app: { ...members.app, upload } }

/** A page may have nothing to ask for. */
type Asked<T> = Promise<Awaited<Answer<T>> | undefined>

/**
 * What was asked for: `ask($api.goods.detail<ShopGoods>(id))`. Nothing when it was refused or didn't come. `empty` stands for
 * an answer that may well be without data, as a list may, which then also comes as an empty record.
 */
export async function ask<T>(answer?: Asked<T>, empty?: T): Promise<T | undefined> {
  const envelope = await answer
  if (!envelope || envelope.error !== 0) return
  const data = envelope.data ?? empty
  return Array.isArray(empty) && !Object.keys(data!).length ? empty : data
}

/** What a server refuses with that was asked too often. That says nothing of the record. */
const TOO_OFTEN = 429

/** The same for `useRecord`. Throws the refusal that then stands in place of the record. */
export async function askRecord<T>(answer?: Asked<T>, empty?: T): Promise<T | undefined> {
  const envelope = await answer
  if (envelope && envelope.error !== 0 && envelope.error !== TOO_OFTEN) throw new Refusal(envelope.msg, envelope.error)
  return ask(answer, empty)
}

/** Who has to sign in again first sees how things stand after that. */
const told = <T>(outcome: Outcome<T>) => (sessionToken() ? settled(outcome) : outcome)

/**
 * Whether a change is done: `commit($api.order.cancel(id))`. Unless it is, the page reads again what it shows: after a lost
 * answer it may be done all the same.
 */
export async function commit(answer: Answer): Promise<Outcome> {
  const envelope = await answer
  return told(envelope && envelope.error === 0)
}

/** A change that gives something the page goes on with, such as the number of a new order. */
export async function commitFor<T>(answer: Answer<T>): Promise<Outcome<T>> {
  const envelope = await answer
  return told(envelope && envelope.error === 0 && envelope.data)
}
