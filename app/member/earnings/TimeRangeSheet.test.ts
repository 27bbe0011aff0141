/*
 * Tests that changing the month in the time range sheet pulls the day back into that month.
 */
import { expect, test } from 'vitest'
import { h } from 'vue'
import { openSheet } from '../../../test/openSheet'
import { today } from '../../../ui/time'
import TimeRangeSheet from './TimeRangeSheet.vue'

test('a month that is too short for the chosen day ends with its own last one', async () => {
  const chosen: string[][] = []
  const year = today().year()
  const screen = openSheet(() =>
    h(TimeRangeSheet, {
      show: true,
      range: [`${year}-01-31 08:00:00`, `${year}-12-31 23:59:59`],
      onChoose: range => chosen.push(range),
    }),
  )
  // Both ends of the range have such buttons; the first belongs to the start.
  await screen.getByRole('button', { name: '04月' }).first().click()
  await expect.element(screen.getByRole('button', { name: '31日' }).first()).not.toBeInTheDocument()
  await screen.getByText('确认').click()
  // 31 January becomes 30 April; the start's time and the whole end stay as they were.
  await expect.poll(() => chosen).toEqual([[`${year}-04-30 08:00:00`, `${year}-12-31 23:59:59`]])
})
