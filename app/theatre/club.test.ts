/*
 * Drives the theatre's pages in a browser, from the home page and search to membership, coins,
 * points, profile and orders. Each test opens one page through openPage, replaces the answers it
 * cares about, and then reads the screen and the requests sent. Many of them deal with answers
 * that are late, lost or refused, where a sum must not be taken twice nor a newer state
 * overwritten by an older one.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { delays, pass } from '../../backend/world/clock'
import { open } from '../../host/navigate'
import { said } from '../../host/say'
import { pressBack } from '../../host/stack'
import { arrive } from '../../test/arrive'
import { lost, openApp, signedIn, type Start } from '../../test/openApp'
import { invitationLink } from './series'

/**
 * The theatre's session is kept apart from the app's, under userinfo, and its token is the app's
 * with a prefix.
 */
const userinfo = { id: 1001, token: `theatre-${signedIn.token}`, config: {} }

/**
 * A start that brings its own stored replaces the default as a whole, for it is spread last. Such
 * a test has to repeat signedIn and userinfo, or leaves userinfo out to be a guest at the theatre.
 */
async function openPage(path: string, start: Start = {}) {
  const app = await openApp(path, { stored: { ...signedIn, userinfo }, ...start })
  return {
    ...app,
    // Of several matches the last is pressed, so that 确定 in a confirmation wins over the 确定 of the
    // page that opened it.
    press: (name: string | RegExp) => app.screen.getByRole('button', { name }).last().click(),
    sees: (text: string | RegExp) => expect.element(app.screen.getByText(text).first()).toBeVisible(),
  }
}

const card = (id: number) => ({ id, img: '', name: `短剧${id}` })
/**
 * Hot series are numbered from 10 and ranked ones from 20, which lets a pattern such as 短剧1\d tell
 * them apart. It holds for up to ten of each; the new one, 短剧1, matches neither pattern.
 */
const home = (hot: number, ranked: number) => ({
  config: { name: '剧场', banner: [] },
  new: [card(1)],
  hotdata: Array.from({ length: hot }, (_, at) => card(at + 10)),
  givedata: Array.from({ length: ranked }, (_, at) => card(at + 20)),
  listjq: [],
})
// One hot series is left out, two are shown, and of five the first three. Three ranked ones are
// left out, while four and nine both give three, with their rank before the name.
test.each([
  [1, 3, [], []],
  [2, 4, ['短剧10', '短剧11'], ['1短剧20', '2短剧21', '3短剧22']],
  [5, 9, ['短剧10', '短剧11', '短剧12'], ['1短剧20', '2短剧21', '3短剧22']],
])('of %d hot and %d ranked series the home page shows the best, where they fill a row', async (hot, ranked, hots, ranks) => {
  const { screen, sees } = await openPage('pages/client/index', { answers: { 'theatre/api/video/indexdata': home(hot, ranked) } })
  await sees('最新热播')
  // This reads the buttons at once without waiting, so the heading has to be seen before it is
  // called.
  const names = (pattern: RegExp) =>
    screen
      .getByRole('button', { name: pattern })
      .elements()
      .map(button => button.textContent)
  expect(names(/短剧1\d/)).toEqual(hots)
  expect(names(/短剧2\d/)).toEqual(ranks)
})

// 都市 asks for category 1, whose answer is held back, and 古装 for category 2, which is answered with
// 短剧2. Once the first is released it would bring 短剧100, if the page took it.
test('of two categories tapped in a row the last one counts, however late the first answers', async () => {
  let late = () => {}
  // A promise runs its function immediately, so late is already the real release when the page is
  // opened.
  const first = new Promise<object>(resolve => (late = () => resolve({ ...home(0, 0), new: [card(100)] })))
  const { screen, press, sees } = await openPage('pages/client/index', {
    answers: {
      'theatre/api/video/indexdata': ({ data }: { data: Record<string, string> }) =>
        data.cate_id === '1' ? first : { ...home(0, 0), new: [card(Number(data.cate_id ?? 0))] },
    },
  })
  await press('都市')
  await press('古装')
  await sees('短剧2')
  late()
  // Gives the late answer time to reach the page. Without the pause the checks would pass before
  // it could do harm.
  await new Promise(resolve => setTimeout(resolve, 50))
  await sees('短剧2')
  expect(screen.getByText('短剧100').query()).toBeNull()
})

