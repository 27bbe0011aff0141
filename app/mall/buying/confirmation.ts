import { open } from '../../../host/navigate'
import { payOrder } from '../../shell/payOrder'
import { _post } from '../../shell/requests'
import { kept } from '../../shell/session'
import type { ChosenGoods } from './cart'
import { placeOrder } from './placeOrder'

/** What the order confirmation is about: one goods, or lines of the cart by their keys, joined by ",". */
export type ToConfirm = ChosenGoods | { cart_ids: string }

export function openConfirmation(toConfirm: ToConfirm) {
  kept.set('confirmId', toConfirm)
  open('pages/shoppingMall/confirm')
}

export type GoodsToBuy = ChosenGoods & { is_virtual?: number }

/** Orders one piece at once. What needs no delivery goes straight to the cashier; have one tap at a time do it. */
export async function buyNow({ product_id, product_sku_id, is_virtual = 0 }: GoodsToBuy) {
  if (!is_virtual) return openConfirmation({ product_id, product_sku_id })
  const order = { product_id, product_sku_id, product_num: 1, channel_number: kept.text('channel_number') }
  await placeOrder(() => payOrder(_post, 'order.order/buyDetail', order, { is_virtual, listed: true }))
}
