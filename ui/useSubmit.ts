import { ref } from 'vue'
import { onBackPress } from '../host/page'

/** While it runs, further calls do nothing and its button shows `busy`. */
export function oneAtATime<Values extends unknown[]>(run: (...values: Values) => Promise<unknown>) {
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

/** For whatever posts: one at a time, and the page stays open until the answer has come. */
export function useSubmit<Values extends unknown[]>(run: (...values: Values) => Promise<unknown>) {
  const once = oneAtATime(run)
  onBackPress(() => once.busy.value)
  return once
}
