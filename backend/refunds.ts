/*
 * Carries an after-sale case from the buyer's application to a payback, a replacement or a
 * withdrawal. Each open case is one object held both in the shared `cases` list and on its order
 * line, and the routes find it by number, check whose it is and change it in place. No single
 * field names the stage: `verdict`, `returned`, `replacement`, `refunded` and `isDisputed`
 * together tell which step may come next, so a route tests them before it writes. Goods go back
 * after the shop agrees and before it confirms receipt; money-only cases are paid as the shop
 * agrees.
 */
import type { Hono } from 'hono'
import { answer, done, paged, refused, type Answer, type Call } from './kit.ts'
import { couriers, shownLine, shownOrder, type MallOrder, type OrderBook, type OrderLine } from './orderBook.ts'
import type { Payments } from './payments.ts'
import type { People } from './people.ts'
import { isOver, shownRefund, type Refund, type RefundType } from './refundRecord.ts'

const changed = refused('售后状态已变化，请刷新后重试')

/** Where a shop takes goods back. */
const addressesOf = ({ name, owner }: MallOrder['shop']) => [
  { address_id: 1, name: `${name}售后部`, phone: owner.mobile, detail: '浙江省杭州市萧山区金城路358号3号仓' },
  { address_id: 2, name: `${name}门店`, phone: owner.mobile, detail: '浙江省杭州市滨江区江南大道228号' },
]

