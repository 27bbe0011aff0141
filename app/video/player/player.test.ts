/*
 * Plays videos in a real browser and checks which clip runs, what its neighbours load, and what
 * the cloud is told. The first page of videos is fetched from the test backend before any test is
 * defined, so titles and ids are known to all of them. `openPlayer` stores that page where the
 * players look for it and adds helpers for one video, its clip and a swipe. Much of what is
 * checked happens after a delay, so it is polled.
 */
import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { createBackend } from '../../../backend'
import { open } from '../../../host/navigate'
import { back, currentPage } from '../../../host/stack'
import { openApp, signedIn, type Start } from '../../../test/openApp'
import { watchOutside } from '../../../test/outside'
import type { Video } from '../../shell/cloud/videos'
// Its code is there before the first test waits for it.
import '../feed/FeedPage.vue'
import { countLabel } from './videos'

const FEED = 'pages/vdplay/indexapp'

/**
 * Asks a backend of its own directly, without opening the app.
 */
async function firstPage() {
  const call = { action: 'play/list', data: { pageindex: 0 } }
  const request = new Request(`${location.origin}/cloud/show`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(call),
  })
  const { data } = (await (await createBackend().fetch(request)).json()) as { data: Video[] }
  return data
}
const grid = await firstPage()
/**
 * Most tests need the first two titles, by which `of` and `clip` find a video on the page.
 */
const [first, second] = grid.map(({ vdInfo }) => vdInfo.vdtitle) as [string, string]

async function openPlayer(path: string, start: Start = {}) {
  // `stored` is spread in again after `start`; otherwise a test that stores one value would lose
  // the sign-in and both lists.
  const app = await openApp(path, { ...start, stored: { ...signedIn, video_find_list1: grid, dataList: grid, ...start.stored } })
  const { screen, sentTo } = app
  const list = () => document.querySelector('.swipe-list')!
  return {
    ...app,
    /** The buttons of one video. */
    of: (title: string) => screen.getByRole('region', { name: title }),
    // Gives null until the video is laid out, despite the type, which is why polls read it with
    // `?.`.
    clip: (title: string) => document.querySelector<HTMLVideoElement>(`[aria-label="${title}"] video`)!,
    // Moves by whole screens, and back with a negative number. Without `instant` a smooth scroll
    // could still be under way at the next step.
    swipe: (screens = 1) => list().scrollBy({ top: screens * list().clientHeight, behavior: 'instant' }),
    /** What the cloud was asked to do. */
    shown: (action: string) => sentTo('cloud/show').filter(({ data }) => data.action === action),
  }
}

