import { listed, ok, type Answers, type Shop, type ShopName } from './kit.ts'
import type { Goods } from './catalogue.ts'

const orders: Record<string, (goods: Goods) => number> = {
  price: ({ price }) => Number(price[0]),
  total_sales: ({ sales }) => sales,
  sales: ({ sales }) => sales,
  create_time: ({ id }) => id,
}

/** How each shop wants its categories shown: with their goods, or divided further. */
const styles: Record<ShopName, string> = { shop: 'second_one', takeaway: 'first_one', pet: 'first_two' }

/** The category of everything that there is to eat and do nearby. */
const LOCAL = 172

export function goods({ name, catalogue }: Shop): Answers {
  /** Nothing for a category that the shop doesn't have. */
  function isOf(category_id?: string) {
    const id = Number(category_id)
    const sort = catalogue.categories.flatMap(({ children }) => children).find(child => child.id === id)
    if (sort) return ({ title }: Goods) => title.includes(sort.name)
    if (catalogue.categories.some(category => category.id === id)) return (one: Goods) => one.category_id === id
  }

  return {
    'goods.list': ({ data }) => {
      // The cheapest come first, of all else the most, unless the page says otherwise.
      const { category_id, keyword = '', sort = '', order = sort === 'price' ? 'asc' : 'desc' } = data
      const found = catalogue.goods.filter(
        one => (isOf(category_id)?.(one) ?? true) && (one.title + one.subtitle).includes(keyword),
      )
      const by = orders[sort]
      if (by) found.sort((a, b) => (order === 'asc' ? by(a) - by(b) : by(b) - by(a)))
      return listed(found, data)
    },
    'category.list': ({ data }) => {
      const all = Number(data.id) === LOCAL ? [{ id: LOCAL, name: '全部' }] : []
      return ok({ style: styles[name], children: [...all, ...catalogue.categories] })
    },
    'category.getcategory': () => ok({ style: 'first_one', children: catalogue.categories }),
    'goods.ids': ({ data }) => ok(catalogue.named(data.ids)),
  }
}
