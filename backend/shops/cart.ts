/*
 * Keeps a cart for each member, with one line per price record. Lines hold just ids and a number;
 * titles, prices and stock are looked up in the catalogue on each request, so they follow its
 * present state.
 */
import { needId, ok, refused, type Answers, type Shop } from './kit.ts'
import { perPerson } from '../world/people.ts'

interface Line {
  id: number
  goods_id: number
  goods_num: number
  goods_sku_price_id: number
}

/** Orders take what they buy out of them. */
export const createCarts = () => perPerson((): Line[] => [])

export function cart({ catalogue, carts }: Shop): Answers {
  let lastId = 0

  return {
    'cart.list': ({ me }) =>
      ok(
        carts(me).map(line => {
          const { goods, sku } = catalogue.chosen(line)
          return { ...line, goods: { title: goods.title, image: goods.image }, sku_price: sku }
        }),
      ),
    'cart.add': ({ me, data }) => {
      const { id, goods_id, stock } = catalogue.chosen(data).sku
      // Turned into a number first, as adding a text to the count would join the digits instead.
      const goods_num = Number(data.goods_num)
      const line = carts(me).find(({ goods_sku_price_id }) => goods_sku_price_id === id)
      // The stock has to cover what is already in the cart too: with 3 there and 6 in stock, 4
      // more are refused.
      if ((line?.goods_num ?? 0) + goods_num > stock) return refused('库存不足')
      if (line) line.goods_num += goods_num
      else carts(me).push({ id: ++lastId, goods_id, goods_num, goods_sku_price_id: id })
      return ok(null, '已加入购物车')
    },
    'cart.update': ({ me, data }) => {
      const line = needId(carts(me), data.id, '购物车里没有该商品')
      // Here the number is the new total rather than an addition, so it is compared alone.
      if (Number(data.goods_num) > catalogue.chosen(line).sku.stock) return refused('库存不足')
      line.goods_num = Number(data.goods_num)
      return ok()
    },
    'cart.delete': ({ me, data }) => {
      const ids = String(data.ids).split(',').map(Number)
      // The list is refilled in place, because the book of carts hands out this very array and has
      // no way to put another in.
      carts(me).splice(0, Infinity, ...carts(me).filter(({ id }) => !ids.includes(id)))
      return ok()
    },
  }
}