test('a video plays once it is on the screen; it is paused, sought, liked and talked about, and back leads out', async () => {
  const { screen, of, clip, swipe, shown } = await openPlayer('')
  // The feed is opened on top of another page, so that going back at the end has somewhere to
  // lead.
  open(FEED)
  await expect.poll(() => clip(first)?.paused).toBe(false)
  // The next clip is loaded far enough to play (4 is the highest ready state) while it still
  // stands.
  await expect.poll(() => clip(second).readyState).toBe(4)
  await expect.poll(() => clip(second).paused).toBe(true)

  swipe()
  await expect.poll(() => clip(second).paused).toBe(false)
  expect(clip(first).paused).toBe(true)

  await of(second).getByRole('button', { name: '暂停' }).click()
  await expect.poll(() => clip(second).paused).toBe(true)
  const bar = screen.getByRole('slider', { name: '播放进度' })
  const { width } = bar.element().getBoundingClientRect()
  // Until the length of the clip is known, the bar has no range in which to seek.
  await expect.element(bar).not.toHaveAttribute('aria-valuemax', '0')
  const before = clip(second).currentTime
  // A mere click doesn't seek. The clip was paused before, so its time can't move on by itself and
  // blur the comparison.
  await bar.click()
  expect(clip(second).currentTime).toBe(before)
  // Dragging to the middle seeks there and plays on. The check asks for 45 percent of the length,
  // which leaves room for where the drag lands.
  await userEvent.dragAndDrop(bar, bar, { sourcePosition: { x: 5, y: 10 }, targetPosition: { x: width / 2, y: 10 } })
  await expect.poll(() => clip(second).paused).toBe(false)
  expect(clip(second).currentTime).toBeGreaterThan(clip(second).duration * 0.45)

  const like = of(second).getByRole('button', { name: '点赞' })
  // Works for counts from 1 to 9999; others show as a word or in a short form such as 1.2W.
  const likes = Number(like.element().textContent)
  await like.click()
  await expect.element(screen.getByText('谢谢点赞！')).toBeVisible()
  await expect.element(like).toHaveTextContent(String(likes + 1))
  expect(shown('praise/add')[0]!.data).toMatchObject({
    data: { action: 1, vid: grid[1]!._id, uid: signedIn.curUserInfo.user_id },
  })
  await like.click()
  await expect.element(like).toHaveTextContent(String(likes))
  await expect
    .poll(() => shown('praise/add').map(({ data }) => (data.data as unknown as { action: number }).action))
    .toEqual([1, -1])

  const comments = of(second).getByRole('button', { name: '评论' })
  await comments.click()
  await screen.getByRole('button', { name: '回复' }).first().click()
  const field = screen.getByRole('textbox', { name: '评论内容' })
  await field.fill('周末一起去')
  // Whoever looks at the video in between still answers the same person.
  history.back()
  await expect.element(field).not.toBeInTheDocument()
  await comments.click()
  // The draft and the person it answers outlast closing the comments, because `useComments`
  // forgets the person only when the field is empty.
  await expect.element(field).toHaveValue('周末一起去')
  await expect.element(field).toHaveAttribute('placeholder', expect.stringMatching(/^回复 \S+ :$/))
  await screen.getByRole('button', { name: '发送' }).click()
  await expect.element(screen.getByText('评论成功')).toBeVisible()
  await expect.element(screen.getByText('周末一起去')).toBeVisible()
  history.back()
  await expect.element(field).not.toBeInTheDocument()
  await expect.element(comments).toHaveTextContent('4')
  // The first step back closed only the comments; the second one leaves the feed.
  expect(currentPage.value!.entry.path).toBe(FEED)
  history.back()
  await expect.poll(() => currentPage.value!.entry.path).not.toBe(FEED)
})

test('until the clip that is about to play has come, its neighbour loads nothing but its cover', async () => {
  // A media source that is never fed keeps the first clip loading for as long as the test wants.
  const slow = new MediaSource()
  const [onItsWay, ...others] = grid
  const vdInfo = { ...onItsWay!.vdInfo, playurl: URL.createObjectURL(slow) }
  const { of, clip } = await openPlayer(FEED, { stored: { video_find_list1: [{ ...onItsWay, vdInfo }, ...others] } })
  await expect.poll(() => clip(second)?.preload).toBe('none')
  expect(clip(second).poster).toContain('/picture/')
  // Nor does it start for a moment.
  await new Promise(resolve => setTimeout(resolve, 1200))
  // 0 means that nothing of the clip has been loaded, not even its length.
  expect(clip(second).readyState).toBe(0)
  // A paused clip no longer needs the line for itself, so its neighbour may load its metadata;
  // playing again takes that back.
  await of(first).getByRole('button', { name: '暂停' }).click()
  await expect.poll(() => clip(second).preload).toBe('metadata')
  await of(first).getByRole('button', { name: '播放', exact: true }).click()
  await expect.poll(() => clip(second).preload).toBe('none')
  // Ends the first clip with a network error. As nothing more will come of it, the neighbour's
  // turn begins. This works only while the source is open, that is, once a video has taken it up.
  slow.endOfStream('network')
  await expect.poll(() => clip(second).preload).toBe('metadata')
})

