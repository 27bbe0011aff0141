import { expect, test, vi } from 'vitest'
import { open } from '../../host/navigate'
import { currentPage } from '../../host/stack'
import { openApp, signedIn } from '../../test/openApp'
import { kept } from '../shell/session'

const arrive = (path: string) => vi.waitFor(() => expect(currentPage.value!.entry.path).toBe(path))

/** 林小满 buys tea at the shop of 周野. */
const sides = { buyer: 'token-13800000001', shop: 'token-13800000002' }
const be = (side: keyof typeof sides) => kept.set('token', sides[side])

/** The buyer's orders, the newest first. */
async function openOrders(dataType = 'all') {
  const opened = await openApp(`pages/order/myorder?dataType=${dataType}`, { stored: signedIn })
  const { screen } = opened
  /** Taps buttons one after the other, on whatever lies on top. */
  async function press(...names: string[]) {
    for (const name of names) await screen.getByRole('button', { name, exact: true }).last().click()
  }
  return { ...opened, press, order: screen.getByRole('region', { name: /^订单 / }).first() }
}

test('a paid order is kept from being cancelled and shipped by its shop', async () => {
  const { screen, press, order, sentTo } = await openOrders()
  await expect.element(order).toHaveTextContent('待付款')
  const order_id = Number(order.element().getAttribute('aria-label')!.slice(-3))
  await press('付款')
  await screen.getByLabelText('支付密码').fill('258036')
  await arrive('pages/remy/remy')
  expect(sentTo('order.order/balancePay')).toHaveLength(1)

  open('pages/order/order-detail', { order_id })
  await press('申请取消', '确定')
  await expect.element(screen.getByText('取消申请中').last()).toBeVisible()
  be('shop')
  open('pages/order/order-detail', { order_id, source: 'supplier' })
  await screen.getByRole('radio', { name: '拒绝' }).click()
  await press('确认', '确定')
  await screen.getByPlaceholder('请选择').click()
  await press('确定')
  await screen.getByPlaceholder('请输入').fill('SF1400')
  await press('确认发货', '确定')
  await expect.element(screen.getByRole('heading', { name: '已发货，待收货' })).toBeVisible()
})

test('a parcel is received once its courier handed it over, and praised', async () => {
  const { screen, press, sentTo } = await openOrders('received')
  await press('确认收货')
  await expect.element(screen.getByText('您的包裹还未签收哦')).toBeVisible()
  await press('关闭', '查看物流')
  await expect.element(screen.getByText('运输中')).toBeVisible()
  history.back()
  await press('确认收货', '关闭')
  expect(sentTo('user.order/receipt')).toHaveLength(0)
  await press('确认收货', '确定')
  await expect.element(screen.getByText('收货成功')).toBeVisible()

  await screen.getByRole('tab', { name: '待评价' }).click()
  await press('立即评价')
  await screen.getByRole('textbox').fill('茶香很正，包装也用心')
  await press('提交评价')
  await expect.element(screen.getByText('评价成功')).toBeVisible()
})
