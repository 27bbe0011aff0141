/*
 * Turns the goods somebody asks for into priced lines and derives an order's amounts from them.
 * `price` runs `linesOf` first, because the goods total, points, delivery fee, promotion and
 * coupon are all worked out over those lines. The amounts come back side by side with nothing
 * subtracted, so `promo` and `off` are still to be taken off by whoever uses them.
 */
import type { Call } from '../kit.ts'
import type { Goods } from './catalogue.ts'
import { cents } from '../world/ledger.ts'
import { need, type Shop, type ShopName } from './kit.ts'
import type { Member } from './members.ts'

export interface Line {
  goods: Goods
  sku: Goods['sku_prices'][number]
  goods_num: number
  /** What one costs as it is sold here. */
  price: string
  score?: number
}

/** How goods reach their buyer, and what that costs where they cost little themselves. */
const parcel = { dispatch_type: 'express', dispatch_type_text: '快递物流', fee: 8 }
const dispatches: Record<ShopName, typeof parcel> = {
  shop: parcel,
  pet: parcel,
  takeaway: { dispatch_type: 'selfetch', dispatch_type_text: '到店使用或配送', fee: 0 },
}
const FREE_FROM = 59
/** A ticket to eat with comes as a number. */
const code = { dispatch_type: 'autosend', dispatch_type_text: '自动发货' }

export const promotion = { full: 100, discount: 10 }

const sum = (lines: Line[]) => lines.reduce((total, { price, goods_num }) => total + Number(price) * goods_num, 0)

/** Works out what an order costs. */
export function createPricing({ name, catalogue, coupons, activities }: Shop) {
  const { fee, ...dispatch } = dispatches[name]
  const dispatchOf = ({ title }: Goods) => (title.endsWith('券') ? code : dispatch)

  // Its result is spread into the line. Paying in points is decided first, so an activity named
  // beside it has no effect on the price.
  function costOf(price: string, { order_type, activity_id }: Call['data']) {
    if (order_type === 'score') return activities.inPoints(price)
    const activity = activities.find(activity_id)
    return { price: activity ? activities.priced(price, activity) : price }
  }

  /** What is to be bought. */
  function linesOf(data: Call['data']) {
    const asked = data.goods_list as unknown as { goods_id: number; goods_num: number; goods_sku_price_id: number }[]
    // An empty list is truthy, so its length stands in for it: 0 is what makes `need` refuse.
    return need(asked.length && asked, '商品不存在或已下架').map((line): Line => {
      const { goods, sku } = catalogue.chosen(line)
      return { goods, sku, goods_num: Number(line.goods_num), ...costOf(sku.price, data) }
    })
  }

  /** The member's unused coupons, each with why it doesn't hold for these goods. */
  function couponsFor(me: Member, lines: Line[]) {
    return coupons.all
      .filter(({ id }) => coupons.taken(me).get(id) === 'can_use')
      .map(coupon => {
        const meant = coupon.items_value.length ? lines.filter(({ goods }) => coupon.items_value.includes(goods)) : lines
        const fault = !meant.length ? '所选商品不在适用范围内' : sum(meant) < coupon.enough ? `还未满${coupon.enough}元` : ''
        // Other types keep `amount` tenths of the price: 8 on goods of 200 takes off 40. The cap
        // on the next line keeps a coupon of 50 on goods of 30 at 30.
        const off = coupon.type === 'reduce' ? Number(coupon.amount) : sum(meant) * (1 - Number(coupon.amount) / 10)
        return { coupon, fault, off: cents(Math.min(off, sum(meant))) }
      })
  }

  function price(me: Member, data: Call['data']) {
    const lines = linesOf(data)
    const goods_amount = sum(lines)
    const score_amount = lines.reduce((total, { score = 0, goods_num }) => total + score * goods_num, 0)
    // Goods of 58 pay the fee, goods of 59 don't, nor does anything bought with points.
    const dispatch_amount = goods_amount >= FREE_FROM || score_amount ? 0 : fee
    const inPromotion = data.activity_id || score_amount ? [] : lines.filter(({ goods }) => goods.promos.length)
    const promo = sum(inPromotion) >= promotion.full ? promotion.discount : 0
    // A coupon that is unknown or has a fault isn't refused here: the order is priced without it.
    const used = couponsFor(me, lines).find(({ coupon, fault }) => coupon.id === Number(data.coupon_id) && !fault)
    const off = used?.off ?? 0
    return { lines, goods_amount, score_amount, dispatch_amount, inPromotion, promo, off, coupon: used?.coupon }
  }

  return { dispatchOf, linesOf, couponsFor, price }
}
