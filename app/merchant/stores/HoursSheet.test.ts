/*
 * Checks the sheet through its two models, the hours and whether it is shown. The parent's refs
 * take each update, so a refused range shows as hours that did not change.
 */
import { expect, test } from 'vitest'
import { h, ref } from 'vue'
import { openSheet } from '../../../test/openSheet'
import HoursSheet from './HoursSheet.vue'

test('opening hours end after they begin', async () => {
  // Begin and end are equal here, which is refused just as an end before the start would be.
  const hours = ref('9:00-9:00')
  const show = ref(true)
  const update = {
    'onUpdate:modelValue': (now: string) => (hours.value = now),
    'onUpdate:show': (now: boolean) => (show.value = now),
  }
  const screen = openSheet(() => h(HoursSheet, { modelValue: hours.value, show: show.value, ...update }))
  const confirm = () => screen.getByRole('button', { name: '确定' }).click()
  await confirm()
  await expect.element(screen.getByText('结束时间不能小于开始时间')).toBeVisible()
  expect(hours.value).toBe('9:00-9:00')

  // Shown again before each further confirmation; the hours carry over from the last one.
  show.value = true
  await screen.getByRole('button', { name: '10:00', exact: true }).last().click()
  await confirm()
  await expect.poll(() => hours.value).toBe('9:00-10:00')

  // Saved hours stay unless others are chosen.
  hours.value = '09:00-18:30'
  show.value = true
  await confirm()
  await expect.poll(() => hours.value).toBe('9:00-18:30')
})
