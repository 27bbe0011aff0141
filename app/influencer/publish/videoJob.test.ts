/*
 * Follows a merchant's job from its page to Douyin: how the copy text is split, which address is
 * opened, and what stops a publication on the way. `openJob` starts the app with answers under
 * which everything succeeds, and a test replaces just those that it is about. What reached Douyin
 * is read from the watched openings, what reached the back end from the sent requests.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openApp, signedIn, type Start } from '../../../test/openApp'
import { watchOutside } from '../../../test/outside'
import { globalEvents } from '../../shell/buses'
import { postWords } from './jobCopy'

/**
 * The last two requests before Douyin opens, in the order in which `publishToDouyin` sends them.
 */
const ends = ['video.douyin_video/createshareurl', 'video.douyin_video/addVideoExposure']

/** A job's page with the job as the back end would send it, and what is opened outside. */
async function openJob(job: object, start: Start = {}) {
  const opened = watchOutside()
  // `start` is spread before `answers`, and its own answers again within them. So a test replaces
  // single routes and keeps the others; the other way round, its answers would wipe out all of
  // these.
  const app = await openApp('pages/reindex/details?job_id=5001', {
    stored: signedIn,
    ...start,
    answers: {
      '/user.job/jobInfo': {
        code: 1,
        data: { job_info_res: { title: '老火锅', image_url: '/a.png', poiId: '66', ...job } },
      },
      'video.douyin_video/createshareurl': { code: 1, data: { data: 'snssdk1128://share?' } },
      'video.douyin_video/getShareId': { code: 1, data: { share_id: 's1' } },
      'video.douyin_video/getVideoSign': { code: 1, data: { nonceStr: 'n', timestamp: 17, sign: 'x' } },
      ...start.answers,
    },
  })
  const publish = app.screen.getByRole('button', { name: '发布视频' })
  return { ...app, opened, publish }
}

// A tag needs at least one character, while the title also drops an empty pair. In "A##B#C#D" the
// tag therefore runs from the first "#" to the third and is "#B", but the title loses "##" and
// then "#C#", which leaves "ABD". A single "#" yields no tags, and only a text without any "#"
// gets the default one.
test.each([
  ['好物#美食##探店#推荐', ['美食', '探店'], '好物推荐'],
  ['A##B#C#D', ['#B'], 'ABD'],
  ['a#b', [], 'a#b'],
  ['只有文字', ['流量Zubo'], '只有文字'],
])('the text %s is posted with the tags %j as %s', (text, tags, title) => {
  expect(postWords(text)).toEqual({ hashtag_list: JSON.stringify(tags), title })
})

// Android gets readable text in which just the "&" is escaped. For an iPhone the blanks are
// dropped and the rest is percent-encoded, so "满 100 减 20" becomes "满100减20" first.
test.each([
  ['Android', undefined, '["火锅"]', '满 100 减 20%26送饮料'],
  ['iPhone', 'iPhone', '%5B%22%E7%81%AB%E9%94%85%22%5D', '%E6%BB%A1100%E5%87%8F20%26%E9%80%81%E9%A5%AE%E6%96%99'],
] as const)(
  'on an %s a job’s video reaches Douyin with its text, which changes nothing else of the post',
  async (_, phone, tags, title) => {
    const { publish, opened, sentTo } = await openJob({ take_copywriting: '满 100 减 20&送饮料#火锅#' }, { phone })
    await publish.click()
    await expect.poll(() => opened).toHaveBeenCalledOnce()
    // The whole address is compared, so the order counts too: the share id as `state`, then the
    // signature, then the post. The link already ends in "?" and gets no second one.
    expect(opened.mock.calls[0]![0]).toBe(
      'snssdk1128://share?state=s1&client_key=zubodevelopment1&nonce_str=n&timestamp=17&signature=x&share_type=h5' +
        `&share_to_publish=1&video_path=/clip.webm&poi_id=66&hashtag_list=${tags}&title=${title}`,
    )
    expect(sentTo('video.douyin_video/addVideoExposure')[0]!.data).toMatchObject({ share_id: 's1', type: '1', job_id: '5001' })
  },
)

test('who has not let the app publish is led to Douyin first, and a refused record opens no post', async () => {
  const url = 'https://open.example.com/auth'
  const first = await openJob(
    { take_copywriting: '来吃' },
    { answers: { 'video.mergeVideo/getAuthStatus': { code: 1, data: { url } } } },
  )
  await first.publish.click()
  await expect.element(first.screen.getByText('请授权后尝试发布')).toBeVisible()
  // The address for the permission is the only one opened; `publishToDouyin` returns before it
  // asks for the video or a signature.
  expect(first.opened.mock.calls.map(([address]) => address)).toEqual([url])

  // The record is asked for before Douyin opens, so its refusal must keep the post from opening.
  // The second app has a watch of its own, untouched by the first.
  const second = await openJob({ take_copywriting: '来吃' }, { answers: { [ends[1]!]: { code: 0, msg: '任务已结束' } } })
  await second.publish.click()
  await expect.element(second.screen.getByText('任务已结束')).toBeVisible()
  expect(second.opened).not.toHaveBeenCalled()
})

test('who has an approved card publishes, also when the cards come late', async () => {
  // Taken from the end: the cards are refused while the page loads, and the tap asks for them
  // again and finds the approved one.
  const cards = [
    { code: 1, data: { data: [{ id: 1, status: 1 }] } },
    { code: 0, msg: '稍后再试' },
  ]
  const { publish, opened, screen } = await openJob(
    { tag: { value: '3' }, take_copywriting: '来吃' },
    { answers: { 'daren.daren/index': () => cards.pop() } },
  )
  await expect.element(screen.getByText('稍后再试')).toBeVisible()
  await publish.click()
  await expect.poll(() => opened).toHaveBeenCalledOnce()
})

test.each([
  [[], '是否是电商带货达人？'],
  [[{ id: 1, status: 0 }], '请等待审核完成'],
])('a job for approved influencers sends nothing for the cards %j', async (cards, words) => {
  // Read anew at each request, so that a later assignment changes what the next tap finds.
  let sent: object[] = cards
  const { screen, publish, sentTo } = await openJob(
    { tag: { value: '3' } },
    { answers: { 'daren.daren/index': () => ({ code: 1, data: { data: sent } }) } },
  )
  await publish.click()
  await expect.element(screen.getByText(words)).toBeVisible()
  // It is the first request of `publishToDouyin`, so without it nothing of the publication has
  // begun.
  expect(sentTo('video.mergeVideo/getAuthStatus')).toEqual([])
  if (cards.length) {
    // It is approved while the page stands open.
    sent = [{ id: 1, status: 1 }]
    await publish.click()
    await expect.poll(() => sentTo('video.mergeVideo/getAuthStatus')).toHaveLength(1)
    return
  }

  await screen.getByRole('button', { name: '我是电商达人' }).click()
  await expect.element(screen.getByText('请先完成入驻，仅第一次需要入驻')).toBeVisible()
  expect(currentPage.value!.entry.path).toBe('pages/taster/register')
  // Tells the app that a card was added, without filling in the form.
  globalEvents.emit('addCard', undefined)
  await expect.element(screen.getByText('预计20分钟内可完成审核,审核完成后可发布视频')).toBeVisible()
})
