/*
 * Turns a shop's table of answers into HTTP routes and holds the reply shapes that the areas
 * share. The caller of a request is the member whose token stands in its authorization header, the
 * same header in which signing in hands the token out.
 */
import type { Context, Hono } from 'hono'
import { routesByName, type RouteName } from '../../shops/template/core/routes.ts'
import { need, NoSession, paged, replying, type Call, type Refusal } from '../kit.ts'
import type { Member } from './members.ts'
import type { Shop } from './shop.ts'

export { need, timeOf as time } from '../kit.ts'
export type { Shop } from './shop.ts'
export type ShopName = 'shop' | 'takeaway' | 'pet'

type Reply = (call: Call<Member>) => object
/** Answers by the names of the route table. */
export type Answers = { [Name in RouteName]?: Reply }

export const ok = (data: unknown = null, msg = '') => ({ error: 0, msg, data })
export const refused = (msg: string, error = 1) => ({ error, msg, data: null })
export const listed = <T, Shown = T>(rows: T[], data: Call['data'], shown?: (row: T) => Shown) => ok(paged(rows, data, shown))

/**
 * The id may come as text, so it is made a number first. An absent id becomes NaN, which equals
 * nothing, so no record is found.
 */
export const withId = <T extends { id: number }>(records: T[], id?: string | number) =>
  records.find(record => record.id === Number(id))
export const needId = <T extends { id: number }>(records: T[], id: string | number | undefined, missing: string) =>
  need(withId(records, id), missing)

/** Puts a member's new token into the answer. */
export function signIn(context: Context, { token }: Member) {
  context.header('authorization', token)
  return ok(null, '登录成功')
}

export function answerShop(app: Hono, { name, members }: Shop, answers: Answers) {
  const callerOf = ({ req }: Context) => members.withToken(req.header('authorization'))
  // A refusal normally goes out with status 200 and its error in the body; only a NoSession gives
  // 401.
  const refuse = (context: Context, why: Refusal) => context.json(refused(why.message), why instanceof NoSession ? 401 : 200)
  const rows = Object.entries(answers).map(([route, reply]) => ({ ...routesByName[route as RouteName], reply }))
  // A path that is spelt out goes before one that would take its last part for an id.
  const isOpen = (path: string) => Number(path.includes(':'))
  // Hono tries routes in the order of their registration. A spelt-out path against an open one
  // gives 0 - 1 = -1 and goes first; equals keep their order in the table.
  for (const { method, path, reply } of rows.sort((a, b) => isOpen(a.path) - isOpen(b.path)))
    app.on(method, `/shop-backend/${name}/shop/api/${path}`.toLowerCase(), replying(reply, callerOf, refuse))
}
