/*
 * Plays whole purchases through the three shops as a signed-in user would, from the goods to the
 * review. The tests share helpers that pay from the balance, look into the wallet and write a
 * review. Time is moved by hand: pass() puts the back ends' clock forward, so that sending,
 * visiting or the end of a group purchase happens at once. What the clock has changed shows on an
 * open order only after its page reads the order again, which the trip to the wallet brings about.
 */
import { expect, test } from 'vitest'
import type { BrowserPage } from 'vitest/browser'
import { DAY, delays, pass } from '../backend/world/clock'
import { back } from '../host/stack'
import { openShop, signedInAtShops } from '../test/openShop'
import { go } from './template/core/router'

const stored = signedInAtShops

/** From the order's form to the order, paid from the balance. */
async function payFromBalance(screen: BrowserPage) {
  // Begins on the order's form and ends on the list of orders, where the callers look for the new
  // one. The wait for the success text keeps the last click from coming before the payment is
  // through.
  await screen.getByRole('button', { name: '提交订单' }).click()
  await screen.getByRole('radio', { name: '余额支付' }).click()
  await screen.getByRole('button', { name: '立即支付' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('支付成功')).toBeVisible()
  await screen.getByRole('button', { name: '查看订单' }).click()
}

/** Looks into the wallet and comes back, by when the order's page has read its order again. */
async function expectBalance(screen: BrowserPage, amount: string) {
  // The amount shows only after the button that reveals it is pressed. back() waits for the right
  // amount, so a wrong balance fails here and not in a later step.
  go('/pages/user/wallet/money')
  await screen.getByRole('button', { name: '显示金额' }).click()
  await expect.element(screen.getByLabelText('余额', { exact: true })).toHaveTextContent(amount)
  back()
}

/**
 * Needs an open order that can be reviewed. The heading at the end is the order's new state, which
 * proves that the review was taken.
 */
async function review(screen: BrowserPage) {
  await screen.getByRole('button', { name: '评价晒单' }).click()
  await screen.getByPlaceholder(/宝贝满足你的期待吗/).fill('值得再来')
  await screen.getByRole('button', { name: '发布' }).click()
  await expect.element(screen.getByRole('heading', { name: '已完成' })).toBeVisible()
}

test('tea is found on the home page, sent to a friend, paid for, received and reviewed', async () => {
  const { screen } = await openShop('shop', '', { stored })
  await screen.getByRole('button', { name: '茶饮' }).click()
  await screen
    .getByRole('main', { name: '商品列表' })
    .getByRole('button', { name: /桂花乌龙茶包/ })
    .click()
  await screen.getByRole('button', { name: '立即购买' }).click()
  const popup = screen.getByRole('dialog')
  await popup.getByText('30包').click()
  await popup.getByRole('button', { name: '立即购买' }).click()
  await screen.getByRole('button', { name: /文三路/ }).click()
  await screen.getByRole('button', { name: /平江路/ }).click()
  await payFromBalance(screen)

  await screen.getByRole('tab', { name: '待发货' }).click()
  // Waits until the tab holds a single order; with more articles on the page the next locator
  // would match several and the click would fail.
  await expect.poll(() => screen.getByRole('article').elements().length).toBe(1)
  await screen.getByRole('article').getByRole('button', { name: '桂花乌龙茶包' }).click()
  const page = screen.getByRole('main', { name: '订单详情' })
  await expect.element(page.getByText(/许知夏/)).toBeVisible()
  await expect.element(page.getByText('30包')).toBeVisible()

  // The order's page is already open when the clock moves on, so it still shows the old state.
  // Going to the wallet and back makes it read the order again, and the button to confirm the
  // receipt appears.
  pass(delays.handling)
  await expectBalance(screen, '198.60')
  await screen.getByRole('button', { name: '确认收货' }).click()
  await review(screen)
})

test('a meal that is given back leaves no code and costs nothing; another is eaten and reviewed', async () => {
  const { screen } = await openShop('takeaway', '', { stored })
  // Must start where the meals are listed; it ends on the new order's page with its code in view.
  async function buy() {
    await screen.getByRole('button', { name: '老火锅双人餐' }).first().click()
    await screen.getByRole('button', { name: '立即购买' }).click()
    await screen.getByRole('dialog').getByRole('button', { name: '立即购买' }).click()
    await payFromBalance(screen)
    await screen.getByRole('article').first().getByRole('button', { name: '老火锅双人餐' }).click()
    await expect.element(screen.getByRole('img', { name: '核销码' })).toBeVisible()
  }
  await buy()
  // The meal costs 128.00: 268.50 falls to 140.50, rises to 268.50 with the refund and falls to
  // 140.50 again with the second meal.
  await expectBalance(screen, '140.50')
  await screen.getByRole('button', { name: '申请退款' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByRole('heading', { name: '已退款' })).toBeVisible()
  await expect.element(screen.getByText('核销码')).not.toBeInTheDocument()
  await expectBalance(screen, '268.50')

  // The refunded order is still open, and buy() needs the home page.
  go('/pages/index/index')
  await buy()
  // Once the time of the visit has passed the meal counts as used, without a step by the user, and
  // can be reviewed.
  pass(delays.visit)
  await expectBalance(screen, '140.50')
  await expect.element(screen.getByText('已使用')).toBeVisible()
  await review(screen)
})

test('who finds nobody to buy dog food with is paid back, and buys it alone', async () => {
  const { screen } = await openShop('pet', '', { stored })
  await screen.getByRole('navigation', { name: '主导航' }).getByRole('button', { name: '商城' }).click()
  await screen.getByRole('button', { name: '多人拼团' }).click()
  await screen.getByRole('article').first().getByText('去拼团').click()
  await screen.getByRole('button', { name: '立即开团' }).click()
  // A locator looks its element up on each use, so this one also serves the second purchase, when
  // the dialog is a new one.
  const sheet = screen.getByRole('dialog', { name: '选择规格' })
  await sheet.getByRole('button', { name: '2公斤' }).click()
  await sheet.getByRole('button', { name: '确认' }).click()
  await payFromBalance(screen)
  await screen.getByRole('article').first().getByRole('button', { name: '三文鱼狗粮' }).click()
  await expect.element(screen.getByRole('heading', { name: '拼团中' })).toBeVisible()
  // A day without a second buyer ends the group, and the full price returns to the balance.
  pass(DAY)
  await expectBalance(screen, '268.50')
  await expect.element(screen.getByRole('heading', { name: '已退款' })).toBeVisible()

  await screen.getByRole('button', { name: '三文鱼狗粮' }).click()
  await screen.getByRole('button', { name: '立即购买' }).click()
  await sheet.getByRole('button', { name: '2公斤' }).click()
  await sheet.getByRole('button', { name: '立即购买' }).click()
  await payFromBalance(screen)
  // Here the clock moves before the order is opened, so its page reads the later state at once and
  // needs no trip to the wallet.
  pass(delays.handling)
  await screen.getByRole('article').first().getByRole('button', { name: '三文鱼狗粮' }).click()
  await screen.getByRole('button', { name: '确认收货' }).click()
  await review(screen)
})
