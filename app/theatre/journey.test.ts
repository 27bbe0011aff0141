/*
 * Plays whole journeys through the theatre, across its player, cashier and login. Two sessions are
 * involved: the app's token and the theatre's userinfo, which is obtained by means of the first.
 * The tests end one or both of them, or change the user, and check whose token the next requests
 * carry. The purchases rely on the player and the shop keeping the same episode in view over
 * several pages.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { seeded } from '../../backend/world/people.ts'
import { open } from '../../host/navigate'
import { said } from '../../host/say'
import { arrive } from '../../test/arrive'
import { openApp, signedIn } from '../../test/openApp'
import { login } from '../../test/signedIn'
// Their code is there before the first test waits for it.
import './home/HomePage.vue'
import './player/EpisodePlayerPage.vue'
import { kept, token } from '../shell/session'
import { theatreUser } from '../shell/theatreSession'

const PLAYER = 'pages/theatre/detail'
/**
 * Pages left below on the stack may have the same button, so the last one is taken.
 */
const back = () => page.getByRole('button', { name: '返回' }).last().click()
const tap = (name: string | RegExp) => page.getByRole('button', { name }).last().click()
/** The episode on the screen. */
const shown = () => document.querySelector('.swipe-item:not([inert]) section')?.getAttribute('aria-label')
/**
 * Without a video the comparison is with undefined and gives false, so a locked episode counts as
 * not playing.
 */
const isPlaying = () => document.querySelector<HTMLVideoElement>('.swipe-item:not([inert]) video')?.paused === false
/**
 * Scrolls by whole heights of the list, and instantly, so that it lands on an item without an
 * animation to wait for.
 */
function swipe(screens = 1) {
  const list = document.querySelector('.swipe-list')!
  list.scrollBy({ top: screens * list.clientHeight, behavior: 'instant' })
}

// The first three episodes play freely and the fourth costs 3. The user has 2 coins, so the
// purchase fails until 6 more bring them to 8.
test('a series is found, swiped through and stops at a paid episode, which plays on once coins were topped up and spent', async () => {
  const { screen, sentTo } = await openApp('pages/client/index', { stored: signedIn })
  await screen
    .getByRole('button', { name: /长安月下客$/ })
    .first()
    .click()
  await arrive(PLAYER, { vid: '12' })
  await expect.poll(shown).toBe('长安月下客 第1集')
  await expect.poll(isPlaying).toBe(true)
  for (const mid of [2, 3, 4]) {
    swipe()
    await expect.poll(shown).toBe(`长安月下客 第${mid}集`)
  }
  expect(isPlaying()).toBe(false)

  // The theatre is signed in to with the app's session.
  await tap(/购买本集.*¥3$/)
  await tap('登录')
  // The player has to ask again with the new session before the purchase is tapped, or the tap
  // would meet the guest's state once more.
  await expect.poll(() => sentTo('theatre/api/video/videoinfo').at(-1)!.data.token).toBe(`theatre-${signedIn.token}`)
  await tap(/购买本集/)
  await arrive('pages/client/tuan/buy', { id: '12', mid: '4' })
  await tap('支付 ¥3')
  await expect.element(screen.getByText('Zubo币不足')).toBeVisible()
  await tap('充值')

  await arrive('pages/client/vipcard/recharge')
  await screen.getByRole('radio', { name: /^6币/ }).click()
  await tap('支付 ¥6.00')
  await arrive('pages/order/member-payment', { paylisttype: '8', pay_price: '6.00' })
  await screen.getByLabelText('支付密码').fill(seeded[0]!.payPassword!)
  await arrive('pages/client/vipcard/recharge')
  await expect.element(screen.getByText('8币')).toBeVisible()
  // Goes back to the purchase that was left for the top-up, which can then be paid without
  // choosing the episode again.
  await back()
  await tap('支付 ¥3')
  await arrive(PLAYER)
  await expect.poll(isPlaying).toBe(true)
  expect(shown()).toBe('长安月下客 第4集')
})

const member = { ...signedIn, userinfo: { id: 1001, token: `theatre-${signedIn.token}`, nickname: '林小满', config: {} } }

// The address names episode 14, but the swipe leads to 15, and it is 15 that has to be there on
// return. Buying the whole series sends mid 0, which says nothing of the place in the list.
test('who comes back to an episode that lies further on finds it, and buys what was on the screen', async () => {
  const { screen, sentTo } = await openApp(`${PLAYER}?vid=12&mid=14`, { stored: member })
  await expect.poll(shown).toBe('长安月下客 第14集')
  await tap('关闭')
  swipe()
  await expect.poll(shown).toBe('长安月下客 第15集')
  await tap(/购买全集/)
  await arrive('pages/client/tuan/buy', { id: '12', mid: '0' })
  await expect.element(screen.getByRole('button', { name: '支付 48币' })).toBeVisible()
  // Counted before going back, so that the requests made on return can be told from the earlier
  // ones. The episode is checked after them, since reading the series anew is what could move the
  // list.
  const asked = sentTo('theatre/api/video/videoinfo').length
  await back()
  await expect.poll(() => sentTo('theatre/api/video/videoinfo').length).toBe(asked + 2)
  expect(shown()).toBe('长安月下客 第15集')
})

