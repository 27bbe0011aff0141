/*
 * These tests drive the pages under `pages/live/` in a real browser: entering a streamer's room,
 * managing one's own cards, adding a card and handing in somebody else's room. Each starts the app
 * on one page, acts on it by role, label or text, and checks what the screen says, what `sentTo`
 * holds for a route, or both. Answers given by a test take the place of the simulated back end's
 * for that route, and a function that returns undefined leaves the answer to it. Clock, navigation
 * and events are the app's own, so a test can let a review pass or change page by hand.
 */
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { DAY, delays, pass } from '../../../backend/world/clock'
import { open as openPage } from '../../../host/navigate'
import { said } from '../../../host/say'
import { sim } from '../../../host/signIn'
import { currentPage } from '../../../host/stack'
import { lost, openApp, signedIn, unreadAfter, type Start } from '../../../test/openApp'
import { watchOutside } from '../../../test/outside'
import { globalEvents } from '../../shell/buses'

/**
 * `start` is spread last, so a test can replace the signed-in storage as well as add answers.
 */
const open = (path: string, start: Start = {}) => openApp(`pages/live/${path}`, { stored: signedIn, ...start })
// `enter` leaves its spy on `window.open` in place; without this it would carry over into the next
// test.
afterEach(() => vi.restoreAllMocks())
/**
 * A function rather than a value, so that it can be polled while the app moves from page to page.
 */
const path = () => currentPage.value!.entry.path

const room = {
  id: 9,
  account: '小鱼探店',
  platform: 'douyin',
  platform_id: 'a1b2c',
  fans: 1000,
  kouling: '7.99 复制打开抖音',
  online_status: 1,
  live_address: 'snssdk1128://lynxview?surl=9',
}
/**
 * `special` is laid over `room`, so a case names just the fields that differ. The list holds this
 * one room, which keeps the button in `enter` unambiguous.
 */
const listing = (special: object) => ({
  'user.card/getLiveList': { code: 1, data: { banner: [], list: { data: [{ ...room, ...special }] } } },
})
/** The first question that comes up is confirmed. */
async function enter(list: 'index' | 'livebroadcast', special: object) {
  // The spy is set before the app opens and returns null, so no real window comes up and the calls
  // can be read afterwards.
  const opened = vi.spyOn(window, 'open').mockReturnValue(null)
  const { screen, sentTo } = await open(list, { answers: listing(special) })
  // The label depends on whether the case names `online_status` at all, not on its value. That
  // works because each case that names it sets 0; one that passed 1 would look for the wrong
  // button.
  await screen.getByRole('button', { name: 'online_status' in special ? '直播结束' : '进入直播' }).click()
  return { opened, screen, sentTo }
}

test.each<[string, 'index' | 'livebroadcast', object, string]>([
  ['on air, from the directory', 'index', {}, '分享口令已复制，请手动打开抖音进入直播间。'],
  ['on air but not ready, from the directory', 'index', { live_address: '' }, '主播未准备好'],
  [
    'off air without a name, from the directory',
    'index',
    { online_status: 0, account: '' },
    '分享口令已复制，请手动打开抖音进入直播间。',
  ],
  ['on air but not ready, from the list of Douyin', 'livebroadcast', { live_address: '' }, '主播未准备好'],
])('who enters a room %s reads what to do', async (_, list, special, message) => {
  const { opened, screen, sentTo } = await enter(list, special)
  // The directory asks before it acts, and the message below follows the confirmation. The list of
  // Douyin gets to its message without a question.
  if (list === 'index') await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText(message)).toBeVisible()
  // The tap is logged even if the room turns out not to be ready. Sent values are compared as
  // text: the id 9 arrives as '9'.
  expect(sentTo('user.card/addClickData')[0]!.data.id).toBe('9')
  // This would pass trivially if checked too early, so it stands after the message, which shows
  // that the tap has been dealt with.
  expect(opened).not.toHaveBeenCalled()
})

test.each<[string, 'index' | 'livebroadcast', object, string]>([
  ['on air, from the list of Douyin', 'livebroadcast', {}, room.live_address],
  ['off air', 'index', { online_status: 0 }, `${location.origin}/douyin/streamer?id=9`],
])('a room %s opens outside', async (_, list, special, address) => {
  const { opened } = await enter(list, special)
  // Polled because the window opens some time after the tap. Comparing the whole list of calls
  // also proves that only one was opened.
  await expect.poll(() => opened.mock.calls.map(([address]) => address)).toEqual([address])
})