// Both names are polled, since the list changes some time after the field is filled. 北城旧事 is seen
// first, so that its absence later is due to the search.
test('the search finds series by their name', async () => {
  const { screen, sees } = await openPage('pages/client/tuan/ss')
  await sees('北城旧事')
  await screen.getByPlaceholder('请输入关键字').fill('掌柜')
  await expect.poll(() => screen.getByRole('button', { name: /掌柜有点甜/ }).elements()).toHaveLength(1)
  await expect.poll(() => screen.getByRole('button', { name: /北城/ }).elements()).toHaveLength(0)
})

// The columns are group, days left, name, note and the price of an episode that costs 8, or 5 for
// VIP. Zero days left still buys at 5; at -3 the note turns the number into 3 days past and the
// price is 8 again, though the group is still 2.
test.each([
  [1, 0, '普通用户', '升级VIP，省更多钱', 8],
  [2, 12, 'VIP会员', /您的会员12天后到期/, 5],
  [2, 0, 'VIP会员', /您的会员0天后到期/, 5],
  [2, -3, 'VIP会员', /您的会员已经到期3天/, 8],
])('a member of group %d with %d days left', async (group_id, dqts, name, note, price) => {
  const { sees } = await openPage('pages/client/member/index', {
    stored: { ...signedIn, userinfo, buydata: { id: 12, name: '第1集', title: '短剧', img: '', priced: 8, vippriced: 5 } },
    answers: { 'theatre/api/user/index': { code: 1, msg: '', data: { ...userinfo, nickname: '林小满', group_id, dqts } } },
  })
  await sees(name)
  await sees(note)
  open('pages/client/tuan/buy', { id: 12, mid: 1 })
  await sees(`支付 ¥${price}`)
})

// The stored offer is compared with the page's query. An episode needs the same series and the
// same number: 12/2 doesn't serve 12/1. With mid 0 the whole series is wanted, so any offer of
// series 12 will do, as it carries the prices of the whole too.
test.each([
  ['of another series', { vid: 13, mid: 1 }, { id: 12, mid: 1 }, false],
  ['of another series', { vid: 13, mid: 1 }, { id: 12, mid: 0 }, false],
  ['that is another one', { vid: 12, mid: 2 }, { id: 12, mid: 1 }, false],
  ['of the whole series that is sold', { vid: 12, mid: 2 }, { id: 12, mid: 0 }, true],
])('an episode %s, which another tab has offered since: %o on %o is for sale: %s', async (_, offered, query, sells) => {
  const buydata = { ...offered, name: '第1集', title: '短剧', img: '', priced: 8, vippriced: 5, priceq: 80, vippriceq: 50 }
  const { screen, sees } = await openPage(`pages/client/tuan/buy?id=${query.id}&mid=${query.mid}`, {
    stored: { ...signedIn, userinfo, buydata },
  })
  await sees(sells ? /^支付 / : '请从剧集中选择要购买的内容')
  // Number turns the expectation into a count: one pay button if it is for sale, none if not.
  expect(screen.getByRole('button', { name: /^支付/ }).elements()).toHaveLength(Number(sells))
})

// The vid of the first page travels through the query of the next into the request, which is how
// the purchase stays tied to the episode. Losing it on either page would show in the data compared
// below.
test('the membership is bought for the episode that led to it; with too few coins nothing is bought', async () => {
  const { screen, sentTo, press, sees } = await openPage('pages/client/vipcard/index?vid=12&mid=0')
  await press('升级VIP')
  await arrive('pages/client/vipcard/vipcm', { vid: '12', mid: '0' })
  await screen.getByRole('radio', { name: /月度VIP/ }).click()
  await press('确定')
  await sees('是否确定支付升级')
  await press('确定')
  await sees('Zubo币不足')
  expect(sentTo('theatre/api/user/vipsj')[0]!.data).toEqual({ id: '1', vid: '12', token: userinfo.token, uid: '1001' })
  await press('取消')
  // The page offers it again.
  await press('确定')
  await sees('是否确定支付升级')
})

