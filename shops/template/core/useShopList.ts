import { pageIn, usePagedList, type PagedRows } from '../../../ui/usePagedList'
import { askRecord } from './api'
import type { Answer } from './request'

/** A paged list of the shop: `useShopList<ShopGoods>(page => $api.goods.list({ list_rows: 6, page }))`. */
export const useShopList = <T extends object>(
  load: (page: number) => Answer<PagedRows<T>>,
  idOf: (row: T) => unknown = row => ('id' in row ? row.id : undefined),
) => usePagedList<T>(idOf, async page => pageIn(await askRecord(load(page), { last_page: 0, total: 0 }), page))
