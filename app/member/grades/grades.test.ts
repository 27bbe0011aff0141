/*
 * Runs the membership page against canned answers of vip.vip/index and watches what it sells. The
 * first test, run for two users, goes from the buying button through the agreement to the payment
 * page and back; the second checks what is not for sale. Both read the requests sent, so an order
 * placed too early shows up even if the screen looks right.
 */
import { expect, test } from 'vitest'
import { openApp, signedIn } from '../../../test/openApp'

/**
 * Only the upgrade price varies. As pay_money stays at 1980.00, the first row, with 1615.00 on
 * offer, proves that a user without a grade is charged pay_money.
 */
const grade = (grade_id: number, now_money: string) => ({
  grade_id,
  vip_file_url: '',
  pay_money: '1980.00',
  original_price: '2980.00',
  now_money,
})

test.each([
  ['who holds none pays the year', { grade_id: 1, day: 0 }, '立即开通', '1980.00'],
  ['who holds a lower one pays the difference', { grade_id: 2, day: 15 }, '立即升级', '1615.00'],
])('%s, after agreeing', async (_, held, button, price) => {
  const { screen, sentTo } = await openApp('pages/my-member/my-member', {
    stored: signedIn,
    answers: { 'vip.vip/index': { code: 1, data: { ...held, list: [grade(3, '1615.00')] } } },
  })
  await screen.getByRole('button', { name: button }).click()
  await expect.element(screen.getByText('请先同意会员服务协议')).toBeVisible()
  // The first press ends at the message, before any order is created.
  expect(sentTo('user.vip/createOrder')).toEqual([])
  await screen.getByRole('checkbox', { name: '同意会员服务协议' }).click()
  await screen.getByRole('button', { name: button }).click()
  await expect
    .poll(() => location.hash)
    .toMatch(new RegExp(`^#/pages/order/member-payment\\?order_id=VIP\\d+&pay_price=${price}&paylisttype=6&`))
  // What was bought meanwhile shows on return.
  history.back()
  await expect.poll(() => sentTo('vip.vip/index')).toHaveLength(2)
})

test('a held grade is not sold again, and one without a price shows none', async () => {
  const { screen, sentTo } = await openApp('pages/my-member/my-member', {
    stored: signedIn,
    answers: { 'vip.vip/index': { code: 1, data: { grade_id: 2, day: 15, list: [grade(1, '0.00'), grade(2, '365.00')] } } },
  })
  await expect.element(screen.getByText('15天后过期')).toBeInTheDocument()
  // Two grades are listed, but the one at 0.00 gets no region to buy in.
  expect(screen.getByRole('region', { name: '开通' }).elements()).toHaveLength(1)
  await screen.getByRole('button', { name: '已开通' }).click()
  await expect.element(screen.getByText('已成为会员，请勿重复充值')).toBeVisible()
  expect(sentTo('user.vip/createOrder')).toEqual([])
})
