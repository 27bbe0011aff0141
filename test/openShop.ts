import { build as pet } from '../shops/pet/build'
import { build as shop } from '../shops/shop/build'
import { build as takeaway } from '../shops/takeaway/build'
import { routesByName, type RouteName } from '../shops/template/core/routes'
import { startShop } from '../shops/template/start'
import { openPhone, type Answers, type Phone, type Retell } from './phone'

export { unreadAfter } from './phone'
export { signedInAtShops } from './signedIn'

const builds = { shop, takeaway, pet }

const patterns = Object.entries(routesByName)
  .map(([name, { method, path }]) => ({ name, method, pattern: new RegExp(`^${path.replace(/:\w+/g, '[^/]+')}$`), path }))
  .sort((a, b) => Number(a.path.includes(':')) - Number(b.path.includes(':')))

/** Routes go by their names in the table, such as "goods.list"; those of other back ends by their paths. */
function routeOf(method: string, { pathname }: URL) {
  const path = pathname.replace(/^\/shop-backend\/\w+\/(shop\/api\/)?/, '')
  return patterns.find(route => route.method === method && route.pattern.test(path))?.name ?? path
}

interface Start {
  phone?: Phone
  /** Values kept on the phone before the shop starts. */
  stored?: Record<string, unknown>
  /** The shop loads itself anew in the same frame. */
  restarts?: boolean
  answers?: Answers<RouteName | 'file/api/upload' | `/${string}`>
  retell?: Retell
}

/** Opens one of the shops on a page. */
export const openShop = (
  name: keyof typeof builds,
  path = '',
  { phone, stored = {}, restarts, answers = {}, retell }: Start = {},
) => openPhone({ path, phone, stored, restarts, answers, retell, routeOf, start: root => startShop(root, builds[name]) })
