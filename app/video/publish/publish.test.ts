import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { open } from '../../../host/navigate'
import { arrive } from '../../../test/arrive'
import { lost, openApp, signedIn, type Start } from '../../../test/openApp'
import { signIn } from '../../../test/signIn'
import { queryCloud } from '../../shell/cloud/cloud'
import type { Video } from '../../shell/cloud/videos'
// Their code is there before a test waits for it.
import '@lucide/vue'
import 'vue/server-renderer'
import './PublishPage.vue'
import '../feed/FeedPage.vue'
import { linksIn } from './shareLink'

const FEED = 'pages/vdplay/indexapp'
const PUBLISH = 'pages/vdplay/add-release'
const PLAYER = 'pages/vdplay/vdlistapp'

/**
 * The same bytes serve as the album's file and as the answer for "clip.webm", so `clip.size` is
 * the size to expect in both cases.
 */
const clip = await (await fetch('/clip.webm')).blob()

let size = clip.size
/** What the user picks in the phone's album. */
vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
  // A FileList can't be constructed, but a DataTransfer gives one.
  const picked = new DataTransfer()
  picked.items.add(new File([clip], '湖边.webm', { type: 'video/webm' }))
  this.files = picked.files
  // An own property hides the getter of File, so a small clip can claim any size. The value is
  // read at the moment of picking.
  Object.defineProperty(this.files[0], 'size', { value: size })
  this.dispatchEvent(new Event('change'))
})

async function openPage(path: string, start?: Start) {
  // A test that gives `stored` replaces the signed-in user altogether; the guest and the reopened
  // draft rely on that.
  const app = await openApp(path, { stored: signedIn, ...start })
  const tap = (name: string) => app.screen.getByRole('button', { name, exact: true }).last().click()
  // Locators look for their element only when used, so `text` can be handed out while the feed is
  // open and the publish page doesn't exist yet.
  return {
    ...app,
    tap,
    text: app.screen.getByPlaceholder('请输入作品描述'),
    /** The cover has been taken. */
    hasCover: () => expect.element(app.screen.getByAltText('封面')).toBeVisible(),
    /** Records of videos that the cloud got. */
    saved: () => app.sentTo('cloud/addvdInfo').map(({ data }) => data as Record<string, unknown>),
  }
}

/**
 * Returns only once the cover is there, so tests that tap publish next don't race against the
 * first extraction.
 */
async function pick({ tap, screen, hasCover }: Awaited<ReturnType<typeof openPage>>) {
  await tap('更多')
  await screen.getByText('发布视频').click()
  await arrive(PUBLISH, { from: 'album' })
  await hasCover()
}
async function pickInFeed(start?: Start) {
  const app = await openPage(FEED, start)
  await pick(app)
  return app
}

