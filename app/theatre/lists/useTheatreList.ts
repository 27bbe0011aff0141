import type { Data } from '../../../host/client'
import { pageIn, usePagedList } from '../../../ui/usePagedList'
import { askRecord, type Send } from '../../shell/requests'

/** Rows of the theatre, and how many there are in all. */
export interface TheatreRows<T> {
  total: number
  rows?: T[]
}

/** A list of the theatre, which pages by how many rows came before. */
export const useTheatreList = <T>(
  idOf: (row: T) => unknown,
  [send, route, data]: [send: Send, route: string, data?: (offset?: number) => Data],
  limit = 15,
) =>
  usePagedList<T>(idOf, async (page, held) => {
    const offset = held || undefined
    const sent = await askRecord<TheatreRows<T>>(send, route, { ...data?.(offset), limit, offset })
    return pageIn(sent && { data: sent.rows, total: sent.total }, page, { held })
  })