test('a search counts once it is sent off; a room without a share code is not said to be copied', async () => {
  const { screen, sentTo } = await open('index', { answers: listing({ kouling: '' }) })
  const search = screen.getByRole('searchbox')
  const sent = () => sentTo('user.card/getLiveList').map(({ data }) => [data.keyword, data.sort])
  // Filled in but not sent off, so the request that the sorting causes must still carry an empty
  // keyword.
  await search.fill('小鱼')
  await screen.getByRole('button', { name: '人气榜' }).click()
  await screen.getByRole('button', { name: '人气榜升序' }).click()
  // Two taps add a single request: the page asks with sort '0' when it opens and with '1' after
  // the choice.
  await expect.poll(sent).toEqual([
    ['', '0'],
    ['', '1'],
  ])
  // Enter sends the keyword and keeps the chosen order, which gives ['小鱼', '1'].
  await userEvent.type(search, '{Enter}')
  await expect.poll(() => sent().at(-1)).toEqual(['小鱼', '1'])
  await screen.getByRole('button', { name: '进入直播' }).click()
  await expect.element(screen.getByText('暂无可用内容')).toBeVisible()
  openPage('pages/live/liveCard')
  history.back()
  // The four are the opening, the sorting, the search and the return from the other page, which
  // reads the list again.
  await expect.poll(sent).toHaveLength(4)
})

test('a streamer deletes several cards at a time; one that stays is told of, one whose answer was lost is gone', async () => {
  // `pop` takes from the end: card 602 is refused in the first round and has its answer lost in
  // the second.
  const answersTo602 = [lost, { code: 0, msg: '名片正在直播' }]
  const { screen, sentTo } = await open('liveCard', {
    answers: { 'user.Card/delCard': ({ data }) => (data.id === '602' ? answersTo602.pop() : undefined) },
  })
  const remove = screen.getByRole('button', { name: '删除' })
  await expect.element(screen.getByText('小满的厨房')).toBeVisible()
  await remove.click()
  // The first tap lets cards be chosen; the second, with none chosen, gets the request to choose
  // some.
  await remove.click()
  await expect.element(screen.getByText('请先选择需要删除的名片')).toBeVisible()
  // Expects that cards can already be chosen, so 删除 must have been tapped once before it is
  // called.
  const removeAll = async () => {
    await screen.getByRole('checkbox', { name: '全选' }).click()
    await remove.click()
    await screen.getByRole('button', { name: '确定' }).click()
  }
  await removeAll()
  await expect.element(screen.getByText('删除失败')).toBeVisible()
  await expect.element(screen.getByText('小满爱探店')).not.toBeInTheDocument()
  await expect.element(screen.getByText('小满的厨房')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '添加主播名片' })).toBeVisible()
  // Cards are deleted with one request each. Three cards make three requests, so the refused one
  // was not tried again by itself.
  expect(sentTo('user.Card/delCard')).toHaveLength(3)

  // The default card is gone: the approved one that stays takes its place.
  openPage('pages/live/toLive', { formPage: 'liveCard' })
  await screen.getByRole('switch', { name: '主播状态' }).click()
  await expect.element(screen.getByText('已开播')).toBeVisible()

  // The switch leads back.
  await remove.click()
  // This time the answer for 602 is lost, and the page still has to report success.
  await removeAll()
  await expect.element(screen.getByText('删除成功')).toBeVisible()
})

test('cards that were deleted are gone while the others are read anew', async () => {
  const { screen } = await open('liveCard', { answers: unreadAfter('user.Card/delCard', 'user.Card/getList') })
  const remove = screen.getByRole('button', { name: '删除' })
  await remove.click()
  await screen.getByRole('checkbox', { name: '全选' }).click()
  await remove.click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('删除成功')).toBeVisible()
  // The message alone would not do: the card must also have left the list that the page holds.
  await expect.element(screen.getByText('小满的厨房')).not.toBeInTheDocument()
})

test('a card goes on air once it is approved, and follows other pages', async () => {
  const { screen, sentTo } = await open('liveCard')
  const switches = screen.getByRole('switch')
  await switches.nth(2).click()
  await expect.element(screen.getByText('请通过审核后在尝试')).toBeVisible()
  // The page turns the tap down by itself, so nothing may have reached the back end.
  expect(sentTo('user.Card/toggleLive')).toEqual([])
  await switches.nth(1).click()
  await expect.element(screen.getByText('已开播')).toBeVisible()
  await expect.element(switches.nth(1)).toBeChecked()
  // Other pages announce a change on this bus. The event's name has to be spelled just as the page
  // listens for it, and the card is found although the id comes as text.
  globalEvents.emit('setCardSatatus', { id: '602', status: 0 })
  await expect.element(switches.nth(1)).not.toBeChecked()
})

