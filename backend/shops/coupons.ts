/*
 * Offers the coupons of a shop and remembers who has taken which. The coupons are made once and
 * shared by the members, so their stock goes down for everybody, while the state of a taken coupon
 * is kept per member. Lists join the two on request, and they also work for a visitor who isn't
 * logged in.
 */
import type { Catalogue } from './catalogue.ts'
import { daysAgo } from '../world/clock.ts'
import { listed, needId, ok, refused, time, withId, type Answers, type Shop } from './kit.ts'
import { perPerson } from '../world/people.ts'
import type { Member } from './members.ts'

/** Value, name, how many are left, what an order has to cost; a value below 10 is a rate. */
const seeds: [number, string, number, number][] = [
  [10, '满59减10', 328, 59],
  [30, '满199减30', 96, 199],
  [8.5, '全场8.5折', 41, 0],
  [5, '无门槛券', 0, 0],
]

/** The coupons of a shop, and whether those that a member has taken are still to be used. */
export const createCoupons = (catalogue: Catalogue) => ({
  taken: perPerson(() => new Map<number, 'can_use' | 'used'>()),
  all: seeds.map(([value, amount_text, stock, enough], at) => {
    // A rate is told by its fraction: 8.5 is one, while 5 and 10 take off that sum. A rate
    // therefore can't be a whole number.
    const isRate = value < 10 && !Number.isInteger(value)
    return {
      id: 61 + at,
      name: '店铺优惠券',
      amount_text,
      amount: value.toFixed(2),
      type: isRate ? 'discount' : 'reduce',
      type_text: isRate ? '折扣券' : '满减券',
      description: '每位用户限领一张，不与其他优惠券同时使用。',
      stock,
      get_start_time: time(daysAgo(30)),
      get_end_time: time(daysAgo(-300)),
      use_start_time: time(daysAgo(30)),
      use_end_time: time(daysAgo(-300)),
      use_scope: at ? 'all_use' : 'goods',
      use_scope_text: at ? '全场商品可用' : '指定商品可用',
      items_value: at ? [] : catalogue.goods.slice(0, 3),
      enough,
    }
  }),
})

const words = { can_use: '已领取', used: '已使用', can_get: '立即领取', get_over: '已领完' }

export function coupons({ coupons: { all, taken } }: Shop): Answers {
  const shown = (coupon: (typeof all)[number], user?: Member) => {
    // The member's own state goes before the stock, so whoever took the last coupon sees it as
    // taken and not as gone. Visitors see just the stock.
    const get_status = (user && taken(user).get(coupon.id)) ?? (coupon.stock ? 'can_get' : 'get_over')
    return { ...coupon, get_status, get_status_text: words[get_status] }
  }

  return {
    'coupon.list': ({ data, user }) => {
      const ids = data.ids?.split(',').map(Number)
      const wanted = all.filter(({ id }) => !ids || ids.includes(id))
      return listed(wanted, data, coupon => shown(coupon, user))
    },
    'coupon.userCoupon': ({ data, me }) => {
      const state = { geted: 'can_use', used: 'used' }[data.type!]
      // An unknown type gives no state and has to match nothing. Without the first test, coupons
      // never taken would match, as both sides would be undefined.
      const mine = all.filter(({ id }) => state && taken(me).get(id) === state)
      return listed(mine, data, coupon => ({ ...shown(coupon, me), user_coupon_id: coupon.id }))
    },
    'coupon.listByGoods': ({ data, user }) => {
      // An empty items_value means that the coupon counts for all goods.
      const counting = all.filter(({ items_value }) => !items_value.length || withId(items_value, data.id))
      return ok(counting.map(coupon => shown(coupon, user)))
    },
    'coupon.detail': ({ data, user }) => ok(shown(needId(all, data.id, '优惠券不存在'), user)),
    'coupon.get': ({ data, me }) => {
      const coupon = withId(all, data.id)
      if (!coupon?.stock) return refused('优惠券已领完')
      // A used coupon stays in the map, so it can't be taken a second time either.
      if (taken(me).has(coupon.id)) return refused('您已经领取过了')
      taken(me).set(coupon.id, 'can_use')
      // Changes the shared record, so the next list shows one less.
      coupon.stock--
      return ok(null, '领取成功')
    },
  }
}
