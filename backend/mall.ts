import type { Hono } from 'hono'
import type { Favourites } from './favourites.ts'
import type { Goods, GoodsBook } from './goods.ts'
import { answer, done, refused } from './kit.ts'
import type { People, Person } from './people.ts'

/** What goods tell one of the people: both goods pages read this record. */
export const goodsDetail = (item: Goods, favourites: Favourites, user?: Person) => ({
  detail: {
    ...item,
    is_collect: favourites.hasGoods(user, item.product_id),
    isfollow: favourites.hasGoods(user, item.product_id),
    supplier: { ...item.supplier, isFollow: favourites.hasShop(user, item.supplier.shop_supplier_id) },
  },
  specData: item.specData,
  customer_service: { uni_id: String(item.supplier.user_id) },
  service_open: 1,
  mp_service: null,
})

/** The front of the mall: its tab, channels, shops and goods. */
export function mall(app: Hono, people: People, goods: GoodsBook, favourites: Favourites) {
  answer(app, '/api', people, {
    'POST product.product/detail': ({ user, data }) => {
      const item = goods.withId(data.product_id)
      return item ? done(goodsDetail(item, favourites, user)) : refused('商品已下架')
    },
  })
}
