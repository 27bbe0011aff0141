/*
 * Tests the page of a task, in one form for live tasks and in another for clips. The helpers open
 * and clip each lay a few special fields over the same base task and answer getDetails with the
 * result, so a test states only what matters to it. From there the tests check the texts made from
 * the task, the buttons in the footer, the query handed to the next page, and sharing.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openApp, signedIn } from '../../../test/openApp'
import { kept } from '../../shell/session'

/**
 * Shared by all tests here. Its advantage holds a semicolon and an image with a handler on
 * purpose, for the test of merchants' lines.
 */
const task = {
  id: 25,
  task_type: 1,
  title: '老码头火锅专场',
  cover: '/picture/shop/400x400/锅.svg',
  bonus: [
    { level: 4, money: 100 },
    { level: 5, money: 200 },
  ],
  cps: 12,
  platform: 'douyin',
  form: 'live',
  advantage: '包间直播;灯光齐全<img onerror=alert(1)>',
  rule: [],
  groupid: '@TGS#TANDIAN01',
  share_img: '/picture/food/600x1036/锅.svg',
  qrcode: '/picture/food/100x100/码.svg',
}
/**
 * Fields in special win over those of the task, as they are spread last. isopen tells whether
 * groups are switched on.
 */
const open = (special: object = {}, isopen = 1) =>
  openApp('pages/live/taskDetails?id=25', {
    stored: signedIn,
    answers: {
      'plus.live.Task/getDetails': { code: 1, data: { ...task, ...special } },
      'settings/checkGroupImStatus': { code: 1, data: { isopen } },
    },
  })

test("merchants' lines stand one under another, without what could act", async () => {
  const { screen } = await open()
  // Made from the two bonus entries, level 4 with 100 and level 5 with 200, joined by 、.
  await expect.element(screen.getByText('LV4-100、LV5-200')).toBeVisible()
  await expect.element(screen.getByText('暂无要求')).toBeVisible()
  const advantage = screen.getByText('包间直播').element()
  // The semicolon has become a line break. The image remains but has lost its onerror and gained
  // two loading hints. As the whole markup is compared, one more attribute would fail the test.
  expect(advantage.innerHTML).toBe('包间直播<br>灯光齐全<img loading="lazy" fetchpriority="low">')
})

// Signing up decides between one button and three, and isopen only whether the middle one is 去群社
// or 取消报名. The query carries is_sign only for those who have not signed up yet.
test.each<[string, object, number, string[], Record<string, string>]>([
  ['who has not signed up', { groupid: 0 }, 1, ['马上参与'], { is_sign: '1', group_id: '0' }],
  ['who has, with groups', { is_sign: 1 }, 1, ['报名清单', '去群社', '我已参与'], { group_id: task.groupid }],
  ['who has, without groups', { is_sign: 1 }, 0, ['报名清单', '取消报名', '我已参与'], { group_id: task.groupid }],
])('%s finds what comes next', async (_, special, isopen, names, query) => {
  const { screen } = await open(special, isopen)
  // Reads the footer in page order, so the comparison also fixes the sequence of the buttons.
  const buttons = () => [...document.querySelectorAll('footer button')].map(button => button.textContent.trim())
  await expect.poll(buttons).toEqual(names)
  // Only whose cards are opened says how they are cashed out.
  expect(kept.text('task_type')).toBe('')
  // The last button is the one that leads to the cards in all three rows.
  await screen.getByRole('button', { name: names.at(-1) }).click()
  expect(currentPage.value!.entry.path).toBe('pages/live/live/card')
  // toEqual allows no further keys, so an is_sign sent for someone already signed up would fail
  // here.
  expect(currentPage.value!.query).toEqual({ task_id: '25', ...query })
  expect(kept.text('task_type')).toBe('1')
})

test('a shared task leads to its page; back closes the sheet first', async () => {
  const { screen } = await open()
  const share = async () => {
    await screen.getByRole('button', { name: '更多' }).click()
    await screen.getByRole('button', { name: '分享' }).click()
  }
  await share()
  await expect.element(screen.getByText('海报绘制成功')).toBeVisible()
  await screen.getByRole('button', { name: '微信' }).click()
  // The page's path is itself a value in the link's query, so its own ?, = and & have to be
  // encoded. Otherwise shareId would be read as a parameter of the outer address.
  const link = '/#/pages/urlscheme/urlscheme?pages_path=pages%2Flive%2FtaskDetails%3Fid%3D25%26shareId%3D6666'
  await expect.element(screen.getByText(link)).toBeVisible()
  await screen.getByText('发送', { exact: true }).click()
  await expect.element(screen.getByText('分享成功')).toBeVisible()

  // The open sheet uses up this step back, which is why the task is still there afterwards.
  history.back()
  await expect.element(screen.getByRole('dialog', { name: '任务分享' })).not.toBeInTheDocument()
  await expect.element(screen.getByText(task.title)).toBeVisible()
})

test.each(['share_img', 'qrcode'])('a poster whose %s doesn’t load is not said to be drawn', async name => {
  // The row's name is the key that is overridden, so one of the two pictures fails while the other
  // keeps its address.
  const { screen } = await open({ [name]: '/gone.png' })
  await screen.getByRole('button', { name: '更多' }).click()
  await screen.getByRole('button', { name: '分享' }).click()
  await expect.element(screen.getByRole('button', { name: '海报绘制失败，点击重试' })).toBeVisible()
})

/**
 * Opens the clips' own page with a task of type 3 that the user has already signed up for.
 */
const clip = (special: object) =>
  openApp('pages/live/ds_task_destails?id=25', {
    stored: signedIn,
    answers: {
      'plus.live.Task/getDetails': { code: 1, data: { ...task, task_type: 3, job_id: 5001, is_sign: 1, ...special } },
    },
  })

// Only a clip without is_show_publish gets the one-tap button; both rows that set the field show
// 我已参与.
test.each<[string, object, string]>([
  ['is published at one tap', {}, '一键发布'],
  ['is published elsewhere', { is_show_publish: 0 }, '我已参与'],
  ['has nothing to publish', { is_show_publish: '' }, '我已参与'],
])('a clip that %s', async (_, special, button) => {
  const { screen } = await clip(special)
  await expect.element(screen.getByRole('button', { name: button })).toBeVisible()
  await screen.getByRole('button', { name: '取消报名' }).click()
  // Cancelling a clip also passes its task_type on, next to the task's id.
  expect(currentPage.value!.query).toEqual({ task_id: '25', task_type: '3' })
})

test("clips have conditions of their own before the merchant's", async () => {
  const rule = [
    { key: '城市', value: '杭州' },
    { key: '备注', value: '' },
  ]
  const { screen } = await clip({ rule })
  // Two fixed conditions come first and the merchant's follow. The $ shows that nothing of the 备注
  // entry comes after 杭州.
  await expect.element(screen.getByRole('region', { name: '报名条件' })).toHaveTextContent(/条件1:.*条件2:.*城市:杭州$/)
  await screen.getByRole('button', { name: '复制链接' }).click()
  await expect.element(screen.getByText('复制成功')).toBeVisible()
  // Opens the app anew with the base task, whose rule is empty. The whole section is then left
  // out, fixed conditions included, whereas the live page says 暂无要求.
  await clip({})
  await expect.element(screen.getByText('任务详情').last()).toBeVisible()
  await expect.element(screen.getByText('报名条件')).not.toBeInTheDocument()
})
