/*
 * Opens the task list with openApp as a signed-in user and checks both sides of it: what the
 * screen shows, found by role and name, and what went to the back end, read back through sentTo.
 * Tests that need special replies hand them in as answers by route, either a fixed object or a
 * function called for the reply. The last test needs no page and calls bonusRange directly.
 */
import { expect, test } from 'vitest'
import { open } from '../../../host/navigate'
import { currentPage } from '../../../host/stack'
import { lost, openApp, signedIn } from '../../../test/openApp'
import { kept } from '../../shell/session'
import { bonusRange } from '../tasks'

const path = () => currentPage.value!.entry.path

// The columns are the kind in the address, the heading, the type asked of getOption and the
// task_type sent with getList. Kind 3 shares option type 2 with kind 2 but keeps its own
// task_type. The unknown kind 9 takes the heading of kind 1, yet option type 2 and an empty
// task_type.
test.each([
  ['1', '直播任务', '1', '1'],
  ['2', '实探任务', '2', '2'],
  ['3', '云剪任务', '2', '3'],
  ['9', '直播任务', '2', ''],
])('the list of kind %s is called %s', async (kind, title, options, task_type) => {
  const { screen, sentTo } = await openApp(`pages/live/liveTask?task_type=${kind}`, { stored: signedIn })
  await expect.element(screen.getByRole('heading', { name: title })).toBeVisible()
  await expect.element(screen.getByRole('article').first()).toBeVisible()
  expect(sentTo('plus.live.Task/getOption')[0]!.data.type).toBe(options)
  expect(sentTo('plus.live.Task/getList')[0]!.data).toMatchObject({ page: '1', type: '1', task_type })
  expect(kept.text('task_type')).toBe(task_type)
})

test('orders add up and outlast a change of tab', async () => {
  const { screen, sentTo } = await openApp('pages/live/liveTask?task_type=1', { stored: signedIn })
  // The title and the option can bear the same text, as 最新上架 does below. Two buttons match then,
  // and last() takes the option rather than the one that opened the menu.
  const choose = async (title: string, option: string) => {
    await screen.getByRole('button', { name: title, exact: true }).click()
    await screen.getByRole('button', { name: option, exact: true }).last().click()
  }
  await choose('佣金最高', '佣金最低')
  await expect.element(screen.getByRole('article').first()).toHaveTextContent('有间面馆')
  currentPage.value!.scroller!.scrollTop = 900
  await choose('最新上架', '最新上架')
  // The first rows stand right under the bars, however far the user was.
  const bars = screen.getByRole('tab').first().element().getBoundingClientRect().bottom
  // Polled, since the list may move only some time after the tap. The 12 is the gap in pixels
  // between the tabs and the first row.
  await expect.poll(() => screen.getByRole('article').first().element().getBoundingClientRect().top).toBe(bars + 12)
  await screen.getByRole('tab', { name: '电商带货直播' }).click()
  await expect.element(screen.getByText('每日坚果年货节专场')).toBeVisible()
  // Both orders chosen before go along with the new tab: -1 for 佣金最低 and 1 for 最新上架. max_bonus was
  // not chosen and stays empty.
  expect(sentTo('plus.live.Task/getList').at(-1)!.data).toMatchObject({
    type: '2',
    cps_sort: '-1',
    date_sort: '1',
    max_bonus: '',
  })
})

test('the list is of the first kind until a tab is chosen, whatever the tabs are called', async () => {
  const type = [
    { key: 7, value: '图文' },
    { key: 8, value: '视频' },
  ]
  const { screen, sentTo } = await openApp('pages/live/liveTask?task_type=2', {
    stored: signedIn,
    answers: { 'plus.live.Task/getOption': { code: 1, data: { option: [{ type }], banner: [] } } },
  })
  const video = screen.getByRole('tab', { name: '视频' })
  await expect.element(video).toBeVisible()
  await screen.getByRole('button', { name: '最新上架' }).click()
  await screen.getByRole('button', { name: '最早上架' }).click()
  await video.click()
  // Opening sends 1, the change of order sends 1 again although the tabs are 7 and 8, and the tap
  // sends the tab's own key, 8.
  await expect.poll(() => sentTo('plus.live.Task/getList').map(({ data }) => data.type)).toEqual(['1', '1', '8'])
})

