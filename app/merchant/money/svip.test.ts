/*
 * Covers the sale of the yearly membership, from the button to the order, the payment and the day
 * it runs out. The first test feeds in unhelpful answers about an earlier payment; the second buys
 * with the balance and watches the label on the home page.
 */
import { expect, test } from 'vitest'
import { DAY, pass } from '../../../backend/world/clock'
import { switchTab } from '../../../host/stack'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'

// Neither answer tells of a paid membership, so both must lead to the payment page, and the
// refusal's message must not reach the merchant.
test.each([
  ['has no record of it', { code: 1, data: null }],
  ['refuses one', { code: 0, msg: '类型错误' }],
])('the membership is sold also where the back end %s', async (_, answer) => {
  const { screen } = await openApp('methes/pages/my/kthy/kthy', {
    stored: { ...signedIn, identity: '商家' },
    answers: { 'supplier.Apply/isPay': answer },
  })
  await screen.getByRole('button', { name: '立即开通' }).click()
  await arrive('pages/order/member-payment', { pay_price: '2980' })
  await expect.element(screen.getByText('类型错误')).not.toBeInTheDocument()
})

test('a double tap on the membership makes one order, which the balance pays; it runs for a year', async () => {
  const { screen, sentTo } = await openApp('methes/pages/my/kthy/kthy', { stored: { ...signedIn, identity: '商家' } })
  // The second tap comes before the first has led away from the page.
  await screen.getByRole('button', { name: '立即开通' }).dblClick()
  await arrive('pages/order/member-payment', { pay_price: '2980' })
  expect(sentTo('user.vip/createOrder')).toHaveLength(1)
  await screen.getByRole('button', { name: /支付/ }).last().click()
  await screen.getByRole('textbox', { name: '支付密码' }).fill('258036')
  await arrive('pages/remy/remy')
  // Counted too, so that entering the password takes the money once.
  expect(sentTo('user.vip/balancePay')).toHaveLength(1)

  const membership = screen.getByRole('region', { name: '店铺数据' }).getByRole('button', { name: '升级会员' })
  switchTab('pages/pages/index/index')
  await expect.element(membership).toHaveTextContent(/20\d\d-\d\d-\d\d到期/)
  await membership.click()
  // While it runs, the membership can't be bought again.
  await expect.element(screen.getByRole('button', { name: '已开通' })).toBeDisabled()
  // A whole year later the membership has ended, and the label says so once the home page is shown
  // again.
  pass(365 * DAY)
  history.back()
  await expect.element(membership).toHaveTextContent('未开通')
})
