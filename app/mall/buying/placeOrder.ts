import { open } from '../../../host/navigate'
import type { Outcome } from '../../../ui/outcome'
import { placingFrom } from '../../../ui/changes'
import type { PagedRows } from '../../../ui/usePagedList'
import type { MallOrder } from '../../orders'
import { _get, askQuietly } from '../../shell/requests'

const place = placingFrom(async () => {
  const question = { dataType: 'all', page: 1, pay_source: 'app', list_rows: 10 }
  // Who has ordered nothing yet may have no list at all.
  const orders = await askQuietly<{ list?: PagedRows<MallOrder> }>(_get, 'user.order/lists', question, {})
  return orders && (orders.list?.data ?? []).map(({ order_id }) => order_id)
})

/** Has `send` place an order at the mall and lead on to the cashier. One that turned out to be placed is found in the list. */
export const placeOrder = (send: () => Promise<Outcome<unknown>>, openPage = open) =>
  place(send, () => openPage('pages/order/myorder'))