// The notice is awaited before the requests are counted, so an order sent by the tap would have
// had its chance to appear.
test('no order is created before an amount is chosen', async () => {
  const { sentTo, press, sees } = await openPage('pages/client/vipcard/recharge')
  await press('支付')
  await sees('请选择金额后充值')
  expect(sentTo('tcoin.tcoin/createOrder')).toEqual([])
})

test('points are exchanged as the theatre allows, and the page shows what is left', async () => {
  let come = () => {}
  // One promise for one call: the first to ask for the user takes it and has to wait, and later
  // calls find the array empty and go straight on.
  const late = [new Promise<void>(resolve => (come = resolve))]
  const { screen, press, sees, sentTo } = await openPage('pages/client/vipcard/integraldh', {
    answers: {
      'theatre/api/user/index': async (_, say) => {
        // The order matters twice. The promise is popped before anything is awaited, so a second
        // call can't take it, and the answer is fetched before the wait, so it tells the points
        // from before the exchange.
        const [before, said] = [late.pop(), await say()]
        await before
        return said
      },
    },
  })
  await press('提交兑换')
  await sees('请输入兑换数量')
  // What it takes, the theatre decides.
  await screen.getByPlaceholder('请输入兑换数量').fill('0')
  // Even 0 is sent, which the count of one request shows. The page itself refuses an empty field
  // only.
  await press('提交兑换')
  await expect.poll(() => sentTo('theatre/api/user/duihuan')).toHaveLength(1)
  await screen.getByPlaceholder('请输入兑换数量').fill('65')
  await press('提交兑换')
  await sees('请输入10的整数倍')
  await screen.getByPlaceholder('请输入兑换数量').fill('60')
  await press('提交兑换')
  // 60 of 260 points are gone. The held answer still says 260 and must not replace this when it
  // comes.
  await sees('200')
  // What they were before comes late.
  come()
  await new Promise(resolve => setTimeout(resolve, 50))
  await sees('200')
})

/** Tall and black, with a red strip above the square in its middle. */
async function face() {
  // The square in the middle of 60 by 90 reaches from 15 to 75, so a strip of 15 lies just outside
  // it. A canvas paints black unless told otherwise.
  const canvas = Object.assign(document.createElement('canvas'), { width: 60, height: 90 })
  const pen = canvas.getContext('2d')!
  pen.fillRect(0, 0, 60, 90)
  pen.fillStyle = 'red'
  pen.fillRect(0, 0, 60, 15)
  const picture = await new Promise<Blob>(resolve => canvas.toBlob(blob => resolve(blob!)))
  return new File([picture], 'me.png', { type: 'image/png' })
}

// The two failures differ: the picture meets a bare 413 without a message, so a general text is
// shown, while the edit is answered with a reason that is shown word for word.
test('what the theatre does not take of a profile the user reads', async () => {
  const { screen, press, sees } = await openPage('pages/set/grzl/grzl', {
    answers: {
      'theatre/api/user/avatar': new Response('', { status: 413 }),
      'theatre/api/user/edituser': { code: 0, msg: '暂时不能修改' },
    },
  })
  await screen.getByLabelText('上传图片').upload(await face())
  await press('确定')
  await sees('操作失败')
  // Leaves the picture's dialog, which a failed upload doesn't close, to get at the rows of the
  // page.
  pressBack()
  await press(/性别/)
  await press('女')
  await sees('暂时不能修改')
})

