/*
 * Answers the requests that buyers and shops make about orders. A request first finds its order
 * among those the caller bought or sold, then the handler checks the order's state, and only then
 * does the book or the order itself change. An order that has moved on in the meantime gets the
 * shared changed refusal, which tells the app to reload. Payment routes look orders up
 * differently, since cashiers may hold a payment number instead of an order id.
 */
import { asked, done, having, need, paged, refused, yuan, type Call } from '../../kit.ts'
import { courierOf, couriers, inTab, isSettled, parcelIn, shownOrder, track } from './orderRecord.ts'
import { paymentPageOf, payRoutes } from '../../world/payments.ts'
import { qrPicture } from '../../outside/pictures.ts'
import { now } from '../../world/clock.ts'
import { pointsFor, type Order } from '../../world/orders.ts'
import type { Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

export const changed = refused('订单状态已变化，请刷新后重试')

/** Orders under a tab as either side lists them. */
export const listed = (orders: Order[], data: Call['data']) =>
  done({ list: paged(inTab(orders, data.dataType).map(shownOrder), data) })

/** What buyers and shops do with an order of the mall. */
export function orders({ answer, payments, book, shops }: World) {
  // The search covers just the caller's own purchases, so the id of somebody else's order ends
  // like an unknown one. The two lookups below work the same way for sales and for both sides
  // together.
  const buyer = having(({ me, data }) => asked(book.boughtBy(me), 'order_id', data), '订单不存在')
  const shop = having(({ me, data }) => asked(book.soldBy(me), 'order_id', data), '订单不存在')
  const eitherSide = having(({ me, data }) => asked([...book.boughtBy(me), ...book.soldBy(me)], 'order_id', data), '订单不存在')

  const detail = (order: Order) =>
    done({ order: shownOrder(order), expressList: couriers, setting: { service_open: 1, mp_service: null } })
  /** Cashiers know an order by its id or by the number that it is paid under. */
  const find = (id: string, me: Person) =>
    book.boughtBy(me).find(({ order_id, payment }) => order_id === Number(id) || payment.number === id)

  answer('/api', {
    'GET user.order/lists': ({ me, data }) => listed(book.boughtBy(me), data),
    'GET user.order/detail': buyer(detail),
    'GET supplier.order/detail': shop(detail),

    ...payRoutes(payments, 'user.order/pay', (id, me) => find(id, me)?.payment),
    ...payRoutes(payments, 'order.order/pay', (id, me) => find(id, me)?.payment),
    'POST order.order/wxpay': ({ me, data, context }) =>
      done(paymentPageOf(context, { order_no: need(find(data.order_id ?? '', me), '订单不存在').payment.number })),
    'GET user.order/paySuccess': ({ me, data: { order_id = '' } }) => {
      // Several orders can be paid at once, so order_id may be a list such as '12,13', and each
      // part may also be a payment number.
      const paid = order_id.split(',').map(id => find(id, me))
      // An order that isn't found counts as unpaid here, which is why the sums below can rely on
      // each entry. An empty order_id yields one empty part, finds nothing and is refused.
      if (!paid.every(order => order?.paid)) return refused('订单尚未支付')
      // The function is applied to each order's fee before adding, so points are worked out per
      // order and not from the total.
      const sum = (valueOf: (fee: number) => number) => paid.reduce((total, order) => total + valueOf(order!.payment.fee), 0)
      return done({ order: { pay_price: yuan(sum(fee => fee)), points_bonus: sum(pointsFor) } })
    },

    'GET user.order/cancel': buyer(order => {
      // An unpaid order is cancelled at once, but a paid one only becomes a request that the shop
      // answers through confirmCancel.
      if (order.state === 'unpaid') book.cancel(order)
      else if (order.state === 'paid') book.askToCancel(order)
      else return changed
    }),
    'POST supplier.order/confirmCancel': shop((order, { data: { is_cancel, cancel_refuse = '' } }) => {
      if (order.state !== 'cancelling') return changed
      // Just '1' agrees to the cancellation; any other value, or none, counts as a refusal with
      // the shop's reason.
      if (is_cancel === '1') book.cancel(order)
      else book.refuseToCancel(order, cancel_refuse)
      return done(null, '审核成功')
    }),

    'POST supplier.order/delivery': shop((order, { data }) => {
      if (order.state !== 'paid') return changed
      book.ship(order, parcelIn(data.express_id, data.express_no))
      return done(null, '发货成功')
    }),
    'GET user.order/express': eitherSide(({ parcel, shipped }) => {
      // Tracking is built from the time of shipping, so a parcel without that time, or an order
      // without a parcel, has nothing to show.
      if (!parcel || !shipped) return refused('暂无物流信息')
      return done({ express: { ...courierOf(parcel), express_no: parcel.express_no, list: track(shipped) } })
    }),
    'POST user.order/receipt': buyer(order => {
      if (order.state !== 'shipped') return changed
      book.complete(order)
      return done(null, '收货成功')
    }),

    'GET supplier.index/contact': ({ data }) => {
      const found = shops.withId(data.shop_supplier_id)
      // An unknown shop gives an empty success instead of a refusal.
      if (!found) return done()
      const { info = {}, application } = found
      // An empty mobile falls through to the landline and then to the number in the shop's
      // application, because || skips empty strings as well as absent values.
      return done({ wechat: info.wechat_id, phone: info.mobile || info.landline || application.mobile })
    },
    'GET user.order/qrcode': buyer(({ payment }) => done({ qrcode: qrPicture(`zubo-pickup:${payment.number}`) })),
    'POST user.order/comment': buyer((order, { data: { content = '', server_score } }) => {
      if (order.state !== 'completed' || isSettled(order)) return changed
      if (!content.trim()) return refused('请填写评价内容')
      const stars = Number(server_score)
      // Only whole stars pass: '5' does, while '4.5', '0' and an absent score, which becomes NaN,
      // are refused.
      if (![1, 2, 3, 4, 5].includes(stars)) return refused('请为商品打分')
      order.review = { content, stars, at: now() }
      return done(null, '评价成功')
    }),
  })
}
