/*
 * Drives the card page in a running app and follows a purchase to its end. The first test checks
 * what leaves for the cashier and what the createOrder call carried; the second pays, reads the
 * notice in the message list, then tries the same card again.
 */
import { expect, test } from 'vitest'
import { arrive } from '../../../test/arrive'
import { open } from '../../../host/navigate'
import { openApp, signedIn } from '../../../test/openApp'

test('the order of a card is paid at the cashier, and the theatre login stays here', async () => {
  const userinfo = { id: 7, nickname: '小满', token: 'secret' }
  const { screen, sentTo } = await openApp('pages/vdplay/add-release-study', { stored: { ...signedIn, userinfo } })
  await screen.getByRole('button', { name: '1号卡片，100元' }).first().click()
  // The order number must be a plain run of digits, and the price travels as text.
  await arrive('pages/order/member-payment', { order_id: expect.stringMatching(/^\d+$/), pay_price: '100' })
  const [order] = sentTo('study.study/createOrder')
  expect(order!.data).toMatchObject({ study_type: 1, title: ' 拜师（1号卡片）支付', teacher_id: { id: 7, nickname: '小满' } })
})

test.each([
  ['the teacher', '?teacher_uni_id=cloud-1003', '许知夏'],
  ['customer service', '', '周野'],
])('who has paid for a card hears from %s, and buys it once', async (_, query, name) => {
  const { screen } = await openApp(`pages/vdplay/add-release-study${query}`, { stored: signedIn })
  // A locator looks its button up anew at each use, so it still works after the page is reopened
  // below.
  const card = screen.getByRole('button', { name: '1号卡片，100元' }).first()
  await card.click()
  await screen.getByLabelText('支付密码').fill('258036')
  await arrive('pages/remy/remy')
  open('pages_im/index/index')
  await expect.element(screen.getByRole('button', { name }).first()).toHaveTextContent('「1号卡片」已付款成功')
  open(`pages/vdplay/add-release-study${query}`)
  await card.click()
  await expect.element(screen.getByText('您已购买过这张卡片，请在消息中查看')).toBeVisible()
})
