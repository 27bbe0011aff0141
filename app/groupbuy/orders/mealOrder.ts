/** An order of a set meal or a ticket package. */
export interface MealOrder {
  meal_order_id: number
  order_no: string
  meal_id: number
  /** 1: of a set meal. */
  type: number
  meal_title: string
  /** A short line under the title. */
  text: string
  /** JSON text of a list of picture addresses. */
  banner_str: string
  supplier_name: string
  /** Path of the merchant's logo among the app's pictures. */
  save_name: string
  shop_supplier_id: number
  /** In yuan. */
  pay_price: string
  order_status: number
  /** So many of its tickets were written off. A package that was used is only paid back for the rest, at its end. */
  used_num?: number
}

/** What an order's codes say in a list, and over its voucher. */
export const states = new Map([
  [10, { label: '下单成功，待支付', heading: '去支付' }],
  [20, { label: '下单成功，待消费', heading: '去消费' }],
  [21, { label: '下单成功，已消费', heading: '已消费' }],
  [2, { label: '用户取消', heading: '已取消' }],
  [-1, { label: '系统取消', heading: '' }],
  [-2, { label: '退款中', heading: '' }],
])

/** The states that the user's orders are listed by. */
export const order_tab = [
  { name: '待支付', order_status: '10' },
  { name: '待消费', order_status: '20' },
  { name: '已消费', order_status: '21' },
  { name: '已取消', order_status: '2' },
]