test('a video of the album gets a cover, words, skills and goods, and is then the first of the feed', async () => {
  const { screen, tap, text, saved } = await pickInFeed()
  // Both text and skills are empty here; the skills are checked first, so theirs is the message.
  await tap('发布')
  await expect.element(screen.getByText('技能不能为空')).toBeVisible()

  const ruler = screen.getByRole('slider', { name: '封面时间' })
  // This ruler has 10 pixels a second. 125 lies beyond the clip and puts it back to 0, from where
  // 25 means 2.5 seconds, shown as 3. Waiting for the 0 keeps the second scroll from starting at
  // 125.
  ruler.element().scrollBy({ left: 125 })
  await expect.element(screen.getByText('超出视频长度')).toBeVisible()
  await expect.element(screen.getByText('0 ″')).toBeVisible()
  ruler.element().scrollBy({ left: 25 })
  await expect.element(screen.getByText('3 ″')).toBeVisible()
  await tap('选择封面')
  await expect.element(screen.getByText('3 s')).toBeVisible()
  // The cover page's ruler has 50 pixels a second, so 3 seconds stand at 150. It has to have got
  // there before it is moved by -50, which gives 100, or 2 seconds.
  await expect.poll(() => ruler.last().element().scrollLeft).toBe(150)
  ruler.last().element().scrollBy({ left: -50 })
  await expect.element(screen.getByText('2 s')).toBeVisible()
  await tap('确定')
  await expect.element(screen.getByText('2 ″')).toBeVisible()
  // Back on the first ruler the same 2 seconds are 20 pixels.
  await expect.poll(() => ruler.element().scrollLeft).toBe(20)

  await text.fill('湖边的日落')
  await tap('#主题')
  await tap('#探店')
  await tap('@朋友')
  await tap('周野')
  // Each inserted word brings a space before and after it, hence the two spaces in the middle.
  await expect.element(text).toHaveValue('湖边的日落 #探店  @周野 ')
  await tap('&技能')
  await tap('摄影')
  await tap('确定')
  await expect.element(screen.getByText('&摄影')).toBeVisible()
  await screen.getByText('添加商品').click()
  // The spaces in the search don't count: the mug is found as if they weren't there.
  await screen.getByPlaceholder('输入商品名称或ID').fill(' 马克 杯')
  await userEvent.keyboard('{Enter}')
  await expect.element(screen.getByText('明前龙井 礼盒')).not.toBeInTheDocument()
  await screen.getByRole('button', { name: /陶瓷马克杯/ }).click()
  // This removes the search word, not the mug: the tea can be seen again, and two goods are
  // counted afterwards.
  await tap('移除马克杯')
  await screen.getByRole('button', { name: /明前龙井 礼盒/ }).click()
  await tap('完成')
  await expect.element(screen.getByText('已选 2 件')).toBeVisible()

  await tap('发布')
  await arrive(PLAYER, { title: '我的发布' })
  await expect.element(screen.getByRole('region', { name: /湖边的日落/ }).first()).toBeInViewport()
  // The array has to match in length, so this also proves that a single record was sent. `edit` is
  // 0 for a published video and 1 for a draft; the goods keep the order in which they were chosen.
  expect(saved()).toMatchObject([
    {
      edit: 0,
      zcfw: 2,
      skill: ['摄影'],
      userInfo: { Uid: signedIn.curUserInfo.user_id, nickname: signedIn.curUserInfo.nickName },
      vdInfo: { position: 2, size: clip.size, vdmode: 'sp', goods: [expect.any(String), '6010'], location: { type: 'gcj02' } },
    },
  ])

  open(FEED)
  const own = screen.getByRole('region', { name: /湖边的日落/ }).last()
  await expect.element(own).toBeInViewport()
  await expect.element(own.getByRole('button', { name: '拜师' })).toBeDisabled()
})

test('a cover from late in a long video stays as it was chosen', async () => {
  const { screen } = await openPage('pages/vdplay/add-cover?time=120')
  // 120 seconds at 50 pixels each. A browser cuts a scroll position off at the end of the content,
  // so the ruler must be wide enough before it is set.
  await expect.poll(() => screen.getByRole('slider').element().scrollLeft).toBe(6000)
  await expect.element(screen.getByText('120 s')).toBeVisible()
})

test('a video that is published while its new cover is being taken gets that one', async () => {
  const steps: string[] = []
  // `void` turns the result of `push` into undefined, so the upload is noted and still answered as
  // usual.
  const { screen, tap, text } = await pickInFeed({
    answers: { 'cloud/file': ({ data }) => void steps.push(data.file!) },
  })
  await text.fill('湖边的日落')
  await tap('&技能')
  await tap('摄影')
  await tap('确定')
  const { toBlob } = HTMLCanvasElement.prototype
  // Replaced only after the first cover was taken; from here each extraction takes at least half a
  // second, long enough to tap publish meanwhile.
  const slow = vi.spyOn(HTMLCanvasElement.prototype, 'toBlob').mockImplementation(function (this: HTMLCanvasElement, ...args) {
    setTimeout(() => {
      steps.push('taken')
      toBlob.apply(this, args)
    }, 500)
  })
  const ruler = screen.getByRole('slider', { name: '封面时间' }).element()
  // The scroll happens between touchstart and touchend, as with a finger that stays on the ruler.
  // Resting on a second for 300 ms must not start the extraction; letting go does.
  ruler.dispatchEvent(new Event('touchstart'))
  ruler.scrollBy({ left: 20 })
  await expect.element(screen.getByText('2 ″')).toBeVisible()
  // The finger may go on to another second.
  await new Promise(done => setTimeout(done, 300))
  await expect.element(screen.getByText('封面提取')).not.toBeVisible()
  ruler.dispatchEvent(new Event('touchend'))
  await tap('发布')
  await arrive(PLAYER)
  slow.mockRestore()
  // The single "taken" before "cover.jpg" shows that the upload waited for the new cover and that
  // the old one was never sent.
  expect(steps).toEqual(['taken', 'cover.jpg', '湖边.webm'])
})

test('a tap beside a further list of rights leads back to the first, another one out', async () => {
  const { screen } = await openPage(PUBLISH)
  await screen.getByText('展示权限').click()
  await screen.getByText('部分可见').click()
  const beside = document.querySelector<HTMLElement>('.van-overlay')!
  beside.click()
  const everybody = screen.getByRole('button', { name: '公开' })
  await expect.element(everybody).toBeVisible()
  // Each try clicks before it looks, so the poll goes on until the sheet has closed. `query` gives
  // null for a missing element where `element` would throw.
  await expect.poll(() => (beside.click(), everybody.query())).toBeNull()
})

