import { open } from '../../../host/navigate'
import { confirm } from '../../../host/say'
import type { PagedRows } from '../../../ui/usePagedList'
import type { MallOrder } from '../../orders'
import { _get, ask } from '../../shell/requests'

/** The goods of the last order, if that failed. */
let failed: string[] = []

/**
 * Has `send` place an order of goods with these names. It fails too when only the answer got lost: who tries again hears
 * whether such an order already waits to be paid.
 */
export async function placeOrder(names: string[], send: () => Promise<boolean>) {
  if (names.some(name => failed.includes(name))) {
    const question = { dataType: 'payment', page: 1, pay_source: 'app', list_rows: 10 }
    const answer = await ask<{ list: PagedRows<MallOrder> }>(_get, 'user.order/lists', question)
    if (!answer) return
    const waits = answer.data.list.data.some(({ product }) => product.some(({ product_name }) => names.includes(product_name)))
    const again = { text: '待付款的订单里已经有这些商品，要再下一单吗？', confirm: '再下一单', cancel: '查看订单' }
    if (waits && !(await confirm(again))) return open('pages/order/myorder', { dataType: 'payment' })
  }
  failed = (await send()) ? [] : names
}