/** What buyers and shops do after a sale. */
export function refunds(app: Hono, people: People, payments: Payments, book: OrderBook) {
  /** The newest first. */
  const cases: Refund[] = []
  // Counts up and is never lowered, so the number of a withdrawn case isn't given out again.
  let last = 0

  // `more` is spread last and so overrides the defaults, as the pictures of an application or the
  // verdict of a sample case do.
  function open(order: MallOrder, line: OrderLine, type: RefundType, apply_desc: string, more: Partial<Refund> = {}) {
    line.refund = {
      order_refund_id: ++last,
      order,
      line,
      type,
      apply_desc,
      image: [],
      created: Date.now(),
      refuse_desc: '',
      isDisputed: false,
      ...more,
    }
    cases.unshift(line.refund)
  }

  // Opens a sample case on the first order that holds goods of this name. Without such an order
  // this throws while the routes are being set up.
  const known = (name: string, ...rest: [RefundType, string, Partial<Refund>?]) => {
    const order = book.all().find(({ lines }) => lines.some(({ product_name }) => product_name === name))!
    open(order, order.lines.find(({ product_name }) => product_name === name)!, ...rest)
    // The case just opened is at the front. The first of four moves back 4 × 31,000,000 ms, about
    // 34 hours, and the last about 8.6 hours, so the times agree with the newest-first order.
    cases[0]!.created -= (5 - cases.length) * 31_000_000
  }
  known('烘焙体验课 单人券', 30, '临时出差，无法到店体验', { verdict: 'refused', refuse_desc: '兑换码已经使用，不能退款' })
  known('明前龙井 礼盒', 10, '包装破损，茶叶受潮')
  known('手冲咖啡壶', 20, '壶盖有裂纹，希望换一个新的')
  known('全棉四件套 云灰', 10, '颜色与图片差别较大')

  const isBuyer = ({ order }: Refund, { me }: Call) => order.me === me
  const isShop = ({ order }: Refund, { me }: Call) => order.shop.owner === me
  // A number that doesn't exist and a case of somebody else get the same answer, and `reply` can
  // count on a case that the caller may use.
  const withCase =
    (may: (refund: Refund, call: Call) => boolean, reply: (refund: Refund, call: Call) => unknown): Answer =>
    call => {
      const refund = cases.find(({ order_refund_id }) => order_refund_id === Number(call.data.order_refund_id))
      return refund && may(refund, call) ? reply(refund, call) : refused('售后单不存在')
    }

  const casesOf =
    (side: typeof isBuyer): Answer =>
    call => {
      const { state, ...page } = call.data
      // State "0" leaves the cases that aren't over; any other value, or none, lists them all.
      const mine = cases.filter(refund => side(refund, call) && (state !== '0' || !isOver(refund)))
      return done({ list: paged(mine.map(shownRefund), page) })
    }

  /** Gives the money back. Says why it can't. */
  function payBack(refund: Refund, money = '') {
    // The price paid for the whole line is the ceiling. For two pieces at 50, no amount gives back
    // 100, "30" gives back 30, and "100.01" is refused.
    const most = refund.line.price * refund.line.total_num
    const amount = money === '' ? most : Number(money)
    // Asked this way round, the test also turns down NaN from text that is no number.
    if (!(amount > 0 && amount <= most)) return '请输入正确的退款金额'
    // A payback isn't checked for here, so callers must rule out a second one first.
    payments.give(refund.order.me, amount, '退款')
    refund.refunded = amount
  }

  // Gives undefined for an unknown courier or a blank number, which callers answer with
  // `noParcel`.
  const parcelIn = (express_id = '', express_no = '') =>
    couriers.some(courier => courier.express_id === Number(express_id)) && express_no.trim()
      ? { express_id: Number(express_id), express_no }
      : undefined
  const noParcel = refused('请选择物流公司并填写物流单号')

  /** A line of a received order that has no case yet. */
  function lineOf({ me, data }: Call) {
    for (const order of book.boughtBy(me)) {
      const line = order.lines.find(({ order_product_id }) => order_product_id === Number(data.order_product_id))
      if (line && order.received && !line.refund) return { order, line }
    }
  }

  answer(app, '/api', people, {
    'GET user.refund/apply': call => {
      const found = lineOf(call)
      if (!found) return refused('该商品暂不支持申请售后')
      const { delivery_type } = shownOrder(found.order)
      return done({ detail: { ...shownLine(found.line), orderM: { delivery_type } }, template_arr: [] })
    },
    'POST user.refund/apply': call => {
      const { content = '', type, images = '[]' } = call.data
      // Looked up anew, as the line may have got a case since the form was shown.
      const found = lineOf(call)
      if (!found) return refused('该商品暂不支持申请售后')
      if (!content.trim()) return refused('请填写申请原因')
      open(found.order, found.line, Number(type) as RefundType, content, { image: JSON.parse(images) })
      return done(null, '提交成功，请等待商家审核')
    },

    'GET user.refund/lists': casesOf(isBuyer),
    'GET supplier.refund/lists': casesOf(isShop),
    'GET user.refund/detail': withCase(
      (refund, call) => isBuyer(refund, call) || isShop(refund, call),
      refund =>
        done({
          detail: shownRefund(refund),
          address: addressesOf(refund.order.shop),
          expressList: couriers,
          template_arr: [],
        }),
    ),
    'POST user.refund/plate': withCase(isBuyer, refund => {
      if (refund.isDisputed || refund.refunded !== undefined) return changed
      // A refused case stops being over with this, so it returns to the list for state "0".
      refund.isDisputed = true
      return done(null, '已申请平台介入')
    }),
    'POST user.refund/cancel': withCase(isBuyer, refund => {
      if (isOver(refund) || refund.returned) return changed
      cases.splice(cases.indexOf(refund), 1)
      // Without this the line would keep its case, and `lineOf` would not let the buyer apply
      // again.
      delete refund.line.refund
      return done(null, '已撤销申请')
    }),

    'POST user.refund/audit': withCase(isShop, (refund, { data }) => {
      if (refund.verdict) return changed
      if (data.is_agree === '20') {
        Object.assign(refund, { verdict: 'refused', refuse_desc: data.refuse_desc })
        return done()
      }
      refund.address = addressesOf(refund.order.shop).find(({ address_id }) => address_id === Number(data.address_id))
      if (refund.type !== 30 && !refund.address) return refused('请选择退货地址')
      // Other types give false here and are paid on receipt. A fault leaves the verdict unset, so
      // the shop can answer again with another amount.
      const fault = refund.type === 30 && payBack(refund, data.refund_money)
      if (fault) return refused(fault)
      refund.verdict = 'agreed'
      return done()
    }),
    'POST user.refund/delivery': withCase(isBuyer, (refund, { data }) => {
      if (refund.verdict !== 'agreed' || refund.type === 30 || refund.returned) return changed
      // A bad parcel leaves this undefined as it was, so the buyer can send the form again.
      refund.returned = parcelIn(data.express_id, data.express_no)
      return refund.returned ? done(null, '提交成功') : noParcel
    }),
    'POST user.refund/receipt': withCase(isShop, (refund, { data }) => {
      // `isOver` keeps a second confirmation from paying twice or replacing the parcel that was
      // sent.
      if (!refund.returned || isOver(refund)) return changed
      // An exchange ends with the new parcel and moves no money.
      if (refund.type === 20) {
        refund.replacement = parcelIn(data.send_express_id, data.send_express_no)
        return refund.replacement ? done() : noParcel
      }
      const fault = payBack(refund, data.refund_money)
      return fault ? refused(fault) : done()
    }),
  })
}
