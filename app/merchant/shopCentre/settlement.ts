/** What a shop gets for an order once it is completed; amounts are in yuan. */
export interface Settlement {
  settled_id: number
  orderMaster: { order_no: string }
  pay_money: string
  /** What the platform keeps. */
  platform_money: string
  supplier_money: string
  create_time: string
}
