import { watch } from 'vue'
import { pageIn, usePagedList } from '../../ui/usePagedList'
import { kept } from './session'

/**
 * A list that the phone keeps under a key: it shows at once, and anew once `refresh` has an answer. It comes whole unless its
 * pages have a `size`.
 */
export function useKeptList<T>(
  key: string,
  idOf: (row: T) => unknown,
  load: (held: number) => Promise<T[] | undefined>,
  size = Infinity,
) {
  const rows = kept.value<T[]>(key) ?? []
  const list = usePagedList(
    idOf,
    async (page, held) => pageIn(await load(held), page, { size }),
    rows.length ? { rows, page: 1 } : undefined,
  )
  watch(
    () => list.rows,
    now => kept.setCopy(key, now),
  )
  return list
}
