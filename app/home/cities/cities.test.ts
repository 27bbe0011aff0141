import { expect, test } from 'vitest'
import { openPages } from '../../../host/stack'
import { openApp, signedIn } from '../../../test/openApp'
import { useStore } from '../../shell/store'

test.each([
  ['city', '达人', 'pages/reindex/reindex', undefined],
  ['city2', '达人', 'pages/reindex/rank', '遵义市'],
  ['city2', '商家', 'pages/pages/merchant_master/merchant_master', '遵义市'],
])('a city on %s begins anew for the identity %s on %s', async (page, identity, path, name) => {
  const { screen } = await openApp(`pages/reindex/${page}`, { stored: { ...signedIn, identity } })
  await screen.getByRole('button', { name: '遵义市' }).click()
  expect(openPages().map(({ entry }) => entry.path)).toEqual([path])
  expect(openPages()[0]!.query).toEqual({ name: '遵义市' })
  expect(useStore().cityData.name).toBe(name)
})
