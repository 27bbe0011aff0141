import { ref } from 'vue'
import { onBackPress, usePage } from '../host/page'
import { currentPage } from '../host/stack'

/** While it runs, further calls do nothing and its button shows `busy`. */
export function oneAtATime<Values extends unknown[], Ended>(run: (...values: Values) => Promise<Ended>) {
  const busy = ref(false)
  async function submit(...values: Values) {
    if (busy.value) return
    busy.value = true
    try {
      return await run(...values)
    } finally {
      busy.value = false
    }
  }
  return { submit, busy }
}

/** For whatever changes something: one at a time, and the page stays open until the answer has come. */
export function useSubmit<Values extends unknown[], Ended>(run: (...values: Values) => Promise<Ended>) {
  const once = oneAtATime(run)
  onBackPress(() => once.busy.value)
  return once
}

/** For what is only looked up before a tap leads on: who has left the page by then isn't led anywhere. */
export function useLookup<Values extends unknown[], Found, Ended>(
  look: (...values: Values) => Promise<Found | undefined>,
  leadOn: (found: Found) => Ended,
) {
  const page = usePage()
  return oneAtATime(async (...values: Values) => {
    const found = await look(...values)
    if (found !== undefined && currentPage.value === page) return leadOn(found)
  })
}
