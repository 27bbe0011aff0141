import { onUnmounted, ref } from 'vue'
import { onBackPress, usePage } from '../host/page'
import { toast } from '../host/say'
import { currentPage, type OpenPage } from '../host/stack'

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

type Hindrance = () => string | undefined
const hindrances = new WeakMap<OpenPage, Set<Hindrance>>()

/** For a piece of a form that can't go as it stands: nothing of its page is sent while `tell` gives a reason, which the user reads. */
export function hinderSubmit(tell: Hindrance) {
  const page = usePage()
  const known = hindrances.get(page) ?? new Set()
  hindrances.set(page, known.add(tell))
  onUnmounted(() => known.delete(tell))
}

/** For whatever changes something: one at a time, and the page stays open until the answer has come. */
export function useSubmit<Values extends unknown[], Ended>(run: (...values: Values) => Promise<Ended>) {
  const page = usePage()
  const once = oneAtATime(async (...values: Values) => {
    for (const tell of hindrances.get(page) ?? []) {
      const reason = tell()
      if (reason) return void toast(reason)
    }
    return run(...values)
  })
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