test('what could not be sent goes at the second try, without what had arrived', async () => {
  let isBroken = true
  // The cover gets through and the video fails, so the two files end the first try in different
  // states.
  const app = await pickInFeed({
    answers: {
      'cloud/file': ({ data }) => (isBroken && data.file !== 'cover.jpg' ? { code: 0, msg: '', data: null } : undefined),
    },
  })
  const { screen, tap, text, sentTo, saved } = app
  await text.fill('湖边的日落')
  await tap('&技能')
  await tap('美食探店')
  await tap('确定')
  await tap('发布')
  await expect.element(screen.getByText('上传失败，请重试')).toBeVisible()
  await expect.element(text).toHaveValue('湖边的日落')
  expect(saved()).toEqual([])

  isBroken = false
  await tap('发布')
  await arrive(PLAYER)
  // The cover appears once and the video twice: what had arrived is remembered between tries.
  expect(sentTo('cloud/file').map(({ data }) => data.file)).toEqual(['cover.jpg', '湖边.webm', '湖边.webm'])
})

test('a video that was published though the answer was lost is not published again', async () => {
  // The record's request fails as a broken connection does, yet a search by `vdInfo.playurl` finds
  // the video. The other searches of the same collection go through as usual.
  const { tap, text, screen, saved } = await pickInFeed({
    answers: {
      'cloud/addvdInfo': () => Promise.reject(new TypeError()),
      'cloud/collection/qx_vdList': ({ data }: { data: Record<string, unknown> }) =>
        'vdInfo.playurl' in (data.where as object) ? { code: 1, msg: '', data: [{ _id: 'published' }] } : undefined,
    },
  })
  await text.fill('湖边的日落')
  await tap('&技能')
  await tap('美食探店')
  await tap('确定')
  await tap('发布')
  await expect.element(screen.getByText('保存失败')).toBeVisible()
  await tap('发布')
  await arrive(PLAYER)
  // Requests are counted whatever became of their answers, so 1 means that the second tap sent no
  // further record.
  expect(saved()).toHaveLength(1)
})

test('who has to sign in again while publishing goes on with what had arrived', async () => {
  let hasEnded = true
  const { screen, tap, text, sentTo } = await pickInFeed({
    answers: { 'cloud/addvdInfo': () => (hasEnded ? { code: -1, msg: '登录失效' } : undefined) },
  })
  await text.fill('湖边的日落')
  await tap('&技能')
  await tap('美食探店')
  await tap('确定')
  await tap('发布')
  await expect.element(screen.getByText('登录失效')).toBeVisible()
  hasEnded = false
  await signIn(screen)
  await arrive(PUBLISH)
  await tap('发布')
  await arrive(PLAYER)
  // One cover and one video: signing in again didn't discard the uploads of the first try.
  expect(sentTo('cloud/file')).toHaveLength(2)
})

test('a video that arrives while the user is asked whether to leave is not published before they have said', async () => {
  // Holds the video's upload open until the test calls `arrives`, so that it can end exactly while
  // the question is on the screen.
  let arrives = () => {}
  const arrived = new Promise<void>(resolve => (arrives = resolve))
  const { screen, tap, text, sentTo, saved } = await pickInFeed({
    answers: { 'cloud/file': ({ data }) => (data.file === 'cover.jpg' ? undefined : arrived.then(() => undefined)) },
  })
  await text.fill('湖边的日落')
  await tap('&技能')
  await tap('美食探店')
  await tap('确定')
  await tap('发布')
  // The second request is the video's. Going back before it is under way would not test an
  // unfinished upload.
  await expect.poll(() => sentTo('cloud/file')).toHaveLength(2)
  history.back()
  await expect.element(screen.getByText('视频还在上传，确定离开吗？')).toBeVisible()
  arrives()
  await expect.element(screen.getByText('100%')).toBeVisible()
  await tap('离开')
  await arrive(FEED)
  expect(saved()).toEqual([])
})

test('a video above the limit is not sent', async () => {
  // One byte more than 100 × 1024 × 1024. It is set before picking, when the size is read, and put
  // back at once for the tests that follow.
  size = 104_857_601
  const { screen, tap, text, sentTo } = await pickInFeed()
  size = clip.size
  await text.fill('湖边的日落')
  await tap('&技能')
  await tap('美食探店')
  await tap('确定')
  await tap('发布')
  await expect.element(screen.getByText('视频不能超过100M')).toBeVisible()
  // Not even the cover is sent, so the size is checked before any upload.
  expect(sentTo('cloud/file')).toEqual([])
})

