import { need, ok, refused, type Answers, type Shop } from './kit.ts'
import { perMember } from './members.ts'

interface Line {
  id: number
  goods_id: number
  goods_num: number
  goods_sku_price_id: number
}

/** Orders take what they buy out of them. */
export const createCarts = () => perMember((): Line[] => [])

export function cart({ catalogue, carts }: Shop): Answers {
  let lastId = 0

  const priceOf = (line: Pick<Line, 'goods_id' | 'goods_sku_price_id'>) => {
    const goods = catalogue.goods.find(({ id }) => id === Number(line.goods_id))
    const sku_price = goods?.sku_prices.find(({ id }) => id === Number(line.goods_sku_price_id))
    return goods && sku_price && { goods: { title: goods.title, image: goods.image }, sku_price }
  }

  return {
    'cart.list': ({ me }) => ok(carts(me).map(line => ({ ...line, ...priceOf(line) }))),
    'cart.add': ({ me, data }) => {
      const [goods_id, goods_num, goods_sku_price_id] = [data.goods_id, data.goods_num, data.goods_sku_price_id].map(Number) as [
        number,
        number,
        number,
      ]
      const found = need(priceOf({ goods_id, goods_sku_price_id }), '商品不存在或已下架')
      const line = carts(me).find(one => one.goods_sku_price_id === goods_sku_price_id)
      if ((line?.goods_num ?? 0) + goods_num > found.sku_price.stock) return refused('库存不足')
      if (line) line.goods_num += goods_num
      else carts(me).push({ id: ++lastId, goods_id, goods_num, goods_sku_price_id })
      return ok(null, '已加入购物车')
    },
    'cart.update': ({ me, data }) => {
      const line = need(
        carts(me).find(({ id }) => id === Number(data.id)),
        '购物车里没有该商品',
      )
      if (Number(data.goods_num) > priceOf(line)!.sku_price.stock) return refused('库存不足')
      line.goods_num = Number(data.goods_num)
      return ok()
    },
    'cart.delete': ({ me, data }) => {
      const ids = String(data.ids).split(',').map(Number)
      carts(me).splice(0, Infinity, ...carts(me).filter(({ id }) => !ids.includes(id)))
      return ok()
    },
  }
}