test.each([
  ['asks for the tasks again after a start without network', [lost], ['点击重试']],
  ['sorts the tasks that came without them', [], ['最新上架', '最早上架']],
])('who %s gets their tabs, too', async (_, list, taps) => {
  // pop gives lost to the first request and undefined to the next, which leaves the reply to the
  // usual back end: the tab 视频任务 below comes from no answer given here.
  const options = [lost]
  const { screen } = await openApp('pages/live/liveTask?task_type=3', {
    stored: signedIn,
    answers: { 'plus.live.Task/getOption': () => options.pop(), 'plus.live.Task/getList': () => list.pop() },
  })
  for (const name of taps) await screen.getByRole('button', { name }).click()
  await expect.element(screen.getByRole('tab', { name: '视频任务' })).toBeVisible()
})

test("clips of the second tab open on a page of their own, and 我的 beside merchants' tasks shows those the user has taken", async () => {
  const { screen } = await openApp('pages/live/liveTask?task_type=3', { stored: signedIn })
  await screen.getByRole('button', { name: '有间面馆图文混剪' }).click()
  expect(path()).toBe('pages/live/taskDetails')
  await screen.getByRole('button', { name: '返回' }).click()
  await screen.getByRole('tab', { name: '视频任务' }).click()
  await screen.getByRole('button', { name: '云朵烘焙坊云剪挂车' }).click()
  expect(path()).toBe('pages/live/ds_task_destails')
  await screen.getByRole('button', { name: '返回' }).click()
  await screen.getByRole('tab', { name: '商家任务' }).click()
  await screen.getByRole('button', { name: '我的' }).click()
  expect(path()).toBe('pages/remy/task_center')
})

test('an iOS review sees no fees', async () => {
  const { screen } = await openApp('pages/live/liveTask?task_type=1', {
    phone: 'iPhone',
    stored: signedIn,
    answers: { 'settings/openPayStatus': { code: 1, data: true }, 'settings/checkIosUpdate': { code: 1 } },
  })
  await expect.element(screen.getByRole('button', { name: '金币最高' })).toBeVisible()
  // A row has to stand first, or the checks for absence would pass on a list that is still empty.
  await expect.element(screen.getByText('老码头火锅双人餐专场直播')).toBeVisible()
  await expect.element(screen.getByText('坑位')).not.toBeInTheDocument()
  await expect.element(screen.getByText('CPS')).not.toBeInTheDocument()

  for (const task_type of [2, 3]) {
    open('pages/live/liveTask', { task_type })
    await screen.getByRole('tab', { name: '商家任务' }).click()
    const task = screen.getByRole('article').first()
    await expect.element(task).toHaveTextContent(task_type === 2 ? '要求：LV' : '招募人数')
    // Catches a ¥, a digit right before 元 and the word 奖励, so that "100元" would fail.
    expect(task.element().textContent).not.toMatch(/¥|\d元|奖励/)
  }
})

test('a task names its levels and fees from the lowest to the highest', () => {
  const [low, middle, high] = [
    { level: 4, money: 100 },
    { level: 5, money: 200 },
    { level: 6, money: 400 },
  ]
  expect(bonusRange([low])).toEqual({ levelRequirements: 'LV4', brokerage: '100' })
  // The ends of the list make the range: 4 and 6, 100 and 400, with the middle left out. A single
  // entry gives no dash, and an empty list gives zeros.
  expect(bonusRange([low, middle, high])).toEqual({ levelRequirements: 'LV4-LV6', brokerage: '100-400' })
  expect(bonusRange([])).toEqual({ levelRequirements: 'LV0', brokerage: '0' })
})
