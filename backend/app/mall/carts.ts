import { done, need, yuan, type Call } from '../../kit.ts'
import type { Pick } from '../../world/goods.ts'
import type { Order } from '../../world/orders.ts'
import { isNew, perPerson, type Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

/** What carts and order previews show of it. */
export const lineOf = ({ goods, sku, total_num }: Pick) => ({
  product_id: goods.product_id,
  product_sku_id: sku.product_sku_id,
  title: goods.supplier.name,
  product_name: goods.product_name,
  product_image: goods.product_image,
  product_price: sku.product_price,
  total_num,
  total_price: yuan(Number(sku.product_price) * total_num),
  product_sku: sku,
})

/** The picks of each shop, in the order in which the shops first appear. */
export function byShop(picks: Pick[]) {
  const shopOf = ({ goods }: Pick) => goods.supplier.shop_supplier_id
  return [...new Set(picks.map(shopOf))].map(shop => picks.filter(pick => shopOf(pick) === shop))
}

const keyOf = ({ goods, sku }: Pick) => `${goods.product_id}_${sku.product_sku_id}`

/** How many of which goods the seeded people have in the cart at first. */
const seeds: Record<string, number> = { '全棉四件套 云灰': 1, '桂花乌龙茶 罐装': 2, 便携旅行茶具: 1, 羊毛毡手作包: 2 }

/** Goods as orders and carts name them. */
type Named = Partial<Record<'product_id' | 'product_sku_id', string>>
/** What is to be ordered: one goods, or lines of the cart by their keys. */
export type Wanted = Named & Partial<Record<'product_num' | 'cart_ids', string>>

/** What people have in their carts, the latest first, and how it gets from there into orders. */
export function createCarts({ answer, goods, shops, book }: World) {
  const cartOf = perPerson((me: Person): Pick[] =>
    goods.all
      .filter(({ product_name }) => !isNew(me) && product_name in seeds)
      .map(item => ({ goods: item, sku: item.skus[0]!, total_num: seeds[item.product_name]! })),
  )
  const count = (me: Person) => cartOf(me).reduce((sum, { total_num }) => sum + total_num, 0)

  /** Nothing when the goods aren't sold like that. */
  function pick({ product_id, product_sku_id }: Named, total_num: number): Pick | undefined {
    const item = goods.withId(product_id)
    const sku = item?.skus.find(other => other.product_sku_id === product_sku_id)
    return item && sku && { goods: item, sku, total_num }
  }

  /** Changes the quantity of goods, by more or to a number. */
  const change = (numberFrom: (before: number, sent: number) => number) => (call: Call) => {
    const { me, data } = call
    const cart = cartOf(me)
    const wanted = need(pick(data, 0), '商品已下架')
    const line = cart.find(other => keyOf(other) === keyOf(wanted))
    const total_num = numberFrom(line?.total_num ?? 0, Number(data.total_num || 1))
    need(total_num >= 1, '商品数量至少为1')
    need(total_num <= wanted.sku.stock_num, '库存不足')
    if (line) line.total_num = total_num
    else cart.unshift({ ...wanted, total_num })
    return done({ cart_total_num: count(me) }, '已加入购物车')
  }

  const chosen = (me: Person, keys: string[]) => cartOf(me).filter(line => keys.includes(keyOf(line)))
  function take(me: Person, keys: string[]) {
    for (const line of chosen(me, keys)) cartOf(me).splice(cartOf(me).indexOf(line), 1)
  }

  answer('/api', {
    'POST order.cart/lists': ({ me }) => {
      const own = shops.of(me)
      return done({
        productList: cartOf(me).map(lineOf),
        user_info: { shop_supplier_id: own?.isOpen ? own.shop_supplier_id : 0, status: own?.application.status ?? 2 },
      })
    },
    'GET order.cart/lists': ({ me }) =>
      done({
        productList: byShop(cartOf(me)).map(picks => ({ supplier: picks[0]!.goods.supplier, productList: picks.map(lineOf) })),
      }),
    'POST order.cart/add': change((before, more) => before + more),
    'POST order.cart/sub': change(before => before - 1),
    'POST order.cart/upInventory': change((_, number) => number),
    'POST order.cart/delete': ({ me, data: { product_id, product_sku_id = '' } }) => {
      take(me, product_id ? [`${product_id}_${product_sku_id}`] : JSON.parse(product_sku_id))
      return done(null, '删除成功')
    },
  })

  return {
    pick,
    count,
    /** What is wanted, with what joins it at a tap. Refuses what can't be had. */
    wanted(me: Person, { cart_ids, product_num = '1', ...one }: Wanted, addOn?: Pick) {
      const keys = cart_ids?.split(',')
      const picks = keys ? chosen(me, keys) : [pick(one, Number(product_num))].filter(found => found !== undefined)
      const gone = picks.find(line => !goods.withId(line.goods.product_id))
      need(!gone, `${gone?.goods.product_name}已下架`)
      need(picks.length === (keys?.length ?? 1), '商品已下架或已不在购物车中')
      const all = addOn ? [...picks, addOn] : picks
      const isCounted = all.every(({ total_num }) => Number.isInteger(total_num) && total_num > 0)
      need(isCounted, '商品数量至少为1')
      const short = all.find(({ sku, total_num }) => total_num > sku.stock_num)
      need(!short, `${short?.goods.product_name}库存不足`)
      return all
    },
    /** Places an order at each shop. What came from the cart leaves it. */
    order(me: Person, picks: Pick[], { cart_ids = '' }: Wanted, about: (at: number) => Partial<Order>) {
      const orders = byShop(picks).map((own, at) => book.place(me, goods.shopOf(own[0]!.goods), own, about(at)))
      take(me, cart_ids.split(','))
      return orders
    },
  }
}

export type Carts = ReturnType<typeof createCarts>
