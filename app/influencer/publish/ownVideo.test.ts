/*
 * Drives the pages for a user's own video in a browser, from a filmed file or a merged template up
 * to Douyin's address, with chosen answers from the back end. Each test opens the app signed in,
 * holds back or refuses certain answers, and then reads what was sent and what was opened outside.
 * A publication leaves its trace in the exposure request, so an empty list of those means that
 * nothing was published.
 */
import { expect, test } from 'vitest'
import { back, currentPage } from '../../../host/stack'
import { openApp, signedIn } from '../../../test/openApp'
import { watchOutside } from '../../../test/outside'

const film = new File(['film'], 'work.mp4', { type: 'video/mp4' })
const exposed = 'video.douyin_video/addVideoExposure'
/**
 * Spread into the answers of the merging tests. The id and the path must come out again at the
 * end, as `ali_job_id` in the record and as `video_path` in Douyin's address.
 */
const merge = { 'video.douyin_video/getAliMergeVideo': { code: 1, data: { ali_job_id: 'm1', media_url: '/merged.mp4' } } }
const status = 'video.douyin_video/getRestByJobId'

test('a filmed video is kept until Douyin has opened for it, and without an id nothing is filmed', async () => {
  const opened = watchOutside({ tapped: false })
  // Taken with `pop`, so the first request is refused and each later one gets undefined, which
  // leaves it to the usual answer.
  const shareIds = [{ code: 0, msg: '稍后再试' }]
  const { screen, sentTo } = await openApp('pages/videoRelease/index?job_id=5001', {
    stored: signedIn,
    answers: { 'video.douyin_video/getShareId': () => shareIds.pop() },
  })
  await expect.element(screen.getByText('稍后再试')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '一键拍热门同款' })).toBeDisabled()
  await screen.getByPlaceholder('请输入视频标题').fill('来 & 吃')
  await screen.getByRole('button', { name: '拍摄视频' }).click()
  await expect.element(screen.getByText('初始化异常, 请重新发布')).toBeVisible()

  // The tap on a page without an id has led to a second request. Uploading before it is sent would
  // meet the same refusal again.
  await expect.poll(() => sentTo('video.douyin_video/getShareId')).toHaveLength(2)
  await screen.getByLabelText('上传视频').upload(film)
  // Declining to open Douyin must not lose the upload: the film is offered again under a button of
  // its own, and the next question is accepted.
  await screen.getByRole('button', { name: '取消' }).click()
  await screen.getByRole('button', { name: '发布已拍摄的视频' }).click()
  await screen.getByRole('button', { name: '打开' }).click()
  await expect.poll(() => opened).toHaveBeenCalledOnce()
  // The "&" of the title must arrive as %26, or it would end the title and begin another
  // parameter. The blanks stay, as only an iPhone's address drops them.
  expect(String(opened.mock.calls[0]![0])).toMatch(/&video_path=\/uploads\/1&title=来 %26 吃$/)
  // Douyin was offered twice but the film counts once. Values are read back as text, so type 2 is
  // "2", and the missing merge id is sent as an empty string.
  expect(sentTo(exposed)).toHaveLength(1)
  expect(sentTo(exposed)[0]!.data).toMatchObject({ type: '2', url: '/uploads/1', job_id: '5001', ali_job_id: '' })

  await screen.getByRole('button', { name: '一键拍热门同款' }).click()
  expect(currentPage.value!.entry.path).toBe('pages/videoRelease/takeVideo')
  expect(currentPage.value!.query).toEqual({ job_id: '5001', take_copywriting: '来 & 吃' })
})

test('who leaves while their film goes up publishes nothing', async () => {
  // Does nothing until the upload is asked for; from then on it ends that upload.
  let answer = () => {}
  const { screen, sentTo } = await openApp('pages/videoRelease/index?job_id=5001', {
    stored: signedIn,
    answers: { 'file.upload/video': () => new Promise<void>(resolve => (answer = resolve)) },
  })
  await expect.poll(() => sentTo('video.douyin_video/getShareId')).toHaveLength(1)
  await screen.getByLabelText('上传视频').upload(film)
  await expect.element(screen.getByText('50%')).toBeVisible()
  await screen.getByRole('button', { name: '返回' }).click()
  await expect.element(screen.getByText('视频还在上传，确定离开吗？')).toBeVisible()
  // The upload ends while the question is still open, which is the moment at which a page could go
  // on to publish by itself.
  answer()
  await expect.element(screen.getByText('100%')).toBeVisible()
  await screen.getByRole('button', { name: '离开' }).click()
  await expect.element(screen.getByText('100%')).not.toBeInTheDocument()
  expect(sentTo(exposed)).toEqual([])
})

