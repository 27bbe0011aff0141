import type { Data } from '../../host/client'
import { _post, ask } from '../shell/requests'

/** A list of the programme, which is read no further than its first page. */
export const firstPage = async <T>(route: string, fields?: Data) =>
  (await ask<{ data: T[] }>(_post, route, { page: 1, ...fields }, { empty: { data: [] } }))?.data.data
