/*
 * Checks how discounts are worded and follows coupons from the centre where they are received,
 * through the user's own list, to the goods that they hold for. The test moves the back end's
 * clock to see the remaining days shrink.
 */
import { expect, test } from 'vitest'
import { DAY, pass } from '../../../backend/world/clock'
import { open } from '../../../host/navigate'
import { back } from '../../../host/stack'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'
import { reductionText } from './discount'

// The second rule takes 15 per cent off and is worded by what is left to pay: (100 - 15) / 10
// gives 8.5折.
test.each([
  [{ full_type: 1, full_value: 100, reduce_type: 1, reduce_value: 10 }, '满100元减10元'],
  [{ full_type: 2, full_value: 3, reduce_type: 2, reduce_value: 15 }, '满3件8.5折'],
])('the rule %o reads %s', (rule, text) => {
  expect(reductionText(rule)).toBe(text)
})

test('a coupon is received once and waits among the own ones', async () => {
  const { screen, sentTo } = await openApp('pages/shoppingMall/recommend', { stored: signedIn })
  await screen.getByRole('button', { name: '领券中心' }).first().click()
  await screen.getByRole('button', { name: '仅可购买指定部分商品' }).click()
  await expect.element(screen.getByRole('button', { name: '明前龙井 礼盒' })).toBeVisible()
  // The double click must receive the coupon once, as the count of requests below shows.
  await screen.getByRole('button', { name: '立即领取' }).last().dblClick()
  await expect.element(screen.getByText('已领取').last()).toBeVisible()
  expect(sentTo('user.coupon/receive')).toHaveLength(1)

  open('pages/user/my-coupon/my-coupon')
  const own = screen.getByRole('region', { name: '野渡茶舍' }).getByRole('article', { name: '龙井尝鲜券' })
  await expect.element(own).toHaveTextContent('有效期：剩余10天')
  pass(3 * DAY)
  // Received once more, as by a phone that still offers it, it lasts no longer.
  const again = new URLSearchParams({ token: signedIn.token, coupon_id: '804' })
  // Sent past the page, which marks the coupon as received by now. Of the 10 days 3 have passed,
  // so 7 must remain; a renewed coupon would show 10 again.
  await fetch('/api/user.coupon/receive', { method: 'POST', body: again })
  open('pages/user/my-coupon/my-coupon')
  await expect.element(own.last()).toHaveTextContent('有效期：剩余7天')
  // Closes the second copy of the page, so that own matches a single coupon again and can be
  // clicked.
  back()
  await own.getByRole('button', { name: '立即使用' }).click()
  await arrive('pages/coupon/detail', { coupon_id: '804', apply_range: '20' })
  await expect.element(screen.getByRole('button', { name: '明前龙井 礼盒' }).last()).toBeVisible()
  await screen.getByRole('button', { name: '返回' }).last().click()
  // This coupon leads to the goods of its shop, while the one before, with apply_range 20, led to
  // its own page.
  await screen.getByRole('article', { name: '家居好物券' }).getByRole('button', { name: '立即使用' }).click()
  await arrive('pages/product/list/list', { shop_supplier_id: '3001' })
  await expect.element(screen.getByRole('button', { name: /香薰蜡烛/ }).first()).toBeVisible()
  // elements() reads the page at once, so this holds only because the line before has waited for
  // the list.
  expect(screen.getByRole('button', { name: /龙井/ }).elements()).toEqual([])
})
