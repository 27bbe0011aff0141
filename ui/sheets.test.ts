/*
 * Mounts the sheets in a real browser over a page `goods` that lies on `home`, and checks what
 * taps and the back key do to sheet and page. Whether a sheet shows is held in a ref of the test,
 * which the sheet's update events write back. Heights, attributes and removals follow with a
 * delay, so they are polled before the next step.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { currentPage, pressBack } from '../host/stack'
import { openSheet } from '../test/openSheet'
import BottomSheet from './BottomSheet.vue'
import ColumnSheet from './ColumnSheet.vue'
import DropdownScreen from './DropdownScreen.vue'
import GrowingSheet from './GrowingSheet.vue'
import TimeSelect from './TimeSelect.vue'
import { useLateSheet } from './useLateSheet'
import './theme.css'

// The date test sets the clock; without this its date would carry over into the tests after it.
afterEach(() => void vi.useRealTimers())

test('the back key closes the sheet first and then the page', async () => {
  const show = ref(true)
  const screen = openSheet(() => h(BottomSheet, { title: '规格', show: show.value, 'onUpdate:show': now => (show.value = now) }))
  await expect.element(screen.getByRole('dialog', { name: '规格' })).toBeVisible()
  pressBack()
  await expect.element(screen.getByRole('dialog', { name: '规格' })).not.toBeInTheDocument()
  // The first press was used up by the sheet, so the page beneath is still the same; only the next
  // one leaves it.
  expect(currentPage.value!.entry.path).toBe('goods')
  pressBack()
  expect(currentPage.value!.entry.path).toBe('home')
})

test('a sheet that sends something stays open until the answer has come', async () => {
  const [show, busy] = [ref(true), ref(false)]
  const onOpened = vi.fn()
  const screen = openSheet(() =>
    // Whatever its owner is told, it closes.
    h(BottomSheet, { title: '提现', busy: busy.value, show: show.value, 'onUpdate:show': () => (show.value = false), onOpened }),
  )
  const sheet = screen.getByRole('dialog', { name: '提现' })
  await expect.poll(() => onOpened).toHaveBeenCalled()
  // Clicks the mask element directly, so no spot beside the sheet has to be worked out.
  const tapBeside = () => document.querySelector<HTMLElement>('.van-overlay')!.click()

  busy.value = true
  await expect.element(sheet).toHaveAttribute('inert')
  tapBeside()
  // Pressed twice, since a first press that wrongly closed the sheet would let the second one
  // leave the page.
  pressBack()
  pressBack()
  expect([show.value, currentPage.value!.entry.path]).toEqual([true, 'goods'])

  busy.value = false
  await expect.element(sheet).not.toHaveAttribute('inert')
  tapBeside()
  await expect.element(sheet).not.toBeInTheDocument()
  // Opened while already busy: the hold has to work from the start, not only when `busy` changes
  // under an open sheet.
  show.value = busy.value = true
  await expect.element(sheet).toBeVisible()
  pressBack()
  expect(show.value).toBe(true)
  busy.value = false
  await expect.element(sheet).not.toHaveAttribute('inert')
  pressBack()
  await expect.element(sheet).not.toBeInTheDocument()
})

test('a long sheet grows once it is scrolled; the back key and the mask lower it before they close it', async () => {
  const show = ref(true)
  const screen = openSheet(() =>
    h(
      GrowingSheet,
      { title: '选集', show: show.value, 'onUpdate:show': now => (show.value = now) },
      { default: () => h('div', { style: 'height: 3000px' }) },
    ),
  )
  const sheet = screen.getByRole('dialog', { name: '选集' })
  await expect.element(sheet).toBeVisible()
  // Measured before any scrolling, as both checks below compare with this height.
  const low = sheet.element().clientHeight
  const isTall = () => expect.poll(() => sheet.element().clientHeight).toBeGreaterThan(low)
  const isLow = () => expect.poll(() => sheet.element().clientHeight).toBe(low)
  const scrollTo = (top: number) => sheet.element().scrollTo({ top })

  scrollTo(261)
  await isTall()
  // Back at the top, the sheet lowers itself without a key or tap.
  scrollTo(0)
  await isLow()
  scrollTo(261)
  await isTall()
  pressBack()
  // The list still coasts.
  scrollTo(270)
  // The scroll to 270 came right after the back key and must not raise the sheet again. Once its
  // overflow is `auto`, it has to be low still, and a new scroll, to 262, raises it as before.
  await expect.poll(() => getComputedStyle(sheet.element()).overflowY).toBe('auto')
  await isLow()
  scrollTo(262)
  await isTall()
  document.querySelector<HTMLElement>('.van-overlay')!.click()
  await isLow()
  pressBack()
  await expect.element(sheet).not.toBeInTheDocument()

  show.value = true
  await expect.element(sheet).toBeVisible()
  scrollTo(300)
  await isTall()
  // Unlike the back key and the mask, this button closes a tall sheet in one step.
  await screen.getByRole('button', { name: '关闭' }).click()
  await expect.element(sheet).not.toBeInTheDocument()
  // One press reaches `home`, so the closed sheet has left nothing behind that would take the key
  // first.
  pressBack()
  expect(currentPage.value!.entry.path).toBe('home')
})

test('columns that arrive late are chosen from; before that the sheet only closes', async () => {
  const show = ref(true)
  const columns = ref<{ text: string; value: number; children: { text: string; value: number }[] }[]>([])
  const confirmed: string[][] = []
  const screen = openSheet(() =>
    h(ColumnSheet<(typeof columns.value)[number]>, {
      columns: columns.value,
      chosen: [33, 2],
      show: show.value,
      'onUpdate:show': now => (show.value = now),
      onConfirm: choices => confirmed.push(choices.map(choice => choice.text)),
    }),
  )
  // Without columns there is nothing to choose, so the button closes the sheet and `confirmed`
  // stays empty.
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => show.value).toBe(false)
  expect(confirmed).toEqual([])

  show.value = true
  columns.value = [
    { text: '上海', value: 31, children: [{ text: '黄浦', value: 9 }] },
    {
      text: '浙江',
      value: 33,
      children: [
        { text: '杭州', value: 1 },
        { text: '宁波', value: 2 },
      ],
    },
  ]
  // `chosen` was given before the columns existed and still applies: 33 finds 浙江, then 2 finds 宁波
  // among its children.
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => confirmed).toEqual([['浙江', '宁波']])
})

test('a date range opens on yesterday and today; the end moves with the start, and no month is too short', async () => {
  // On New Year's Day yesterday lies in another month and another year, so the opening range
  // crosses both.
  vi.setSystemTime('2026-01-01T08:00')
  const onConfirm = vi.fn()
  const screen = openSheet(() => h(TimeSelect, { onConfirm }))
  const tap = (name: string) => screen.getByRole('button', { name, exact: true }).first().click()
  await tap('确定')
  await expect.poll(() => onConfirm.mock.lastCall).toEqual([['2025-12-31', '2026-1-1']])
  await tap('2023')
  await tap('11')
  await tap('确定')
  // The start goes from 2025-12-31 to 2023 and then to November, which has no 31st, so its day
  // drops to 30. The end has followed from 2026 to 2024.
  await expect.poll(() => onConfirm.mock.lastCall).toEqual([['2023-11-30', '2024-1-1']])
  await tap('重置')
  await tap('确定')
  await expect.poll(() => onConfirm.mock.lastCall).toEqual([['2025-12-31', '2026-1-1']])
})

test('a sheet whose code could not be had opens with the next tap', async () => {
  const show = ref(true)
  // Fails once and then gives the sheet. `show` is true from the start, so the first load begins
  // without a tap.
  const load = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue({ default: BottomSheet })
  const screen = openSheet(() => h(late))
  const late = defineComponent(() => {
    const sheet = useLateSheet(show, load)
    return () => sheet.value && h(sheet.value, { title: '规格', show: show.value })
  })
  await expect.element(screen.getByText('加载失败，请重试')).toBeVisible()
  // The failure has to set `show` back to false; otherwise setting it to true below would be no
  // change, and nothing would load again.
  expect(show.value).toBe(false)
  show.value = true
  await expect.element(screen.getByRole('dialog', { name: '规格' })).toBeVisible()
})

test('a choice in the filter bar writes its title, and one in the first title starts the second afresh', async () => {
  // Values count from 0 within each list, so the second option has the value 1.
  const options = (...texts: string[]) => texts.map((text, value) => ({ text, value }))
  const bar = ref<{ resUp: () => void }>()
  const onFinish = vi.fn()
  const onCustomClick = vi.fn()
  const screen = openSheet(() =>
    h(DropdownScreen<{ text: string; value: number }>, {
      ref: bar,
      // Equal titles are shown once; options keep their places.
      listArr: ['全部任务', '全部分类', '全部分类', '智能排序', '更多'],
      itemArr: [options('全部任务', '探店'), options('不限', '美食'), [], options('智能排序', '距离最近')],
      customIndexArr: [4],
      onFinish,
      onCustomClick,
    }),
  )
  const tap = (name: string) => screen.getByRole('button', { name }).first().click()
  const titles = () => [...document.querySelectorAll('[aria-expanded]')].map(title => title.textContent)
  await tap('全部分类')
  // Nothing was chosen yet.
  await expect.element(screen.getByRole('button', { name: '美食' })).toBeVisible()
  await expect.element(screen.getByRole('button', { pressed: true })).not.toBeInTheDocument()
  await tap('美食')
  await tap('智能排序')
  await tap('距离最近')
  // `$index` is the place in `listArr` with the repeated title counted: 智能排序 is shown third but
  // reports 3, not 2.
  expect(onFinish.mock.calls).toEqual([[{ $index: 1, text: '美食', value: 1 }], [{ $index: 3, text: '距离最近', value: 1 }]])
  expect(titles()).toEqual(['全部任务', '美食', '距离最近', '更多'])

  await tap('全部任务')
  await tap('探店')
  // The second title falls back to its first option, 不限, rather than to its heading 全部分类, and the
  // third keeps its choice.
  expect(titles()).toEqual(['探店', '不限', '距离最近', '更多'])

  // 探店 is now the name of the first title, so this tap opens its options again. The custom title
  // tapped next must close them, which the missing pressed button shows.
  await tap('探店')
  await tap('更多')
  expect(onCustomClick.mock.calls).toEqual([[{ $index: 4 }]])
  await expect.element(screen.getByRole('button', { pressed: true })).not.toBeInTheDocument()
  bar.value!.resUp()
  // `resUp` brings back the headings from `listArr`, not the first options.
  await expect.poll(titles).toEqual(['全部任务', '全部分类', '智能排序', '更多'])
})