test('on a phone that loads nothing of a video before it plays, the next one starts for a moment, silently', async () => {
  // Whatever the player asks for, the attribute becomes `none`. It has to be a `function`, since
  // `this` is the element being set.
  const preload = vi.spyOn(HTMLMediaElement.prototype, 'preload', 'set').mockImplementation(function (this: HTMLMediaElement) {
    this.setAttribute('preload', 'none')
  })
  const { clip } = await openPlayer(FEED)
  // After its short start the clip is ready, yet paused, muted and back at 0, so nobody notices
  // it.
  await expect.poll(() => clip(second)).toMatchObject({ readyState: 4, paused: true, muted: true, currentTime: 0 })
  preload.mockRestore()
})

test('a video is asked about once, however often it begins anew', async () => {
  const { clip, swipe, shown } = await openPlayer(FEED)
  const asked = () => shown('vState/state').map(({ data }) => (data.data as unknown as { vid: string }).vid)
  const ids = grid.map(({ _id }) => _id)
  // The next one has its counters before it is reached.
  await expect.poll(asked).toEqual(ids.slice(0, 2))
  // Pretends that the first clip begins again. The ids are compared as a whole list, so asking
  // twice for one video would fail.
  clip(first).dispatchEvent(new Event('playing'))
  swipe()
  await expect.poll(asked).toEqual(ids.slice(0, 3))
})

test('who is no longer followed since their space was open can be followed beside their videos', async () => {
  const { screen, of } = await openPlayer(FEED)
  await of(first)
    .getByRole('button', { name: /的主页$/ })
    .click()
  await screen.getByRole('button', { name: /^已(互关|关注)$/ }).click()
  // Once the change is stored, `followChange` goes out, by which the player beneath can learn of
  // it.
  await expect.element(screen.getByText('取消关注')).toBeVisible()
  back()
  await expect.element(of(first).getByRole('button', { name: '关注' })).toBeVisible()
})

test.each([
  ['wx12&path=x', 1],
  ['gh_12', 0],
])('the advert of the mini-program %s names it, and opens it where WeChat can', async (appid, times) => {
  const opened = watchOutside()
  const adapp = { name: '小满茶铺', appid, apppage: 'pages/a?id=1&b=2' }
  // The picture isn't marked 0 and there is no address, so `openAd` turns to the mini-program.
  const adInfo = { showad: 1, adimgtpye: 1, adimage: '', adapp }
  const { screen } = await openPlayer(FEED, { stored: { video_find_list1: [{ ...grid[0], adInfo }] } })
  await screen.getByRole('button', { name: '广告', exact: true }).click()
  await expect.element(screen.getByText('请在微信中打开小程序“小满茶铺”')).toBeVisible()
  expect(opened).toHaveBeenCalledTimes(times)
  if (!times) return
  const { searchParams } = new URL(String(opened.mock.calls[0]![0]))
  expect(Object.fromEntries(searchParams)).toEqual({ appid, path: 'pages/a', query: 'id=1&b=2' })
})

test('however far one swipes, three videos are in the document', async () => {
  // Every page brings the same videos under new ids, such as `2-0`, so the list never ends and no
  // id comes twice.
  const many = (pageindex: number) => grid.map((video, at) => ({ ...video, _id: `${pageindex}-${at}` }))
  const { swipe } = await openPlayer(FEED, {
    answers: {
      'cloud/show': ({ data }: { data: Record<string, unknown> }) =>
        data.action === 'play/list' ? { code: 1, data: many((data.data as { pageindex: number }).pageindex) } : undefined,
    },
  })
  const items = () => [...document.querySelectorAll<HTMLElement>('.swipe-item')]
  // Keeps hold of elements that have left the document, which a later query could no longer find.
  const videos = new Set<HTMLVideoElement>()
  for (let at = 1; at <= 30; at++) {
    const top = `${at * 100}cqh`
    // The next page may still be on its way.
    await expect.poll(() => items().length).toBe(at === 1 ? 2 : 3)
    swipe()
    // The one item that isn't inert is the video on the screen. Its place follows from its number:
    // after the third swipe it lies at 300cqh.
    await expect.poll(() => items().find(item => !item.inert)?.style.top).toBe(top)
    expect(items().length).toBeLessThanOrEqual(3)
    for (const video of document.querySelectorAll('video')) videos.add(video)
  }
  // Those that left hold no clip.
  expect([...videos].filter(video => !video.isConnected && video.networkState !== video.NETWORK_EMPTY)).toEqual([])
})

