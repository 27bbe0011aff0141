import { toast } from '../../../host/say'
import { pageOf, usePagedList, type PagedRows } from '../../../ui/usePagedList'
import { _get, _post, ask, commit } from '../../shell/requests'

/** As the back end numbers what can be followed. */
export const STORE = 10
export const GOODS = 20

export const useFavourites = <T>(type: typeof STORE | typeof GOODS, idOf: (row: T) => number) =>
  usePagedList<T>(idOf, async page => pageOf(page, (await ask<PagedRows<T>>(_get, 'user.favorite/lists', { type, page }))?.data))

/** Follows a store, or no longer. Read again which it is, however this ends: it may be done though the answer was lost. */
export async function toggleFollow(pid: number | string, isFollowed: boolean) {
  if (!(await commit(_post, 'user.favorite/add', { type: STORE, pid }))) return
  toast(isFollowed ? '取消关注' : '成功关注店铺', { icon: 'success', ms: 850 })
}
