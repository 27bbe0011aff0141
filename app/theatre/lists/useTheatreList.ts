import { pageOfTotal, usePagedList } from '../../../ui/usePagedList'

interface TheatreRows<T> {
  /** How many there are in all. */
  total?: number
  rows?: T[]
}

/** A list of the theatre, which pages by how many rows came before. */
export const useTheatreList = <T>(
  idOf: (row: T) => unknown,
  ask: (paging: { limit: number; offset?: number }) => Promise<TheatreRows<T> | undefined>,
  limit = 15,
) =>
  usePagedList<T>(idOf, async (_, held) => {
    const answer = await ask({ limit, offset: held || undefined })
    return pageOfTotal(held, answer?.rows && { data: answer.rows, total: Number(answer.total) })
  })
