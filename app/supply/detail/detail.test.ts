/*
 * Plays the publishing of a goods video from the goods' own page against answers given per route.
 * `openGoods` opens the page and hands back the taps that the tests share; each test then varies
 * the account's state, the goods, the job or the phone. What counts is which routes were asked, in
 * what order and with what data, besides the words on the screen.
 */
import { expect, test, vi } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openApp, signedIn, type Start } from '../../../test/openApp'

const DETAIL = 'pages/live/supply/goodsDetails'
const approved = { code: 1, data: { status: 1 } }

async function openGoods(query: string, answers: Start['answers'] = {}, phone?: Start['phone']) {
  // Spying again on a method that is already spied on gives the same spy, so earlier calls are
  // cleared or `toHaveBeenCalledOnce` would count them. Returning null keeps real windows from
  // opening.
  const opened = vi.spyOn(window, 'open').mockClear().mockReturnValue(null)
  const app = await openApp(`${DETAIL}?${query}`, { stored: signedIn, answers, phone })
  const tap = (name: string) => app.screen.getByRole('button', { name }).click()
  const choose = (name: string) => app.screen.getByRole('radio', { name }).click()
  async function publishAt(name: string) {
    await tap('发布视频')
    await choose(name)
    // The page also asks about `dy` when it is shown, so the wait looks at the latest request
    // rather than at whether there was one. For Kuaishou it holds off the last tap until `ks` has
    // been asked for.
    await expect.poll(() => app.sentTo('task.goodsTask/audit').at(-1)!.data.platform).toBe(name === '抖音' ? 'dy' : 'ks')
    await tap('我已知晓，去发布')
  }
  return { ...app, opened, tap, choose, publishAt }
}

test('the video of some goods goes out to Kuaishou once, with their link and picture', async () => {
  const { screen, sent, sentTo, publishAt } = await openGoods('product_id=9002&job_id=19002', {
    'task.goodsTask/audit': approved,
  })
  await publishAt('快手')
  await expect.element(screen.getByText('发布成功，由于快手平台有延迟')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '已发布视频' })).toBeDisabled()
  const road = ['video.MergeVideo/getMergeVideoLink', 'video.mergeVideo/getAuthStatus', 'notify.KuaiShouNotify/publishKsVideo']
  // Other requests are filtered out, while order and repeats are kept: a step that is skipped,
  // swapped or sent twice fails here.
  expect(sent.map(({ route }) => route).filter(route => road.includes(route))).toEqual(road)
  expect(sentTo(road[1]!)[0]!.data).toMatchObject({ plaform: 'ks', type: '1', product_id: '9002', job_id: '19002' })
  const { video, caption, merchant_product_id } = sentTo(road[2]!)[0]!.data
  expect(video).toBe('/clip.webm')
  // The goods' name has to be in the caption, and no `#` anywhere in it.
  expect(caption).toMatch(/^[^#]*桂花乌龙茶包[^#]*$/)
  expect(merchant_product_id).toBe('https://shop.example.com/merchant/goods?id=9002')
})

test('a video that may have gone out to Kuaishou is not sent again unasked, however it was made anew', async () => {
  // Each merge gives another address, `/1.webm` and then `/2.webm`, so a repeat can't be told by
  // comparing videos; it has to be known by the job.
  let made = 0
  const { screen, sentTo, publishAt } = await openGoods('product_id=9002&job_id=19002', {
    'task.goodsTask/audit': approved,
    'video.MergeVideo/getMergeVideoLink': () => ({ code: 1, data: { tmp_effect: `/${++made}.webm` } }),
    'notify.KuaiShouNotify/publishKsVideo': () => new Response('', { status: 502 }),
  })
  await publishAt('快手')
  await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
  // The 502 leaves open whether the first try went through, so the second one stops at a question,
  // and the count below stays at 1.
  await publishAt('快手')
  await expect.element(screen.getByRole('button', { name: '再次提交' })).toBeVisible()
  expect(sentTo('notify.KuaiShouNotify/publishKsVideo')).toHaveLength(1)
})

test('it goes out to Douyin for who may promote goods there', async () => {
  const { opened, sentTo, publishAt } = await openGoods('product_id=9002&job_id=19002', { 'task.goodsTask/audit': approved })
  await publishAt('抖音')
  await expect.poll(() => opened).toHaveBeenCalledOnce()
  expect(sentTo('video.mergeVideo/getAuthStatus')[0]!.data).toMatchObject({ plaform: 'dy', type: '1', product_id: '9002' })
})

