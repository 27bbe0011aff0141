import { usePagedList } from '../../../ui/usePagedList'
import { ask } from './api'
import type { Answer } from './request'

/** One page of a list of the shop's back end; it is asked for with `page`, from 1, and `list_rows`. */
export interface PagedRows<T> {
  data: T[]
  current_page: number
  last_page: number
  per_page: number
  total: number
}

const hasNext = ({ current_page, last_page }: PagedRows<unknown>) => current_page < last_page

/** A paged list of the shop: `useShopList(page => $api.goods.list({ list_rows: 6, page }))`. */
export const useShopList = <T extends object>(
  load: (page: number) => Answer<PagedRows<T>>,
  {
    more = hasNext,
    // Rows without an id are all different.
    idOf = row => ('id' in row ? row.id : row),
  }: { more?: (answered: PagedRows<T>) => boolean; idOf?: (row: T) => unknown } = {},
) =>
  usePagedList<T>(idOf, async page => {
    const answered = await ask(load(page))
    return answered?.data && { rows: answered.data, more: more(answered) }
  })