test('VIP opens every episode', async () => {
  const userinfo = { id: 1003, token: 'theatre-token-13800000003', nickname: '许知夏', config: {} }
  // Both tokens and the id belong to the same user here. With the app's default token the two
  // sessions would be of different people.
  await openApp(`${PLAYER}?vid=16&mid=4`, { stored: { ...signedIn, token: 'token-13800000003', userinfo } })
  await expect.poll(shown).toBe('她的隐藏名片 第4集')
  await expect.poll(isPlaying).toBe(true)
})

test("another user who signs in doesn't spend the former one's coins", async () => {
  const { screen, sentTo } = await openApp('pages/client/member/index', { stored: member })
  await expect.element(screen.getByText('ID:61001')).toBeVisible()
  open('pages/login/login')
  await tap('授权登录')
  await tap('允许')
  await expect.element(screen.getByText('暂未登录')).toBeVisible()
  // A new login of the app has to drop the former theatre session; otherwise the pages would go on
  // showing and spending the first user's coins.
  expect(theatreUser()).toBeUndefined()

  await tap('立即登录')
  await expect.element(screen.getByText('周野')).toBeVisible()
  await tap('充值')
  // Token and uid must both have changed, for user 1002.
  await expect
    .poll(() => sentTo('theatre/api/user/index').at(-1)!.data)
    .toEqual({ token: 'theatre-token-13800000002', uid: '1002' })
})

/**
 * The same user with a token that the theatre doesn't accept, while the app's own is still good.
 */
const ended = { ...member, userinfo: { ...member.userinfo, token: 'theatre-ended' } }
const WATCHED = 'pages/client/tuan/zjgk'

test('a session that the theatre has ended begins anew with the one of the app, and nobody notices', async () => {
  const { screen, sentTo } = await openApp('pages/client/member/index', { stored: ended })
  await expect.element(screen.getByText('ID:61001')).toBeVisible()
  expect(theatreUser()!.token).toBe(member.userinfo.token)

  // The earlier page has renewed the session, so the ended one is put back to let the next page
  // meet it too.
  kept.set('userinfo', ended.userinfo)
  open(WATCHED)
  await expect.element(screen.getByText('长安月下客')).toBeVisible()

  kept.set('userinfo', ended.userinfo)
  open('pages/set/grzl/nc/nc')
  await screen.getByPlaceholder('请输入昵称').fill('小满爱看剧')
  await tap('保存')
  await arrive(WATCHED)
  // The edit was sent twice, first with the ended token and then with the new one. The user tapped
  // once and was told of no failure.
  expect(sentTo('theatre/api/user/edituser').map(({ data }) => data.token)).toEqual(['theatre-ended', member.userinfo.token])
  expect(said.message).toBeUndefined()
})

// With the app's token ended as well, no new theatre session can be had from it, so the login form
// comes in between and then leads back to the page that was asked for.
test('where the login of the app has ended too, it opens, and the page goes on after it', async () => {
  const { screen } = await openApp(WATCHED, { stored: { ...ended, token: 'ended' } })
  await arrive('pages/login/openlogin')
  await screen.getByRole('checkbox').click()
  await screen.getByPlaceholder('请填写手机号').fill(login.mobile)
  await tap('获取验证码')
  await screen.getByPlaceholder('请填写验证码').fill(login.code)
  await screen.getByRole('button', { name: '登录', exact: true }).click()
  await arrive(WATCHED)
  await expect.element(screen.getByText('长安月下客')).toBeVisible()
})

// The refusal stays the same after the session was renewed, so it isn't about the session. Its
// message is shown, and the app's token must survive.
test('what the theatre turns away by a new session too says nothing of the login of the app', async () => {
  const { screen } = await openApp(WATCHED, {
    stored: member,
    answers: { 'theatre/api/video/historylists': { code: -1, msg: '剧场正在维护' } },
  })
  await expect.element(screen.getByText('剧场正在维护').first()).toBeVisible()
  expect(token()).toBe(signedIn.token)
})

// The app's server answers with success but an empty list in place of a user, which must not be
// stored as a session.
test('who is refused by both servers is a guest, and asked to sign in before buying', async () => {
  const { screen } = await openApp('pages/client/vipcard/integraldh', {
    stored: member,
    answers: {
      'theatre/api/user/index': { code: -1, msg: '登录失效', data: null },
      'user.useropen/getTheaterUserInfo': { code: 1, msg: '', data: { data: [] } },
    },
  })
  await expect.poll(theatreUser).toBeUndefined()
  await screen.getByPlaceholder('请输入兑换数量').fill('60')
  await tap('提交兑换')
  await expect.element(screen.getByText('请先登录')).toBeVisible()
})

// Storage holds no token of either kind. One login at the app is enough for both, and the
// theatre's session is asked for once, not by each page that returns.
test('a guest is led to the login and is signed in at the theatre on return', async () => {
  const { screen, sentTo } = await openApp('pages/client/member/index', { stored: { identity: '达人' } })
  await tap(/观看历史/)
  await tap('登录')
  await arrive('pages/login/login')
  await tap('授权登录')
  await tap('允许')
  await expect.element(screen.getByText('周野')).toBeVisible()
  expect(sentTo('user.useropen/getTheaterUserInfo')).toHaveLength(1)
})
