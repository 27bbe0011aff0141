import { expect } from 'vitest'
import { currentPage } from '../host/stack'

/** Waits until a page is on top, opened with at least this query. */
export const arrive = (path: string, query = {}) => expect.poll(() => currentPage.value).toMatchObject({ entry: { path }, query })
