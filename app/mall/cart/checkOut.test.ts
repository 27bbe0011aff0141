/*
 * Checks what happens when somebody checks out of a cart while a changed quantity is still on its
 * way to the back end. Both tests hold that answer back, one by a fixed delay and one until it is
 * released by hand.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { open } from '../../../host/navigate'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'

test.each([
  ['pages/shoppingMall/buycard', 'order.cart/upInventory', '结算', 'pages/order/member-payment'],
  ['pages/cart/cart', 'order.cart/add', '去结算', 'pages/order/cashier'],
])('who checks out of %s at once orders the quantity tapped last, which leaves the cart', async (path, route, name, cashier) => {
  // Half a second is long enough for the tap on the checkout to come before the quantity is
  // stored.
  const slowly = () => new Promise<void>(done => setTimeout(done, 500))
  const { screen } = await openApp(path, { stored: signedIn, answers: { [route]: slowly } })
  const line = screen.getByRole('listitem', { name: '桂花乌龙茶' })
  await line.getByRole('checkbox').click()
  await line.getByRole('button').last().click()
  await screen.getByRole('button', { name }).click()
  await expect.element(screen.getByRole('button', { name: '提交订单' })).toBeVisible()
  await expect.element(screen.getByText(/¥186\.00/).last()).toBeVisible()
  await screen.getByRole('button', { name: '提交订单' }).click()
  await arrive(cashier)
  open(path)
  // Waiting for the other line first shows that the cart has loaded; on a page still empty, the
  // next check would pass for nothing.
  await expect.element(screen.getByRole('listitem', { name: '便携旅行茶具' })).toBeVisible()
  await expect.element(line).not.toBeInTheDocument()
})

test('who leaves the cart before it holds the last quantity is not led to the checkout', async () => {
  let store = () => {}
  const stored = new Promise<void>(done => (store = done))
  const { screen } = await openApp('pages/cart/cart', { stored: signedIn, answers: { 'order.cart/add': () => stored } })
  const line = screen.getByRole('listitem', { name: '桂花乌龙茶' })
  await line.getByRole('checkbox').click()
  await line.getByRole('button').last().click()
  // The element itself is kept, so that its class can still be read once another page is open.
  const checkOut = screen.getByRole('button', { name: '去结算' }).element()
  await userEvent.click(checkOut)
  const isWaiting = () => checkOut.classList.contains('van-button--loading')
  await expect.poll(isWaiting).toBe(true)
  await screen.getByRole('button', { name: '我的优惠券' }).click()
  // The quantity is stored only now, after the user has gone on to the coupons, which must stay
  // the current page.
  store()
  await expect.poll(isWaiting).toBe(false)
  await arrive('pages/user/my-coupon/my-coupon')
})
