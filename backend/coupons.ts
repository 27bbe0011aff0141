/*
 * Keeps the mall's coupons and who has received or used which, and answers the requests to list,
 * show and receive them. Each coupon is one object built from a seed, and that same object is the
 * key in everybody's map, so the state of a coupon is found by identity. A coupon goes from not
 * held to received to used. For an order, usable works out which ones apply and what they take
 * off, and use marks the chosen one afterwards.
 */
import dayjs from 'dayjs'
import type { Hono } from 'hono'
import type { Pick } from './carts.ts'
import { categories, type GoodsBook } from './goods.ts'
import { answer, done, paged, refused, yuan } from './kit.ts'
import type { MallShop } from './orderBook.ts'
import { isNew, type People, type Person } from './people.ts'

interface CouponSeed {
  name: string
  /** Without one it holds in the whole mall. */
  shop?: string
  /** An amount in yuan, or tenths of the price that stay. */
  off: { yuan: number } | { tenths: number }
  /**
   * The least sum in yuan, counted over the goods that the coupon holds for and not over the whole
   * order.
   */
  from: number
  color: string
  /** Words in the names of the goods that it holds for, or their category. */
  only?: { named: string } | { category: string }
  /** Days after it was received, or the last day; past ones are over. */
  valid: { days: number } | { until: string }
  /** How the seeded people stand to it. */
  is?: 'received' | 'used'
}

/**
 * The position gives the coupon_id, starting at 801, so a new seed belongs at the end if the
 * others are to keep theirs.
 */
const seeds: CouponSeed[] = [
  { name: '新人红包', off: { yuan: 10 }, from: 99, color: 'red', valid: { days: 7 } },
  { name: '年货节全场券', off: { yuan: 20 }, from: 199, color: 'orange', valid: { until: '2027-02-05' }, is: 'received' },
  { name: '家居好物券', shop: '小满生活馆', off: { yuan: 30 }, from: 300, color: 'violet', valid: { days: 15 }, is: 'received' },
  { name: '龙井尝鲜券', shop: '野渡茶舍', off: { yuan: 15 }, from: 120, color: 'green', only: { named: '龙井' }, valid: { days: 10 } },
  { name: '手作八五折', shop: '知夏手作', off: { tenths: 8.5 }, from: 100, color: 'blue', only: { category: '手作' }, valid: { until: '2027-01-31' } },
  { name: '周末茶会券', shop: '野渡茶舍', off: { yuan: 8 }, from: 58, color: 'yellow', valid: { days: 7 }, is: 'used' },
  { name: '双十二满减券', off: { yuan: 50 }, from: 399, color: 'red', valid: { until: '2026-12-14' }, is: 'received' },
]

const START = '2026-12-01'
const priceOf = ({ sku, total_num }: Pick) => Number(sku.product_price) * total_num

