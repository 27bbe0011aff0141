import { listed, ok, type Answers, type Shop } from './kit.ts'
import type { Goods } from './catalogue.ts'

const orders: Record<string, (goods: Goods) => number> = {
  price: ({ price }) => Number(price[0]),
  total_sales: ({ sales }) => sales,
  sales: ({ sales }) => sales,
  create_time: ({ id }) => id,
}

export function goods({ catalogue }: Shop): Answers {
  /** Nothing for a category that the shop doesn't have. */
  function isOf(category_id?: string) {
    const id = Number(category_id)
    const sort = catalogue.categories.flatMap(({ children }) => children).find(child => child.id === id)
    if (sort) return ({ title }: Goods) => title.includes(sort.name)
    if (catalogue.categories.some(category => category.id === id)) return (one: Goods) => one.category_id === id
  }

  return {
    'goods.list': ({ data }) => {
      const { category_id, keyword = '', sort = '', order } = data
      const found = catalogue.goods.filter(
        one => (isOf(category_id)?.(one) ?? true) && (one.title + one.subtitle).includes(keyword),
      )
      const by = orders[sort]
      if (by) found.sort((a, b) => (order === 'asc' ? by(a) - by(b) : by(b) - by(a)))
      return listed(found, data)
    },
    'goods.ids': ({ data }) => ok(catalogue.named(data.ids)),
  }
}
