import { done, refused, stampOf, yuan, type Answer, type Call } from '../kit.ts'
import { now } from './clock.ts'
import { cents, enter } from './ledger.ts'
import type { Person } from './people.ts'

/** Something that waits for its money, whatever is bought. */
export interface PayOrder {
  number: string
  me: Person
  /** In yuan. */
  fee: number
  state: 'open' | 'paid' | 'closed'
  /** So much of it came from the balance, and hasn't gone back there. */
  fromBalance: number
  /** Names what has paid it. */
  paidBy: string
  /** What being paid does to the seller's records. */
  onPaid: (order: PayOrder) => void
  /** It fills the balance, which can't pay for that. */
  isTopUp?: boolean
  /** What it is for, where that can be bought only once. */
  only?: object
}

/** A way to pay outside, as each cashier calls it. */
interface OutsidePayment {
  name: string
  /** What the cashier of shop orders calls it, and the payment page. */
  pay_type: string
  /** What the pay service calls it. */
  pay_id: number
  /** What the outside page calls it that takes several kinds of payment. */
  useType: string
}
const wechat: OutsidePayment = { name: '微信', pay_type: '20', pay_id: 3, useType: 'wx_lot' }
const alipay: OutsidePayment = { name: '支付宝', pay_type: '30', pay_id: 4, useType: 'alipay_lite' }
export const outsidePayments = [wechat, alipay]

/** What most routes answer that create an order. */
export const ticketOf = ({ number, fee }: PayOrder) => ({ out_trade_no: number, total_fee: yuan(fee), backurl: '' })

/** The orders that the cashiers take money for. */
export function createPayments() {
  const orders = new Map<string, PayOrder>()

  /**
   * A mark in its number, such as "SU", "DSDZ", "VIP" or "DY", tells the app how the balance pays it. What can be bought only
   * once keeps its order until that is paid.
   */
  function add(
    me: Person,
    fee: number,
    onPaid: PayOrder['onPaid'],
    { mark = '', ...more }: Pick<PayOrder, 'isTopUp' | 'only'> & { mark?: string } = {},
  ) {
    const waiting = more.only && [...orders.values()].find(({ only, state }) => only === more.only && state === 'open')
    if (waiting) return waiting
    const number = `${mark}${stampOf(now()).slice(0, 8)}${100001 + orders.size}`
    const order: PayOrder = { number, me, fee, state: 'open', fromBalance: 0, paidBy: '', onPaid, ...more }
    orders.set(order.number, order)
    return order
  }

  const ticket = (...order: Parameters<typeof add>) => ticketOf(add(...order))

  /** One order, or several that are paid together, their numbers joined by ",". */
  function find(numbers = '') {
    const found = numbers.split(',').map(number => orders.get(number))
    return found.every(order => order !== undefined) ? found : undefined
  }

  /** What is to be paid, and how much of it the balance can give. */
  function sumOf(found: PayOrder[]) {
    const fee = cents(found.reduce((sum, order) => sum + order.fee, 0))
    return { fee, deduction: found.some(({ isTopUp }) => isTopUp) ? 0 : Math.min(fee, found[0]!.me.balance) }
  }

  /** Counts the orders as paid, with so much from the balance and the rest from outside. Says why they can't be. */
  function settle(found: PayOrder[], fromBalance: number, outside = wechat.name) {
    if (found.some(({ state }) => state === 'paid')) return '订单已支付，请勿重复支付'
    if (found.some(({ state }) => state === 'closed')) return '订单已关闭'
    let left = fromBalance
    for (const order of found) {
      order.state = 'paid'
      order.fromBalance = Math.min(left, order.fee)
      left = cents(left - order.fromBalance)
      order.paidBy = order.fromBalance === order.fee ? '余额' : (order.fromBalance ? '余额、' : '') + outside
      if (order.fromBalance) enter(order.me, 'balance', 'purchase', -order.fromBalance, '余额支付', { number: order.number })
      order.onPaid(order)
    }
  }

  /** Money goes back the way it came: into the balance what that gave, the rest to where it was paid from outside. */
  function payBack(order: PayOrder, amount = order.fee) {
    const toBalance = Math.min(amount, order.fromBalance)
    order.fromBalance = cents(order.fromBalance - toBalance)
    if (toBalance) enter(order.me, 'balance', 'refund', toBalance, '退款', { number: order.number })
  }

  function payFromBalance(found: PayOrder[], password = '') {
    const { payPassword } = found[0]!.me
    const { fee, deduction } = sumOf(found)
    // Nobody sets a password up for money that isn't there.
    if (deduction < fee) return '余额不足'
    if (!payPassword) return '请先设置支付密码'
    return password === payPassword ? settle(found, fee) : '支付密码错误'
  }

  return { add, ticket, find, sumOf, settle, payFromBalance, payBack }
}

export type Payments = ReturnType<typeof createPayments>

/** Where a payment page takes the money for orders; `use_balance` 1 has the balance give what it can. */
export const PAYMENT_PAGE = '/api/pay/page'
export const paymentPageOf = ({ req }: Call['context'], query: { order_no: string; use_balance?: string; pay_type?: string }) =>
  new URL(`${PAYMENT_PAGE}?${new URLSearchParams(query)}`, req.url).href

/** What the shop-order cashier asks and posts for one family of orders; `find` knows their ids, unless they go by number. */
export function payRoutes(
  payments: Payments,
  route: string,
  find = (id: string, me: Person) => payments.find(id)?.find(order => order.me === me),
): Record<string, Answer> {
  const having = (answer: (orders: PayOrder[], ids: string[], call: Call) => unknown) => (call: Call) => {
    const ids = (call.data.order_id ?? '').split(',')
    const orders = ids.map(id => find(id, call.me))
    return orders.every(order => order !== undefined) ? answer(orders, ids, call) : refused('订单不存在')
  }
  return {
    [`GET ${route}`]: having((orders, _, { me }) => {
      const { fee } = payments.sumOf(orders)
      const payTypes = [...outsidePayments.map(({ pay_type }) => pay_type), '10']
      return done({ payTypes, payPrice: yuan(fee), balance: yuan(me.balance) })
    }),
    [`POST ${route}`]: having((orders, order_id, { data: { payType = wechat.pay_type, use_balance = '0' }, context }) => {
      if (orders.some(({ state }) => state !== 'open')) return refused('订单已支付或已关闭')
      const { fee, deduction } = payments.sumOf(orders)
      if (use_balance === '1' && deduction === fee) {
        payments.settle(orders, fee)
        return done({ order_id }, '支付成功')
      }
      const order_no = orders.map(({ number }) => number).join(',')
      return done({ order_id, payment: paymentPageOf(context, { order_no, use_balance, pay_type: payType }) })
    }),
  }
}