test('a new picture, as the square shows it, and a new name are stored and shown', async () => {
  const { screen, sentTo, press, sees } = await openPage('pages/set/grzl/grzl')
  await screen.getByLabelText('上传图片').upload(await face())
  const picture = () => document.querySelector<HTMLElement>('[role=dialog] img')!
  // At 525 high the picture is 350 wide, as 60 is to 90. The poll waits for it to be loaded and
  // laid out, since dragging earlier would have nothing to measure.
  await expect.poll(() => picture().clientHeight).toBe(525)
  // Its upper edge is pulled into the square.
  const drag = (type: string, clientY: number) =>
    picture().dispatchEvent(new PointerEvent(type, { bubbles: true, pointerId: 1, clientY }))
  // The strip is 87.5 high on the screen, 15 of 90 parts of 525. Pulling by 140 is more than that,
  // so the picture has to stop at its edge or the square would have a gap at the top.
  drag('pointerdown', 0)
  for (const y of [20, 140]) drag('pointermove', y)
  drag('pointerup', 140)
  // Set up after face has run, because face calls toBlob too. So the first recorded canvas is the
  // one the page draws, and the real method still runs.
  const drawn = vi.spyOn(HTMLCanvasElement.prototype, 'toBlob')
  await press('确定')
  await sees('修改成功')
  const [square] = drawn.mock.contexts as [HTMLCanvasElement]
  expect([square.width, square.height]).toEqual([400, 400])
  // The pixel in the middle of the top row is opaque red: the strip was pulled in, and no gap lies
  // above it.
  expect([...square.getContext('2d')!.getImageData(200, 0, 1, 1).data]).toEqual([255, 0, 0, 255])
  expect(sentTo('theatre/api/user/avatar')[0]!.data).toMatchObject({ token: userinfo.token, uid: '1001' })

  await press(/昵称/)
  await screen.getByPlaceholder('请输入昵称').fill('小满爱看剧')
  await press('保存')
  await sees('保存成功')
  await sees('小满爱看剧')
})

// Stored holds the app's session without userinfo. The login therefore needs no form, and the page
// fills in by itself.
test('a guest signs in to see what is theirs', async () => {
  const { press, sees } = await openPage('pages/client/vipcard/integrallog', { stored: signedIn })
  await sees('登录后查看')
  await press('登录')
  await sees('260')
  await sees('邀请好友注册')
})

test('a guest asks for their orders as nobody', async () => {
  const { sees, sentTo } = await openPage('pages/client/order/index', { stored: signedIn })
  await sees('登录后查看')
  // The whole data is compared, so neither a token nor a uid may go along, not even an empty one.
  expect(sentTo('theatre/api/video/orderlists').map(({ data }) => data)).toEqual([{ limit: '10', offset: '0' }])
})

// 200 points make 20 coins, which with the 2 from before are the 22 seen on the next page. Taking
// out 15 is within that, though it would not be without the exchange.
test('coins that were paid out stand among the records', async () => {
  const { screen, press, sees, sentTo } = await openPage('pages/client/vipcard/integraldh')
  await screen.getByPlaceholder('请输入兑换数量').fill('200')
  await press('提交兑换')
  await sees('兑换成功')

  open('pages/client/member/tx')
  await sees('22')
  await screen.getByPlaceholder('请输入提现金额').fill('15')
  await screen.getByPlaceholder('请输入提现姓名').fill('林小满')
  await screen.getByPlaceholder('请输入提现账号').fill('xiaoman@example.com')
  await press('提交')
  await press('确定')
  expect(sentTo('theatre/api/user/tx')).toHaveLength(1)
  open('pages/client/member/txjl')
  await sees('提现到支付宝 xiaoman@example.com')
  await sees('审核中')
  await sees('-15')
  // Moves the backend's clock on past the handling time instead of waiting for it. The page is
  // then opened anew to read the changed state.
  pass(delays.handling)
  open('pages/client/member/txjl')
  await sees('已到账')
})

// 135 coins cost 128, so 7 are given on top. With the 2 from before the user has 137, yet the
// limit named at the end is still 2.
test('topped-up coins, and what was given on top of them, are never paid out', async () => {
  const { screen, press, sees } = await openPage('pages/client/vipcard/recharge')
  await screen.getByRole('radio', { name: /^135币/ }).click()
  await press('支付 ¥128.00')
  await screen.getByLabelText('支付密码').fill('258036')
  await arrive('pages/client/vipcard/recharge')
  open('pages/client/member/tx')
  await screen.getByPlaceholder('请输入提现金额').fill('135')
  await screen.getByPlaceholder('请输入提现姓名').fill('林小满')
  await screen.getByPlaceholder('请输入提现账号').fill('xiaoman@example.com')
  await press('提交')
  await sees('充值的币只能在剧场使用，最多可提现2币')
})

