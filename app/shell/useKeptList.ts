import { watch } from 'vue'
import { usePagedList, type ListPage } from '../../ui/usePagedList'
import { kept } from './session'

/** A list that the phone keeps under a key: it shows at once, and anew once `refresh` has an answer. */
export function useKeptList<T>(key: string, idOf: (row: T) => unknown, load: (held: number) => Promise<ListPage<T> | undefined>) {
  const rows = kept.value<T[]>(key) ?? []
  const list = usePagedList(idOf, (_, held) => load(held), rows.length ? { rows, page: 1 } : undefined)
  watch(
    () => list.rows,
    now => kept.set(key, now),
  )
  return list
}
