import type { GoodsBook } from './goods.ts'
import type { MallShop } from './orderBook.ts'
import type { Person } from './people.ts'
import { picture } from './pictures.ts'
import { yuan } from './kit.ts'

/** 10 on sale, 20 taken off sale, 30 in the recycle bin; 0 while the platform looks at it. */
type State = 0 | 10 | 20 | 30

export interface ShelfGoods {
  product_id: number
  product_image: string
  product_name: string
  product_price: string
  product_stock: number
  sales_actual: number
  category_id: number
  state: State
}

/** What nobody can buy yet or any more. */
const others: [name: string, price: number, sold: number, State][] = [
  ['竹编收纳果盘', 58, 0, 0],
  ['亚麻抱枕套 雾蓝', 49, 326, 20],
  ['木质首饰收纳盒', 88, 41, 30],
]

/** The goods that merchants keep, whether the mall shows them or not. */
export function createShelf(goods: GoodsBook, shops: MallShop[]) {
  const shelves = new Map<Person, ShelfGoods[]>(
    shops.map(({ owner, shop_supplier_id }) => {
      const sold = goods.inShop(shop_supplier_id).map(item => ({
        product_id: item.product_id,
        product_image: item.product_image,
        product_name: item.product_name,
        product_price: item.product_price,
        product_stock: item.product_stock,
        sales_actual: item.product_sales,
        category_id: item.category_id,
        state: 10 as State,
      }))
      const kept = others.map(([product_name, price, sales_actual, state], at) => ({
        product_id: shop_supplier_id * 10 + at,
        product_image: picture(product_name, 'goods'),
        product_name,
        product_price: yuan(price),
        product_stock: 120 - at * 40,
        sales_actual,
        category_id: sold[0]?.category_id ?? 0,
        state,
      }))
      return [owner, [...sold, ...kept]]
    }),
  )
  const of = (me: Person) => shelves.get(me) ?? []

  /** Puts goods on sale or takes them off. What is reviewed or thrown away stays as it is. */
  function move(me: Person, product_id = '', state = '') {
    const item = of(me).find(other => other.product_id === Number(product_id))
    if (!item || ![10, 20].includes(item.state) || !['10', '20'].includes(state)) return false
    item.state = Number(state) as State
    return true
  }

  return { of, move }
}

