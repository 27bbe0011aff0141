/*
 * Holds back the answer to one request, goes to the search page meanwhile and only then lets the
 * answer arrive. Each case is one whose answer would otherwise open a page or something outside
 * the app, so both the current page and `opened` are checked at the end.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { open } from '../../host/navigate'
import { currentPage } from '../../host/stack'
import { openApp, signedIn } from '../../test/openApp'
import { watchOutside } from '../../test/outside'

afterEach(() => vi.restoreAllMocks())

const SEARCH = 'pages/reindex/search'

test.each([
  { what: 'a number is missing', path: '', taps: [], route: 'user.useropen/mobileStatus', said: { code: 1, data: 3 } },
  { what: 'goods lie in the cart', path: 'pages/shoppingMall/shopDetail?id=6016', taps: ['加入购物车'], route: 'order.cart/add' },
  { what: 'a live room is open', path: 'pages/live/livebroadcast', taps: ['进入直播'], route: 'user.card/addClickData' },
  {
    what: 'an account is to be audited',
    path: 'pages/live/supply/goodsDetails?product_id=9002&job_id=19002',
    taps: ['发布视频', '抖音', '我已知晓，去发布'],
    route: 'task.goodsTask/audit',
    said: { code: 1, data: { status: -1 } },
  },
])('that $what leads nobody away from where they have gone meanwhile', async ({ path, taps, route, said }) => {
  const opened = watchOutside()
  let answer = () => {}
  const late = new Promise<object | undefined>(resolve => (answer = () => resolve(said)))
  const { screen, sentTo } = await openApp(path, { stored: signedIn, answers: { [route]: () => late } })
  for (const name of taps) {
    await screen.getByRole('button', { name }).or(screen.getByRole('radio', { name })).first().click()
  }
  // The request must be on its way before the user leaves; otherwise there would be no late answer
  // and the test would prove nothing.
  await expect.poll(() => sentTo(route)).not.toEqual([])
  open(SEARCH)
  await expect.element(screen.getByText('搜索历史')).toBeVisible()
  answer()
  // That nothing happens can't be polled for, so the answer gets 300 ms to do its harm.
  await new Promise(done => setTimeout(done, 300))
  expect(currentPage.value!.entry.path).toBe(SEARCH)
  expect(opened).not.toHaveBeenCalled()
})
