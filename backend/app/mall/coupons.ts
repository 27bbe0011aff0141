import { dateOf, done, need, paged, refused, yuan } from '../../kit.ts'
import { DAY, now } from '../../world/clock.ts'
import { categories, type Pick } from '../../world/goods.ts'
import { isNew, perPerson, type Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

interface CouponSeed {
  name: string
  /** Without one it holds in the whole mall. */
  shop?: string
  /** An amount in yuan, or tenths of the price that stay. */
  off: { yuan: number } | { tenths: number }
  from: number
  color: string
  /** Words in the names of the goods that it holds for, or their category. */
  only?: { named: string } | { category: string }
  /** Days after it was received, or days from now until the last one; past ones are over. */
  valid: { days: number } | { until: number }
  /** How the seeded people stand to it. */
  is?: 'received' | 'used'
}

const seeds: CouponSeed[] = [
  { name: '新人红包', off: { yuan: 10 }, from: 99, color: 'red', valid: { days: 7 } },
  { name: '年货节全场券', off: { yuan: 20 }, from: 199, color: 'orange', valid: { until: 36 }, is: 'received' },
  { name: '家居好物券', shop: '小满生活馆', off: { yuan: 30 }, from: 300, color: 'violet', valid: { days: 15 }, is: 'received' },
  {
    name: '龙井尝鲜券',
    shop: '野渡茶舍',
    off: { yuan: 15 },
    from: 120,
    color: 'green',
    only: { named: '龙井' },
    valid: { days: 10 },
  },
  {
    name: '手作八五折',
    shop: '知夏手作',
    off: { tenths: 8.5 },
    from: 100,
    color: 'blue',
    only: { category: '手作' },
    valid: { until: 31 },
  },
  { name: '周末茶会券', shop: '野渡茶舍', off: { yuan: 8 }, from: 58, color: 'yellow', valid: { days: 7 }, is: 'used' },
  { name: '双十二满减券', off: { yuan: 50 }, from: 399, color: 'red', valid: { until: -17 }, is: 'received' },
]

const priceOf = ({ sku, total_num }: Pick) => Number(sku.product_price) * total_num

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
  const lastDay = ({ valid }: Coupon, received = now()) =>
    dateOf('until' in valid ? begun + valid.until * DAY : received + valid.days * DAY)
  const isOver = (coupon: Coupon, received?: number) => lastDay(coupon, received) < dateOf(now())
  const isFor = ({ shop, only }: Coupon, { product_name, category_id, supplier }: Pick['goods']) =>
    (!shop || shop.shop_supplier_id === supplier.shop_supplier_id) &&
    (!only ||
      ('named' in only
        ? product_name.includes(only.named)
        : category_id === categories.find(({ name }) => name === only.category)?.category_id))
  const goodsOf = (coupon: Coupon) => goods.all.filter(item => isFor(coupon, item))

  function shown(coupon: Coupon, me?: Person) {
    const { coupon_id, name, shop, off, from, color, only, valid } = coupon
    const held = me && heldBy(me).get(coupon)
    return {
      coupon_id,
      name,
      color: { text: color },
      coupon_type: 'yuan' in off ? { value: 10, text: '满减券' } : { value: 20, text: '折扣券' },
      reduce_price: 'yuan' in off ? yuan(off.yuan) : '0.00',
      discount: 'tenths' in off ? String(off.tenths) : '0',
      min_price: yuan(from),
      expire_type: 'days' in valid ? 10 : 20,
      expire_day: 'days' in valid ? valid.days : 0,
      start_time: { text: dateOf(begun - 30 * DAY) },
      end_time: { text: 'until' in valid ? lastDay(coupon) : '' },
      apply_range: !only ? 10 : 'named' in only ? 20 : 30,
      is_expire: Number(isOver(coupon, held?.at)),
      is_use: Number(!!held?.isUsed),
      is_receive: Number(!!held),
      state: held ? { value: 0, text: '已领取' } : { value: 1, text: '立即领取' },
      supplier: shop ? { shop_supplier_id: shop.shop_supplier_id, name: shop.name } : null,
    }
  }
  const owned = (coupon: Coupon, me: Person) => {
    const own = shown(coupon, me)
    const over = own.is_use ? '已使用' : own.is_expire ? '已过期' : ''
    return { ...own, state: { value: Number(!over), text: over || '立即使用' } }
  }

  /** Everything that is given out. */
  const offered = (user?: Person) => all.filter(coupon => !isOver(coupon)).map(coupon => shown(coupon, user))

  answer('/api', {
    'GET coupon.coupon/lists': ({ user, data: { page = '1' } }) => done({ list: paged(offered(user), { page }) }),
    'GET coupon.coupon/detail': ({ user, data }) => {
      const coupon = need(
        all.find(({ coupon_id }) => coupon_id === Number(data.coupon_id)),
        '优惠券不存在',
      )
      return done({
        model: { ...shown(coupon, user), product: goodsOf(coupon) },
        product_list: paged(goodsOf(coupon), {}),
      })
    },
    'POST user.coupon/receive': ({ me, data }) => {
      const coupon = all.find(({ coupon_id }) => coupon_id === Number(data.coupon_id))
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
      const sum = picks.filter(({ goods: item }) => isFor(coupon, item)).reduce((total, pick) => total + priceOf(pick), 0)
      if (sum < coupon.from) return []
      const off = 'yuan' in coupon.off ? coupon.off.yuan : (sum * (10 - coupon.off.tenths)) / 10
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
        'yuan' in coupon.off && !isOver(coupon) && isFor(coupon, item)
          ? { ...shown(coupon, me), name: `${coupon.from}减${coupon.off.yuan}` }
          : [],
      ),
  }
}

export type Coupons = ReturnType<typeof createCoupons>
