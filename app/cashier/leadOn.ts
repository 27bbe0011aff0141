import { writeAddress } from '../../host/address'
import { toast } from '../../host/say'
import { relaunch, type OpenPage } from '../../host/stack'
import type { PayAnswer } from './pay'

/** What an order is for decides where its payment leads. */
export type Purchase = 'goods' | 'service' | 'shop deposit'

/** Leads on from a cashier once its order is paid, or wasn't. */
export function leadOn(cashier: OpenPage, purchase: Purchase, paid?: PayAnswer) {
  if (paid && purchase === 'goods') {
    return relaunch(writeAddress('pages/order/pay-success/pay-success', { order_id: String(paid.order_id) }))
  }
  if (paid) {
    toast('支付成功', { icon: 'success' })
    cashier.replace('pages/remy/remy')
  } else if (purchase === 'shop deposit') cashier.replace('pages/user/my_shop/my_shop')
  else if (purchase === 'goods') cashier.replace('pages/order/myorder')
  else cashier.close()
}
