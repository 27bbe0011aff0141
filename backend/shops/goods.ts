import { listed, ok, refused, type Answers, type Shop } from './kit.ts'
import type { Goods } from './catalogue.ts'

const orders: Record<string, (goods: Goods) => number> = {
  price: ({ price }) => Number(price[0]),
  total_sales: ({ sales }) => sales,
  sales: ({ sales }) => sales,
  create_time: ({ id }) => id,
}

export const goods = ({ catalogue }: Shop): Answers => ({
  'goods.list': ({ data }) => {
    const { category_id, keyword = '', sort = '', order } = data
    const known = catalogue.categories.some(({ id }) => id === Number(category_id))
    const found = catalogue.goods.filter(
      one => (!known || one.category_id === Number(category_id)) && (one.title + one.subtitle).includes(keyword),
    )
    const by = orders[sort]
    if (by) found.sort((a, b) => (order === 'asc' ? by(a) - by(b) : by(b) - by(a)))
    return listed(found, data)
  },
  'goods.ids': ({ data }) => {
    const ids = (data.ids ?? '').split(',').map(Number)
    return ok(catalogue.goods.filter(({ id }) => ids.includes(id)))
  },
  'goods.detail': ({ data }) => {
    const found = catalogue.goods.find(({ id }) => id === Number(data.id))
    return found ? ok(found) : refused('商品不存在或已下架')
  },
})
