import { reactive, ref, type Ref } from 'vue'

export interface PageRecord<T = unknown> {
  data: T | undefined
  failed: boolean
  /** Asks anew. What is shown stays until the answer comes, and when it fails. */
  refresh: () => Promise<void>
}

/** What a page is about, read by `refresh`. `load` gives nothing when it failed. `RecordWait` stands in its place until it is there. */
export function useRecord<T>(load: () => Promise<T | undefined>): PageRecord<T> {
  const data = ref() as Ref<T | undefined>
  const failed = ref(false)
  let latest = 0

  async function refresh() {
    const mine = ++latest
    failed.value = false
    const answer = await load()
    if (mine !== latest) return
    if (answer) data.value = answer
    else failed.value = true
  }

  return reactive({ data, failed, refresh }) as PageRecord<T>
}
