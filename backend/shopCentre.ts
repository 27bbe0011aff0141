/*
 * Answers merchants about their trade, goods, orders, settlements and deposit. Shops, orders and
 * shelves are found through the person who asks, so a number in a request is searched for among
 * that person's own. The app's routes and the merchants' routes at the end share one shelf, so
 * goods moved through one show their new state in the other. A deposit is first an order to pay,
 * and its callback marks the person and opens a shop if there is none.
 */
import type { Hono } from 'hono'
import { categories, type GoodsBook } from './goods.ts'
import { answer, answerMerchants, done, paged, refused, yuan } from './kit.ts'
import { shownOrder, type MallOrder, type OrderBook } from './orderBook.ts'
import { inTab } from './orders.ts'
import { payRoutes, type Payments, type PayOrder } from './payments.ts'
import type { People, Person } from './people.ts'
import { picture } from './pictures.ts'
import { createShelf } from './shelf.ts'

const changed = refused('商品状态已变化，请刷新后重试')
/**
 * Which state each tab of the app shows. An unknown tab finds undefined, which no goods have, so
 * its list is empty.
 */
const onSale: Record<string, number> = { sell: 10, audit: 0, lower: 20 }
/** The platform keeps so much of an order. */
const SHARE = 0.05

/** How suppliers look after their shops of the mall. */
export function shopCentre(app: Hono, people: People, payments: Payments, book: OrderBook, goods: GoodsBook) {
  // Filled once from the shops known at this point; for anybody else `of` gives an empty list.
  const shelf = createShelf(goods, book.shops)
  const shopOf = (me: Person) => book.shops.find(({ owner }) => owner === me)
  const soldBy = (me: Person) => book.all().filter(({ shop }) => shop.owner === me)
  const settled = (me: Person) => soldBy(me).filter(({ state }) => state === 'completed')
  // A fee of 200 leaves 10 with the platform and 190 with the supplier. The settlement has no
  // record of its own: its number is the order's plus 9000, so order 12 is settlement 9012.
  const settlement = (order: MallOrder) => ({
    settled_id: 9000 + order.order_id,
    orderMaster: { order_no: shownOrder(order).order_no },
    pay_money: yuan(order.payment.fee),
    platform_money: yuan(order.payment.fee * SHARE),
    supplier_money: yuan(order.payment.fee * (1 - SHARE)),
    create_time: shownOrder(order).create_time,
  })

  /** Whose deposit is paid, and the orders for those that aren't yet. */
  const deposited = new Set<Person>()
  // Entries stay after payment, which the numbering of new deposits relies on.
  const deposits = new Map<string, PayOrder>()

  answer(app, '/api', people, {
    'GET user.index/detail': ({ me }) =>
      done({
        userInfo: { user_id: me.user_id, supplierUser: { shop_supplier_id: shopOf(me)?.shop_supplier_id ?? '' } },
        setting: { supplier_image: picture('源头好货', 'shop', '750x300') },
      }),
    'GET supplier.index/tradeData': ({ me }) => {
      const shop = shopOf(me)
      if (!shop) return refused('您还没有店铺，请先申请入驻')
      const sold = soldBy(me)
      // Money counts paid orders, while `order_total` below also counts those that aren't paid.
      const fees = sold.filter(({ paid }) => paid).map(({ payment }) => payment.fee)
      return done({
        is_open: 1,
        msg_count: 0,
        supplier: { name: shop.name, logo: picture(shop.name.slice(0, 1), 'shop'), is_full: Number(deposited.has(me)) },
        order_total: sold.length,
        order_money: yuan(fees.reduce((sum, fee) => sum + fee, 0)),
        product_total: shelf.of(me).filter(({ state }) => state === 10).length,
      })
    },

    'POST supplier.product/index': ({ me, data: { type = 'sell', page } }) => {
      const found = shelf.of(me).filter(({ state }) => state === onSale[type])
      return done({ productList: paged(found, { page: page ?? '1' }), detail: null, adList: [], couponList: [] })
    },
    'POST supplier.product/modify': ({ me, data }) =>
      shelf.move(me, data.product_id, data.product_status) ? done(null, '修改成功') : changed,

    'GET supplier.order/lists': ({ me, data: { dataType = '', page, list_rows: rows = '10' } }) =>
      done({
        list: paged(
          soldBy(me)
            .filter(inTab[dataType] ?? (() => true))
            .map(shownOrder),
          { page: page ?? '1', rows },
        ),
      }),
    'POST supplier.order/cancel': ({ me, data: { order_no, remark = '' } }) => {
      // The number is compared in its shown form, since that is what the app sends back.
      const order = soldBy(me).find(other => shownOrder(other).order_no === order_no)
      // Orders that are unpaid, already shipped or no longer open are turned down before the book
      // is touched.
      if (!order || order.state !== 'open' || !order.paid || order.shipped)
        return refused('订单状态已变化，请刷新后重试')
      book.cancel(order, remark)
      return done(null, '取消成功')
    },

    'GET supplier.index/data': ({ me }) => {
      // The last 24 hours rather than the calendar day: an order paid at 15:00 yesterday still
      // counts at 14:00 today.
      const today = soldBy(me).filter(({ paid }) => paid && Date.now() - paid < 86_400_000)
      const sum = today.reduce((total, { payment }) => total + payment.fee, 0)
      // A person with several orders counts once, so orders of 30 and 50 by one buyer make 80 per
      // buyer. With no buyers the division below is skipped, as 0 / 0 would be NaN.
      const buyers = new Set(today.map(order => order.me)).size
      const figure = (value: number | string) => ({ today: value })
      return done({
        order: {
          order_total_price: figure(yuan(sum)),
          order_per_price: figure(yuan(buyers && sum / buyers)),
          order_total: figure(today.length),
          order_user_total: figure(buyers),
          order_refund_money: figure('0.00'),
          order_refund_total: figure(0),
        },
        visit: { fav_store: figure(12), fav_product: figure(38), visit_user: figure(286), visit_total: figure(943) },
      })
    },
    'GET supplier.index/settled': ({ me, data }) => done({ list: paged(settled(me).map(settlement), data) }),
    'GET supplier.index/settledetail': ({ me, data }) => {
      // Searches completed orders of this merchant, so an order that isn't completed has no
      // settlement to show.
      const order = settled(me).find(other => String(settlement(other).settled_id) === data.settled_id)
      return order ? done({ model: settlement(order), order: shownOrder(order) }) : refused('结算记录不存在')
    },

    'GET supplier.index/deposit': () => done({ category: { name: '家居日用', deposit_money: '2000.00' } }),
    'POST supplier.index/deposit': ({ me }) => {
      if (deposited.has(me)) return refused('您已缴纳保证金')
      // Whether there is a shop is asked inside the callback, not when the order is made. Somebody
      // who made two deposit orders and pays both thus doesn't get a second shop.
      const order = payments.add(me, 2000, () => {
        deposited.add(me)
        if (!shopOf(me)) goods.openShop(me)
      })
      // Starts at 301 and grows by one with each entry, so it must be read before the new order is
      // stored.
      const order_id = String(301 + deposits.size)
      deposits.set(order_id, order)
      return done({ order_id })
    },
    ...payRoutes(payments, 'supplier.index/pay', (id, me) => {
      // An order of somebody else looks the same as one that doesn't exist.
      const order = deposits.get(id)
      return order?.me === me ? order : undefined
    }),
  })

  answerMerchants(app, people, {
    'POST product.product/index': ({ me, data: { product_name = '', category_id = '0', page = '1' } }) => {
      // State 0 is falsy, so goods under review are left out of the list, the categories and the
      // count.
      const all = shelf.of(me).filter(({ state }) => state)
      const found = all
        .filter(item => item.product_name.includes(product_name))
        .filter(item => category_id === '0' || String(item.category_id) === category_id)
        .map(item => ({ ...item, product_status: { value: item.state } }))
      // Taken from all the goods, not the found ones, so the choice of categories stays the same
      // while a search narrows the list.
      const own = categories.filter(category => all.some(item => item.category_id === category.category_id))
      return done({
        category: Object.fromEntries(own.map(({ category_id, name }) => [category_id, { category_id, name }])),
        list: paged(found, { page, rows: '15' }),
        supplier: shopOf(me)?.name,
        product_count: all.length,
      })
    },
    'POST product.product/state': ({ me, data }) =>
      shelf.move(me, data.product_id, data.state) ? done(null, '修改成功') : changed,
  })
}