/** The coupons of the mall and its shops, and who has which. */
export function createCoupons(app: Hono, people: People, goods: GoodsBook, shops: MallShop[]) {
  // The shop's name is replaced by its record. It has to match a name in shops exactly, because a
  // coupon without a shop counts as one for the whole mall.
  const all = seeds.map((seed, at) => ({ ...seed, coupon_id: 801 + at, shop: shops.find(({ name }) => name === seed.shop) }))
  type Held = (typeof all)[number]

  const held = new Map<Person, Map<Held, 'received' | 'used'>>()
  function heldBy(me: Person) {
    // The map is made on first use. Seeded people start with the coupons whose seed says received
    // or used, new ones with none.
    if (!held.has(me)) held.set(me, new Map(all.flatMap(coupon => (coupon.is && !isNew(me) ? [[coupon, coupon.is]] : []))))
    return held.get(me)!
  }

  // The last day still counts in full: until 2026-12-14 means to the end of that day. A coupon
  // with a number of days is not treated as over here.
  const isOver = ({ valid }: Held) => 'until' in valid && dayjs().isAfter(dayjs(valid.until).endOf('day'))
  // Both limits must allow the goods: the shop, if there is one, and then either a word in the
  // name or the category, which is looked up by its name.
  const isFor = ({ shop, only }: Held, { product_name, category_id, supplier }: Pick['goods']) =>
    (!shop || shop.shop_supplier_id === supplier.shop_supplier_id) &&
    (!only || ('named' in only ? product_name.includes(only.named) : category_id === categories.find(({ name }) => name === only.category)?.category_id))
  const goodsOf = (coupon: Held) => goods.all.filter(item => isFor(coupon, item))

  function shown(coupon: Held, me?: Person) {
    const { coupon_id, name, shop, off, from, color, only, valid } = coupon
    // Undefined for somebody without a session or without this coupon; both then see it as one to
    // receive.
    const state = me && heldBy(me).get(coupon)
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
      start_time: { text: START },
      end_time: { text: 'until' in valid ? valid.until : '' },
      apply_range: !only ? 10 : 'named' in only ? 20 : 30,
      is_expire: Number(isOver(coupon)),
      is_use: Number(state === 'used'),
      is_receive: Number(!!state),
      state: state ? { value: 0, text: '已领取' } : { value: 1, text: '立即领取' },
      supplier: shop ? { shop_supplier_id: shop.shop_supplier_id, name: shop.name } : null,
    }
  }
  // Replaces the state for the owner's view. Value 1 now means that it can be used, whereas in
  // shown it means that it can be received. Used wins over expired when both are true.
  const owned = (coupon: Held, me: Person) => {
    const own = shown(coupon, me)
    const over = own.is_use ? '已使用' : own.is_expire ? '已过期' : ''
    return { ...own, state: { value: Number(!over), text: over || '立即使用' } }
  }

  /** Everything that is given out. */
  const offered = (user?: Person) => all.filter(coupon => !isOver(coupon)).map(coupon => shown(coupon, user))

  answer(app, '/api', people, {
    'GET coupon.coupon/lists': ({ user, data: { page = '1' } }) => done({ list: paged(offered(user), { page }) }),
    'GET coupon.coupon/detail': ({ user, data }) => {
      const coupon = all.find(({ coupon_id }) => coupon_id === Number(data.coupon_id))
      if (!coupon) return refused('优惠券不存在')
      return done({
        model: { ...shown(coupon, user), product: goodsOf(coupon) },
        product_list: paged(goodsOf(coupon), {}),
      })
    },
    'POST user.coupon/receive': ({ me, data }) => {
      const coupon = all.find(({ coupon_id }) => coupon_id === Number(data.coupon_id))
      if (!coupon || isOver(coupon)) return refused('优惠券已领完')
      // Any entry counts, a used one too, so a coupon can be received once and not again after
      // use.
      if (heldBy(me).has(coupon)) return refused('您已领取过该优惠券')
      heldBy(me).set(coupon, 'received')
      return done(null, '领取成功')
    },
    'GET user.coupon/lists': ({ me, data: { state = '0', page = '1' } }) => {
      const own = [...heldBy(me).keys()].map(coupon => owned(coupon, me))
      // State 0 asks for the usable ones, 1 for the used, 2 for the expired. Used is tested first,
      // so each coupon falls under one state.
      const found = own.filter(({ is_use, is_expire }) => (is_use ? '1' : is_expire ? '2' : '0') === state)
      return done({ list: paged(found, { page }) })
    },
  })

  /** What can be used for an order, of one shop or of the mall, with what it takes off. */
  function usable(me: Person, picks: Pick[], shop?: number) {
    return [...heldBy(me)].flatMap(([coupon, state]) => {
      // Without a shop just the coupons of the mall pass, since their shop is undefined as well;
      // with one, just those of that shop. The two kinds are therefore asked for separately.
      if (state === 'used' || isOver(coupon) || coupon.shop?.shop_supplier_id !== shop) return []
      const sum = picks.filter(({ goods: item }) => isFor(coupon, item)).reduce((total, pick) => total + priceOf(pick), 0)
      if (sum < coupon.from) return []
      // Tenths are what stays of the price, so the rest comes off: 8.5 on goods for 200 yuan takes
      // off 200 × 1.5 / 10 = 30.
      const off = 'yuan' in coupon.off ? coupon.off.yuan : (sum * (10 - coupon.off.tenths)) / 10
      return [{ ...owned(coupon, me), off: Number(yuan(off)) }]
    })
  }
  const use = (me: Person, id: number) => {
    // Looks only among the coupons that the person holds, so a foreign or unknown id does nothing.
    // Setting a key that exists adds no entry, which keeps the loop over the same map finite.
    for (const coupon of heldBy(me).keys()) if (coupon.coupon_id === id) heldBy(me).set(coupon, 'used')
  }

  return {
    offered,
    usable,
    use,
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