test('goods that were chosen before stay chosen when nothing can be read of them, and their server gets no login', async () => {
  const { screen, sentTo } = await openPage('pages/vdplay/add-release-goods?goods=6010,6011', {
    answers: { 'buyer/distribution/goods/findByIds': () => new Response(null, { status: 500 }) },
  })
  await screen.getByRole('button', { name: /陈皮白茶饼/ }).click()
  // Two from the address and the one just ticked, though the request for the first two failed.
  await expect.element(screen.getByText('已选 (3)')).toBeVisible()
  const [{ data, headers }] = sentTo('buyer/distribution/goods/findByIds') as [ReturnType<typeof sentTo>[number]]
  expect(JSON.stringify([data, ...headers])).not.toContain(signedIn.token)
})

test('goods that are ticked and taken back before the earlier ones are known stay so', async () => {
  // Holds back the details of the earlier goods until both taps are done; resolving with undefined
  // then lets the usual answer through.
  let tell = () => {}
  const told = new Promise<undefined>(resolve => (tell = () => resolve(undefined)))
  const { screen } = await openPage('pages/vdplay/add-release-goods?goods=6010,6011', {
    answers: { 'buyer/distribution/goods/findByIds': () => told },
  })
  const goods = (name: RegExp) => screen.getByRole('button', { name })
  await goods(/陈皮白茶饼/).click()
  // The tea box is 6010, one of the two in the address, so this tap takes it back. The late answer
  // must neither restore it nor drop the newly ticked one: 6011 and the new one remain.
  await goods(/明前龙井 礼盒/).click()
  tell()
  const shown = async () => {
    await goods(/^已选/).click()
    return goods(/ID:/)
      .all()
      .map(row => row.element().textContent)
  }
  await expect.poll(shown).toEqual([expect.stringContaining('罐装'), expect.stringContaining('陈皮白茶饼')])
})

test('a guest who would rather not sign in gets back to the feed', async () => {
  const { screen } = await openPage(FEED, { stored: { identity: '达人' } })
  await screen.getByRole('button', { name: '更多', exact: true }).click()
  await screen.getByText('更多发布方式').click()
  await arrive('pages/login/openlogin')
  // Back from the login has to reach the feed, not a page that sends the guest to the login again.
  history.back()
  await arrive(FEED)
})

test('a draft is found again when the app was closed', async () => {
  const { text } = await pickInFeed()
  await text.fill('湖边的日落')
  // Drops the "#/" and keeps the path with its query, so the app can be opened at the same address
  // again.
  const address = location.hash.slice(2)
  const draftOf = () => Object.entries(localStorage).find(([key]) => key.endsWith('湖边.webm'))
  await expect.poll(draftOf).toEqual([expect.anything(), expect.stringContaining('湖边的日落')])
  const [key, draft] = draftOf()!

  // The key is handed over without its "zubo:" prefix. The new start is given just the user and
  // this draft, so the text can only come from there.
  const again = await openPage(address, { stored: { ...signedIn, [key.replace('zubo:', '')]: draft } })
  await again.hasCover()
  await expect.element(again.text).toHaveValue('湖边的日落')
})

test('a draft leaves the drafts when its video is picked again and published', async () => {
  const app = await pickInFeed()
  await app.text.fill('湖边的日落')
  await app.tap('&技能')
  await app.tap('摄影')
  await app.tap('确定')
  await app.tap('存草稿')
  await arrive(PLAYER)
  await expect.element(app.screen.getByRole('button', { name: '继续编辑' }).first()).toBeVisible()
  const kept = async () => {
    const found = await queryCloud<{ edit: number }>('qx_vdList', { where: { 'vdInfo.vdtitle': '湖边的日落' } })
    return found?.map(({ edit }) => edit)
  }
  expect(await kept()).toEqual([1])
  history.back()
  await arrive(FEED)
  await pick(app)
  // Nothing is filled in after the second picking: text and skills come from the draft, or
  // publishing would be refused.
  await app.tap('发布')
  await arrive(PLAYER)
  // A single 0 means that the published record is there and the draft of the same title is gone.
  await expect.poll(kept).toEqual([0])
})

