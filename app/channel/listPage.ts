/*
 * Fetches one page of a list; `fields` are spread after `page`, so a `page` among them would win.
 */
import type { Data } from '../../host/client'
import { pageOf, type PagedRows } from '../../ui/usePagedList'
import { _post, ask } from '../shell/requests'

const none = { data: [], last_page: 1, total: 0 }

export const listPage = async <T>(route: string, page: number, fields?: Data) =>
  pageOf<T>(page, (await ask<PagedRows<T>>(_post, route, { page, ...fields }, { empty: none }))?.data)
