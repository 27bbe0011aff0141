import type { OfferKind } from '../goods/offers'
import type { ShopAddress } from '../user/address/address'

/** What a goods page or the cart wants to order; the back end gets it with the choices of the confirmation. */
export interface ShopOrderPayload {
  /** "score" is paid with points. */
  order_type: string
  buy_type?: OfferKind
  activity_id?: number
  groupon_id?: number
  groupon_num?: number
  /** `goods_sku_price_id` is the price of the chosen options. */
  goods_list: { goods_id: number; goods_num: number; goods_sku_price_id: number }[]
  from?: 'cart'
  address_id?: number
  coupon_id?: number
  invoice_id?: number
  remark?: string
}

export interface OrderPromoInfo {
  activity_type: 'full_discount' | 'full_gift' | 'full_reduce'
  goods_ids: number[]
  discount_rule: { full: string | number; discount: string | number }
  promo_discount_money: string
}

/** What an order would cost. Amounts are yuan. */
export interface ShopOrderCalc {
  goods_list: {
    goods_id: number
    goods_num: number
    goods: { title: string; image: string }
    current_sku_price: { image: string; price: string; goods_sku_text: string[] }
    dispatch_type_text: string
  }[]
  /** 1 when something has to be delivered. */
  need_address: number
  goods_amount: string
  dispatch_amount: string
  coupon_discount_fee: string
  promo_discount_fee: string
  promo_infos?: OrderPromoInfo[]
  pay_fee: string
  score_amount: number
}

export type OrderStatusCode =
  'unpaid' | 'nosend' | 'noget' | 'nocomment' | 'completed' | 'refund_agree' | 'cancel' | 'closed' | 'groupon_ing'

export type OrderButton =
  'cancel' | 'pay' | 'apply_refund' | 'groupon' | 'express' | 'confirm' | 'comment' | 'invoice' | 're_apply_refund'

export type OrderItemButton = 'aftersale' | 're_aftersale' | 'aftersale_info' | 'buy_again'

export interface ShopOrderItem {
  id: number
  order_id: number
  goods_id: number
  goods_title: string
  goods_image: string
  goods_price: string
  goods_num: number
  goods_sku_text: string
  /** "autosend" and "custom" bring something to read. */
  dispatch_type: string
  dispatch_type_text: string
  /** 0 until it was delivered. */
  dispatch_status: number
  status_text: string
  refund_fee?: string
  btns?: (OrderItemButton | 'comment')[]
  ext: { aftersale_id?: number }
  /** Of a film order: the seats, and the tickets once they have pictures. */
  realSeat?: string
  ticketImage?: unknown
  ticket?: { image: string; code: string }[]
}

type LineGoods = Pick<ShopOrderItem, 'goods_image' | 'goods_title' | 'goods_price' | 'goods_num'> & {
  goods_sku_text: string | string[]
}
/** What a piece costs in points. An order that is paid with them has a single line, whose points are the order's. */
export const pointsEach = ({ goods_num }: { goods_num: number | string }, points = 0) => points / (Number(goods_num) || 1)

/** What `SGoodsItem` shows of a line of an order, which may cost so many points. */
export const lineGoods = (line?: LineGoods, points = 0) => ({
  img: line?.goods_image,
  title: line?.goods_title,
  skuText: line?.goods_sku_text,
  price: line?.goods_price,
  score: line && pointsEach(line, points),
  num: line?.goods_num,
})

/** What an order that exists names as its amount: nothing where no money is due. */
export const dueAmount = (amount?: string) => (Number(amount) > 0 ? amount : undefined)

/** What can be paid at the cashier. */
export interface PayableOrder {
  order_sn: string
  /** Anything but "unpaid" and "closed" is paid. */
  status: string
  pay_fee: string
  ext?: {
    /** 0 when it can wait. */
    expired_time?: number | string
    /** Cash on delivery: "none" is not offered, "disabled" is shown all the same. */
    offline_status?: string
  }
}

/** An order. Amounts are yuan. */
export interface ShopOrder extends PayableOrder {
  id: number
  /** "set_meal" for what is eaten or used at a store. */
  type?: string
  /** What the store scans, and 0 until it has. */
  qrcode?: string
  is_verification?: number
  status_code: OrderStatusCode
  status_text: string
  status_desc: string
  /** What the buyer can do now. */
  btns?: OrderButton[]
  goods_amount: string
  dispatch_amount: string
  total_discount_fee: string
  score_amount: number
  create_time: string
  /** Empty until it was paid. */
  paid_time: string
  pay_types_text?: string[]
  pay_mode: string
  activity_type?: string
  address?: ShopAddress
  invoice?: { id: number }
  ext: PayableOrder['ext'] & { groupon_id?: number }
  items: ShopOrderItem[]
}
