/*
 * Gives suppliers their shop's figures, goods, orders, settlements and deposit, and lets them move
 * goods and cancel orders. The figures are worked out on each request from the shared order book,
 * claims, shops and favourites, so there are no totals to keep in step. Changes go through
 * goods.move, book.cancel and payments.add; a shop opens only when its deposit has been paid. The
 * helpers at the top of shopCentre decide which orders and goods count, and several routes rely on
 * the same ones.
 */
import type { Favourites } from '../mall/favourites.ts'
import { done, isToday, need, needOne, paged, refused, yuan } from '../../kit.ts'
import { shownOrder } from '../orders/orderRecord.ts'
import { changed, listed } from '../orders/orders.ts'
import { payRoutes } from '../../world/payments.ts'
import { picture } from '../../outside/pictures.ts'
import { categories, logoOf } from '../../world/goods.ts'
import { keptFor, shareOf, type Order } from '../../world/orders.ts'
import type { Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

/**
 * Both routes that move goods answer with this when goods.move reports no success.
 */
const goodsChanged = refused('商品状态已变化，请刷新后重试')
/**
 * The tab names of the supplier's goods list and the state that each shows. State 0 is falsy,
 * which keeps goods under audit out of the merchants' product list further down.
 */
const onSale: Record<string, number> = { sell: 10, audit: 0, lower: 20 }
/**
 * The same amount is shown on the deposit page and charged by its order, so the two can't differ.
 */
const DEPOSIT = 2000

/**
 * Nothing of a settlement is stored; it is derived from a completed order. Its id is the order's
 * plus 9000, so order 12 gives 9012, and the detail route finds it by deriving the ids again. The
 * two shares split keptFor(order), which is worked out separately from the pay_money shown beside
 * them.
 */
const settlement = (order: Order) => ({
  settled_id: 9000 + order.order_id,
  orderMaster: { order_no: shownOrder(order).order_no },
  pay_money: yuan(order.payment.fee),
  platform_money: yuan(keptFor(order) - shareOf(keptFor(order))),
  supplier_money: yuan(shareOf(keptFor(order))),
  create_time: shownOrder(order).create_time,
})

/** How suppliers look after their shops of the mall. */
export function shopCentre({ answer, answerMerchants, payments, shops, goods, book, claims }: World, favourites: Favourites) {
  /** What counts as sold: the money of a cancelled order has gone back. */
  const paidOrders = (me: Person) => book.soldBy(me).filter(({ paid, state }) => paid && state !== 'cancelled')
  // Starts from 0, so no orders give 0 and not an error.
  const feesOf = (orders: Order[]) => orders.reduce((sum, { payment }) => sum + payment.fee, 0)
  const settled = (me: Person) => book.soldBy(me).filter(({ state }) => state === 'completed')
  // Someone without a shop gets an empty list, which spares the routes below a check of their own.
  const kept = (me: Person) => {
    const shop = shops.merchantsShop(me)
    return shop ? goods.keptBy(shop) : []
  }

  answer('/api', {
    'GET user.index/detail': ({ me }) => {
      // The shop's id is empty until the shop is open, even if the shop already exists.
      const shop = shops.of(me)
      return done({
        userInfo: { user_id: me.user_id, supplierUser: { shop_supplier_id: shop?.isOpen ? shop.shop_supplier_id : '' } },
        setting: { supplier_image: picture('源头好货', 'shop', '750x300') },
      })
    },
    'GET supplier.index/tradeData': ({ me }) => {
      // One test refuses both those without a shop and those whose shop isn't open yet. Further
      // down, order_total counts all that soldBy gives, while order_money leaves out unpaid and
      // cancelled orders.
      const shop = shops.of(me)
      if (!shop?.isOpen) return refused('您还没有店铺，请先申请入驻')
      return done({
        is_open: 1,
        supplier: { name: shop.name, logo: logoOf(shop), is_full: 1 },
        order_total: book.soldBy(me).length,
        order_money: yuan(feesOf(paidOrders(me))),
        product_total: kept(me).filter(({ state }) => state === 10).length,
      })
    },

    'POST supplier.product/index': ({ me, data: { type = 'sell', page = '1' } }) => {
      const found = kept(me).filter(({ state }) => state === onSale[type])
      return done({ productList: paged(found, { page }), detail: null, adList: [], couponList: [] })
    },
    'POST supplier.product/modify': ({ me, data }) =>
      goods.move(shops.of(me), data.product_id, data.product_status) ? done(null, '修改成功') : goodsChanged,

    'GET supplier.order/lists': ({ me, data }) => listed(book.soldBy(me), data),
    'POST supplier.order/cancel': ({ me, data: { order_no, remark = '' } }) => {
      // The number is compared in its shown form, with the leading M. An order that isn't the
      // caller's and one in any state but paid get the same answer.
      const order = book.soldBy(me).find(other => shownOrder(other).order_no === order_no)
      if (order?.state !== 'paid') return changed
      book.cancel(order, remark)
      return done(null, '取消成功')
    },

    'GET supplier.index/data': ({ me }) => {
      // The day that counts is that of the payment, not of the order's creation.
      const paid = paidOrders(me).filter(order => isToday(order.paid))
      const sum = feesOf(paid)
      // Buyers are told apart by their Person object, so several orders of one buyer count once.
      const buyers = new Set(paid.map(order => order.me)).size
      // Claims without a refunded amount, or with 0, drop out through the empty array. A refund
      // belongs to the day its claim was created, whenever the money went back.
      const refunds = claims.soldBy(me).flatMap(({ refunded, created }) => (refunded && isToday(created) ? refunded : []))
      const shop = shops.of(me)
      const visits = shop?.visits.filter(({ at }) => isToday(at)) ?? []
      // Wraps each figure by itself: { order_total: 3 } becomes { order_total: { today: 3 } }.
      const today = <Name extends string>(figures: Record<Name, number | string>) =>
        Object.fromEntries(Object.entries(figures).map(([name, value]) => [name, { today: value }]))
      // The price per buyer is 0 when nobody bought, as buyers && stops before a division by zero;
      // 300 from two buyers gives 150.
      return done({
        order: today({
          order_total_price: yuan(sum),
          order_per_price: yuan(buyers && sum / buyers),
          order_total: paid.length,
          order_user_total: buyers,
          order_refund_money: yuan(refunds.reduce((total, refunded) => total + refunded, 0)),
          order_refund_total: refunds.length,
        }),
        visit: today({
          fav_store: [...(shop?.followers.values() ?? [])].filter(isToday).length,
          fav_product: shop ? favourites.collectionsOf(shop).filter(isToday).length : 0,
          visit_user: new Set(visits.map(({ by }) => by)).size,
          visit_total: visits.length,
        }),
      })
    },
    'GET supplier.index/settled': ({ me, data }) => done({ list: paged(settled(me), data, settlement) }),
    'GET supplier.index/settledetail': ({ me, data }) => {
      // The id arrives as text, so the derived number is turned into a string first. Only the
      // caller's completed orders are searched.
      const order = needOne(settled(me), other => String(settlement(other).settled_id) === data.settled_id, '结算记录不存在')
      return done({ model: settlement(order), order: shownOrder(order) })
    },

    'GET supplier.index/deposit': ({ me }) =>
      done({ category: { name: shops.of(me)?.application.category ?? '', deposit_money: yuan(DEPOSIT) } }),
    'POST supplier.index/deposit': ({ me }) => {
      // Making the order leaves the shop as it is; the callback given to payments.add opens it.
      // Once it is open, a further deposit is refused.
      const shop = need(shops.merchantsShop(me), '请先申请入驻，审核通过后再缴纳保证金')
      if (shop.isOpen) return refused('您已缴纳保证金')
      return done({ order_id: payments.add(me, DEPOSIT, () => (shop.isOpen = true), { only: shop }).number })
    },
    ...payRoutes(payments, 'supplier.index/pay'),
  })

  answerMerchants({
    'POST product.product/index': ({ me, data: { product_name = '', category_id = '0', page = '1' } }) => {
      // Goods whose state is 0 are left out before any search, so they count neither in the list
      // nor in its categories.
      const all = kept(me).filter(({ state }) => state)
      // An empty product_name is part of every name and so doesn't filter; category_id '0' stands
      // for all categories.
      const found = all
        .filter(item => item.product_name.includes(product_name))
        .filter(item => category_id === '0' || String(item.category_id) === category_id)
        .map(item => ({ ...item, sales_actual: item.product_sales, product_status: { value: item.state } }))
      // Taken from all and not from found, so the choice of categories stays the same while a
      // search narrows the list.
      const own = categories.filter(category => all.some(item => item.category_id === category.category_id))
      return done({
        category: Object.fromEntries(own.map(({ category_id, name }) => [category_id, { category_id, name }])),
        list: paged(found, { page, rows: '15' }),
        supplier: shops.of(me)?.name,
      })
    },
    'POST product.product/state': ({ me, data }) =>
      goods.move(shops.of(me), data.product_id, data.state) ? done(null, '修改成功') : goodsChanged,
  })
}
