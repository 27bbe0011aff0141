import { yuan } from './kit.ts'
import type { Person } from './people.ts'

/** Something that waits for its money, whatever is bought. */
export interface PayOrder {
  number: string
  me: Person
  /** In yuan. */
  fee: number
  state: 'open' | 'paid' | 'closed'
  /** What being paid does to the seller's records. */
  onPaid: () => void
}

/** The orders that the cashier takes money for. */
export function createPayments() {
  const orders = new Map<string, PayOrder>()

  /** A mark in its number, such as "SU", "DSDZ", "VIP" or "DY", tells the app how the balance pays it. */
  function add(me: Person, fee: number, onPaid: () => void, mark = '') {
    const order: PayOrder = { number: `${mark}20261230${100001 + orders.size}`, me, fee, state: 'open', onPaid }
    orders.set(order.number, order)
    return order
  }

  return {
    add,
    find: (number = '') => orders.get(number),

    /** Adds an order, and gives what most routes that create one answer. */
    ticket(...order: Parameters<typeof add>) {
      const { number, fee } = add(...order)
      return { out_trade_no: number, total_fee: yuan(fee), backurl: '' }
    },

    /** Takes the money, from the balance where a pay password is given. Says why it can't. */
    pay(order: PayOrder, password?: string) {
      const { me, fee } = order
      if (order.state !== 'open') return order.state === 'paid' ? '订单已支付，请勿重复支付' : '订单已关闭'
      if (password !== undefined) {
        if (!me.payPassword) return '请先设置支付密码'
        if (password !== me.payPassword) return '支付密码错误'
        if (me.balance < fee) return '余额不足'
        me.balance = Number((me.balance - fee).toFixed(2))
      }
      order.state = 'paid'
      order.onPaid()
    },
  }
}

export type Payments = ReturnType<typeof createPayments>
