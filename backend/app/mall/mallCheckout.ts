import type { Addresses } from '../member/addresses.ts'
import { byShop, lineOf, type Carts } from './carts.ts'
import { done, refused, yuan, type Answer } from '../../kit.ts'
import type { Ordering } from './ordering.ts'
import type { Pick } from '../../world/goods.ts'
import { priceOf } from '../../world/orders.ts'
import type { Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

/** Small things without options, that join an order at a tap. */
const addOns = ['山茶花护手霜', '手工皂 桂花']

/** Orders of the mall's own pages: everything goes to one address at its price. */
export function mallCheckout(
  { answer, goods }: World,
  { carts, addresses, ordering }: { carts: Carts; addresses: Addresses; ordering: Ordering },
) {
  const { single, fromCart, shortage, addressOf, place } = ordering

  /** One that isn't in the order yet. */
  const addOnFor = (picks: Pick[]) =>
    addOns
      .map(name => goods.all.find(item => item.product_name === name))
      .find(item => item && picks.every(pick => pick.goods !== item))

  const routes = (route: string, read: (data: Record<string, string>, me: Person) => Pick[]): Record<string, Answer> => ({
    [`GET order.order/${route}`]: ({ me, data }) => {
      const picks = read(data, me)
      const fault = shortage(picks)
      return fault
        ? refused(fault)
        : done({
            supplierList: byShop(picks).map(own => {
              const { shop_supplier_id, name, logo } = own[0]!.goods.supplier
              return { shop_supplier_id, supplier: { name, logo: { file_path: logo } }, productList: own.map(lineOf) }
            }),
            passingBuyOne: addOnFor(picks),
            orderData: { order_pay_price: yuan(priceOf(picks)), address: addressOf(me) ?? null },
          })
    },
    [`POST order.order/${route}`]: ({ me, data }) => {
      const picks = read(data, me)
      const addOn = carts.pick({ product_id: data.re_product_id ?? '', product_sku_id: data.re_product_sku_id ?? '' }, 1)
      const all = addOn ? [...picks, addOn] : picks
      const fault = shortage(picks.length ? all : picks)
      if (fault) return refused(fault)
      const isVirtual = all.every(pick => pick.goods.is_virtual)
      const address = addresses(me).find(({ address_id }) => String(address_id) === data.address_id)
      if (!address && !isVirtual) return refused('收货地址不存在，请重新选择')
      const more = { ...(address && { address }), buyer_remark: data.buyer_remark ?? '' }
      const orders = place(me, all, () => ({ ...more, delivery: isVirtual ? 'virtual' : 'express' }))
      carts.take(me, data.cart_ids?.split(',') ?? [])
      return done({
        order_no: orders.map(({ payment }) => payment.number).join(','),
        price: yuan(orders.reduce((sum, { payment }) => sum + payment.fee, 0)),
      })
    },
  })

  answer('/api', { ...routes('buyDetail', single), ...routes('cartDetail', fromCart) })
}
