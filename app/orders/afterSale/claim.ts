import { takeBack } from '../../../host/say'
import { sendAndCompare } from '../../../ui/changes'
import type { Outcome } from '../../../ui/outcome'
import type { PagedRows } from '../../../ui/usePagedList'
import { _get, askQuietly } from '../../shell/requests'
import type { OrderRefund } from './refund'

/** The lines of orders that the buyer's latest cases are about. */
async function readClaimed() {
  const cases = await askQuietly<{ list?: PagedRows<OrderRefund> }>(_get, 'user.refund/lists', { state: -1, page: 1 }, {})
  return cases && (cases.list?.data ?? []).map(({ orderproduct }) => String(orderproduct.order_product_id))
}

/**
 * Opens the case of a line, or withdraws it. Where no answer comes, it is done once the buyer's cases hold the line or lack it,
 * unlike before; the user then reads `done`.
 */
export const changeClaim = (line: number | string, send: () => Promise<Outcome<{ msg: string }>>, done: string) =>
  sendAndCompare(readClaimed, send, (before, now) => {
    if (before.includes(String(line)) === now.includes(String(line))) return
    takeBack()
    return { msg: done }
  })