// The request takes effect and its answer fails all the same: the balance drops from 22 to 7, by
// just the 15 that were asked for. Reading the user again lets the page see that it was done and
// report success instead of sending it once more.
test('coins are paid out once though the answer was lost', async () => {
  let money = 22
  const { screen, press, sees, sentTo } = await openPage('pages/client/member/tx', {
    answers: {
      'theatre/api/user/tx': () => {
        money = 7
        return new Response('', { status: 502 })
      },
      'theatre/api/user/index': () => ({ code: 1, msg: '', data: { id: 1001, token: 'theatre', money } }),
    },
  })
  await screen.getByPlaceholder('请输入提现金额').fill('15')
  await screen.getByPlaceholder('请输入提现姓名').fill('林小满')
  await screen.getByPlaceholder('请输入提现账号').fill('xiaoman@example.com')
  await press('提交')
  await sees('提现申请已提交')
  expect(said.message).toBeUndefined()
  expect(sentTo('theatre/api/user/tx')).toHaveLength(1)
})

// The success is told from the points left, 200 of 260. The field is emptied after it, so another
// tap meets the check for an empty amount and the count stays at 1.
test('points are exchanged once though the answer was lost, and the next tap finds nothing to send', async () => {
  const { screen, press, sees, sentTo } = await openPage('pages/client/vipcard/integraldh', {
    answers: { 'theatre/api/user/duihuan': lost },
  })
  await screen.getByPlaceholder('请输入兑换数量').fill('60')
  await press('提交兑换')
  await sees('兑换成功')
  await sees('200')
  await press('提交兑换')
  await sees('请输入兑换数量')
  expect(sentTo('theatre/api/user/duihuan')).toHaveLength(1)
})

test('a bought picture fills the screen, and what is to be heard shows as it was bought', async () => {
  const { screen, press, sees } = await openPage('pages/client/order/index')
  await press(/剧照壁纸/)
  await expect.element(screen.getByRole('img', { name: '长安月下客 剧照壁纸' })).toBeVisible()
  await press('返回')
  await press(/有声剧/)
  await sees(/购买 · 2币/)
})

// There are 25 orders at 10 a page, hence three pages with offsets 0, 10 and 20. Each answer holds
// one order named after its offset, so the name on the screen tells which page is shown. The
// second fails and the third works again.
test('a page of orders that fails leaves the list and its number as they were', async () => {
  const order = (id: number) => ({ id, type: 1, vid: 12, mid: 1, title: `短剧${id}`, img: '', money: 3, time: Date.now() })
  const { press, sees, sentTo } = await openPage('pages/client/order/index', {
    answers: {
      'theatre/api/video/orderlists': ({ data }: { data: Record<string, string> }) =>
        data.offset === '10' ? new Response('', { status: 502 }) : { total: 25, rows: [order(Number(data.offset))] },
    },
  })
  await press('2')
  await expect.poll(() => sentTo('theatre/api/video/orderlists').at(-1)!.data.offset).toBe('10')
  await sees('短剧0')
  await press('3')
  await sees('短剧20')
  // An exact name is needed, as 3 also occurs in other buttons, such as those with a price.
  await expect.element(page.getByRole('button', { name: '3', exact: true })).toHaveAttribute('aria-current', 'true')
})

// A lost answer and an empty list both leave nothing to show, but they have to read differently.
test('the theatre is not said to have no stores when they could not be read', async () => {
  const { sees } = await openPage('pages/client/mendian', { answers: { 'theatre/api/video/lists': lost } })
  await sees('内容没有加载出来')
})

// The link is opened in a frame, so that it starts an app of its own while the test's page stays
// where it is. Its hash can be read because both have the same origin. The frame is removed at the
// end so that the second app doesn't run on.
test('who is invited by a link gets to the sign-up', async () => {
  await openPage('pages/client/index')
  const friend = document.createElement('iframe')
  friend.src = invitationLink(1001)
  document.body.append(friend)
  await expect.poll(() => friend.contentWindow!.location.hash).toBe('#/pages/login/weblogin?referee_id=1001')
  friend.remove()
})
