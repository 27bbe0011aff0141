import { done, need, refused, yuan, type Call } from '../../kit.ts'
import type { Pick } from '../../world/goods.ts'
import { isNew, type Person } from '../../world/people.ts'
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

/** What people have in their carts, the latest first. */
export function createCarts({ answer, goods, shops }: World) {
  const carts = new Map<Person, Pick[]>()

  /** Goods as orders and carts name them; nothing when they aren't sold like that. */
  function pick({ product_id = '', product_sku_id = '' }: Record<string, string>, total_num: number): Pick | undefined {
    const item = goods.withId(product_id)
    const sku = item?.skus.find(other => other.product_sku_id === product_sku_id)
    return item && sku && { goods: item, sku, total_num }
  }

  function cartOf(me: Person) {
    if (!carts.has(me)) {
      const chosen = isNew(me) ? [] : goods.all.filter(({ product_name }) => product_name in seeds)
      carts.set(
        me,
        chosen.map(item => ({ goods: item, sku: item.skus[0]!, total_num: seeds[item.product_name]! })),
      )
    }
    return carts.get(me)!
  }
  const count = (me: Person) => cartOf(me).reduce((sum, { total_num }) => sum + total_num, 0)

  /** Changes the quantity of goods, by more or to a number. */
  const change = (numberFrom: (before: number, sent: number) => number) => (call: Call) => {
    const { me, data } = call
    const cart = cartOf(me)
    const wanted = need(pick(data, 0), '商品已下架')
    const line = cart.find(other => keyOf(other) === keyOf(wanted))
    const total_num = numberFrom(line?.total_num ?? 0, Number(data.total_num || 1))
    if (total_num < 1) return refused('商品数量至少为1')
    if (total_num > wanted.sku.stock_num) return refused('库存不足')
    if (line) line.total_num = total_num
    else cart.unshift({ ...wanted, total_num })
    return done({ cart_total_num: count(me) }, '已加入购物车')
  }

  function take(me: Person, keys: string[]) {
    carts.set(
      me,
      cartOf(me).filter(line => !keys.includes(keyOf(line))),
    )
  }

  answer('/api', {
    'POST order.cart/lists': ({ me }) => {
      const own = shops.of(me)
      const lines = cartOf(me).map(lineOf)
      return done({
        productList: lines,
        total_money: yuan(lines.reduce((sum, { total_price }) => sum + Number(total_price), 0)),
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
    take,
    count,
    /** The lines that such keys name; fewer when some have left the cart. */
    chosen: (me: Person, keys: string[]) => cartOf(me).filter(line => keys.includes(keyOf(line))),
  }
}

export type Carts = ReturnType<typeof createCarts>
