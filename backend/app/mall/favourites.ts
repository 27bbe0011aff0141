/*
 * Keeps two maps for each person, from goods to the time they were marked, and changes the
 * followers that each shop keeps itself. Marking is a toggle: the same request sent again takes
 * the mark away. New marks go to the end of a map, so insertion order is the order of time, and
 * the lists turn it round to show the latest first. Other modules read the marks through the
 * functions returned at the end.
 */
import { done, paged } from '../../kit.ts'
import { daysAgo, now } from '../../world/clock.ts'
import type { Goods } from '../../world/goods.ts'
import { isNew, perPerson, type Person } from '../../world/people.ts'
import type { Shop } from '../../world/shops.ts'
import type { World } from '../../world/world.ts'

const SHOP = 10

/** When goods were collected, by the numbers that the app asks with. */
const times: Record<number, (at: number) => boolean> = {
  // The days are counted back from the moment of the request. Goods marked 3 days ago pass 1, 2
  // and 3 and fail 4 and 5, which look for old marks.
  1: at => at >= daysAgo(7),
  2: at => at >= daysAgo(30),
  3: at => at >= daysAgo(90),
  4: at => at <= daysAgo(182),
  5: at => at <= daysAgo(365),
}

/** The shops that people follow, and the goods that they mark: those of the mall's pages and those of the shops' pages apart. */
export function createFavourites({ answer, people, goods, shops }: World) {
  /** Since when; the latest last. */
  type Marks = Map<Goods, number>
  const begin = (me: Person): Marks => {
    // Turned round so that the first goods are inserted last; `shown` turns the order round again
    // and puts them first.
    const begun = isNew(me) ? [] : goods.all.slice(0, 13).toReversed()
    return new Map(begun.map(item => [item, daysAgo(3)]))
  }
  const collections = perPerson(begin)
  const favourites = perPerson(begin)
  // Goods that can no longer be found by their id are left out of the lists, but their marks stay
  // in the map.
  const shown = (marks: Marks) => [...marks.keys()].filter(({ product_id }) => goods.withId(product_id)).toReversed()
  const hasShop = (me: Person | undefined, id: number) => Number(!!me && !!shops.withId(id)?.followers.has(me))

  // `delete` returns true only if there was a mark, and then `set` is skipped. Marking again after
  // a removal inserts the entry anew, at the end, which keeps the order of time. Without a map
  // nothing happens.
  const turn = <T>(marks: Map<T, number> | undefined, one: T) => marks?.delete(one) || marks?.set(one, now())
  function mark(marks: Marks, id?: string) {
    const item = goods.withId(id)
    if (item) turn(marks, item)
  }

  answer('/api', {
    'POST user.favorite/add': ({ me, data }) => {
      // With this type `pid` is the id of a shop, otherwise that of goods.
      if (Number(data.type) === SHOP) turn(shops.withId(data.pid)?.followers, me)
      else mark(favourites(me), data.pid)
    },
    'POST product.product/collection': ({ me, data }) => mark(collections(me), data.product_id),
    'GET product.product/collectionList': ({ me, data }) => {
      const { category_id, keyword = '', date_sort = '', page = '1' } = data
      // An empty or unknown `date_sort` finds no entry, and then the time isn't filtered at all.
      const inTime = times[Number(date_sort)]
      const rows = shown(collections(me))
        .filter(item => !inTime || inTime(collections(me).get(item)!))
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
      const stores = goods.shops
        .filter(shop => hasShop(me, shop.shop_supplier_id))
        .map(shop => ({
          ...shop,
          categoryName: shop.category_name,
          productList: goods.inShop(shop.shop_supplier_id).slice(0, 6),
        }))
      return done(paged<object>(data.type === String(SHOP) ? stores : shown(favourites(me)), data))
    },
    'POST product.product/batchDel': ({ me, data }) => {
      const ids = data.product_ids!.split(',')
      // `shown` has built its own array, so deleting from the map doesn't disturb the loop.
      for (const item of shown(collections(me))) if (ids.includes(String(item.product_id))) collections(me).delete(item)
      return done(null, '删除成功')
    },
  })

  // In `collectionsOf` the two lists are merged into one map per person, so goods marked in both
  // count once, with the time from the collections.
  return {
    hasShop,
    /** How both goods pages show it. */
    marksOf: (me: Person | undefined, item: Goods) => ({
      is_collect: Number(!!me && collections(me).has(item)),
      isfollow: Number(!!me && favourites(me).has(item)),
    }),
    /** When people have marked goods of a shop, in either list. */
    collectionsOf: (shop: Shop) =>
      people
        .all()
        .flatMap(person => [...new Map([...favourites(person), ...collections(person)])])
        .flatMap(([item, at]) => (goods.shopOf(item) === shop ? at : [])),
  }
}

export type Favourites = ReturnType<typeof createFavourites>
