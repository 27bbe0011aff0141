import { writeAddress } from '../../host/address'
import { toast } from '../../host/say'
import { back, currentPage, relaunch, replace, switchTab, type OpenPage } from '../../host/stack'
import type { PayAnswer } from './pay'

/** What an order is for decides where its payment leads. */
export type Purchase = 'goods' | 'service' | 'shop deposit'

/** Leads on from a cashier once its order is paid, or wasn't. A cashier that was left meanwhile leads nowhere. */
export function leadOn(cashier: OpenPage, purchase: Purchase, paid?: PayAnswer) {
  const isOpen = currentPage.value === cashier
  const showsResult = isOpen && purchase === 'goods'
  if (paid && !showsResult) toast('支付成功', { icon: 'success' })
  if (!isOpen) return
  if (paid && showsResult) relaunch(writeAddress('pages/order/pay-success/pay-success', { order_id: String(paid.order_id) }))
  else if (paid) switchTab('pages/remy/remy')
  else if (purchase === 'goods') replace('pages/order/myorder')
  else if (purchase === 'shop deposit') replace('pages/user/my_shop/my_shop')
  else back()
}