test('gold coins are bought and logged', async () => {
  const { screen } = await open('liveCard')
  // Exact, because 充值 is also part of 立即充值 and 充值记录.
  const tap = (name: string) => screen.getByRole('button', { name, exact: true }).click()
  await expect.element(screen.getByText('3260', { exact: true })).toBeVisible()
  await tap('充值')
  await tap('立即充值')
  await expect.element(screen.getByText('请选择充值金额')).toBeVisible()
  await screen.getByRole('button', { name: '3000金币' }).click()
  await tap('立即充值')
  await screen.getByLabelText('支付密码').fill('258036')
  // 3260 coins and the 3000 bought make 6260, shown without reopening the page.
  await expect.element(screen.getByText('6260', { exact: true })).toBeVisible()
  await expect.element(screen.getByText('金币低于1000将会停播')).not.toBeInTheDocument()
  await tap('充值记录')
  // Looking at the second match means that a single +3000 in the log is not enough.
  await expect.element(screen.getByText('+3000').nth(1)).toBeVisible()
})

test('a new card has its name from Douyin and waits for its review', async () => {
  // Hides the imported `lost`. The only entry is used up by the first request for tags, so the
  // retry below gets the usual answer.
  const lost = [new Response('', { status: 502 })]
  const { screen, sentTo } = await open('liveCard', { answers: { 'user.Card/getTags': () => lost.pop() } })
  const tap = (name: string) => screen.getByRole('button', { name, exact: true }).click()
  await tap('添加主播名片')
  await tap('授权获取昵称和头像')
  await screen.getByText('拒绝').click()
  await expect.element(screen.getByText('抖音授权失败')).toBeVisible()
  // A refusal in Douyin must end there, without asking the back end for a name.
  expect(sentTo('user.UserDouyin/getDyUserInfo')).toEqual([])
  await tap('授权获取昵称和头像')
  await screen.getByText('允许', { exact: true }).click()
  await expect.element(screen.getByPlaceholder('请授权获取')).toHaveValue('林小满的抖音')

  await screen.getByPlaceholder('请输入抖音号').fill('linlin88')
  await screen.getByPlaceholder('请输入抖音名粉丝数量').fill('12000')
  await screen.getByPlaceholder('请输入分享口令').fill('7.99 复制打开抖音')
  // Both choices are confirmed as they stand when they open.
  for (const option of ['请选择您的性别', '请选择平台团购等级']) {
    await screen.getByRole('button', { name: option }).click()
    await tap('确定')
  }
  await screen.getByText('请选择达人标签').click()
  await tap('点击重试')
  for (const tag of ['美食', '探店', '旅行']) await screen.getByRole('checkbox', { name: tag }).click()
  await tap('确定添加')
  await expect.element(screen.getByText('添加成功，请等待审核')).toBeVisible()
  await expect.element(screen.getByRole('heading', { name: '林小满的抖音' })).toBeVisible()
  // It is approved while the page stands open.
  pass(delays.review)
  await screen.getByRole('switch').first().click()
  await expect.element(screen.getByText('已开播')).toBeVisible()
  // Tags travel as one text, joined with commas in the order in which they were ticked.
  expect(sentTo('user.Card/addCard')[0]!.data).toMatchObject({ tags: '美食,探店,旅行', is_default: '1', mobile: '' })
})

test('a streamer types their name and uploads the picture where Douyin cannot be asked', async () => {
  sim.apps = false
  // `sim` is shared by the whole file and restoring mocks does not touch a plain assignment, so it
  // is put back here, even if the test fails.
  onTestFinished(() => void (sim.apps = true))
  const { screen, sentTo } = await open('addLiveCard')
  const send = screen.getByRole('button', { name: '确定添加' })
  await send.click()
  await expect.element(screen.getByText('请上传抖音头像')).toBeVisible()
  const texts = { 请输入抖音名: '小满探店', 请输入抖音号: 'linlin88', 请输入抖音名粉丝数量: '12000', 请输入分享口令: '7.99' }
  // Exact, because 请输入抖音名 is also the beginning of 请输入抖音名粉丝数量.
  for (const [placeholder, text] of Object.entries(texts)) await screen.getByPlaceholder(placeholder, { exact: true }).fill(text)
  await screen.getByLabelText('上传图片').upload(new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], 'face.svg'))
  for (const option of ['请选择您的性别', '请选择平台团购等级']) {
    await screen.getByRole('button', { name: option }).click()
    await screen.getByRole('button', { name: '确定', exact: true }).click()
  }
  await screen.getByText('请选择达人标签').first().click()
  for (const tag of ['美食', '探店', '旅行']) await screen.getByRole('checkbox', { name: tag }).click()
  await send.click()
  // What is sent is the address that the upload was given, not the file. The `?.` covers polls
  // before the request has gone out.
  await expect.poll(() => sentTo('user.Card/addCard')[0]?.data).toMatchObject({ account: '小满探店', avatarUrl: '/uploads/1' })
})

