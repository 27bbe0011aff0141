import type { Data } from '../../../host/client'
import { build } from './build'
import { shopRequest, upload, type ShopEnvelope } from './request'
import { isRoute, routes, type Route } from './routes'

type Value = string | number
type Arguments<Member extends Route> = [
  ...(Member['path'] extends `${string}:${string}` ? [id: Value] : []),
  ...(Member['as'] extends string ? [value?: unknown] : [data?: object]),
]
type Api<Table> = {
  [Name in keyof Table]: Table[Name] extends Route
    ? <T = unknown>(...given: Arguments<Table[Name]>) => Promise<ShopEnvelope<T> | false>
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
    return shopRequest({ url, method: route.method, data, custom: route.custom })
  }

const membersOf = <Table extends object>(table: Table) =>
  Object.fromEntries(
    Object.entries(table).map(([name, entry]): [string, unknown] => [name, isRoute(entry) ? member(entry) : membersOf(entry)]),
  ) as Api<Table>

const members = membersOf(routes)

/** The shop's back end, by the names of the route table. Each call says what went wrong itself. */
export const $api = { ...members, app: { ...members.app, upload } }
