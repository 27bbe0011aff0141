/*
 * Reads one type of favourites page by page and marks its rows as followed.
 */
import { usePagedList } from '../../../ui/usePagedList'
import type { Favourite } from '../../shell/goods/favouriteTap'
import { _get, askPage } from '../../shell/requests'

export const useFavourites = <T>(type: Favourite, idOf: (row: T) => number) =>
  usePagedList<T & { isfollow: number }>(idOf, async page => {
    const found = await askPage<T>(_get, 'user.favorite/lists', { type, page })
    // A missing answer is passed on as it is, without touching its rows.
    return found && { ...found, rows: found.rows.map(row => ({ ...row, isfollow: 1 })) }
  })
