import { usePagedList } from '../../../ui/usePagedList'
import { ask } from '../../template/core/api'
import type { Answer } from '../../template/core/request'

/** A list that the film supplier gives in one piece. */
export const useWholeList = <T>(load: () => Promise<Awaited<Answer<T[] | { list: T[] }>> | undefined>) =>
  usePagedList<T>(row => row, async () => {
    const answered = await ask(load())
    return answered && { rows: Array.isArray(answered) ? answered : answered.list, more: false }
  })
