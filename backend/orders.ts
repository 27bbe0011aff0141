/*
 * Decides which orders each tab shows and carries orders through their life: payment, shipping,
 * receipt and comment, with cancelling on the side. Requests that name one order mostly go through
 * withOrder, which lets in only the side that may act, and the handler then checks the state
 * before it changes anything. The changes are made on the objects of the book, so buyer and shop
 * see the same record.
 */
import type { Hono } from 'hono'
import { answer, done, paged, refused, yuan, type Answer, type Call } from './kit.ts'
import { couriers, shownOrder, track, type MallOrder, type OrderBook } from './orderBook.ts'
import { paymentPageOf, payRoutes, type Payments } from './payments.ts'
import type { People, Person } from './people.ts'
import { qrPicture } from './pictures.ts'

/** What each tab of the buyers' list shows. */
export const inTab: Record<string, (order: MallOrder) => boolean> = {
  payment: ({ state, paid }) => state === 'open' && !paid,
  // An order whose cancelling the shop has yet to decide on stays in this tab.
  delivery: ({ state, paid, shipped }) => state !== 'cancelled' && !!paid && !shipped,
  received: ({ shipped, received }) => !!shipped && !received,
  comment: ({ state, isCommented }) => state === 'completed' && !isCommented,
}

/**
 * The answer to a step that no longer fits the order, such as a second receipt.
 */
const changed = refused('订单状态已变化，请刷新后重试')

/** What buyers and shops do with an order of the mall. */
export function orders(app: Hono, people: People, payments: Payments, book: OrderBook) {
  // Takes first the people who may ask, then the reply, and gives the handler. Somebody else's
  // order gets the same refusal as one that doesn't exist.
  const withOrder =
    (ofSides: (order: MallOrder) => Person[]) =>
    (reply: (order: MallOrder, call: Call) => unknown): Answer =>
    call => {
      // book.all closes overdue orders before the search, so the reply already sees them as
      // cancelled.
      const order = book.all().find(({ order_id }) => order_id === Number(call.data.order_id))
      return order && ofSides(order).includes(call.me) ? reply(order, call) : refused('订单不存在')
    }
  const buyer = withOrder(({ me }) => [me])
  const shop = withOrder(({ shop }) => [shop.owner])
  const eitherSide = withOrder(({ me, shop }) => [me, shop.owner])

  const detail = (order: MallOrder) =>
    done({
      order: shownOrder(order),
      expressList: couriers,
      setting: { service_open: 1, mp_service: null },
    })
  /** Cashiers know an order by its id or by the number that it is paid under. */
  const find = (id: string, me: MallOrder['me']) =>
    book.boughtBy(me).find(({ order_id, payment }) => order_id === Number(id) || payment.number === id)

  answer(app, '/api', people, {
    'GET user.order/lists': ({ me, data: { dataType = '', page, list_rows: rows = '10' } }) => {
      // A missing or unknown tab shows all orders of the buyer.
      const found = book.boughtBy(me).filter(inTab[dataType] ?? (() => true))
      return done({ list: paged(found.map(shownOrder), { page: page ?? '1', rows }) })
    },
    'GET user.order/detail': buyer(detail),
    'GET supplier.order/detail': shop(detail),

    ...payRoutes(payments, 'user.order/pay', (id, me) => find(id, me)?.payment),
    ...payRoutes(payments, 'order.order/pay', (id, me) => find(id, me)?.payment),
    'POST order.order/wxpay': ({ me, data, context }) => {
      const order = find(data.order_id ?? '', me)
      return order ? done(paymentPageOf(context, { order_no: order.payment.number })) : refused('订单不存在')
    },
    'GET user.order/paySuccess': ({ me, data: { order_id = '' } }) => {
      // Ids come joined by commas, since one purchase can make an order for each shop. A single
      // one that is unknown or unpaid refuses them all.
      const paid = order_id.split(',').map(id => find(id, me))
      if (!paid.every(order => order?.paid)) return refused('订单尚未支付')
      const sum = paid.reduce((total, order) => total + order!.payment.fee, 0)
      // One point for each full 10 yuan of the sum: fees of 58 and 128.5 make 186.5 and give 18
      // points.
      return done({ order: { pay_price: yuan(sum), points_bonus: Math.floor(sum / 10) } })
    },

    'GET user.order/cancel': buyer(order => {
      if (order.state !== 'open' || order.shipped) return changed
      // Once money has been paid the shop has to agree through confirmCancel; an unpaid order is
      // cancelled at once.
      if (order.paid) order.state = 'cancelling'
      else book.cancel(order)
      return done()
    }),
    'POST supplier.order/confirmCancel': shop((order, { data: { is_cancel, cancel_refuse = '' } }) => {
      if (order.state !== 'cancelling') return changed
      // book.cancel pays the fee back, as the order was paid. A refusal opens the order again, so
      // it can be shipped.
      if (is_cancel === '1') book.cancel(order)
      else Object.assign(order, { state: 'open', cancel_remark: cancel_refuse })
      return done(null, '审核成功')
    }),

    'POST supplier.order/delivery': shop((order, { data: { express_id, express_no = '' } }) => {
      // While a request to cancel is undecided the state isn't 'open', so the shop can't ship in
      // between.
      if (order.state !== 'open' || !order.paid || order.shipped) return changed
      // Catches a missing or empty id as well as text, which become NaN or 0.
      if (!Number(express_id)) return refused('请选择物流公司')
      if (!express_no.trim()) return refused('请填写物流单号')
      order.shipped = Date.now()
      // No station yet: track adds one whenever somebody asks, so the first look shows the pick-up
      // by the courier.
      order.parcel = { express_id: Number(express_id), express_no, stations: 0 }
      return done(null, '发货成功')
    }),
    'GET user.order/express': eitherSide(({ parcel, shipped }) => {
      // Virtual orders have a shipping time once completed but no parcel, so both are tested.
      if (!parcel || !shipped) return refused('暂无物流信息')
      const courier = couriers.find(({ express_id }) => express_id === parcel.express_id)
      return done({ express: { ...courier, express_no: parcel.express_no, list: track(parcel, shipped) } })
    }),
    'POST user.order/receipt': buyer(order => {
      if (order.state !== 'open' || !order.shipped) return changed
      book.complete(order)
      return done(null, '收货成功')
    }),

    'GET supplier.index/contact': ({ data }) => {
      const shop = book.shops.find(({ shop_supplier_id }) => shop_supplier_id === Number(data.shop_supplier_id))
      return done(shop && { qq: '', wechat: `zubo_${shop.shop_supplier_id}`, phone: shop.owner.mobile })
    },
    'GET user.order/qrcode': buyer(({ payment }) => done({ qrcode: qrPicture(`zubo-pickup:${payment.number}`) })),
    'POST user.order/comment': buyer((order, { data: { content = '' } }) => {
      // isCommented allows one comment for each order and takes it out of the `comment` tab.
      if (order.state !== 'completed' || order.isCommented) return changed
      if (!content.trim()) return refused('请填写评价内容')
      order.isCommented = true
      return done(null, '评价成功')
    }),
  })
}
