import { toast } from '../../../host/say'
import { usePagedList } from '../../../ui/usePagedList'
import { _get, _post, askPage, commit } from '../../shell/requests'

/** As the back end numbers what can be followed. */
export const STORE = 10
export const GOODS = 20

export const useFavourites = <T>(type: typeof STORE | typeof GOODS, idOf: (row: T) => number) =>
  usePagedList<T>(idOf, page => askPage<T>(_get, 'user.favorite/lists', { type, page }))

const words = { [STORE]: ['成功关注店铺', '取消关注'], [GOODS]: ['收藏成功', '取消收藏'] }

/**
 * Turns over whether the user follows a store or has collected goods. `isOn` reads how it stands then, which is what the
 * user is told: what the page showed before may have been changed elsewhere.
 */
export async function turnFavourite(
  type: typeof STORE | typeof GOODS,
  pid: number | string,
  isOn: () => Promise<boolean | undefined>,
  [on, off] = words[type],
) {
  // After a lost answer the page shows how it stands, which is what another tap turns over.
  if (!(await commit(_post, 'user.favorite/add', { type, pid }, { again: true }))) return
  const is = await isOn()
  if (is !== undefined) toast(is ? on! : off!, { icon: 'success' })
}
