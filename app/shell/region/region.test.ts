/*
 * Mounts the city label and the address picker in small pages put under an existing route, and
 * works them by their buttons as a user would. The first test checks who decides what the label
 * shows, the second how the picker recovers from a failed request.
 */
import { expect, test, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { openApp } from '../../../test/openApp'
import { useStore } from '../store'
import AddressPicker from './AddressPicker.vue'
import CitySelect from './CitySelect.vue'

const path = 'pages/article/detail/detail'

test('the city label tells what the page holds; in a form it shows only what was chosen there', async () => {
  const show = ref(false)
  // The page owns the place; choosing in the sheet only reports, and the label changes once the
  // page sets this.
  const place = ref(['浙江省', '杭州市', '萧山区'])
  const onReturnData = vi.fn()
  const page = defineComponent(() => () => [
    h(CitySelect, { show: show.value, 'onUpdate:show': now => (show.value = now), place: place.value, onReturnData }),
    h('p', h(CitySelect, { type: 'ruzhu', show: false })),
  ])
  const { screen } = await openApp(path, { components: { [path]: page } })
  const tap = (name: string) => screen.getByRole('button', { name, exact: true }).first().click()
  // It opens on the place, so that nobody moves by opening it.
  await tap('萧山...')
  await expect.element(screen.getByRole('button', { name: '余杭区' })).toBeVisible()
  await tap('确定')
  const held = { curProvince: '浙江省', curCity: '杭州市', curArea: '萧山区' }
  expect(onReturnData.mock.lastCall).toEqual([held])
  // The city isn't tapped: choosing the province 上海市 brings its city of the same name along.
  for (const name of ['萧山...', '上海市', '徐汇区', '确定']) await tap(name)
  const names = { curProvince: '上海市', curCity: '上海市', curArea: '徐汇区' }
  expect(onReturnData.mock.lastCall).toEqual([names])
  expect(useStore().cityData).toEqual({ ...names, name: '上海市' })
  // The choice has been reported, but `place` is still the old one, and so is the label.
  await expect.element(screen.getByRole('button', { name: '萧山...' })).toBeVisible()
  place.value = Object.values(names)
  await expect.element(screen.getByRole('button', { name: '徐汇...' })).toBeVisible()
  // The form's label was given no place and stays empty, although the other one has put a choice
  // into the store.
  expect(screen.getByRole('paragraph').element().textContent).toBe('')
})

test('a failed tree is asked for again when the sheet opens anew; a city without districts can be chosen', async () => {
  const picker = ref<Record<'picShow' | 'picHide', () => void>>()
  const told: unknown[] = []
  const page = defineComponent(
    () => () => h(AddressPicker, { ref: picker, onConfirm: places => told.push(places), onClose: () => told.push('close') }),
  )
  // Without districts, the confirmed third place has an empty id and name.
  const dongguan = { id: 1900, name: '东莞市', region: [] }
  const { screen, sentTo } = await openApp(path, {
    components: { [path]: page },
    answers: {
      'user.address/getRegion': () =>
        sentTo('user.address/getRegion').length === 1
          ? { code: 0, msg: '系统繁忙' }
          : { code: 1, data: { regionData: [{ id: 44, name: '广东省', city: [dongguan] }] } },
    },
  })
  // The template ref is filled only once the picker is mounted.
  await expect.poll(() => picker.value).toBeTruthy()
  picker.value!.picShow()
  await expect.element(screen.getByText('系统繁忙')).toBeVisible()
  picker.value!.picHide()
  // `splice(0)` empties the list while reading it, so that the last check sees only what the
  // second opening told.
  await expect.poll(() => told.splice(0)).toEqual(['close'])
  picker.value!.picShow()
  // Waits for the second answer to be shown, since confirming needs a loaded tree.
  await expect.element(screen.getByRole('button', { name: '东莞市' })).toBeVisible()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect
    .poll(() => told)
    .toEqual([
      [
        { id: 44, name: '广东省' },
        { id: 1900, name: '东莞市' },
        { id: '', name: '' },
      ],
      'close',
    ])
})
