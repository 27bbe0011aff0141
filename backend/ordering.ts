import type { Addresses } from './addresses.ts'
import { byShop, type Carts, type Pick } from './carts.ts'
import type { MallOrder, OrderBook, Wish } from './orderBook.ts'
import type { Person } from './people.ts'

export const sumOf = (amounts: number[]) => amounts.reduce((sum, amount) => sum + amount, 0)
export const priceOf = (picks: Pick[]) => sumOf(picks.map(({ sku, total_num }) => Number(sku.product_price) * total_num))

/** What both ways to an order of the mall need: what is wanted, whether it can be had, and its place in the book. */
export function createOrdering(carts: Carts, addresses: Addresses, book: OrderBook) {
  return {
    /** One goods that is bought at once. */
    single: ({ product_id = '', product_sku_id = '', product_num = '1' }: Partial<Record<'product_id' | 'product_sku_id' | 'product_num', string>>) => {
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
      if (!picks.length) return '商品已下架或已不在购物车中'
      const short = picks.find(({ sku, total_num }) => total_num > sku.stock_num)
      return short && `${short.goods.product_name}库存不足`
    },
    addressOf: (me: Person) => addresses(me).find(({ is_default }) => is_default),
    /** An order for each shop. */
    place(me: Person, picks: Pick[], about: (own: Pick[], at: number) => Partial<MallOrder>) {
      return byShop(picks).map((own, at) => {
        const shop = book.shops.find(({ shop_supplier_id }) => shop_supplier_id === own[0]!.goods.supplier.shop_supplier_id)!
        const wishes = own.map(({ goods, sku, total_num }): Wish => [goods.product_name, sku.product_attr, Number(sku.product_price), total_num])
        for (const { sku, total_num } of own) sku.stock_num -= total_num
        return book.place(me, shop, wishes, about(own, at))
      })
    },
  }
}

export type Ordering = ReturnType<typeof createOrdering>
