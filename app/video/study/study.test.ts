import { expect, test } from 'vitest'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'

test('the order of a card is paid at the cashier, and the theatre login stays here', async () => {
  const userinfo = { id: 7, nickname: '小满', token: 'secret' }
  const { screen, sentTo } = await openApp('pages/vdplay/add-release-study', { stored: { ...signedIn, userinfo } })
  await screen.getByRole('button', { name: '1号卡片，100元' }).first().click()
  await arrive('pages/order/member-payment', { order_id: expect.stringMatching(/^\d+$/), pay_price: '100' })
  const [order] = sentTo('study.study/createOrder')
  expect(order!.data).toMatchObject({ study_type: '1', title: ' 拜师（1号卡片）支付', teacher_id: '{"id":7,"nickname":"小满"}' })
})
