/*
 * Checks with which drama the player starts and what it says of episodes that can't be played. The
 * dramas come from the backend itself, so the expected titles follow its data instead of being
 * written down here. They are put into the app's storage in different places, and the label of the
 * visible item shows which source won.
 */
import { expect, test } from 'vitest'
import { createBackend } from '../../../backend'
import { openApp, signedIn } from '../../../test/openApp'
import type { Video } from '../../shell/cloud/videos'
// Its code is there before the first test waits for it.
import './DramaPlayerPage.vue'

async function dramas() {
  const request = new Request(`${location.origin}/cloud/getvdList`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ pageindex: 0 }),
  })
  return ((await (await createBackend().fetch(request)).json()) as { data: Video[] }).data
}
/**
 * Read while the module loads, because the table of test.each below needs the dramas before any
 * test runs.
 */
const grid = await dramas()
/**
 * Items off the screen are inert, which leaves the visible one.
 */
const shown = () => document.querySelector('.swipe-item:not([inert]) section')?.getAttribute('aria-label')

test('the tapped drama plays first and tells of its episodes, of which none can be had yet', async () => {
  const { screen } = await openApp('pages/vdplay/tvplay?index=3', { stored: { ...signedIn, dataList: grid } })
  await expect.poll(shown).toBe(grid[3]!.vdInfo.vdtitle)
  await screen.getByRole('region', { name: grid[3]!.vdInfo.vdtitle }).getByRole('button', { name: '选集' }).click()
  await screen.getByRole('button', { name: '第 5 集' }).click()
  await expect.element(screen.getByText('更新中...')).toBeVisible()
  await screen.getByRole('button', { name: '第 6 集' }).click()
  await expect.element(screen.getByText('开通VIP免费追剧')).toBeVisible()
})

// The kept list starts at the third drama, so its first differs from the cloud's first and the two
// sources can't be confused.
test.each([
  ['what the phone keeps', { video_init_list: grid.slice(2) }, grid[2]!],
  ['what the cloud has', {}, grid[0]!],
])('without a list of its own the player begins with %s', async (_, stored, first) => {
  await openApp('pages/vdplay/tvplay', { stored: { ...signedIn, ...stored } })
  await expect.poll(shown).toBe(first.vdInfo.vdtitle)
})
