import { onPullDown } from '../../../host/page'
import { parseJson } from '../../../host/text'
import { $api } from '../core/api'
import { useShopList, type PagedRows } from '../core/useShopList'
import type { ShopGoods } from '../goods/goods'

export type Filters = Record<string, string | number>

/**
 * The goods of a list on a designed page. They can be narrowed down by filters; those that the operator has fixed,
 * as a JSON text, win. Only a full page has another after it.
 */
export function useGoodsList(fixed = '', chosen: Filters = {}) {
  const list = useShopList(page => $api.goods.list<PagedRows<ShopGoods>>({ page, ...chosen, ...parseJson<Filters>(fixed) }), {
    more: ({ data, per_page }) => data.length === per_page,
  })
  void list.restart()
  onPullDown(list.refresh)

  function narrow(filters: Filters) {
    chosen = filters
    return list.restart()
  }
  return { list, narrow }
}