test('a sharer hands in a room by its link into Douyin, and it is on air for the time that they named', async () => {
  const { screen } = await open('addDouKe')
  const link = screen.getByPlaceholder('请输入推广跳转链接')
  await link.fill('https://v.douyin.com/abc')
  await screen.getByRole('button', { name: '确定添加' }).click()
  await expect.element(screen.getByText('推广链接格式错误')).toBeVisible()
  await expect.element(screen.getByText('请上传抖音头像')).toBeVisible()
  // The link stands amid other words and ends at a full-width comma. The page has to cut it out,
  // as the check on the opened address further down expects exactly `live_address`.
  await link.fill(`快来看 ${room.live_address}，马上开始`)
  // The complaint goes as soon as the link is right, without another try to send.
  await expect.element(screen.getByText('推广链接格式错误')).not.toBeInTheDocument()

  await screen.getByPlaceholder('直播间名称').fill('南巷夜市')
  await screen.getByPlaceholder('请输入分享推广口令').fill('7.99 复制打开抖音')
  await screen.getByPlaceholder('请输入直播间带货类').fill('美食')
  await screen.getByPlaceholder('请输入主播粉丝数量').fill('5200')
  for (const option of ['电商等级', '推广时长']) {
    await screen.getByRole('button', { name: option }).click()
    await screen.getByRole('button', { name: '确定', exact: true }).click()
  }
  await screen.getByLabelText('上传图片').upload(new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], 'room.svg'))
  await expect.element(screen.getByRole('button', { name: '查看图片' })).toBeVisible()
  await screen.getByRole('button', { name: '确定添加' }).click()
  await expect.poll(path).toBe('pages/reindex/reindex')
  pass(delays.review)
  openPage('pages/live/livebroadcast')
  // The list must be there before its scroller is moved.
  await expect.element(screen.getByRole('article').first()).toBeVisible()
  // Far beyond any real height, so the browser stops at the very end, where the shared room can
  // come into view.
  currentPage.value!.scroller!.scrollTop = 1e6
  const shared = screen.getByRole('article').filter({ hasText: '南巷夜市' })
  const opened = watchOutside()
  await shared.getByRole('button', { name: '进入直播' }).click()
  await expect.poll(() => opened.mock.lastCall?.[0]).toBe(room.live_address)
  // One hour, by which the duration confirmed above is over.
  pass(DAY / 24)
  await screen.getByRole('searchbox').fill('南巷')
  await userEvent.keyboard('{Enter}')
  // `shared` is a locator and looks again at each check, so it finds the room in the list that the
  // search has brought.
  await expect.element(shared).toHaveTextContent('直播结束')
})

// The address decides the route: without an id the switch acts on all cards, with one on that card
// alone. Both start on air, so a tap sends '0'.
test.each<[string, query: string, route: string, sent: object]>([
  ['all cards', 'formPage=liveCard', 'user.Card/toggleLive', { online_status: '0', is_default: '0' }],
  [
    'one card',
    'id=601&online_status=1&is_default=1',
    'user.Card/setDefaultCard',
    { id: '601', online_status: '0', is_default: '1' },
  ],
])('the switch for %s says what it did and leads back', async (_, query, route, sent) => {
  const { screen, sentTo } = await open(`toLive?${query}`)
  const online = screen.getByRole('switch')
  await expect.element(online).toBeChecked()
  await online.click()
  // The page beneath may take longer to come than the message stays.
  await expect.poll(() => said.message?.text).toBe('已下播')
  // The app was opened on this very page, with nothing beneath to return to, so leading back ends
  // at the home page.
  expect(path()).toBe('pages/reindex/reindex')
  expect(sentTo(route)[0]!.data).toMatchObject(sent)
})

test('a keyboard opens the choice of a field, and the complaint that it is empty goes once something is chosen', async () => {
  const { screen } = await open('addDouKe')
  await screen.getByRole('button', { name: '确定添加' }).click()
  const field = screen.getByRole('button', { name: '推广时长' })
  await expect.element(field).toHaveTextContent('请选择预计直播时长')
  const row = field.element() as HTMLElement
  // Focus and Enter stand in for a click, so the row itself has to answer to the keyboard.
  row.focus()
  await userEvent.keyboard('{Enter}')
  await screen.getByRole('button', { name: '确定', exact: true }).click()
  await expect.element(field).not.toHaveTextContent('请选择预计直播时长')
})
