import { expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { defineComponent } from 'vue'
import PhoneHost from '../host/PhoneHost.vue'
import { currentPage, pressBack } from '../host/stack'
import { useLookup, useSubmit } from './useSubmit'

test('a change keeps its page open until it has ended, well or not; what is looked up leads on only from there', async () => {
  const ends: (() => void)[] = []
  let find!: (found: string) => void
  const leadOn = vi.fn()
  let lookup!: ReturnType<typeof useLookup>
  let form!: ReturnType<typeof useSubmit>
  const component = async () => ({
    default: defineComponent(() => {
      form = useSubmit(() => new Promise((_, fail) => ends.push(() => fail(new Error('refused')))))
      lookup = useLookup(() => new Promise<string>(resolve => (find = resolve)), leadOn)
      return () => '表单'
    }),
  })
  history.replaceState(null, '', '#/form')
  const pages = { entries: [{ path: 'home' }, { path: 'form', component }], tabs: [], home: () => 'home' }
  await expect.element(render(PhoneHost, { props: { pages } }).getByText('表单')).toBeVisible()

  const first = form.submit()
  form.submit()
  expect(ends).toHaveLength(1)
  pressBack()
  expect(currentPage.value!.entry.path).toBe('form')
  ends[0]!()
  await expect(first).rejects.toThrow('refused')
  expect(form.busy.value).toBe(false)

  const looking = lookup.submit()
  find('here')
  await looking
  const late = lookup.submit()
  pressBack()
  expect(currentPage.value!.entry.path).toBe('home')
  find('late')
  await late
  expect(leadOn.mock.calls).toEqual([['here']])
})
