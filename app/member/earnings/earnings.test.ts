/*
 * Tests the earnings pages: the rewards by state of review, the commission by period, and the ways
 * of earning that an iPhone shows. They check the requests as well as the screen, to prove that
 * something was asked for once or not at all.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openApp, signedIn } from '../../../test/openApp'
import { useStore } from '../../shell/store'

test('rewards are listed by their review; a rejected one says why, any other how its video does', async () => {
  const { screen, sentTo } = await openApp('pages/remy/profit/detailed', { stored: signedIn })
  const order = screen.getByRole('button', { name: '任务红包奖励' }).first()
  await expect.element(order).toHaveTextContent('待审核')
  await order.click()
  await expect.element(screen.getByRole('dialog', { name: '分享视频数据详情' })).toHaveTextContent('1920播放量')
  // The dialog is closed by going back, and must be gone before the tabs beneath are used.
  history.back()
  await expect.element(screen.getByRole('dialog')).not.toBeInTheDocument()
  await screen.getByRole('tab', { name: '审核失败' }).click()
  await expect.element(order).toHaveTextContent('审核拒绝')
  await order.click()
  await expect.element(screen.getByRole('dialog', { name: '驳回理由' })).toHaveTextContent('视频没有露出门头')
  // One request for two opened rewards: the rejected one shows its reason without asking for video
  // figures.
  expect(sentTo('user.user/myVideoInfo')).toHaveLength(1)
})

test('commission is told by period, and line by line', async () => {
  // One line given three times, so exactly three amounts must appear: none dropped as a duplicate,
  // none loaded twice.
  const line = { describe: '推广佣金', create_time: '2026-12-30 10:00', scene: 10, scene_desc: { title: '佣金' }, money: '55.50' }
  const { screen, sentTo } = await openApp('pages/remy/share/statistics', {
    stored: signedIn,
    answers: { 'user.user/myCommisionList': { code: 1, data: { data: [line, line, line], last_page: 1 } } },
  })
  await expect.element(screen.getByText(/463.00\s*可提现额/)).toBeVisible()
  await screen.getByRole('tab', { name: '30天' }).click()
  await expect.element(screen.getByText('9260.00').first()).toBeVisible()
  // Opening the page asks for type 1 and the 30-day tab for type 4, with no request besides.
  expect(sentTo('user.user/commisionStatis').map(({ data }) => data.type)).toEqual(['1', '4'])
  await screen.getByRole('button', { name: '推广明细' }).click()
  await expect.poll(() => screen.getByText('+55.50').elements()).toHaveLength(3)
  expect(currentPage.value!.entry.path).toBe('pages/remy/share/shareBill')
})

// Just an iPhone with the flag off gets four tabs; with the flag on, or without an iPhone, there
// are six.
test.each([
  ['iPhone', false, 4],
  ['iPhone', true, 6],
  [undefined, false, 6],
] as const)('on an %s, under review or not (%s), earnings come in %d ways', async (phone, inReview, ways) => {
  const { screen } = await openApp('pages/remy/profit/index', { phone, stored: signedIn })
  await expect.element(screen.getByRole('tab', { name: '全部' })).toBeVisible()
  // Set once the tabs are there, so their number has to follow the store while the page is open.
  useStore().isIosShowStatus(inReview)
  await expect.poll(() => screen.getByRole('tab').elements().length).toBe(ways)
})
