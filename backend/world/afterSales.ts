import type { Payments } from './payments.ts'
import { after, delays, now } from './clock.ts'
import { cents, enter, enterCommission } from './ledger.ts'
import { keptFor, paidFor, pointsFor, shareOf, type Order, type OrderLine, type Parcel } from './orders.ts'
import type { People, Person } from './people.ts'
import { addressOf, type Shop } from './shops.ts'

/** 10 goods come back for money, 20 for other goods, 30 only money goes back. */
export type RefundType = 10 | 20 | 30

/** An after-sale case over one line of an order. */
export interface Refund {
  order_refund_id: number
  order: Order
  line: OrderLine
  type: RefundType
  apply_desc: string
  image: { file_path: string }[]
  created: number
  /** How the shop answered. */
  verdict?: 'agreed' | 'refused'
  refuse_desc: string
  /** Where the goods go back to. */
  address?: ReturnType<typeof addressesOf>[number]
  /** The goods on their way back, and what the shop sent for them. */
  returned?: Parcel
  replacement?: Parcel
  /** In yuan, once paid back. */
  refunded?: number
  /** The platform looks at it. */
  isDisputed: boolean
}

/** Where a shop takes goods back. */
export const addressesOf = (shop: Shop) => [
  { address_id: 1, name: `${shop.name}售后部`, phone: shop.owner.mobile, detail: addressOf(shop) || '请联系商家确认退货地址' },
  ...shop.stores.map(({ store_name, phone = '', address = '' }, at) => ({
    address_id: 2 + at,
    name: store_name,
    phone,
    detail: address,
  })),
]

export const isOver = ({ refunded, replacement, verdict, isDisputed }: Refund) =>
  refunded !== undefined || !!replacement || (verdict === 'refused' && !isDisputed)

/** What buyers claim after a sale. A shop that nobody plays agrees by itself. */
export function createAfterSales(people: People, payments: Payments) {
  /** The newest first. */
  const cases: Refund[] = []
  let last = 0

  /** Has the shop act after a while, where nobody plays it. */
  const haveAnswered = (refund: Refund, act: () => void, wait = delays.handling) =>
    after(wait, () => !people.isPlayed(refund.order.shop.owner) && !isOver(refund) && cases.includes(refund) && act())

  /**
   * Gives money back for the line, at most what was paid for it. What the sale brought others and in points goes too, and
   * goods that came back can be sold again.
   */
  function payBack(refund: Refund, amount = paidFor(refund.order, refund.line)) {
    const { me, payment, shop } = refund.order
    const { number } = payment
    const before = keptFor(refund.order)
    const rest = cents(before - amount)
    payments.payBack(payment, amount)
    enter(shop.owner, 'income', 'sale', shareOf(rest) - shareOf(before), '售后退款', { number })
    enter(me, 'points', 'prize', pointsFor(rest) - pointsFor(before), '售后退款扣回', { number })
    enterCommission(me, -amount, '好友退款扣回', { number }, before)
    refund.refunded = amount
    if (refund.returned) refund.line.sku.stock_num += refund.line.total_num
  }

  return {
    boughtBy: (me: Person) => cases.filter(({ order }) => order.me === me),
    soldBy: (me: Person) => cases.filter(({ order }) => order.shop.owner === me),
    payBack,
    open(
      order: Order,
      line: OrderLine,
      type: RefundType,
      apply_desc: string,
      more: Partial<Refund> = {},
      wait = delays.handling,
    ) {
      const refund: Refund = {
        order_refund_id: ++last,
        order,
        line,
        type,
        apply_desc,
        image: [],
        created: now(),
        refuse_desc: '',
        isDisputed: false,
        ...more,
      }
      line.refund = refund
      cases.unshift(refund)
      const agree = () => {
        if (refund.verdict) return
        refund.verdict = 'agreed'
        if (type === 30) payBack(refund)
        else refund.address = addressesOf(order.shop)[0]
      }
      haveAnswered(refund, agree, wait)
    },
    withdraw(refund: Refund) {
      cases.splice(cases.indexOf(refund), 1)
      delete refund.line.refund
    },
    sendBack(refund: Refund, parcel: Parcel) {
      refund.returned = parcel
      haveAnswered(refund, () => {
        if (refund.type === 20) refund.replacement = { ...parcel, express_no: `SF15${7_300_120 + refund.order_refund_id}` }
        else payBack(refund)
      })
    },
    /** The platform decides for the buyer. */
    dispute(refund: Refund) {
      refund.isDisputed = true
      after(delays.handling, () => !isOver(refund) && cases.includes(refund) && payBack(refund))
    },
  }
}
