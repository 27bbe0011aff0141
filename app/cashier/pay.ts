import type { MallOrder } from '../orders'
import { _get, askQuietly } from '../shell/requests'
import type { Purchase } from './leadOn'

/** What a route answers that pays an order, or prepares its payment. */
export interface PayAnswer {
  /** One order, or all that were paid together. */
  order_id: number | string | (number | string)[]
  /** The address of the page that takes the rest; absent when the balance paid it all. */
  payment?: string
}

const PAID = 20

/** Whether the back end counts it as paid, and the numbers that other cashiers know it by. Of services it tells nothing. */
export async function readPayment(purchase: Purchase, order_id: string) {
  if (purchase === 'service') return { isPaid: false, numbers: [] }
  if (purchase === 'shop deposit') {
    const trade = await askQuietly<{ supplier: { is_full: number } }>(_get, 'supplier.index/tradeData')
    return { isPaid: trade?.supplier.is_full === 1, numbers: [] }
  }
  const look = (id: string) => askQuietly<{ order: MallOrder }>(_get, 'user.order/detail', { order_id: id, pay_source: 'app' })
  const found = await Promise.all(order_id.split(',').map(look))
  return {
    isPaid: found.every(answer => answer?.order.pay_status.value === PAID),
    numbers: found.flatMap(answer => answer?.order.out_trade_no ?? []),
  }
}
