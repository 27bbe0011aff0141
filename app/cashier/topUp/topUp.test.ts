/*
 * Runs two ways of adding money to the balance, a free amount and a plan, from the form through
 * the cashier to the new balance. Both tests first provoke the messages for unusable input, then
 * pay outside the app by way of `watchOutside` and `payOutside`. The watch has to be set before
 * the button that opens the outside payment is pressed.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openApp, signedIn } from '../../../test/openApp'
import { payOutside, watchOutside } from '../../../test/outside'

test('a top-up is paid outside and then stands in the balance', async () => {
  const opened = watchOutside()
  const { screen } = await openApp('pages/user/top-up', { stored: signedIn })
  await expect.element(screen.getByText('6820.50')).toBeVisible()
  const confirm = screen.getByRole('button', { name: '确认充值' })
  await expect.element(confirm).toBeDisabled()
  const field = screen.getByPlaceholder('请输入充值金额')
  // Text is there, so the button can be pressed, but it comes to zero and is turned down.
  await field.fill('0.0')
  await confirm.click()
  await expect.element(screen.getByText('请选择或输入充值金额')).toBeVisible()
  await screen.getByRole('button', { name: '100', exact: true }).click()
  await expect.element(field).toHaveValue('100')
  await confirm.click()

  await expect.element(screen.getByText('¥100.00')).toBeVisible()
  await screen.getByRole('radio', { name: '微信支付' }).click()
  await screen.getByRole('button', { name: '立即支付' }).click()
  await payOutside(opened)
  history.back()
  // 6820.50 and the 100.00 just paid.
  await expect.element(screen.getByText('6920.50')).toBeVisible()
})

test('a plan is paid outside, with what it gives on top', async () => {
  const { screen } = await openApp('pages/order/recharge', { stored: signedIn })
  const pay = screen.getByRole('button', { name: '确认支付' })
  await pay.click()
  await expect.element(screen.getByText('请选择充值套餐或输入要充值的金额')).toBeVisible()
  const own = screen.getByPlaceholder('请输入您要充值的金额')
  await own.fill('0.5')
  await pay.click()
  await expect.element(screen.getByText('充值金额小于1元')).toBeVisible()

  const known = async () => (await (await fetch(`/api/user.user/userInfo?token=${signedIn.token}`)).json()).data
  // Read before paying, so that the last line can show it unchanged.
  const { withdraw_money } = await known()
  await own.fill('50,00')
  await screen.getByRole('button', { name: '200元' }).click()
  // Choosing a plan empties the typed amount, so the two cannot compete.
  await expect.element(own).toHaveValue('')
  await pay.click()
  await expect.element(screen.getByText('¥200.00')).toBeVisible()
  expect(screen.getByText(/余额抵扣/).elements()).toHaveLength(0)
  const { order_id } = currentPage.value!.query
  const byBalance = `/api/balance.plan/pay?order_id=${order_id}&use_balance=1&token=${signedIn.token}`
  // Even with `use_balance=1` the back end asks for an outside payment.
  expect((await (await fetch(byBalance, { method: 'POST' })).json()).data).toHaveProperty('payment')
  const opened = watchOutside()
  const payNow = screen.getByRole('button', { name: '立即支付' })
  await payNow.click()
  await payOutside(opened)
  // Nobody tells the cashier: who says so is led back, and nothing is said of success.
  await payNow.click()
  await screen.getByRole('button', { name: '已完成付款' }).click()
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/order/recharge')
  // From 6820.50, 200 paid and 15 on top make 7035.50.
  expect(await known()).toMatchObject({ balance: '7035.50', withdraw_money })
})
