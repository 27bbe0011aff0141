import { go } from '../core/router'
import type { ShopOrderPayload } from './order'

/** Shows what an order would cost, to be completed and sent. */
export const confirmOrder = (payload: ShopOrderPayload) => go('/pages/order/confirm', { data: JSON.stringify(payload) })
