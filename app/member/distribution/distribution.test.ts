/*
 * Tests the distributor pages for someone who is a distributor and for someone who isn't. The
 * first test replaces the order list with the one order below, while the team pages get their
 * usual answers.
 */
import { expect, test } from 'vitest'
import { open } from '../../../host/navigate'
import { openApp, signedIn } from '../../../test/openApp'

/**
 * Two distributors earn different sums from this order, so the page shows by the amount whose
 * share it picked.
 */
const order = {
  order_master: { order_no: '1' },
  is_settled: 1,
  user: { nickName: '许知夏', avatarUrl: '' },
  first_user_id: 1003,
  first_money: '9.80',
  second_user_id: 1001,
  second_money: '3.90',
  order_price: '98.00',
  create_time: '',
}

test('a distributor finds the people of each level, and what their orders brought', async () => {
  const { screen, sentTo } = await openApp('pages/agent/index/index', {
    stored: signedIn,
    answers: { 'plus.agent.order/lists': { code: 1, data: { list: { data: [order], last_page: 1 } } } },
  })
  await screen.getByRole('button', { name: '我的团队' }).click()
  await expect.element(screen.getByText('团队总人数：5人')).toBeVisible()
  await screen.getByRole('tab', { name: '三级团队( 1)' }).click()
  // The click doesn't wait for the request, hence the poll. The tab's level goes out as a number
  // in text.
  await expect.poll(() => sentTo('plus.agent.team/lists').at(-1)!.data.level).toBe('3')
  // Goes back to the distributor's start page, where the button for the orders is.
  history.back()
  await screen.getByRole('button', { name: '分销订单' }).click()
  // Paid as the buyer's second distributor.
  await expect.element(screen.getByText('+¥3.90')).toBeVisible()
  await expect.element(screen.getByText('+¥9.80')).not.toBeInTheDocument()
  // What was withdrawn of the balance isn't commission.
  open('pages/agent/cash/list/list')
  await expect.element(screen.getByText('亲，暂无相关记录哦')).toBeVisible()
})

test('who is no distributor is led to apply', async () => {
  // The later `token` overrides the one from `signedIn`, which makes this another user.
  const { screen } = await openApp('pages/agent/index/index', { stored: { ...signedIn, token: 'token-13800000002' } })
  await screen.getByRole('button', { name: '立即加入' }).click()
  await expect.poll(() => location.hash).toBe('#/pages/agent/apply/apply')
})
