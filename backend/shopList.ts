/*
 * Lists the mall's shops whose names contain the search text, each with up to three of its goods.
 */
import type { Hono } from 'hono'
import type { GoodsBook } from './goods.ts'
import { answer, done, paged } from './kit.ts'
import type { People } from './people.ts'

/** The shops of the mall with their first goods. */
export const shopList = (app: Hono, people: People, goods: GoodsBook) =>
  answer(app, '/api', people, {
    'GET supplier.index/lists': ({ data: { search = '', sort, ...page } }) => {
      // Without a known sort this is undefined and shops compare as equal, so they keep the book's
      // order; otherwise the highest comes first.
      const by = { sales: 'product_sales', score: 'server_score' }[sort ?? ''] as
        'product_sales' | 'server_score' | undefined
      const found = goods.shops
        .filter(({ name }) => name.includes(search))
        .toSorted((one, other) => (by ? Number(other[by]) - Number(one[by]) : 0))
        .map(shop => ({ ...shop, productList: goods.inShop(shop.shop_supplier_id).slice(0, 3) }))
      return done({ list: paged(found, page) })
    },
  })