test('a video is merged from a template of the chosen class, and stays until Douyin has opened for it', async () => {
  const opened = watchOutside({ tapped: false })
  // Read from the end: the first request hears "Processing", the second "Success".
  const states = ['Success', 'Processing']
  const shareIds = [{ code: 0, msg: '稍后再试' }]
  const { screen, sentTo } = await openApp('pages/videoRelease/takeVideo?job_id=5001&take_copywriting=好吃', {
    stored: signedIn,
    answers: {
      ...merge,
      [status]: () => ({ code: 1, data: { status: states.pop() ?? 'Success' } }),
      'video.douyin_video/getShareId': () => shareIds.pop(),
    },
  })
  await screen.getByRole('tab', { name: '旅行' }).click()
  await expect.element(screen.getByText('旅行 · 三秒开场卡点')).toBeVisible()
  await screen.getByRole('button', { name: '选择模版' }).first().click()
  await expect.element(screen.getByText('视频合成中...')).toBeVisible()
  // The success takes a second status request, so this waits longer than an expectation does by
  // default.
  await expect.element(screen.getByText('合成成功'), { timeout: 12_000 }).toBeVisible()
  expect(sentTo('video.douyin_video/getAliMergeVideo')[0]!.data).toMatchObject({ temp_id: '300', job_id: '5001' })
  await screen.getByRole('button', { name: '取消' }).click()
  await screen.getByRole('button', { name: '发布已合成的视频' }).click()
  await screen.getByRole('button', { name: '打开' }).click()
  await expect.poll(() => opened).toHaveBeenCalledOnce()
  expect(String(opened.mock.calls[0]![0])).toMatch(/&video_path=\/merged.mp4&title=好吃$/)
  // Type 1 stands for a video made by the back end, and the merge id goes with it.
  expect(sentTo(exposed).map(({ data }) => [data.type, data.ali_job_id])).toEqual([['1', 'm1']])
  await expect.element(screen.getByRole('button', { name: '发布已合成的视频' })).not.toBeInTheDocument()
  // "Processing" and "Success" make two requests; a third would mean that the page keeps asking
  // after the merge is done.
  expect(sentTo(status)).toHaveLength(2)
})

test('who leaves while a video is merged publishes nothing', async () => {
  let answer = () => {}
  const { screen, sentTo } = await openApp('pages/videoRelease/takeVideo?job_id=5001', {
    stored: signedIn,
    answers: {
      ...merge,
      [status]: () => new Promise(resolve => (answer = () => resolve({ code: 1, data: { status: 'Success' } }))),
    },
  })
  await screen.getByRole('button', { name: '选择模版' }).first().click()
  // Only a request that is under way has put its own function into `answer`. Going back sooner
  // would leave the empty one, and the test would prove nothing.
  await expect.poll(() => sentTo(status)).toHaveLength(1)
  back()
  answer()
  // There is no sign to wait for when nothing happens, so a late publication gets 200 ms to show
  // itself.
  await new Promise(resolve => setTimeout(resolve, 200))
  expect(sentTo(exposed)).toEqual([])
})

test('a merge that fails says so and another can begin', async () => {
  const { screen, sentTo } = await openApp('pages/videoRelease/takeVideo?job_id=5001', {
    stored: signedIn,
    answers: { ...merge, [status]: { code: 1, data: { status: 'Failed' } } },
  })
  await screen.getByRole('button', { name: '选择模版' }).first().click()
  await expect.element(screen.getByText('合成失败,请重试')).toBeVisible()
  // With the waiting text gone, the templates can be chosen again.
  await expect.element(screen.getByText('视频合成中...')).not.toBeInTheDocument()
  expect(sentTo(exposed)).toEqual([])
})

test('the supply chain shows its goods over a job that is not published yet', async () => {
  const { screen, sentTo } = await openApp('pages/live/details', { stored: signedIn })
  await screen.getByRole('button', { name: '发布视频' }).click()
  await expect.element(screen.getByText('此功能暂未开放')).toBeVisible()
  // The address names no job, so the page has to ask for this one by itself.
  expect(sentTo('/user.job/jobInfo')[0]!.data.job_id).toBe('332')
  // Publishing begins with this request, so its absence shows that the tap ended at the notice.
  expect(sentTo('video.mergeVideo/getAuthStatus')).toEqual([])
  const star = screen.getByRole('button', { name: '收藏' })
  // The first tap sets the star and the second takes it back.
  for (const pressed of ['true', 'false']) {
    await star.click()
    await expect.element(star).toHaveAttribute('aria-pressed', pressed)
  }
})
