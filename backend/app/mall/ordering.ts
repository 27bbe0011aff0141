import type { Addresses } from '../member/addresses.ts'
import { byShop, type Carts } from './carts.ts'
import type { Pick } from '../../world/goods.ts'
import type { Order } from '../../world/orders.ts'
import type { Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

/** What both ways to an order of the mall need: what is wanted, whether it can be had, and its place in the book. */
export function createOrdering({ goods, book }: World, carts: Carts, addresses: Addresses) {
  return {
    /** One goods that is bought at once. */
    single: ({
      product_id = '',
      product_sku_id = '',
      product_num = '1',
    }: Partial<Record<'product_id' | 'product_sku_id' | 'product_num', string>>) => {
      const pick = carts.pick({ product_id, product_sku_id }, Number(product_num))
      return pick ? [pick] : []
    },
    /** Lines of the cart; none when one of them has left it. */
    fromCart: ({ cart_ids = '' }: { cart_ids?: string }, me: Person) => {
      const keys = cart_ids.split(',')
      const picks = carts.chosen(me, keys)
      return picks.length === keys.length ? picks : []
    },
    /** Says why it can't be ordered. */
    shortage(picks: Pick[]) {
      if (!picks.length || picks.some(pick => !goods.withId(pick.goods.product_id))) return '商品已下架或已不在购物车中'
      if (!picks.every(({ total_num }) => Number.isInteger(total_num) && total_num > 0)) return '商品数量至少为1'
      const short = picks.find(({ sku, total_num }) => total_num > sku.stock_num)
      return short && `${short.goods.product_name}库存不足`
    },
    addressOf: (me: Person) => addresses(me).find(({ is_default }) => is_default),
    /** An order for each shop. */
    place: (me: Person, picks: Pick[], about: (own: Pick[], at: number) => Partial<Order>) =>
      byShop(picks).map((own, at) => book.place(me, goods.shopOf(own[0]!.goods), own, about(own, at))),
  }
}

export type Ordering = ReturnType<typeof createOrdering>
