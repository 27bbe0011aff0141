/*
 * Mounts the calendar in a sheet and checks which days it hands over when they are confirmed. One
 * calendar serves all the steps, so the month shown and the last range carry over from one to the
 * next.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { h, ref } from 'vue'
import { openSheet } from '../../../../test/openSheet'
import VueCalendar from './VueCalendar.vue'

afterEach(() => void vi.useRealTimers())

test('two taps in the calendar make a range in either order, the third begins the next', async () => {
  // Fixed in December so that the next month also changes the year.
  vi.setSystemTime('2026-12-15T08:00')
  const calendar = ref<{ maskShowFn: () => void }>()
  const onMultipleDay = vi.fn()
  const onChangeMonth = vi.fn()
  const screen = openSheet(() => h(VueCalendar, { ref: calendar, multiple: true, onMultipleDay, onChangeMonth }))
  await expect.poll(() => calendar.value).toBeDefined()
  // Opens the sheet, taps the given days, confirms and returns what the latest call handed over.
  const confirmed = async (...taps: string[]) => {
    calendar.value!.maskShowFn()
    for (const name of [...taps, '确定日期']) await screen.getByRole('button', { name }).click()
    return onMultipleDay.mock.lastCall![0]
  }
  // Without a tap, today is handed over.
  expect(await confirmed()).toEqual(['2026-12-15'])
  expect(await confirmed('2026-12-10', '2026-12-03')).toEqual(['2026-12-03', '2026-12-10'])
  expect(await confirmed('2026-12-20', '下个月', '2027-01-02')).toEqual(['2026-12-20', '2027-01-02'])
  // The year comes as a number, the month as two-digit text.
  expect(onChangeMonth.mock.lastCall).toEqual([2027, '01'])
  expect(await confirmed('2027-01-31')).toEqual(['2027-01-31'])
  // What the closed sheet had begun isn't gone on with.
  expect(await confirmed('2027-01-05', '2027-01-09')).toEqual(['2027-01-05', '2027-01-09'])
})
