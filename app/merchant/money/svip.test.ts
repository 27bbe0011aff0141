import { expect, test } from 'vitest'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'

test('a double tap on the membership makes one order, which the balance pays', async () => {
  const { screen, sentTo } = await openApp('methes/pages/my/kthy/kthy', { stored: { ...signedIn, identity: '商家' } })
  await screen.getByRole('button', { name: '立即开通' }).dblClick()
  await arrive('pages/order/member-payment', { pay_price: '2980' })
  expect(sentTo('user.vip/createOrder')).toHaveLength(1)
  await screen.getByRole('button', { name: /支付/ }).last().click()
  await screen.getByRole('textbox', { name: '支付密码' }).fill('258036')
  await arrive('pages/remy/remy')
  expect(sentTo('user.vip/balancePay')).toHaveLength(1)
})
