import { expect, test } from 'vitest'
import { render } from 'vitest-browser-vue'
import { defineComponent, h, ref, type VNode } from 'vue'
import PhoneHost from '../host/PhoneHost.vue'
import { currentPage, pressBack } from '../host/stack'
import BottomSheet from './BottomSheet.vue'
import ColumnSheet from './ColumnSheet.vue'

/** Sheets belong to a page: the page "goods", which shows what `draw` gives. */
function openPage(draw: () => VNode) {
  const component = async () => ({ default: defineComponent(() => draw) })
  const entries = [{ path: 'home' }, { path: 'goods', component }]
  history.replaceState(null, '', '#/goods')
  return render(PhoneHost, { props: { pages: { entries, tabs: [], home: () => 'home' } } })
}

test('the back key closes the sheet first and then the page', async () => {
  const show = ref(true)
  const screen = openPage(() =>
    h(BottomSheet, { title: '规格', show: show.value, 'onUpdate:show': now => (show.value = now) }),
  )
  await expect.element(screen.getByRole('dialog', { name: '规格' })).toBeVisible()
  pressBack()
  await expect.element(screen.getByRole('dialog', { name: '规格' })).not.toBeInTheDocument()
  expect(currentPage.value!.entry.path).toBe('goods')
  pressBack()
  expect(currentPage.value!.entry.path).toBe('home')
})

test('columns that arrive late are chosen from; before that the sheet only closes', async () => {
  const show = ref(true)
  const columns = ref<{ text: string; value: number; children: { text: string; value: number }[] }[]>([])
  const confirmed: string[][] = []
  const screen = openPage(() =>
    h(ColumnSheet<(typeof columns.value)[number]>, {
      columns: columns.value,
      chosen: [33, 2],
      show: show.value,
      'onUpdate:show': now => (show.value = now),
      onConfirm: choices => confirmed.push(choices.map(choice => choice.text)),
    }),
  )
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => show.value).toBe(false)
  expect(confirmed).toEqual([])

  show.value = true
  columns.value = [
    { text: '上海', value: 31, children: [{ text: '黄浦', value: 9 }] },
    { text: '浙江', value: 33, children: [{ text: '杭州', value: 1 }, { text: '宁波', value: 2 }] },
  ]
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => confirmed).toEqual([['浙江', '宁波']])
})
