import type { Data } from '../../host/client'
import { open } from '../../host/navigate'
import { _post, commit } from './requests'

/** The order that a paid feature creates before the cashier opens. */
interface PayOrderTicket {
  out_trade_no: string
  /** In yuan. */
  total_fee: string
}

/** What the cashier needs to know beside the order; its own defaults hold for what is left out. */
export interface CashierRequest {
  from?: string
  paylisttype?: number
  order_type?: number
}

/** Creates an order on its own route and opens the cashier with it. */
export async function payOrder(route: string, data?: Data, cashier?: CashierRequest) {
  const answer = await commit<PayOrderTicket>(_post, route, data)
  if (!answer) return
  const { out_trade_no, total_fee } = answer.data
  open('pages/order/member-payment', { order_id: out_trade_no, pay_price: total_fee, ...cashier })
}
