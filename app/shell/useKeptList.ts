import { watch } from 'vue'
import { usePagedList, type ListPage } from '../../ui/usePagedList'
import { kept } from './session'

/** A list that the phone keeps under a key: it shows at once, and anew as soon as the cloud has answered. */
export function useKeptList<T>(
  key: string,
  idOf: (row: T) => unknown,
  load: (held: number) => Promise<ListPage<T> | undefined>,
) {
  const rows = kept.value<T[]>(key) ?? []
  const list = usePagedList(idOf, (_, held) => load(held), rows.length ? { rows, page: 1 } : undefined)
  watch(() => list.rows, now => kept.set(key, now))
  void list.refresh()
  return list
}
