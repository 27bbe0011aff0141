/*
 * Mounts the sheet once and confirms it three times: with nothing chosen, with an end picked, and
 * with saved hours passed in. Each run builds on the one before, so their order matters.
 */
import { expect, test } from 'vitest'
import { h, ref } from 'vue'
import { openSheet } from '../../../test/openSheet'
import GetTime from './GetTime.vue'

test('opening hours end after they begin', async () => {
  const isTime = ref(true)
  const answers: (string | undefined)[] = []
  // Plays the parent: it writes the open state back and keeps each range reported, undefined where
  // the end didn't lie after the start.
  const onHendel = (open: boolean, range?: string) => {
    isTime.value = open
    answers.push(range)
  }
  const range = ref<string>()
  const screen = openSheet(() => h(GetTime, { isTime: isTime.value, range: range.value, onHendel }))
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('结束时间不能小于开始时间')).toBeVisible()
  expect(answers).toEqual([undefined])

  isTime.value = true
  // The last button of this name sets the end, for the start stays at 0:00.
  await screen.getByRole('button', { name: '1:00', exact: true }).last().click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => answers).toEqual([undefined, '0:00-1:00'])

  // Saved hours stay unless others are chosen.
  range.value = '09:00-18:30'
  isTime.value = true
  await screen.getByRole('button', { name: '确定' }).click()
  // The leading zero is dropped on the way: 09:00 comes back as 9:00.
  await expect.poll(() => answers.at(-1)).toBe('9:00-18:30')
})