test('a like that could not be stored is taken back, also after a swipe', async () => {
  let refuse = () => {}
  // The answer is held back until `refuse` is called, so the swipe falls between the tap and the
  // refusal.
  const refusal = new Promise<object>(resolve => (refuse = () => resolve({ code: 0, msg: '' })))
  const { screen, of, swipe } = await openPlayer(FEED, {
    answers: {
      'cloud/show': ({ data }: { data: Record<string, unknown> }) => (data.action === 'praise/add' ? refusal : undefined),
    },
  })
  const like = of(first).getByRole('button', { name: '点赞' })
  await expect.element(like).toBeVisible()
  const likes = like.element().textContent.trim()
  await like.click()
  await expect.element(like).toHaveAttribute('aria-pressed', 'true')
  swipe()
  refuse()
  await expect.element(screen.getByText('点赞失败')).toBeVisible()
  swipe(-1)
  await expect.element(like).toHaveAttribute('aria-pressed', 'false')
  // The count is compared as the text that stood there before, so it doesn't matter how it is
  // written.
  await expect.element(like).toHaveTextContent(likes)
})

test.each(['点赞', '拜师'])('a guest watches, is led to the login by "%s", and gets back from there', async name => {
  // Empty values replace those of `signedIn`, which makes the user a guest.
  const { of, shown } = await openPlayer('', { stored: { curUserInfo: {}, token: '', user_id: '' } })
  open(FEED)
  await of(first).getByRole('button', { name }).click()
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/login/openlogin')
  expect(shown('praise/add')).toEqual([])
  history.back()
  await expect.poll(() => currentPage.value!.entry.path).toBe(FEED)
})

test('the tapped video of a stored list comes first, the others keep their order', async () => {
  // An older app has kept them without what it didn't know of.
  const dataList = grid.map(video => ({ ...video, adInfo: undefined }))
  const { clip, swipe } = await openPlayer('pages/vdplay/memberplay?index=2', { stored: { dataList } })
  const titles = grid.map(({ vdInfo }) => vdInfo.vdtitle)
  // Index 2 is taken to the front and the rest follow as stored: 2, 0, 1, 3.
  for (const at of [2, 0, 1, 3]) {
    await expect.poll(() => clip(titles[at]!)?.paused).toBe(false)
    // No finger is as fast as to swipe before the next video has been laid out.
    await new Promise(resolve => requestAnimationFrame(() => requestAnimationFrame(resolve)))
    swipe()
  }
})

test('the video that was just published is not followed by itself as the newest of all', async () => {
  // The only stored video is also the first of the newest ones. The second title can come next
  // only if that repetition is left out.
  const { clip } = await openPlayer('pages/vdplay/vdlistapp', { stored: { dataList: grid.slice(0, 1) } })
  await expect.poll(() => !!clip(second)).toBe(true)
})

test('a page that did not come at the end of the list is asked for again', async () => {
  let isOnline = false
  const { screen, clip } = await openPlayer('pages/vdplay/vdlistapp', {
    stored: { dataList: grid.slice(0, 1) },
    answers: {
      'cloud/show': ({ data }: { data: Record<string, unknown> }) =>
        data.action === 'play/list' && !isOnline ? Promise.reject(new TypeError()) : undefined,
    },
  })
  const again = screen.getByRole('button', { name: '加载失败，点击重试' })
  await expect.element(again).toBeVisible()
  isOnline = true
  await again.click()
  await expect.poll(() => !!clip(second)).toBe(true)
})

// From 10,000 on, counts are given in units of ten thousand: 12,345 is 1.2345 of them and shows as
// 1.2W, while 10,000 shows as 1W without a decimal. With no likes the name of the button stands
// there instead.
test.each([
  [undefined, '点赞'],
  [0, '点赞'],
  [9999, '9999'],
  [10_000, '1W'],
  [12_345, '1.2W'],
  [150_000, '15W'],
])('%j likes show as %s', (count, label) => expect(countLabel(count, '点赞')).toBe(label))
