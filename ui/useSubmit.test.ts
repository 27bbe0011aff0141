import { expect, test } from 'vitest'
import { render } from 'vitest-browser-vue'
import { defineComponent } from 'vue'
import PhoneHost from '../host/PhoneHost.vue'
import { currentPage, pressBack } from '../host/stack'
import { useSubmit } from './useSubmit'

test('until the first tap has ended, well or not, a second does nothing and the page stays', async () => {
  const ends: (() => void)[] = []
  let form!: ReturnType<typeof useSubmit>
  const component = async () => ({
    default: defineComponent(() => {
      form = useSubmit(() => new Promise((_, fail) => ends.push(() => fail(new Error('refused')))))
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
  pressBack()
  expect(currentPage.value!.entry.path).toBe('home')
})
