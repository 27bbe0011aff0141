import { placingFrom } from '../../../ui/changes'
import { $api, ask } from '../core/api'
import type { ShopOrder } from './order'

/** Places orders at the shop, none of them twice. Those whose answer was lost are found by their number. */
export const placeOrder = placingFrom(async () => {
  const orders = await ask($api.order.newest<{ data?: ShopOrder[] }>({ page: 1 }), {})
  // Who has ordered nothing yet may have no list at all.
  return orders && (orders.data ?? []).map(({ order_sn }) => order_sn)
})
