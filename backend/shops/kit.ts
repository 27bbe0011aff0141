import type { Context, Hono } from 'hono'
import { routesByName, type RouteName } from '../../shops/template/core/routes.ts'
import { NoSession, paged, readData, Refusal } from '../kit.ts'
import type { createShares } from './agents.ts'
import type { createActivities, createTeams } from './activities.ts'
import type { createAddresses } from './addresses.ts'
import type { createCarts } from './cart.ts'
import type { Catalogue } from './catalogue.ts'
import type { createCoupons } from './coupons.ts'
import type { createMembers, Member } from './members.ts'
import type { createOrderBook } from './orderBook.ts'
import type { createTitles } from './service.ts'

export type ShopName = 'shop' | 'takeaway' | 'pet'

/** What the areas of one shop's back end share. */
export interface Shop {
  name: ShopName
  catalogue: Catalogue
  members: ReturnType<typeof createMembers>
  addresses: ReturnType<typeof createAddresses>
  carts: ReturnType<typeof createCarts>
  coupons: ReturnType<typeof createCoupons>
  orders: ReturnType<typeof createOrderBook>
  recharges: ReturnType<typeof createOrderBook>
  activities: ReturnType<typeof createActivities>
  teams: ReturnType<typeof createTeams>
  shares: ReturnType<typeof createShares>
  titles: ReturnType<typeof createTitles>
}

export interface ShopCall {
  /** Parts of the path, query and body in one record. */
  data: Record<string, string>
  member: Member | undefined
  /** The same, for routes that need a login. */
  me: Member
  context: Context
}

/** Answers by the names of the route table. */
export type Answers = { [Name in RouteName]?: (call: ShopCall) => object }

export const ok = (data: unknown = null, msg = '') => ({ error: 0, msg, data })
export const refused = (msg: string, error = 1) => ({ error, msg, data: null })

export { need, timeOf as time } from '../kit.ts'

export const listed = <T>(rows: T[], data: Record<string, string>) => ok(paged(rows, data))

/** The routes by which members keep records of their own, such as addresses; `settle` puts them in order after a change. */
export function ownRecords<T extends { id: number }>(
  recordsOf: (me: Member) => T[],
  missing: string,
  settle: (all: T[], changed?: T) => void = () => {},
) {
  type Reply = (call: ShopCall) => object
  const withRecord =
    (reply: (record: T, all: T[], data: ShopCall['data']) => object): Reply =>
    ({ me, data }) => {
      const all = recordsOf(me)
      const record = all.find(({ id }) => id === Number(data.id))
      return record ? reply(record, all, data) : refused(missing)
    }
  const saved = (record: T, all: T[]) => {
    settle(all, record)
    return ok(record, '保存成功')
  }
  return {
    detail: withRecord(record => ok(record)),
    create({ me, data }: ShopCall) {
      const all = recordsOf(me)
      const record = { ...data, id: Math.max(0, ...all.map(({ id }) => id)) + 1 } as unknown as T
      all.push(record)
      return saved(record, all)
    },
    update: withRecord((record, all, data) => saved(Object.assign(record, data, { id: record.id }), all)),
    delete: withRecord((record, all) => {
      all.splice(all.indexOf(record), 1)
      settle(all)
      return ok(null, '删除成功')
    }),
  }
}

/** Puts a member's new token into the answer. */
export function signIn(context: Context, { token }: Member) {
  context.header('authorization', token)
  return ok(null, '登录成功')
}

export function answerShop(app: Hono, shop: Shop, answers: Answers) {
  const rows = Object.entries(answers).map(([name, reply]) => ({ ...routesByName[name as RouteName], reply }))
  // A path that is spelt out goes before one that would take its last part for an id.
  const isOpen = (path: string) => Number(path.includes(':'))
  for (const { method, path, reply } of rows.sort((a, b) => isOpen(a.path) - isOpen(b.path))) {
    app.on(method, `/shop-backend/${shop.name}/shop/api/${path}`.toLowerCase(), async context => {
      const { data } = await readData(context)
      const member = shop.members.withToken(context.req.header('authorization'))
      const call: ShopCall = {
        data: { ...data, ...(context.req.param() as Record<string, string>) },
        member,
        get me() {
          if (!member) throw new NoSession()
          return member
        },
        context,
      }
      try {
        return context.json(reply(call))
      } catch (error) {
        if (error instanceof NoSession) return context.json(refused(''), 401)
        if (error instanceof Refusal) return context.json(refused(error.message))
        throw error
      }
    })
  }
}
