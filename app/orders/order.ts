import type { Region } from '../shell/region/names'

/** A code with the back end's wording of it. */
export interface Coded {
  value: number
  text: string
}

export interface OrderLine {
  order_product_id: number
  product_name: string
  image?: { file_path: string }
  /** 20: `product_attr` names what was chosen of the goods. */
  spec_type: number
  product_attr: string
  /** Of one piece; amounts are in yuan. */
  product_price: string
  total_num: number
  /** 1: a member price applies. */
  is_user_grade: number
  grade_product_price: string
  refund?: { order_refund_id: number }
  bill_source_id: number
}

/** An order of one shop of the mall, as its buyer and the shop get it. */
export interface MallOrder {
  order_id: number
  /** Shown to people; `out_trade_no` is what it is paid under. */
  order_no: string
  out_trade_no: string
  state_text: string
  /** Where it was placed. */
  order_source_text: string
  /** 10 in progress, 20 cancelled, 21 the buyer wants a paid order cancelled, 30 completed. */
  order_status: Coded
  /** 10 open, 20 paid. */
  pay_status: Coded
  pay_type: Coded
  /** 10 by courier, 20 picked up at a store, 30 nothing to ship. */
  delivery_type: Coded
  /** 10 not yet, 20 shipped. */
  delivery_status: Coded
  /** 10 not yet, 20 received. */
  receipt_status: Coded
  is_comment: number
  /** 30: bought by a group, which still forms while `assemble_status` is 10. */
  order_source: number
  assemble_status: number
  isAllowRefund: boolean
  refund?: { order_refund_id: number }
  create_time: string
  pay_time: number | string
  delivery_time: number | string
  received_time: number | string
  /** How long it still waits for its payment. */
  pay_end_time: string
  total_num: number
  total_price: string
  express_price: string
  product_reduce_money: string
  points_money: string
  coupon_money: string
  coupon_money_sys: string
  fullreduce_money: string
  pay_price: string
  buyer_remark: string
  cancel_remark: string
  virtual_content: string
  address?: { name: string; phone: string; region: Region; detail: string }
  extractStore?: { store_name: string; phone: string; region: Region; address: string }
  express?: { express_name: string }
  express_no: string
  supplier: {
    shop_supplier_id: number
    name: string
    logo?: { file_path: string }
    user_id: number
    supplier_user_id: number
  }
  product: OrderLine[]
}

/** What an order's codes mean for what can be done with it. */
export function phaseOf(order: MallOrder) {
  const isCancelled = order.order_status.value === 20
  const wantsCancel = order.order_status.value === 21
  const isPaid = order.pay_status.value === 20
  const isShipped = order.delivery_status.value === 20
  return {
    isCancelled,
    wantsCancel,
    isCompleted: order.order_status.value === 30,
    /** Everything that was paid went back. No code tells. */
    isRefunded: order.state_text === '已退款',
    isPaid,
    canPay: !isCancelled && !isPaid,
    /** Until then the buyer may ask the shop to cancel it. */
    isToShip: !isCancelled && !wantsCancel && isPaid && !isShipped,
    isOnItsWay: !isCancelled && isShipped && order.receipt_status.value === 10,
    isPickedUp: order.delivery_type.value === 20,
  }
}
