import { asked, dateOf, done, need, paged, refused, yuan } from '../../kit.ts'
import { DAY, now } from '../../world/clock.ts'
import { categories, type Pick } from '../../world/goods.ts'
import { priceOf } from '../../world/orders.ts'
import { isNew, perPerson, type Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

interface CouponSeed {
  name: string
  /** Without one it holds in the whole mall. */
  shop?: string
  /** In yuan, or in tenths of the price what stays of it. */
  off?: number
  tenths?: number
  from: number
  color: string
  /** Words in the names of the goods that it holds for, or their category. */
  named?: string
  category?: string
  /** Days after it was received, or days from now until the last one; past ones are over. */
  days?: number
  until?: number
  /** How the seeded people stand to it. */
  is?: 'received' | 'used'
}

const seeds: CouponSeed[] = [
  { name: '新人红包', off: 10, from: 99, color: 'red', days: 7 },
  { name: '年货节全场券', off: 20, from: 199, color: 'orange', until: 36, is: 'received' },
  { name: '家居好物券', shop: '小满生活馆', off: 30, from: 300, color: 'violet', days: 15, is: 'received' },
  { name: '龙井尝鲜券', shop: '野渡茶舍', off: 15, from: 120, color: 'green', named: '龙井', days: 10 },
  { name: '手作八五折', shop: '知夏手作', tenths: 8.5, from: 100, color: 'blue', category: '手作', until: 31 },
  { name: '周末茶会券', shop: '野渡茶舍', off: 8, from: 58, color: 'yellow', days: 7, is: 'used' },
  { name: '双十二满减券', off: 50, from: 399, color: 'red', until: -17, is: 'received' },
]

/** The coupons of the mall and its shops, and who has which. */
export function createCoupons({ answer, goods }: World) {
  const all = seeds.map((seed, at) => ({
    ...seed,
    coupon_id: 801 + at,
    shop: goods.shops.find(({ name }) => name === seed.shop),
  }))
  type Coupon = (typeof all)[number]
  const begun = now()

  /** Who received which when, and whether it is used. */
  const heldBy = perPerson(
    (me: Person) =>
      new Map(all.flatMap(coupon => (coupon.is && !isNew(me) ? [[coupon, { at: begun, isUsed: coupon.is === 'used' }]] : []))),
  )

  /** The last day, for who received it then. */
  const lastDay = ({ days = 0, until }: Coupon, received = now()) =>
    dateOf(until === undefined ? received + days * DAY : begun + until * DAY)
  const isOver = (coupon: Coupon, received?: number) => lastDay(coupon, received) < dateOf(now())
  const isFor = ({ shop, named = '', category }: Coupon, { product_name, category_id, supplier }: Pick['goods']) =>
    (!shop || shop.shop_supplier_id === supplier.shop_supplier_id) &&
    product_name.includes(named) &&
    (!category || categories.some(({ name, category_id: id }) => name === category && id === category_id))

  function shown(coupon: Coupon, me?: Person) {
    const { coupon_id, name, shop, off = 0, tenths = 0, from, color, named, category, days = 0, until } = coupon
    const held = me && heldBy(me).get(coupon)
    return {
      coupon_id,
      name,
      color: { text: color },
      coupon_type: off ? { value: 10, text: '满减券' } : { value: 20, text: '折扣券' },
      reduce_price: yuan(off),
      discount: String(tenths),
      min_price: yuan(from),
      expire_type: days ? 10 : 20,
      expire_day: days,
      start_time: { text: dateOf(begun - 30 * DAY) },
      end_time: { text: until === undefined ? '' : lastDay(coupon) },
      apply_range: category ? 30 : named ? 20 : 10,
      is_expire: Number(isOver(coupon, held?.at)),
      is_use: Number(!!held?.isUsed),
      is_receive: Number(!!held),
      state: held ? { value: 0, text: '已领取' } : { value: 1, text: '立即领取' },
      supplier: shop ? { shop_supplier_id: shop.shop_supplier_id, name: shop.name } : null,
    }
  }
  const owned = (coupon: Coupon, me: Person) => {
    const own = shown(coupon, me)
    const end = heldBy(me).get(coupon)!.at + own.expire_day * DAY
    const over = own.is_use ? '已使用' : own.is_expire ? '已过期' : ''
    // The last day counts until midnight.
    const expire_day = own.is_expire ? 0 : Math.max(1, Math.ceil((end - now()) / DAY))
    return { ...own, expire_day, state: { value: Number(!over), text: over || '立即使用' } }
  }

  /** Everything that is given out. */
  const offered = (user?: Person) => all.filter(coupon => !isOver(coupon)).map(coupon => shown(coupon, user))

  answer('/api', {
    'GET coupon.coupon/lists': ({ user, data: { page = '1' } }) => done({ list: paged(offered(user), { page }) }),
    'GET coupon.coupon/detail': ({ user, data }) => {
      const coupon = need(asked(all, 'coupon_id', data), '优惠券不存在')
      const product = goods.all.filter(item => isFor(coupon, item))
      const model = shown(coupon, user)
      return done(coupon.named ? { model: { ...model, product } } : { model, product_list: paged(product, {}) })
    },
    'POST user.coupon/receive': ({ me, data }) => {
      const coupon = asked(all, 'coupon_id', data)
      if (!coupon || isOver(coupon)) return refused('优惠券已领完')
      if (heldBy(me).has(coupon)) return refused('您已领取过该优惠券')
      heldBy(me).set(coupon, { at: now(), isUsed: false })
      return done(null, '领取成功')
    },
    'GET user.coupon/lists': ({ me, data: { state = '0', page = '1' } }) => {
      const own = [...heldBy(me).keys()].map(coupon => owned(coupon, me))
      const found = own.filter(({ is_use, is_expire }) => (is_use ? '1' : is_expire ? '2' : '0') === state)
      return done({ list: paged(found, { page }) })
    },
  })

  /** What can be used for an order, of one shop or of the mall, with what it takes off; the best comes first. */
  function usable(me: Person, picks: Pick[], shop?: number) {
    const found = [...heldBy(me)].flatMap(([coupon, { at, isUsed }]) => {
      if (isUsed || isOver(coupon, at) || coupon.shop?.shop_supplier_id !== shop) return []
      const sum = priceOf(picks.filter(({ goods: item }) => isFor(coupon, item)))
      if (sum < coupon.from) return []
      const off = coupon.off ?? (sum * (10 - coupon.tenths!)) / 10
      return [{ ...owned(coupon, me), off: Number(yuan(off)) }]
    })
    return found.sort((one, other) => other.off - one.off)
  }
  function mark(me: Person, id: number, isUsed: boolean) {
    for (const [{ coupon_id }, held] of heldBy(me)) if (coupon_id === id) held.isUsed = isUsed
  }

  return {
    offered,
    usable,
    mark,
    /** What the page of goods offers to receive, named by what it takes off. */
    toReceive: (item: Pick['goods'], me?: Person) =>
      all.flatMap(coupon =>
        coupon.off && !isOver(coupon) && isFor(coupon, item)
          ? { ...shown(coupon, me), name: `${coupon.from}减${coupon.off}` }
          : [],
      ),
  }
}

export type Coupons = ReturnType<typeof createCoupons>
