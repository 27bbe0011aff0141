import type { ResponseEnvelope } from '../../shell/replies'
import { _post, commit } from '../../shell/requests'

/** One goods in one of the forms that it is sold in. */
export interface ChosenGoods {
  product_id: number | string
  /** 0 for goods without options; else the chosen options' ids, joined by "_". */
  product_sku_id: number | string
}

export interface GoodsSku {
  product_sku_id: number | string
  /** Amounts are in yuan. */
  product_price: string
  line_price: string
  stock_num: number
  /** What was chosen, in words. */
  product_attr: string
}

export interface CartLine extends ChosenGoods {
  /** Stands above the name in the mall's cart. */
  title?: string
  product_name: string
  product_image: string
  /** Of one piece. */
  product_price: string
  total_num: number
  total_price: string
  product_sku: GoodsSku
}

/** What a line of the cart is known by. */
export const cartKey = ({ product_id, product_sku_id }: ChosenGoods) => `${product_id}_${product_sku_id}`

/** Puts goods into the cart, or more of what lies there. The answer may tell how many goods the cart holds now. */
export const addToCart = ({ product_id, product_sku_id }: ChosenGoods, total_num = 1, how?: Parameters<typeof commit>[3]) =>
  commit(_post, 'order.cart/add', { product_id, total_num, product_sku_id }, how) as Promise<
    ResponseEnvelope<{ cart_total_num: number } | undefined> | undefined
  >
