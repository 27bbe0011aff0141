import { ref } from 'vue'

/** One at a time for whatever posts: while it runs, further taps do nothing and its button shows `busy`. */
export function useSubmit<Values extends unknown[]>(run: (...values: Values) => Promise<unknown>) {
  const busy = ref(false)
  async function submit(...values: Values) {
    if (busy.value) return
    busy.value = true
    try {
      await run(...values)
    } finally {
      busy.value = false
    }
  }
  return { submit, busy }
}
