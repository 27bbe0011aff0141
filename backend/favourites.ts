/*
 * Keeps what each person has marked, shops and goods alike, in one set of "type/id" texts per
 * person, and answers the lists made from it. The set's insertion order is the order of marking,
 * so reading it backwards gives the latest first. The returned functions let other modules ask
 * about the same marks.
 */
import type { Hono } from 'hono'
import type { GoodsBook } from './goods.ts'
import { answer, done, paged } from './kit.ts'
import { isNew, type People, type Person } from './people.ts'

const SHOP = 10
const GOODS = 20

/** The shops that people follow and the goods that they collect. */
export function createFavourites(app: Hono, people: People, goods: GoodsBook) {
  const marks = new Map<Person, Set<string>>()
  const marksOf = (me: Person) => {
    // The set is filled on first use only, then kept. The first 13 goods go in reversed, so that
    // collected, which reverses again, shows them in the catalogue's order.
    if (!marks.has(me)) {
      const seeds = isNew(me) ? [] : goods.all.slice(0, 13)
      marks.set(me, new Set(seeds.map(({ product_id }) => `${GOODS}/${product_id}`).toReversed()))
    }
    return marks.get(me)!
  }
  // Gives 1 or 0 rather than a boolean, and 0 for a visitor who isn't signed in.
  const has = (type: number) => (me: Person | undefined, id: number) => Number(!!me && marksOf(me).has(`${type}/${id}`))
  const hasGoods = has(GOODS)

  /** The latest first. */
  const collected = (me: Person) =>
    [...marksOf(me)]
      .flatMap(mark => (mark.startsWith(`${GOODS}/`) ? (goods.withId(mark.split('/')[1]) ?? []) : []))
      .toReversed()

  answer(app, '/api', people, {
    'POST user.favorite/add': ({ me, data }) => {
      const mark = `${data.type}/${data.pid}`
      // A toggle: delete tells whether the mark was there, and only if not is it added, at the
      // end.
      if (!marksOf(me).delete(mark)) marksOf(me).add(mark)
      return done()
    },
    'GET product.product/collectionList': ({ me, data }) => {
      const { category_id, keyword = '', page = '1' } = data
      const rows = collected(me)
        .filter(item => !Number(category_id) || item.category_id === Number(category_id))
        .filter(item => item.product_name.includes(keyword))
        .map(item => ({
          ...item,
          cover: item.product_image,
          collection_num: Math.round(item.product_sales / 7),
          shop_supplier_id: item.supplier.shop_supplier_id,
          shop_name: item.supplier.name,
        }))
      return done(paged(rows, { page }))
    },
    'GET user.favorite/lists': ({ me, data }) => {
      // Shops come in the catalogue's order, not in that of following.
      const stores = goods.shops
        .filter(shop => has(SHOP)(me, shop.shop_supplier_id))
        .map(shop => ({ ...shop, categoryName: shop.category_name, productList: goods.inShop(shop.shop_supplier_id).slice(0, 6) }))
      return done(paged<object>(data.type === String(SHOP) ? stores : collected(me), data))
    },
    'POST product.product/batchDel': ({ me, data }) => {
      for (const id of data.product_ids!.split(',')) marksOf(me).delete(`${GOODS}/${id}`)
      return done(null, '删除成功')
    },
  })

  return { hasGoods, hasShop: has(SHOP), collected }
}

export type Favourites = ReturnType<typeof createFavourites>
