/*
 * Checks the wallet pages for commission, balance and score. Two tests move commission to the
 * balance, once after a refusal and once with the answer lost, and read the result from the page
 * or from whether its form closes. One tops up the balance by way of the cashier and an outside
 * payment page, which the test plays itself. The last feeds the log fixed rows, to compare how
 * each account writes its numbers.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../../host/stack'
import { openShop, signedInAtShops } from '../../../../test/openShop'
import { comeBack, watchOutside } from '../../../../test/outside'
import { timeText } from '../../../../ui/time'
import { useUserStore } from '../../core/stores/user'

/**
 * Taken once as the file loads, for the range of days that the log asks for.
 */
const today = timeText(Date.now())

test('commission moves to the balance, unless that is refused', async () => {
  let answer: object | undefined = { error: 1, msg: '今日转出次数已用完' }
  const { screen, sentTo } = await openShop('shop', 'pages/user/wallet/commission', {
    stored: signedInAtShops,
    answers: { 'commission.transfer': () => answer },
  })
  // Amounts are hidden at first, so the button has to be pressed before a number can be compared.
  await expect.element(screen.getByLabelText('余额', { exact: true })).toHaveTextContent('*****')
  await screen.getByRole('button', { name: '显示金额' }).click()
  // Leaves the tab 全部, so that the return to it after the transfer can be seen.
  await screen.getByRole('tab', { name: '支出' }).click()
  await screen.getByRole('button', { name: '转余额' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('请输入正确的金额')).toBeVisible()
  const amount = screen.getByPlaceholder('请输入金额')
  await amount.fill('6.8')
  await screen.getByRole('button', { name: '确定' }).click()
  // Two buttons have this name by now: the form's own, and the last one, which confirms the
  // transfer.
  await screen.getByRole('button', { name: '确定' }).last().click()
  await expect.element(screen.getByText('今日转出次数已用完')).toBeVisible()
  await expect.element(amount).toHaveValue('6.8')
  answer = undefined
  await screen.getByRole('button', { name: '确定' }).click()
  await screen.getByRole('button', { name: '确定' }).last().click()
  // The commission falls by 6.80 to 30.00, and the same 6.80 is part of the 275.30 in the balance
  // below.
  await expect.element(screen.getByLabelText('余额', { exact: true })).toHaveTextContent('30.00')
  await expect.element(screen.getByRole('tab', { name: '全部' })).toHaveAttribute('aria-selected', 'true')
  await expect.element(screen.getByRole('article').first()).toHaveTextContent('佣金转余额')
  await expect.element(amount).toHaveValue('6.8')
  expect((await useUserStore().getInfo())!.money).toBe('275.30')
  // The range goes out as JSON text: a pair with the first and the last second of today.
  expect(sentTo('user.wallet.log').at(-1)!.data).toMatchObject({
    type: 'commission',
    tab: 'all',
    date: JSON.stringify([`${today} 00:00:00`, `${today} 23:59:59`]),
  })
})

test('commission that has moved though the answer was lost is not moved twice', async () => {
  let isSent = false
  const { screen } = await openShop('shop', 'pages/user/wallet/commission', {
    stored: signedInAtShops,
    answers: {
      'commission.transfer': () => {
        // From here the profile says 30.00, which is what remains of 36.80 after 6.80. That lets
        // the page close its form without the answer.
        isSent = true
        return Promise.reject(new TypeError())
      },
      'user.profile': () => (isSent ? { error: 0, data: { commission: '30.00' } } : undefined),
    },
  })
  await screen.getByRole('button', { name: '转余额' }).click()
  const amount = screen.getByPlaceholder('请输入金额')
  await amount.fill('6.8')
  await screen.getByRole('button', { name: '确定' }).click()
  await screen.getByRole('button', { name: '确定' }).last().click()
  await expect.element(amount).not.toBeVisible()
})

test('the balance is topped up on a payment page, and shows it', async () => {
  const opened = watchOutside()
  const { screen } = await openShop('shop', 'pages/user/wallet/money', { stored: signedInAtShops })
  await screen.getByRole('button', { name: '充值' }).click()
  await screen.getByPlaceholder('请输入充值金额').fill('100')
  await expect.element(screen.getByRole('button', { name: /^100.00/ })).toHaveAttribute('aria-pressed', 'true')
  // Typing 100 has marked the offer of 100; choosing 200 replaces it, and the cashier has to show
  // 200.00.
  await screen.getByRole('button', { name: /^200.00/ }).click()
  await screen.getByRole('button', { name: '确认充值' }).click()
  await expect.element(screen.getByRole('main', { name: '收银台' })).toHaveTextContent('200.00')
  expect(currentPage.value!.query.type).toBe('recharge')
  await screen.getByRole('radio', { name: '支付宝支付' }).click()
  await screen.getByRole('button', { name: '立即支付' }).click()
  await expect.poll(() => opened.mock.calls).toHaveLength(1)
  // Stands in for the buyer who pays on the outside page: the address that was opened is posted to
  // before the shop is shown again.
  await fetch(String(opened.mock.lastCall![0]), { method: 'POST' })
  comeBack()
  await expect.element(screen.getByText('支付成功')).toBeVisible()
  // With the gift.
  await expect.poll(() => useUserStore().userInfo.money).toBe('480.50')
})

test.each([
  ['money', ['+0.00', '-3.70'], ['总收入¥10.00', '总支出¥12.50']],
  ['score', ['0', '-3'], ['总收入¥10', '总支出¥12.5']],
])('the %s log writes its amounts in its own way', async (account, amounts, totals) => {
  // The amounts become '0.00' and '-3.70'. The balance adds a plus sign even to zero, while the
  // score cuts the decimals off, so -3.7 becomes -3 and not -4. The totals drop the minus sign of
  // the expense but keep its half.
  const rows = [0, -3.7].map((amount, id) => ({ id, event_text: '变动', amount: amount.toFixed(2), create_time: '' }))
  const list = { data: rows, current_page: 1, last_page: 1, total: 2, per_page: 8 }
  const { screen } = await openShop('shop', `pages/user/wallet/${account}`, {
    stored: signedInAtShops,
    answers: { 'user.wallet.log': { error: 0, data: { list, income: 10, expense: -12.5 } } },
  })
  // Without the event's name only the amount is left of a row, as its time is empty.
  const shown = () =>
    screen
      .getByRole('article')
      .elements()
      .map(row => row.textContent.replace('变动', ''))
  await expect.poll(shown).toEqual(amounts)
  for (const total of totals) await expect.element(screen.getByText(total, { exact: true })).toBeVisible()
})
