import { expect, test } from 'vitest'
import { currentPage } from '../../host/stack'
import { openApp, signedIn, type Start } from '../../test/openApp'

const job = {
  job_id: 7,
  title: '南巷咖啡',
  city: '杭州市',
  category: '',
  times: 3,
  tag: { value: 1 },
  create_time: '2023-10-09 12:00:00',
  task_reward: '36.50',
  rebate_ratio: 5,
  image_url: '/picture/food/400x300/a&b=c.svg',
  is_upload_video: 1,
  is_publish: 0,
  isSameCity: true,
}
const feed = (special: object) => ({
  'user.user/index': { code: 1, data: { jobs: { data: [{ ...job, ...special }], total: 1 } } },
})

test.each<[string, object, Start, string, string]>([
  ['ended before all else', { times: 0, is_upload_video: 0 }, {}, '已结束', '此任务已结束！'],
  ['without material', { is_upload_video: 0 }, {}, '未上传素材', '此任务未上传素材'],
  ['out of range', { isSameCity: false }, { stored: signedIn }, '立即接单', '超出接单范围！'],
  ['not signed in', {}, {}, '立即接单', '请先进行登录'],
])('a job %s says so', async (_, special, start, button, message) => {
  const { screen } = await openApp('', { ...start, answers: feed(special) })
  await screen.getByRole('button', { name: button }).click()
  await expect.element(screen.getByText(message)).toBeVisible()
  expect(currentPage.value!.entry.path).toBe('pages/reindex/reindex')
})

test('a job that can be taken opens with its number and picture', async () => {
  const { screen } = await openApp('', { stored: signedIn, answers: feed({ is_publish: 1 }) })
  await screen.getByRole('button', { name: '已接单' }).click()
  expect(currentPage.value!.entry.path).toBe('pages/reindex/details')
  expect(currentPage.value!.query).toEqual({ job_id: '7', img_url: job.image_url })
})

test('the feed goes on as the user scrolls, and ends', async () => {
  const { screen, sentTo } = await openApp()
  await expect.element(screen.getByText('蜀香里老火锅 [杭州市]')).toBeVisible()
  for (const page of [2, 3]) {
    await expect.poll(() => {
      currentPage.value!.scroller!.scrollTop = 1e6
      return sentTo('user.user/index').length
    }).toBe(page)
  }
  await expect.element(screen.getByText('到底了, 别拉了 ~')).toBeVisible()
  expect(sentTo('user.user/index').map(({ data }) => data.page)).toEqual(['1', '2', '3'])
})
