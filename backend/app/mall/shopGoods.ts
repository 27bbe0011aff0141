/*
 * Lets buyers browse the goods of the mall's shops by category, search and order, and look at one
 * in detail. Lists are filtered, sorted and then paged, so a page is cut from the full result. The
 * detail works without a login and adds the person's cart count when there is one.
 */
import type { Carts } from './carts.ts'
import type { Coupons } from './coupons.ts'
import { categories, type Goods } from '../../world/goods.ts'
import { done, need, paged } from '../../kit.ts'
import type { GoodsDetail } from './mall.ts'
import { pointsFor } from '../../world/orders.ts'
import { picture } from '../../outside/pictures.ts'
import type { World } from '../../world/world.ts'

/** A category holds its goods, a part of it those whose names hold its own. */
function inCategory(id: string) {
  // Ids come as text, so they are compared as text. An id found neither here nor among the
  // children lets all goods through.
  const whole = categories.find(({ category_id }) => String(category_id) === id)
  const part = categories.flatMap(({ child }) => child).find(({ category_id }) => String(category_id) === id)
  return (item: Goods) => (whole ? item.category_id === whole.category_id : !part || item.product_name.includes(part.name))
}

/**
 * Sales run from most to least, prices from low to high. A result of 0 leaves the catalogue's
 * order as it is, because the sort is stable.
 */
const orders: Record<string, (one: Goods, other: Goods) => number> = {
  all: () => 0,
  sales: (one, other) => other.product_sales - one.product_sales,
  price: (one, other) => Number(one.product_price) - Number(other.product_price),
}

/** The catalogue of the mall's shops. */
export function shopGoods(
  { answer, goods }: World,
  { goodsDetail, carts, coupons }: { goodsDetail: GoodsDetail; carts: Carts; coupons: Coupons },
) {
  answer('/api', {
    'GET product.category/index': () =>
      done({
        list: categories.map(category => ({ ...category, images: { file_path: picture(category.name, 'goods') } })),
        template: { category_style: 30 },
      }),
    'GET product.product/lists': ({ data }) => {
      // Everything is optional: without parameters this is the first page of all goods in their
      // own order. An unknown sortType sorts like 'all'.
      const { category_id = '0', shop_supplier_id, search = '', sortType = 'all', sortPrice, page = '1' } = data
      const found = (shop_supplier_id ? goods.inShop(shop_supplier_id) : goods.all)
        .filter(inCategory(category_id))
        .filter(({ product_name }) => product_name.includes(search))
        .toSorted(orders[sortType] ?? orders.all)
      // Only prices can be turned round, by sortPrice '1' for the dearest first. It happens before
      // paging; otherwise just the goods within a page would change places.
      return done({ list: paged(sortType === 'price' && sortPrice === '1' ? found.toReversed() : found, { page }) })
    },
    'GET product.product/detail': ({ user, data }) => {
      // Goods that can't be found end the request here with the message that they are off sale.
      const item = need(goods.withId(data.product_id), '商品已下架')
      return done({
        ...goodsDetail(item, user),
        cart_total_num: user ? carts.count(user) : 0,
        show_discount: 1,
        discount: {
          give_points: pointsFor(Number(item.product_price)),
          product_coupon: coupons.toReceive(item, user),
          product_reduce: [],
        },
        couponList: [],
      })
    },
  })
}
