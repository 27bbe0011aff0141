/*
 * Picks a city on both city pages and checks where it leads. `city` goes home, where the choice
 * gives way to the phone's position; `city2` goes to the ranking or the merchants' page, by
 * identity, and the choice stays in the store.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openApp, signedIn } from '../../../test/openApp'
import { useStore } from '../../shell/store'

test.each([
  ['city', '达人', 'pages/reindex/reindex', false],
  ['city2', '达人', 'pages/reindex/rank', true],
  ['city2', '商家', 'pages/pages/merchant_master/merchant_master', true],
])('a city on %s begins anew for the identity %s on %s', async (page, identity, path, isKept) => {
  const { screen } = await openApp(`pages/reindex/${page}`, { stored: { ...signedIn, identity } })
  await screen.getByRole('button', { name: '遵义市' }).click()
  expect(currentPage.value!.entry.path).toBe(path)
  expect(currentPage.value!.query).toEqual({ name: '遵义市' })
  // The home page finds out where the phone is.
  expect(useStore().cityData.name === '遵义市').toBe(isKept)
})
