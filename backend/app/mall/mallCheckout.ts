/*
 * Shows an order before it is placed and then places it, for goods bought at once and for those in
 * the cart alike: both routes share the same two handlers, and `carts.wanted` works out the picks
 * from the request. The preview places nothing; the order is split into several, whose numbers and
 * fees are put together in one answer.
 */
import type { Addresses } from '../member/addresses.ts'
import { byShop, lineOf, type Carts } from './carts.ts'
import { asked, done, need, yuan, type Answer } from '../../kit.ts'
import { priceOf } from '../../world/orders.ts'
import type { World } from '../../world/world.ts'

/** Small things without options, that join an order at a tap. */
const addOns = ['山茶花护手霜', '手工皂 桂花']

/** Orders of the mall's own pages: everything goes to one address at its price. */
export function mallCheckout({ answer, goods }: World, carts: Carts, addresses: Addresses) {
  const preview: Answer = ({ me, data }) => {
    const picks = carts.wanted(me, data)
    return done({
      supplierList: byShop(picks).map(own => {
        // The first pick speaks for its whole group, as the picks are grouped by shop.
        const { shop_supplier_id, name, logo } = own[0]!.goods.supplier
        return { shop_supplier_id, supplier: { name, logo: { file_path: logo } }, productList: own.map(lineOf) }
      }),
      // One that isn't in the order yet.
      passingBuyOne: goods.all.find(item => addOns.includes(item.product_name) && picks.every(pick => pick.goods !== item)),
      orderData: { order_pay_price: yuan(priceOf(picks)), address: addresses(me).find(({ is_default }) => is_default) ?? null },
    })
  }
  const order: Answer = ({ me, data }) => {
    const { re_product_id: product_id, re_product_sku_id: product_sku_id, buyer_remark = '' } = data
    // The goods named by the `re_` fields are handed over as an extra pick of one piece.
    const picks = carts.wanted(me, data, carts.pick({ product_id, product_sku_id }, 1))
    // One pick that isn't virtual is enough to require an address and to send everything by
    // express.
    const isVirtual = picks.every(pick => pick.goods.is_virtual)
    const address = asked(addresses(me), 'address_id', data)
    need(address || isVirtual, '收货地址不存在，请重新选择')
    // Each of the orders gets the same address, remark and way of delivery.
    const orders = carts.order(me, picks, data, () => ({ address, buyer_remark, delivery: isVirtual ? 'virtual' : 'express' }))
    return done({
      order_no: orders.map(({ payment }) => payment.number).join(','),
      price: yuan(orders.reduce((sum, { payment }) => sum + payment.fee, 0)),
    })
  }

  answer('/api', {
    'GET order.order/buyDetail': preview,
    'GET order.order/cartDetail': preview,
    'POST order.order/buyDetail': order,
    'POST order.order/cartDetail': order,
  })
}
