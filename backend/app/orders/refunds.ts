/*
 * Runs a refund or exchange from the buyer's application to its end, after opening a few cases on
 * seeded orders. A buyer applies for one line of a received order, the shop agrees or refuses, and
 * goods that have to go back travel before money or a replacement follows. Each step checks what
 * the case already holds, such as verdict, returned or refunded, so steps can't be taken twice or
 * out of order. The claims keep the cases, while verdict, address and replacement are set here
 * directly.
 */
import { asked, done, having, need, paged, refused, type Answer, type Call } from '../../kit.ts'
import { couriers, parcelIn, shownLine, shownOrder, shownRefund } from './orderRecord.ts'
import { addressesOf, isOver, type Refund, type RefundType } from '../../world/afterSales.ts'
import { DAY, daysAgo } from '../../world/clock.ts'
import { paidFor } from '../../world/orders.ts'
import type { Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

const changed = refused('售后状态已变化，请刷新后重试')

/** What buyers and shops do after a sale. */
export function refunds({ answer, book, claims }: World) {
  const known = (days: number, name: string, type: RefundType, apply_desc: string, more?: Partial<Refund>) => {
    const isIt = ({ goods }: { goods: { product_name: string } }) => goods.product_name === name
    // Takes the first order in the book that holds goods of this name, so the orders must be
    // seeded before refunds is set up.
    const order = book.all.find(({ lines }) => lines.some(isIt))!
    claims.open(order, order.lines.find(isIt)!, type, apply_desc, { created: daysAgo(days), ...more }, DAY)
  }
  known(2, '烘焙体验课 单人券', 30, '临时出差，无法到店体验', { verdict: 'refused', refuse_desc: '兑换码已经使用，不能退款' })
  known(1.5, '明前龙井 礼盒', 10, '包装破损，茶叶受潮')
  known(1, '手冲咖啡壶', 20, '壶盖有裂纹，希望换一个新的')
  known(0.5, '全棉四件套 云灰', 10, '颜色与图片差别较大')

  const caseOf = (casesOf: (me: Person) => Refund[]) =>
    having(({ me, data }) => asked(casesOf(me), 'order_refund_id', data), '售后单不存在')
  const buyer = caseOf(claims.boughtBy)
  const shop = caseOf(claims.soldBy)
  const eitherSide = caseOf(me => [...claims.boughtBy(me), ...claims.soldBy(me)])

  const listOf =
    (casesOf: (me: Person) => Refund[]): Answer =>
    ({ me, data: { state, ...page } }) => {
      // State '0' asks for open cases only; any other value lists them all. It is split from the
      // rest of the data, which goes on to the paging.
      const found = casesOf(me).filter(refund => state !== '0' || !isOver(refund))
      return done({ list: paged(found, page, shownRefund) })
    }

  function payBack(refund: Refund, money = '') {
    // The line's own paid amount is the ceiling. If that is 168, an empty money pays back 168,
    // '100' pays 100, and '0', '200' or text that is no number is refused.
    const most = paidFor(refund.order, refund.line)
    const amount = money === '' ? most : Number(money)
    need(amount > 0 && amount <= most, '请输入正确的退款金额')
    claims.payBack(refund, amount)
  }

  /** A line of a received order that has no case yet. */
  function lineOf({ me, data }: Call) {
    for (const order of book.boughtBy(me)) {
      const line = order.lines.find(({ order_product_id }) => order_product_id === Number(data.order_product_id))
      // The line must have been received and must not carry a case already, which keeps it to one
      // case per line.
      if (line && order.received && !line.refund) return { order, line }
    }
  }

  answer('/api', {
    'GET user.refund/apply': call => {
      const found = need(lineOf(call), '该商品暂不支持申请售后')
      const { delivery_type } = shownOrder(found.order)
      return done({ detail: { ...shownLine(found.order, found.line), orderM: { delivery_type } } })
    },
    'POST user.refund/apply': call => {
      const { content = '', type, images = '[]' } = call.data
      // Checked again on sending, since the line may have got a case after the form was opened.
      const found = need(lineOf(call), '该商品暂不支持申请售后')
      if (!content.trim()) return refused('请填写申请原因')
      claims.open(found.order, found.line, Number(type) as RefundType, content, { image: JSON.parse(images) })
      return done(null, '提交成功，请等待商家审核')
    },

    'GET user.refund/lists': listOf(claims.boughtBy),
    'GET supplier.refund/lists': listOf(claims.soldBy),
    'GET user.refund/detail': eitherSide(refund =>
      done({ detail: shownRefund(refund), address: addressesOf(refund.order.shop), expressList: couriers }),
    ),
    'POST user.refund/plate': buyer(refund => {
      // Compares with undefined because a refunded amount is a number, and its mere presence
      // closes the way to a dispute.
      if (refund.isDisputed || refund.refunded !== undefined) return changed
      claims.dispute(refund)
      return done(null, '已申请平台介入')
    }),
    'POST user.refund/cancel': buyer(refund => {
      // Once the goods are on their way back the buyer can no longer withdraw.
      if (isOver(refund) || refund.returned) return changed
      claims.withdraw(refund)
      return done(null, '已撤销申请')
    }),

    'POST user.refund/audit': shop((refund, { data }) => {
      if (refund.verdict || isOver(refund)) return changed
      // '20' is the refusal; any other value goes on as consent.
      if (data.is_agree === '20') {
        Object.assign(refund, { verdict: 'refused', refuse_desc: data.refuse_desc })
        return
      }
      // Type 30 sends no goods back, so its money is paid at once. The other types need one of the
      // shop's own addresses for the return.
      if (refund.type === 30) payBack(refund, data.refund_money)
      else refund.address = need(asked(addressesOf(refund.order.shop), 'address_id', data), '请选择退货地址')
      // Set last, so a wrong amount or address stops the request with the case still undecided.
      refund.verdict = 'agreed'
    }),
    'POST user.refund/delivery': buyer((refund, { data }) => {
      if (refund.verdict !== 'agreed' || refund.type === 30 || refund.returned) return changed
      claims.sendBack(refund, parcelIn(data.express_id, data.express_no))
      return done(null, '提交成功')
    }),
    'POST user.refund/receipt': shop((refund, { data }) => {
      if (!refund.returned || isOver(refund)) return changed
      // Type 20 ends with a new parcel to the buyer, the remaining type with money. Both wait
      // until the buyer has sent the goods back.
      if (refund.type === 20) refund.replacement = parcelIn(data.send_express_id, data.send_express_no)
      else payBack(refund, data.refund_money)
    }),
  })
}
