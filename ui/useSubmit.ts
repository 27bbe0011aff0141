import { inject, onUnmounted, provide, ref, type InjectionKey } from 'vue'
import { onBackPress, usePage } from '../host/page'
import { toast } from '../host/say'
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

/** A page is a form, unless something over it is one of its own. */
const formKey: InjectionKey<object> = Symbol('form')
const useForm = () => inject(formKey, usePage, true)
/** For popups that open over any page: they go whatever keeps the page's form back. */
export const useOwnForm = () => provide(formKey, {})

type Hindrance = () => string | undefined
const hindrances = new WeakMap<object, Set<Hindrance>>()

/** For a piece of a form that can't go as it stands: nothing of its form is sent while `tell` gives a reason, which the user reads. */
export function hinderSubmit(tell: Hindrance) {
  const form = useForm()
  const known = hindrances.get(form) ?? new Set()
  hindrances.set(form, known.add(tell))
  onUnmounted(() => known.delete(tell))
}

/** Tells why its form can't go as it stands; nothing when it can. */
export function useHindrance() {
  const form = useForm()
  return () => [...(hindrances.get(form) ?? [])].map(tell => tell()).find(Boolean)
}

/**
 * For whatever changes something: one at a time, and the page stays open until the answer has come. Once it is done, `read`
 * reads what came of it, for which nobody has to wait.
 */
export function useSubmit<Values extends unknown[], Ended>(run: (...values: Values) => Promise<Ended>, read?: () => unknown) {
  const hindrance = useHindrance()
  let isReading = false
  const once = oneAtATime(async (...values: Values) => {
    isReading = false
    const reason = hindrance()
    if (reason) return void toast(reason)
    const ended = await run(...values)
    if (ended) {
      isReading = true
      await read?.()
    }
    return ended
  })
  onBackPress(() => once.busy.value && !isReading)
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