// The last column is how many of the two drafts remain. In the second row the outer code reports
// success and the inner one a failure, so a removal counts only if both are good.
test.each([
  ['and leaves the drafts', undefined, 1],
  ['and its author hears that it may be left', { code: 1, data: { code: 0, msg: '系统繁忙' } }, 2],
])('a draft of another phone is finished from where it plays, %s', async (_, removal, left) => {
  const { screen, tap, text, saved } = await openPage('pages/vdplay/my', {
    answers: { 'clip.webm': () => new Response(clip), 'cloud/userdbset': removal },
  })
  await screen.getByRole('tab', { name: '草稿 2' }).click()
  await screen.getByRole('button', { name: /直播间灯光/ }).click()
  await screen.getByRole('button', { name: '继续编辑' }).first().click()
  await expect.element(text).toHaveValue(expect.stringContaining('直播间灯光'))
  await tap('发布')
  await arrive(PLAYER)
  expect(saved()).toMatchObject([{ edit: 0, zcfw: 2, skill: [expect.any(String)], vdInfo: { size: clip.size } }])
  const drafts = () => queryCloud('qx_vdList', { where: { edit: 1 } })
  await expect.poll(drafts).toHaveLength(left)
  if (left > 1) await expect.element(screen.getByText(/^旧草稿可能还在/)).toBeVisible()
})

test('an episode is published from a copied link; going back leads to its page again', async () => {
  // With the clipboard refused, the link has to be pasted into the field by hand.
  vi.spyOn(navigator.clipboard, 'readText').mockRejectedValue(new DOMException('', 'NotAllowedError'))
  // `shift` hands these out in order: the first save is answered, the second loses its answer, and
  // from the third on the empty array gives undefined again.
  const losses = [undefined, lost]
  const { screen, tap, saved, sentTo } = await openPage('pages/vdplay/add-new', {
    answers: { 'clip.webm': () => new Response(clip), 'cloud/addvdInfo': () => losses.shift() },
  })
  await tap('短剧')
  await tap('解析')
  await screen.getByPlaceholder('长按粘贴到这里').fill('3.28 复制打开抖音，看看 https://v.douyin.com/iRNBho6u/ 湖边的日落')
  await tap('确认')
  await expect.element(screen.getByPlaceholder('请输入作品简介')).toHaveValue(expect.stringContaining('湖边的日落'))
  await tap('存草稿')
  await arrive(PLAYER)
  await tap('继续编辑')
  await arrive('pages/vdplay/add-release-tv', { from: 'draft' })
  history.back()
  await arrive('pages/vdplay/add-release-tv', { from: 'analyze' })
  await tap('选集')
  await tap('第 12 集')
  await expect.element(screen.getByText('第 12 集').first()).toBeVisible()
  await tap('存草稿')
  await expect.element(screen.getByText('保存失败')).toBeVisible()
  // What the cloud has of it all the same isn't what the user wants by now.
  await tap('选集')
  await tap('第 13 集')
  await expect.element(screen.getByText('第 13 集').first()).toBeVisible()
  await tap('存草稿')
  await arrive(PLAYER)
  const kept = () => queryCloud<Video>('qx_vdList', { where: { 'vdInfo.VID': '7310086421' } })
  // Episode 12 may have been stored although its answer was lost. A retry with changed content
  // therefore has to save again and leave 13 as the only record, unlike an unchanged retry.
  await expect.poll(async () => (await kept())?.map(({ vdInfo }) => vdInfo.episode)).toEqual([13])
  expect(saved()).toMatchObject([
    { edit: 1 },
    { edit: 1, vdInfo: { episode: 12 } },
    { edit: 1, zcfw: 1, vdInfo: { vdurl: 'https://v.douyin.com/iRNBho6u/', episode: 13, VID: '7310086421', size: clip.size } },
  ])
  expect(saved()[0]).not.toHaveProperty('skill')
  // Three saves, but one cover and one video uploaded.
  expect(sentTo('cloud/file').map(({ data }) => data.file)).toEqual([expect.stringMatching(/\.svg$/), 'clip.webm'])
  history.back()
  await arrive('pages/vdplay/add-release-tv')
  await tap('发布')
  await arrive(PLAYER)
  // The drafts are gone.
  await expect.poll(async () => (await kept())?.map(({ edit }) => edit)).toEqual([0])
})

// Links end at a Chinese full stop or before a closing dot, while dots inside them stay. Several
// are joined by a comma, and a text without links gives an empty string.
test.each([
  ['看看 https://v.douyin.com/iRNBho6u/ 湖边', 'https://v.douyin.com/iRNBho6u/'],
  ['https://v.kuaishou.com/a。http://b.cn/c?d=1.', 'https://v.kuaishou.com/a,http://b.cn/c?d=1'],
  ['湖边的日落', ''],
])('the links in "%s" are "%s"', (text, links) => expect(linksIn(text)).toBe(links))
