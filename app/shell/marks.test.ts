import { expect, test } from 'vitest'
import { lost, openApp, signedIn } from '../../test/openApp'

const FEED = 'pages/vdplay/indexapp'
const SERIES = 'pages/theatre/detail?vid=13'
const GOODS = 'pages/shoppingMall/shopDetail?id=6016'
/** Its star fills a list of its own. */
const SHOP_GOODS = 'pages/product/detail/detail?product_id=6016'
const stored = { ...signedIn, userinfo: { id: 1001, token: `theatre-${signedIn.token}`, config: {} } }

test.each([
  { path: FEED, taps: ['评论'], mark: /^赞.+的评论/, turn: 'cloud/userdbset', read: 'cloud/collection/qx_vdcomment' },
  { path: SERIES, mark: '点赞', turn: 'theatre/api/user/tapLove', read: 'theatre/api/video/videoinfo' },
  { path: SERIES, mark: '追剧', turn: 'theatre/api/user/videorecord', read: 'theatre/api/video/videoinfo' },
  { path: GOODS, mark: '收藏', turn: 'product.product/collection', read: 'product.product/detail' },
  { path: SHOP_GOODS, mark: '收藏', turn: 'user.favorite/add', read: 'product.product/detail' },
])('"$mark" on $path is on after a lost answer and another tap, sent once', async ({ path, taps = [], mark, turn, read }) => {
  let offline = false
  const answer = () => (offline ? lost : undefined)
  const { screen, sentTo } = await openApp(path, { stored, answers: { [turn]: answer, [read]: answer } })
  for (const name of taps) await screen.getByRole('button', { name }).first().click()
  const episode = screen.getByRole('region', { name: '午夜末班车 第1集' })
  const button = (path === SERIES ? episode : screen).getByRole('button', { name: mark, exact: true }).first()
  await expect.element(button).toHaveAttribute('aria-pressed', 'false')
  offline = true
  // The second tap can't tell how it stands.
  for (const asked of [turn, read]) {
    const before = sentTo(asked).length
    await button.click()
    await expect.poll(() => sentTo(asked).length).toBeGreaterThan(before)
    await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
    await expect.element(button).toHaveAttribute('aria-pressed', 'false')
  }
  offline = false
  await button.click()
  await expect.element(button).toHaveAttribute('aria-pressed', 'true')
  expect(sentTo(turn)).toHaveLength(1)
})
