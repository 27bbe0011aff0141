import { reactive, ref, type Ref } from 'vue'
import { onRetry, onUnconfirmed, type Refusal } from './outcome'
import { refusalOf } from './useRecord'

export interface ListPage<T> {
  rows: T[]
  /** Whether another page follows. */
  more: boolean
}

/** A page as most back ends send theirs, without rows where there are none. */
export interface PagedRows<T> {
  data?: T[]
  last_page: number
  total: number
}

/** A page as back ends send it: the rows alone, or with how many pages or rows there are, perhaps beside what else is shown. */
export type SentPage<T> = T[] | Sent<T> | { list: Sent<T> }
interface Sent<T> {
  data?: T[]
  current_page?: number
  last_page?: number
  total?: number
}

/**
 * The same as `usePagedList` takes it; a page that holds no list has failed. So many rows were `held` before it. Where
 * nothing tells what follows, a page that isn't full is the last.
 */
export function pageIn<T>(sent: SentPage<T> | undefined, page: number, { held = 0, size = 10 } = {}): ListPage<T> | undefined {
  if (!sent || Array.isArray(sent)) return sent && { rows: sent, more: sent.length >= size }
  const list = 'list' in sent ? sent.list : sent
  const { data, current_page = page, last_page, total } = list
  // Past the end a back end may serve its last page again.
  if (current_page < page) return { rows: [], more: false }
  // A page without rows may only say how many there are.
  const rows = data ?? ('data' in list || (last_page ?? total) !== undefined ? [] : undefined)
  if (last_page !== undefined) return rows && { rows, more: page < last_page }
  return rows && { rows, more: total === undefined ? rows.length >= size : held + rows.length < total }
}

/** What a list's foot shows; "more" waits until the foot comes into view. */
export type ListStatus = 'loading' | 'more' | 'end' | 'failed'

export interface PagedList<T = unknown> {
  /** Rows may be changed and taken out in place. */
  rows: T[]
  /** What a row is known by. */
  idOf(row: T): unknown
  status: ListStatus
  /** Why the page that was asked for last was refused. */
  refusal: Refusal | undefined
  /** The last page that brought rows. */
  page: number
  /** Asks for the page after the last one that arrived, unless one is on its way or none follows. */
  next: () => Promise<void>
  /**
   * Asks anew and keeps the user's place: when pulled down, or shown again. It is done once the first page is there;
   * the rows beyond stay until their pages have come again too, as far down as the view. What lies below comes when
   * the user gets there.
   */
  refresh: () => Promise<void>
  /** `ListRows` tells how many rows there are down to the view's end and a little further. */
  reach: (rows: number) => void
  /** Empties the list and begins anew: with another filter, and when the page opens. */
  restart: () => Promise<void>
}

/**
 * A list that comes in pages, counted from 1. Its `ListFoot` asks for the next page when it comes into view.
 * `knownBy` tells a row's id: one that moved to another page meanwhile stands once.
 * `load` gets the page's number and how many rows came before it, and gives nothing when it failed,
 * or throws a refusal.
 * A list that was kept goes on after the pages it held `before`.
 * Changes that nobody confirmed have it refreshed.
 */
export function usePagedList<T>(
  knownBy: (row: T) => unknown,
  load: (page: number, held: number) => Promise<ListPage<T> | undefined>,
  before?: { rows: T[]; page: number },
) {
  /** A row that came without what it should be known by is like no other. */
  const idOf = (row: T) => knownBy(row) ?? row
  const rows = ref(before?.rows ?? []) as Ref<T[]>
  const status = ref<ListStatus>(before ? 'more' : 'loading')
  const refusal = ref<Refusal>()
  const arrived = ref(before?.page ?? 0)
  /**
   * What has come since the list was last asked anew: so many rows were sent, and so many stand, as some came twice.
   * The rows after these are from before.
   */
  let come = { sent: rows.value.length, stand: rows.value.length }
  let inReach = Infinity
  /** Whether a page follows the last one that arrived. */
  let follows = true
  let latest = 0

  async function ask(page = arrived.value + 1) {
    const mine = ++latest
    status.value = 'loading'
    const { sent, stand } = page > 1 ? come : { sent: 0, stand: 0 }
    let refused: Refusal | undefined
    const answer = await load(page, sent).catch((reason: unknown) => void (refused = refusalOf(reason)))
    if (mine !== latest) return
    refusal.value = refused
    // A record in place of a list is none.
    if (!Array.isArray(answer?.rows)) {
      // A refresh that failed leaves the list as it was.
      if (page > arrived.value) status.value = 'failed'
      else status.value = follows ? 'more' : 'end'
      return
    }
    arrived.value = answer.rows.length ? page : page - 1
    // A page without rows is the last one, whatever the back end's total says.
    follows = answer.more && answer.rows.length > 0
    // A row that comes twice stands where it came first, as it came last.
    const known = new Map<unknown, T>()
    for (const row of [...rows.value.slice(0, stand), ...answer.rows]) known.set(idOf(row), row)
    come = { sent: sent + answer.rows.length, stand: known.size }
    const beyond = follows && known.size < inReach ? rows.value.slice(known.size).filter(row => !known.has(idOf(row))) : []
    rows.value = [...known.values(), ...beyond]
    status.value = follows ? 'more' : 'end'
    if (beyond.length) void ask()
  }

  async function next() {
    if (status.value === 'more' || status.value === 'failed') await ask()
  }

  const refresh = () => ask(1)
  onUnconfirmed(() => latest && refresh())
  onRetry(() => status.value === 'failed' && next())

  function restart() {
    arrived.value = 0
    rows.value = []
    return refresh()
  }

  const reach = (rows: number) => void (inReach = rows)

  return reactive({ rows, idOf, status, refusal, page: arrived, reach, next, refresh, restart }) as PagedList<T>
}

/** The same for a list that comes whole. */
export const useWholeList = <T>(idOf: (row: T) => unknown, load: () => Promise<T[] | undefined>) =>
  usePagedList(idOf, async () => {
    const rows = await load()
    return rows && { rows, more: false }
  })
