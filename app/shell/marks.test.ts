/*
 * Checks that marks such as likes and favourites end up as the user last tapped them, though
 * answers get lost or come late. Both tests open the app on a page and take control of two routes:
 * `turn`, which changes the mark, and `read`, which tells how it stands. They tap the button, then
 * hold what it shows against the requests that `sentTo` has counted.
 */
import { expect, test } from 'vitest'
import { lost, openApp, signedIn } from '../../test/openApp'

const FEED = 'pages/vdplay/indexapp'
const SERIES = 'pages/theatre/detail?vid=13'
const GOODS = 'pages/shoppingMall/shopDetail?id=6016'
/** Its star fills a list of its own. */
const SHOP_GOODS = 'pages/product/detail/detail?product_id=6016'
const STORE = 'pages/shoppingMall/store?id=3002'
const stored = { ...signedIn, userinfo: { id: 1001, token: `theatre-${signedIn.token}`, config: {} } }

test.each([
  { path: FEED, taps: ['评论'], mark: /^赞.+的评论/, turn: 'cloud/userdbset', read: 'cloud/collection/qx_vdcomment' },
  { path: SERIES, mark: '点赞', turn: 'theatre/api/user/tapLove', read: 'theatre/api/video/videoinfo' },
  { path: SERIES, mark: '追剧', turn: 'theatre/api/user/videorecord', read: 'theatre/api/video/videoinfo' },
  { path: GOODS, mark: '收藏', turn: 'product.product/collection', read: 'product.product/detail' },
  { path: SHOP_GOODS, mark: '收藏', turn: 'user.favorite/add', read: 'product.product/detail' },
])('"$mark" on $path is on after a lost answer and another tap, sent once', async ({ path, taps = [], mark, turn, read }) => {
  let offline = false
  // Undefined leaves a request to its usual answer, so both routes work again as soon as `offline`
  // is false.
  const answer = () => (offline ? lost : undefined)
  const { screen, sentTo } = await openApp(path, { stored, answers: { [turn]: answer, [read]: answer } })
  for (const name of taps) await screen.getByRole('button', { name }).first().click()
  const episode = screen.getByRole('region', { name: '午夜末班车 第1集' })
  const button = (path === SERIES ? episode : screen).getByRole('button', { name: mark, exact: true }).first()
  await expect.element(button).toHaveAttribute('aria-pressed', 'false')
  offline = true
  // The second tap can't tell how it stands.
  for (const asked of [turn, read]) {
    // Opening the page may have asked `read` already, so only a rise above the count so far shows
    // that this tap sent something.
    const before = sentTo(asked).length
    await button.click()
    await expect.poll(() => sentTo(asked).length).toBeGreaterThan(before)
    await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
    await expect.element(button).toHaveAttribute('aria-pressed', 'false')
  }
  offline = false
  await button.click()
  await expect.element(button).toHaveAttribute('aria-pressed', 'true')
  // The one request is that of the first tap, which took effect though its answer was lost. The
  // last tap learns from `read` that the mark is on and doesn't turn it again.
  expect(sentTo(turn)).toHaveLength(1)
})

test.each([
  { path: GOODS, mark: '收藏', on: '[aria-pressed=true]', turn: 'product.product/collection', read: 'product.product/detail' },
  { path: GOODS, mark: '收藏店铺', on: '.fill-accent', turn: 'user.favorite/add', read: 'product.product/detail' },
  { path: STORE, mark: /关注$/, on: '.van-button--default', turn: 'user.favorite/add', read: 'supplier.Index/index' },
])('$mark on $path stays as tapped last while older answers come', async ({ path, mark, on, turn, read }) => {
  let arrive = () => {}
  let store = () => {}
  const gate = new Promise<void>(resolve => (arrive = resolve))
  const storing = new Promise<void>(resolve => (store = resolve))
  const { screen, sentTo } = await openApp(path, {
    stored,
    answers: {
      async [read](_: unknown, say: () => Promise<Response>) {
        // The answer is fetched before the gate holds it back, so it tells of the mark as the
        // first tap left it: on.
        const said = await say()
        if (sentTo(read).length === 2) await gate
        return said
      },
      // Keeps the second change under way while the loop below goes on tapping.
      [turn]: () => (sentTo(turn).length === 2 ? storing : undefined),
    },
  })
  const button = screen.getByRole('button', { name: mark, exact: true })
  const isOn = () => button.element().matches(on) || !!button.element().querySelector(on)
  await button.click()
  await expect.poll(() => sentTo(read)).toHaveLength(2)
  for (const now of [false, true, false]) {
    await button.click()
    // Checked without polling: the mark has to follow the tap itself, as the answers are still
    // held back.
    expect(isOn()).toBe(now)
  }
  arrive()
  // The mark is off already, so polling would pass at once. The pause gives the late answer, which
  // says on, time to do harm.
  await new Promise(done => setTimeout(done, 200))
  expect(isOn()).toBe(false)
  store()
  await expect.poll(() => sentTo(read)).toHaveLength(3)
  expect(isOn()).toBe(false)
  // The first tap sent on, and the second request sends off. The loop's last tap wants off too, so
  // the on in between needs no request of its own.
  expect(sentTo(turn)).toHaveLength(2)
})
