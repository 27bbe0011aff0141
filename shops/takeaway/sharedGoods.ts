import { getShareInfo } from '../template/core/share'
import { useFilmStore } from './film/store'

/**
 * The goods that somebody shared from its card last: every page goes on sharing it. The card's user may have signed
 * out since, so its code is written anew.
 */
export function sharedGoods() {
  const { title, desc, image, query = '', poster } = useFilmStore().shareInfos
  if (!poster?.column) return
  const [, page = '', key = ''] = query.split('.')
  return getShareInfo({ title, desc, image, params: { page, query: key } }, poster)
}
