import { watch } from 'vue'
import { onPullDown } from '../../../host/page'
import { parseJson } from '../../../host/text'
import { usePagedList } from '../../../ui/usePagedList'
import { $api, askRecord } from '../core/api'
import { build } from '../core/build'
import type { ShopGoods } from '../goods/goods'

export type Filters = Record<string, string | number>

/**
 * The goods of a list on a designed page. They can be narrowed down by filters; those that the operator has fixed,
 * as a JSON text, win. Only a full page has another after it.
 */
export function useGoodsList(fixed = '', chosen: Filters = {}) {
  const list = usePagedList<ShopGoods>(
    ({ id }) => id,
    async page => {
      const query = { page, ...chosen, ...parseJson<Filters>(fixed) }
      const sent = await askRecord($api.goods.list<{ data?: ShopGoods[]; per_page: number }>(query))
      return sent && { rows: sent.data ?? [], more: sent.data?.length === Number(sent.per_page) }
    },
  )
  void list.restart()
  onPullDown(list.refresh)
  // What the shop is opened for may be told once the list is on its way.
  watch(() => build.listQuery?.(), list.restart)

  function narrow(filters: Filters) {
    chosen = filters
    return list.restart()
  }
  return { list, narrow }
}
