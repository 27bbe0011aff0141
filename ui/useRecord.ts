import { reactive, ref, type Ref } from 'vue'
import { showLoading } from '../host/say'
import { onRetry, onUnconfirmed, Refusal } from './outcome'

export interface PageRecord<T = unknown> {
  data: T | undefined
  /** It was refused or didn't come. */
  failed: boolean
  refusal: Refusal | undefined
  /** What is shown answers the last question; else another answer is on its way, or didn't come. */
  isCurrent: boolean
  /** Asks anew. What is shown stays until the answer comes, and when it fails. */
  refresh: () => Promise<void>
}

/** The refusal that a question was answered with; any other reason is a fault of the page's own. */
export const refusalOf = (reason: unknown) => (reason instanceof Refusal ? reason : void reportError(reason))

/**
 * What a page is about, read by `refresh`, and again after changes that nobody confirmed. `load` gives nothing when it
 * failed, and throws a refusal. `RecordWait` stands in its place until it is there. `begin` gets it when it first comes:
 * what a form was filled with is not written over later.
 */
export function useRecord<T>(load: () => Promise<T | undefined>, begin?: (first: T) => unknown): PageRecord<T> {
  const data = ref() as Ref<T | undefined>
  const failed = ref(false)
  const refusal = ref<Refusal>()
  const isCurrent = ref(false)
  let latest = 0

  async function refresh() {
    const mine = ++latest
    failed.value = isCurrent.value = false
    refusal.value = undefined
    try {
      const answer = await load()
      if (mine !== latest) return
      // What a page can't begin with hasn't come.
      if (answer && !data.value) begin?.(answer)
      data.value = answer ?? data.value
      isCurrent.value = !!answer
    } catch (reason) {
      const refused = refusalOf(reason)
      if (mine !== latest) return
      refusal.value = refused
    }
    failed.value = !isCurrent.value
  }
  onUnconfirmed(() => latest && refresh())
  onRetry(() => failed.value && refresh())

  return reactive({ data, failed, refusal, isCurrent, refresh }) as PageRecord<T>
}

/** For a page that is opened with what a record holds: read anew where it may be older, and nothing where that fails. */
export async function currentOf<T>(record: PageRecord<T>) {
  if (!record.isCurrent) {
    showLoading()
    await record.refresh()
  }
  return record.isCurrent ? record.data : undefined
}

/** For who decides by what they see: whether the record still reads the same, asked anew where it may have changed. */
export async function isAsSeen(record: PageRecord) {
  if (record.isCurrent) return true
  const seen = JSON.stringify(record.data)
  await record.refresh()
  return record.isCurrent && JSON.stringify(record.data) === seen
}
