/*
 * Compares the chart's canvas as data URLs, since its figures can't be read from the page.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/openApp'

test('the chart follows the period and keeps what it shows under one without figures', async () => {
  const { screen } = await openApp('pages/reindex/gmv-details')
  const chart = screen.getByRole('img', { name: '抖店、商城' })
  const drawn = () => (chart.element() as HTMLCanvasElement).toDataURL()
  /** Charts move into place. */
  async function atRest(before?: string) {
    let last = ''
    // The left `last` is read before the assignment, so two samples 200 ms apart have to be equal.
    // `before` keeps the old picture, still unmoved, from passing as the new one.
    await expect.poll(() => drawn() !== before && last === (last = drawn()), { interval: 200 }).toBe(true)
    return last
  }
  await expect.element(chart).toBeVisible()
  const blank = drawn()
  const day = await atRest(blank)
  await screen.getByRole('tab', { name: '7天' }).click()
  const week = await atRest(day)
  await screen.getByRole('tab', { name: '30天' }).click()
  await expect.element(screen.getByRole('tab', { name: '30天' })).toHaveAttribute('aria-selected', 'true')
  // Called without `before`, because the picture is expected to stay the same here.
  expect(await atRest()).toBe(week)
})
