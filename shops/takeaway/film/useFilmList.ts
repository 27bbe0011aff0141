import { useWholeList } from '../../../ui/usePagedList'
import { askRecord } from '../../template/core/api'
import type { Answer } from '../../template/core/request'

/** A list that the film supplier gives in one piece. */
export const useFilmList = <T>(load: () => Promise<Awaited<Answer<T[] | { list?: T[] }>> | undefined>) =>
  useWholeList<T>(
    row => row,
    async () => {
      const answered = await askRecord(load(), [])
      return Array.isArray(answered) ? answered : answered && (answered.list ?? [])
    },
  )
