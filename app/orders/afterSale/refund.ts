import { present } from '../../shell/requests'
import type { Coded, OrderLine } from '../order'

/** An after-sale case over one line of an order. */
export interface OrderRefund {
  order_refund_id: number
  shop_supplier_id: number
  create_time: string
  state_text: string
  /** 10 goods come back for money, 20 for other goods, 30 only money goes back. */
  type: Coded
  /** 0 open, 10 refused by the shop, 20 paid back. */
  status: Coded
  /** The shop's answer: 0 none yet, 10 agreed, 20 refused. */
  is_agree: Coded
  /** The platform's: 0 wasn't asked, 10 looks at it, 20 pays back, 30 refused. */
  plate_status: Coded
  /** The buyer sent the goods back. */
  is_user_send: number
  /** The shop has them. */
  is_receipt: number
  /** The shop sent others. */
  is_plate_send: number
  apply_desc: string
  image?: { file_path: string }[]
  refund_money: string
  refuse_desc: string
  plate_desc: string
  /** Where the goods go back to. */
  address?: ReturnAddress
  express_no: string
  express?: { express_name: string }
  send_express_no: string
  sendexpress?: { express_name: string }
  orderproduct: OrderLine & {
    total_price: string
    /** What was paid for the line; no more is paid back. */
    total_pay_price: string
    /** 0 for goods that the platform may judge on. */
    is_agent: number
  }
  /** Its `text` names what the order was paid with. */
  orderM?: { pay_type?: Coded }
}

export interface ReturnAddress {
  address_id: number
  name: string
  phone: string
  detail: string
}

export const ONLY_MONEY = 30

/** Where the goods go back to once the shop has agreed: the first of its `places` where the case names none. */
export function returnAddressOf({ address, is_agree, type }: OrderRefund, places: ReturnAddress[] = []) {
  return present(address) ?? (is_agree.value === 10 && type.value !== ONLY_MONEY ? places[0] : undefined)
}

/** Until the goods are on their way back or the case is decided. */
export const mayWithdraw = ({ status, is_user_send }: OrderRefund) => status.value === 0 && !is_user_send

export const plateTexts: Record<number, string> = { 10: '客服处理中', 20: '平台已同意退款', 30: '平台已拒绝退款' }
