/*
 * Follows the drama tab from its categories to the player, and its menu to other pages. The tab
 * and the player share no arguments but an index: the list goes through storage and the tapped
 * drama's id through handedOver, and these have to agree.
 */
import { expect, test } from 'vitest'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'
import { handedOver } from '../../shell/cloud/handOver'
import type { Video } from '../../shell/cloud/videos'
import { kept } from '../../shell/session'

test('a drama of a category is handed to the player with the others of its category', async () => {
  const { screen, sentTo } = await openApp('pages/vdplay/tv', { stored: signedIn })
  await screen.getByRole('tab', { name: '悬疑' }).click()
  const dramas = screen.getByRole('tabpanel', { name: '悬疑' })
  await dramas.getByRole('button', { name: '雾岛来客' }).click()
  // The index counts within the category, from 0: 雾岛来客 is the second of three.
  await arrive('pages/vdplay/tvplay', { index: '1' })
  // The id handed over is looked up in the stored list and must lie at the same place as the index
  // says, or the player would open another drama.
  expect(kept.value<Video[]>('dataList')!.findIndex(({ _id }) => _id === handedOver.tempvdoc)).toBe(1)
  expect(kept.value<Video[]>('dataList')!.map(({ vdInfo }) => vdInfo.vdtitle)).toEqual([
    '午夜末班车',
    '雾岛来客',
    '电梯停在十三楼',
  ])
  // Other requests to the collection may have been made before the tab was tapped, so one fitting
  // filter among them is enough.
  expect(sentTo('cloud/collection/qx_vdList').map(({ data }) => data.where)).toContainEqual({ edit: 0, categorie: '悬疑' })
})

test('without categories the tab shows neither dramas nor a failure', async () => {
  const { screen } = await openApp('pages/vdplay/tv', {
    stored: signedIn,
    answers: { 'cloud/collection/qx_categories_tv': { code: 1, data: [] } },
  })
  // Waits until the empty answer has been stored. Before that, the absence of tabs and of a
  // failure would prove nothing.
  await expect.poll(() => kept.value('video_menus_list_tv')).toEqual([])
  await expect.element(screen.getByText('内容没有加载出来')).not.toBeInTheDocument()
  expect(screen.getByRole('tab').elements()).toEqual([])
})

// 更多 only gives a notice and leaves the menu open, so the next entry can be tapped right away.
// After the way back the menu has to be opened again, which shows that leaving closed it.
test('the menu leads to what the user has watched, and closes on the way', async () => {
  const { screen } = await openApp('pages/vdplay/tv', { stored: signedIn })
  await screen.getByRole('button', { name: '菜单' }).click()
  await screen.getByRole('button', { name: '更多' }).click()
  await expect.element(screen.getByText('未开放')).toBeVisible()
  await screen.getByRole('button', { name: '我的足迹' }).click()
  await arrive('pages/client/tuan/zjgk')
  history.back()
  await arrive('pages/vdplay/tv')
  await expect.element(screen.getByRole('tab', { name: '悬疑' })).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '我的足迹' })).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '菜单' }).click()
  await screen.getByRole('button', { name: '消息' }).click()
  await arrive('pages_im/index/index')
})
