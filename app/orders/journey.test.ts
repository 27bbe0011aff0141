/*
 * Plays two purchases through the app's own pages, from the confirm page to the refund, and checks
 * the sums on screen after each stage. Both tests start signed in as the same buyer, and `pass`
 * moves the clock on where an answer from the shop is awaited. Wallet sums therefore depend on
 * when the clock was moved, so the order of the steps matters.
 */
import { expect, test } from 'vitest'
import { delays, pass } from '../../backend/world/clock'
import { open } from '../../host/navigate'
import { switchTab } from '../../host/stack'
import { openApp, signedIn } from '../../test/openApp'
import { payOutside, watchOutside } from '../../test/outside'

const CONFIRM = 'pages/order/confirm-order'
/** A gift box of tea for ¥298. */
const tea = { order_type: 'buy', product_id: '6010', product_sku_id: '601000', product_num: '85' }

// 85 × 298 = 25330, less 20 and 8.60 gives the 25301.40 below.
test('who cancels a paid order has stock, coupon and points again, and the money where it came from', async () => {
  const { screen } = await openApp(`${CONFIRM}?${new URLSearchParams(tea)}`, { stored: signedIn })
  const press = async (...names: string[]) => {
    // Pages and dialogs can lie over each other, so the last match is taken. Without `exact`, a
    // short name would also match longer ones that contain it.
    for (const name of names) await screen.getByRole('button', { name, exact: true }).last().click()
  }
  // All that there is, less 20 by the mall's coupon and 8.60 for 860 points.
  const price = screen.getByText('实付款：¥25301.40')
  await expect.element(price).toBeVisible()
  await press('提交订单')
  // Has to come before the press that starts the payment, as `payOutside` takes what was gathered
  // here.
  const opened = watchOutside()
  await screen.getByRole('radio', { name: '支付宝支付' }).click()
  await press('立即支付')
  await payOutside(opened)
  await press('我的订单')

  open(CONFIRM, tea)
  await expect.element(screen.getByText('明前龙井 礼盒库存不足').first()).toBeVisible()
  open('pages/order/myorder', { dataType: 'delivery' })
  // A locator is looked up anew at each use, so this one also finds the order in the list that is
  // opened further down.
  const order = screen.getByRole('region', { name: /^订单 / }).filter({ hasText: '明前龙井 礼盒' })
  await order.getByRole('button', { name: '申请取消' }).click()
  await press('确定')
  await expect.element(order).toHaveTextContent('取消申请中')
  pass(delays.handling)
  open(CONFIRM, tea)
  // The same price shows that all 85 can be bought again and that both deductions apply once more.
  await expect.element(price.last()).toBeVisible()
  switchTab('pages/remy/remy')
  // Nothing but ¥186 for works that were looked at meanwhile.
  await expect.element(screen.getByRole('region', { name: '我的钱包' })).toHaveTextContent('7006.50')
  open('pages/order/myorder', { dataType: 'all' })
  await order.getByText('明前龙井 礼盒').click()
  await expect.element(screen.getByText('原路退回（支付宝）')).toBeVisible()
})

test('a refund gives back what was paid for the goods, not their price', async () => {
  // Two vouchers for ¥128, less a coupon and points as above. Nothing has to be sent.
  const vouchers = new URLSearchParams({ order_type: 'buy', product_id: '6024', product_sku_id: '0', product_num: '2' })
  const { screen } = await openApp(`${CONFIRM}?${vouchers}`, { stored: signedIn })
  const press = async (...names: string[]) => {
    for (const name of names) await screen.getByRole('button', { name, exact: true }).last().click()
  }
  // 2 × 128 = 256, less 20 and 8.60.
  await expect.element(screen.getByText('实付款：¥227.40')).toBeVisible()
  await press('提交订单')
  await screen.getByRole('switch').click()
  await press('立即支付', '我的订单')
  await screen
    .getByRole('region', { name: /^订单 / })
    .first()
    .getByText('烘焙体验课 单人券')
    .click()
  await press('申请售后')
  await expect.element(screen.getByText('退款金额：¥227.40')).toBeVisible()
  await screen.getByRole('textbox').last().fill('临时有事')
  await press('确认提交')
  await expect.element(screen.getByText('提交成功，请等待商家审核')).toBeVisible()
  switchTab('pages/remy/remy')
  const wallet = screen.getByRole('region', { name: '我的钱包' })
  // The clock hasn't moved yet, so only the payment shows: 6820.50 − 227.40 = 6593.10.
  await expect.element(wallet).toHaveTextContent('6593.10')
  pass(delays.handling)
  open('pages/order/refund/index/index')
  const refunded = screen.getByRole('region', { name: '烘焙体验课 单人券' }).first()
  await expect.element(refunded).toHaveTextContent('已退款')
  await refunded.getByRole('button', { name: '查看详情' }).click()
  await expect.element(screen.getByText('原路退回（余额）')).toBeVisible()
  switchTab('pages/remy/remy')
  // Both the refund and the ¥186 for works have come in by now: 6593.10 + 227.40 + 186 = 7006.50.
  await expect.element(wallet).toHaveTextContent('7006.50')
})
