import { usePagedList } from '../../../ui/usePagedList'
import type { ShopEnvelope } from '../../template/core/request'

/** A list that the film supplier gives in one piece. */
export const useWholeList = <T>(ask: () => Promise<ShopEnvelope<T[] | { list: T[] }> | false | undefined>) =>
  usePagedList<T>(row => row, async () => {
    const answer = await ask()
    if (!answer || answer.error !== 0) return
    return { rows: Array.isArray(answer.data) ? answer.data : answer.data.list, more: false }
  })