// State -1 leads straight to the form, 0 stays on the page with a message, and 2 reaches the form
// only once the question is answered with 重新提交.
test.each([
  ['抖音', { status: -1 }, '需要成为电商达人才可以参与任务', 'pages/live/supply/addTaskCard'],
  ['快手', { status: 0 }, '信息审核中,请耐心等', DETAIL],
  ['快手', { status: 2, reason: '截图看不清' }, '驳回理由：截图看不清', 'pages/live/supply/addTaskCardKs'],
])('at %s an account in state %j publishes nothing', async (platform, data, words, path) => {
  const { screen, sentTo, publishAt, tap } = await openGoods('product_id=9002&job_id=19002', {
    'task.goodsTask/audit': { code: 1, data },
  })
  await publishAt(platform)
  await expect.element(screen.getByText(words)).toBeVisible()
  if (data.status === 2) await tap('重新提交')
  expect(currentPage.value!.entry.path).toBe(path)
  // Both platforms ask for the authorisation before a video goes out, so no such request means
  // that nothing was published.
  expect(sentTo('video.mergeVideo/getAuthStatus')).toEqual([])
})

test('what one platform says late doesn’t open another', async () => {
  let answerDouyin!: (answer: object) => void
  // Both requests about `dy`, the one on showing the page and the one on choosing, wait for this
  // promise, while `ks` is answered at once with state 0.
  const late = new Promise<object>(resolve => (answerDouyin = resolve))
  const { screen, choose, tap, sentTo } = await openGoods('product_id=9002&job_id=19002', {
    'task.goodsTask/audit': ({ data }) => (data.platform === 'dy' ? late : { code: 1, data: { status: 0 } }),
  })
  await tap('发布视频')
  await choose('抖音')
  await expect.poll(() => sentTo('task.goodsTask/audit').length).toBe(2)
  await choose('快手')
  // The approval for Douyin arrives when Kuaishou is already chosen. Were it taken over,
  // publishing would go ahead instead of saying that the account is under review.
  answerDouyin(approved)
  await tap('我已知晓，去发布')
  await expect.element(screen.getByText('信息审核中,请耐心等')).toBeVisible()
})

test('goods are copied and published only where they are offered, and a job without text nowhere', async () => {
  const { screen, tap, publishAt, sentTo } = await openGoods('product_id=9003&job_id=19003', {
    'task.goodsTask/audit': approved,
    'user.job/jobInfo': { code: 1, data: { job_info_res: { job_id: 19003, take_copywriting: '' } } },
  })
  await tap('复制链接')
  await expect.element(screen.getByRole('button', { name: '抖音' })).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '快手' })).not.toBeInTheDocument()
  await tap('关闭')
  await tap('发布视频')
  await expect.element(screen.getByRole('radio', { name: '快手' })).toBeDisabled()
  // Since 快手 can't be chosen, no platform is set yet, and the tap ends at the first check.
  await tap('我已知晓，去发布')
  await expect.element(screen.getByText('请先选择平台')).toBeVisible()
  // The account is approved at Douyin, so this try gets as far as the job's empty text and stops
  // there.
  await publishAt('抖音')
  await expect.element(screen.getByText('该任务未上传文案!')).toBeVisible()
  expect(sentTo('video.douyin_video/createshareurl')).toEqual([])
})

test('during an iOS review nothing is published, nor said to be', async () => {
  const { screen, publishAt, sentTo } = await openGoods(
    'product_id=9002&job_id=19002',
    {
      'task.goodsTask/audit': approved,
      'settings/openPayStatus': { code: 1, data: true },
      'settings/checkIosUpdate': { code: 1, data: {} },
    },
    'iPhone',
  )
  await publishAt('快手')
  await expect.element(screen.getByText('暂未开放！敬请期待！')).toBeVisible()
  // Merging the video is the first request of publishing at Kuaishou; without it none of the later
  // ones can follow.
  expect(sentTo('video.MergeVideo/getMergeVideoLink')).toEqual([])
})

test('a merchant looks at goods without promoting them', async () => {
  const { screen } = await openGoods('product_id=9002&type=goods')
  await expect.element(screen.getByText('商品详情')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '发布视频' })).not.toBeInTheDocument()
})
