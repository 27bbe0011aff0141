/*
 * Prices and places orders that may span several shops. Preview and order read the same params,
 * take the picked goods from the carts and pass them through one calculation, so the buyer is
 * shown the sums that are later charged. Preview only formats the result, while order also places
 * the orders, marks the coupons as used and takes the points. Each order carries a callback that
 * undoes its share of this when it is cancelled.
 */
import type { Addresses } from '../member/addresses.ts'
import { byShop, lineOf, type Carts, type Wanted } from './carts.ts'
import type { Coupons } from './coupons.ts'
import { done, need, refused, yuan, type Answer } from '../../kit.ts'
import { firstStore, storeWithId } from './pickUpStores.ts'
import type { Pick } from '../../world/goods.ts'
import { enter, held } from '../../world/ledger.ts'
import { priceOf, spread, type Order } from '../../world/orders.ts'
import type { Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

/** What the buyer decides for one shop; the coupon's id is 0 for none. */
interface ShopChoice {
  /**
   * An id that isn't among the shop's usable coupons counts as no coupon.
   */
  coupon_id: number
  /** 10 by courier, 20 picked up, 30 nothing to deliver. */
  delivery: number
  /**
   * Must name a known store when the shop's part is picked up.
   */
  store_id: number
  remark: string
}

/** What the shops' order page sends, as JSON text. */
interface OrderParams extends Wanted {
  /** -1 leaves the choice to the mall. */
  coupon_id: number
  /**
   * Any number but 0 spends points.
   */
  is_use_points: number
  /**
   * Keyed by shop_supplier_id. A shop without an entry gets its first usable coupon, and delivery
   * by courier unless all its goods are virtual.
   */
  supplier?: Record<string, ShopChoice>
}

const deliveries: Record<number, Order['delivery']> = { 10: 'express', 20: 'pickup', 30: 'virtual' }
/**
 * The rate serves both ways, when points are spent and when they are given back.
 */
const POINTS_A_YUAN = 100
const sumOf = (amounts: number[]) => amounts.reduce((sum, amount) => sum + amount, 0)

/** Orders of the shops' pages: each shop delivers in its way, and coupons and points take off from the price. */
export function shopCheckout({ answer }: World, carts: Carts, coupons: Coupons, addresses: Addresses) {
  // Undefined when no address is the default: preview then reports none, and order refuses.
  const addressOf = (me: Person) => addresses(me).find(({ is_default }) => is_default)

  /** What each shop's part of an order costs, as the buyer has chosen. */
  function reckon(me: Person, picks: Pick[], { coupon_id, is_use_points, supplier }: OrderParams) {
    // Parts keep the order of byShop, and every array below runs parallel to them, so an index
    // means the same shop throughout.
    const parts = byShop(picks).map(own => {
      const { shop_supplier_id } = own[0]!.goods.supplier
      // One good that must be delivered is enough to make the whole part deliverable. If all are
      // virtual, the buyer's choice of delivery is passed over.
      const isVirtual = own.every(pick => pick.goods.is_virtual)
      const choice = supplier?.[shop_supplier_id]
      const couponList = coupons.usable(me, own, shop_supplier_id)
      const coupon = choice ? couponList.find(other => other.coupon_id === choice.coupon_id) : couponList[0]
      const price = priceOf(own)
      return { picks: own, choice, delivery: isVirtual ? 30 : (choice?.delivery ?? 10), couponList, coupon, price }
    })
    // Without a shop's id, these are the coupons for the picks of all shops together.
    const ofMall = coupons.usable(me, picks)
    const coupon = coupon_id === -1 ? ofMall[0] : ofMall.find(other => other.coupon_id === coupon_id)
    // The mall's coupon and the points are shared out over what the shops' own coupons leave. With
    // prices of 100 and 50 and a coupon of 10 in the first shop, rest is [90, 50], and points can
    // cover at most 28 of the 140. A buyer with 500 points can use 5.
    const rest = parts.map(part => part.price - (part.coupon?.off ?? 0))
    const offers = spread(coupon?.off ?? 0, rest)
    // A fifth of the price at most.
    const points_money = Math.min(held(me, 'points') / POINTS_A_YUAN, Math.floor(sumOf(rest) * 20) / 100)
    // The possible deduction is returned as points_money even when the buyer doesn't use it, so
    // that the page can offer it.
    const used = is_use_points ? points_money : 0
    const deductions = spread(used, rest)
    return {
      ofMall,
      coupon,
      points_money,
      used,
      parts: parts.map((part, at) => ({
        ...part,
        discounts: { coupon_money: part.coupon?.off ?? 0, coupon_money_sys: offers[at]!, points_money: deductions[at]! },
        pay: rest[at]! - offers[at]! - deductions[at]!,
      })),
    }
  }

  const preview: Answer = ({ me, data }) => {
    const params = JSON.parse(data.params ?? '{}') as OrderParams
    const picks = carts.wanted(me, params)
    const { parts, ofMall, coupon, points_money } = reckon(me, picks, params)
    const address = addressOf(me)
    return done({
      orderInfo: {
        supplierList: parts.map(({ picks: own, delivery, couponList, coupon: shopCoupon, price, discounts, pay }) => ({
          shop_supplier_id: own[0]!.goods.supplier.shop_supplier_id,
          supplier: own[0]!.goods.supplier,
          productList: own.map(pick => ({ ...lineOf(pick), is_user_grade: 0, product_reduce_money: '0.00' })),
          orderData: {
            coupon_id: shopCoupon?.coupon_id ?? 0,
            delivery,
            deliverySetting: delivery === 30 ? [30] : [10, 20],
            extract_store: firstStore,
            express_price: 0,
            couponList,
            coupon_money: yuan(discounts.coupon_money),
            reduce: null,
            points_money: yuan(discounts.points_money),
            points_num: 0,
            order_total_price: yuan(price),
            order_pay_price: yuan(pay),
          },
        })),
        orderData: {
          exist_address: !!address,
          address: address ?? null,
          coupon_list: ofMall,
          coupon_id_sys: coupon?.coupon_id ?? 0,
          is_coupon: 1,
          coupon_money_sys: yuan(coupon?.off ?? 0),
          product_reduce_money: 0,
          is_use_points: 1,
          force_points: 0,
          points_money: yuan(points_money),
          order_total_price: yuan(priceOf(picks)),
          order_pay_price: yuan(sumOf(parts.map(({ pay }) => pay))),
        },
      },
    })
  }

  // The address and the stores are checked before carts.order runs, so a refusal for either leaves
  // coupons and points untouched.
  const order: Answer = ({ me, data }) => {
    const params = JSON.parse(data.params ?? '{}') as OrderParams
    const picks = carts.wanted(me, params)
    const address = need(addressOf(me), '请先设置收货地址')
    const { parts, coupon, used } = reckon(me, picks, params)
    const stores = parts.map(({ choice }) => storeWithId(choice?.store_id ?? 0))
    // A store may be missing from a part that isn't picked up; only delivery 20 insists on one.
    if (parts.some(({ delivery }, at) => delivery === 20 && !stores[at])) return refused('请选择自提门店')
    // Counts the orders not yet cancelled and is shared by their giveBack callbacks. With three
    // shops, the first two cancellations bring it to 2 and 1, and the third to 0, which frees the
    // mall's coupon.
    let left = parts.length
    // The callback gets the index of the shop's part, so carts.order must go through the shops in
    // the same order as byShop.
    const orders = carts.order(me, picks, params, at => {
      const { delivery, choice, discounts, coupon: ofShop } = parts[at]!
      return {
        address,
        delivery: deliveries[delivery]!,
        store: stores[at],
        discounts,
        buyer_remark: choice?.remark ?? '',
        // Must run once at most for each order, as every run lowers the shared count and enters
        // the points again. It returns this order's own share: a deduction of 2.5 yuan gives back
        // 250 points.
        giveBack() {
          if (ofShop) coupons.mark(me, ofShop.coupon_id, false)
          // The mall's holds for all orders together.
          if (!--left && coupon) coupons.mark(me, coupon.coupon_id, false)
          const points = Math.round(discounts.points_money * POINTS_A_YUAN)
          if (points) enter(me, 'points', 'refund', points, '取消订单退回')
        },
      }
    })
    // The list holds undefined wherever no coupon was used, hence the test before marking.
    for (const spent of [coupon, ...parts.map(part => part.coupon)]) if (spent) coupons.mark(me, spent.coupon_id, true)
    // Rounded because a product such as 0.29 * 100 comes out slightly below 29, and points are
    // whole.
    if (used) enter(me, 'points', 'purchase', -Math.round(used * POINTS_A_YUAN), '商城购物抵扣')
    return done({ order_id: orders.map(({ order_id }) => order_id) })
  }

  answer('/api', {
    'GET order.order/buy': preview,
    'GET order.order/cart': preview,
    'POST order.order/buy': order,
    'POST order.order/cart': order,
  })
}
