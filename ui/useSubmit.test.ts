/*
 * Mounts a form over the home page and settles its promises by hand, so that back can be pressed
 * while a run, a read or a lookup is still under way. The path then tells whether the page stayed,
 * and the recorded calls tell what ran.
 */
import { expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { defineComponent } from 'vue'
import PhoneHost from '../host/PhoneHost.vue'
import { currentPage, pressBack } from '../host/stack'
import { useLookup, useSubmit } from './useSubmit'

const path = () => currentPage.value!.entry.path

/** Opens a page of its own over the home page. */
async function openForm(setup: () => void) {
  const component = async () => ({ default: defineComponent(() => (setup(), () => '表单')) })
  history.replaceState(null, '', '#/form')
  const pages = { entries: [{ path: 'home' }, { path: 'form', component }], tabs: [], home: () => 'home' }
  await expect.element(render(PhoneHost, { props: { pages } }).getByText('表单')).toBeVisible()
}

test('a change keeps its page open until it has ended, well or not; what is looked up leads on only from there', async () => {
  const ends: (() => void)[] = []
  let find!: (found: string) => void
  const leadOn = vi.fn()
  let lookup!: ReturnType<typeof useLookup>
  let form!: ReturnType<typeof useSubmit>
  await openForm(() => {
    form = useSubmit(() => new Promise((_, fail) => ends.push(() => fail(new Error('refused')))))
    lookup = useLookup(() => new Promise<string>(resolve => (find = resolve)), leadOn)
  })

  const first = form.submit()
  form.submit()
  // A run is called within `submit` itself, so the first has pushed its end by now; the second
  // call met `busy` and returned.
  expect(ends).toHaveLength(1)
  pressBack()
  expect(path()).toBe('form')
  ends[0]!()
  await expect(first).rejects.toThrow('refused')
  expect(form.busy.value).toBe(false)

  const looking = lookup.submit()
  find('here')
  await looking
  const late = lookup.submit()
  pressBack()
  expect(path()).toBe('home')
  // Home is the current page by now, so what is found doesn't reach `leadOn`.
  find('late')
  await late
  expect(leadOn.mock.calls).toEqual([['here']])
})

test('nobody waits on a page for what is read after a change, but for the next change they do', async () => {
  // Runs and reads share this list in the order of their calls: 0 is the refused run, which no
  // read follows, 1 and 2 are the next run and its read, 3 and 4 the last.
  const steps: ((isDone: boolean) => void)[] = []
  const step = () => new Promise<boolean>(resolve => steps.push(resolve))
  let form!: ReturnType<typeof useSubmit>
  await openForm(() => (form = useSubmit(step, step)))
  const refused = form.submit()
  steps[0]!(false)
  await refused
  const first = form.submit()
  steps[1]!(true)
  await expect.poll(() => steps).toHaveLength(3)
  steps[2]!(true)
  await first

  void form.submit()
  pressBack()
  expect(path()).toBe('form')
  steps[3]!(true)
  await expect.poll(() => steps).toHaveLength(5)
  pressBack()
  expect(path()).toBe('home')
})
