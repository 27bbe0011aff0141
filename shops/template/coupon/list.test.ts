/*
 * Takes coupons from the coupon list as a signed-in user and checks what the buttons, tabs and
 * sent requests do then. Each case opens the shop for itself.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openShop, signedInAtShops, unreadAfter } from '../../../test/openShop'

test('a coupon that was taken is among the own ones and leads to its use', async () => {
  const { screen } = await openShop('shop', 'pages/coupon/list?type=geted', { stored: signedInAtShops })
  // The own coupons are empty at first, so the one that is used below can only be the one taken
  // here.
  await expect.element(screen.getByText('暂无优惠券')).toBeVisible()
  await screen.getByRole('tab', { name: '领券中心' }).click()
  await screen.getByRole('button', { name: '立即领取' }).first().click()
  await expect.element(screen.getByText('领取成功')).toBeVisible()
  await expect.element(screen.getByRole('article').first()).toHaveTextContent('已领取仅剩：327张')
  await screen.getByRole('tab', { name: '已领取' }).click()
  await screen.getByRole('button', { name: '去使用' }).click()
  expect(currentPage.value!.address).toBe('/pages/goods/list')
})

test('a coupon is taken once, and the next at once, while the list is read anew', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/coupon/list', {
    stored: signedInAtShops,
    answers: unreadAfter('coupon.get', 'coupon.list'),
  })
  const take = screen.getByRole('button', { name: '立即领取' })
  await take.first().click()
  await expect.element(take.first()).toBeDisabled()
  // The coupon just taken keeps its button, disabled, so the same locator finds the next one at
  // index 1.
  await take.nth(1).click()
  await expect.poll(() => sentTo('coupon.get')).toHaveLength(2)
})
