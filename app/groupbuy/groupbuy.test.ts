import { expect, test, vi } from 'vitest'
import { open } from '../../host/navigate'
import { currentPage } from '../../host/stack'
import { codeOn } from '../../test/codeOn'
import { openApp, signedIn } from '../../test/openApp'
import { kept } from '../shell/session'

const arrive = (path: string) => vi.waitFor(() => expect(currentPage.value!.entry.path).toBe(path))

async function start(path: string, options: Parameters<typeof openApp>[1] = {}) {
  const opened = await openApp(path, { stored: signedIn, ...options })
  const { screen } = opened
  /** Taps what has these names, one after the other, on whatever lies on top. */
  async function press(...names: (string | RegExp)[]) {
    for (const name of names) await screen.getByRole('button', { name, exact: true }).last().click()
  }
  async function scan(text: string) {
    await press('扫一扫')
    await screen.getByLabelText('二维码内容').fill(text)
    await press('确定')
  }
  return { ...opened, press, scan }
}

test('a set meal from a friend is bought, paid and written off once by a clerk of its store', async () => {
  const { screen, press, scan, sentTo } = await start('vote/pages/order/details/details?meal_id=2&ticket_invite_code=ZB1002')
  await expect.element(screen.getByText('0.53折')).toBeVisible()
  await press('首页')
  await press(/火锅双人套餐/)
  await press('立即下单')
  // The friend's invitation goes with every order from then on.
  await arrive('vote/pages/order/order')
  expect(sentTo('douyin.User/createOrder')[0]!.data).toMatchObject({ meal_id: '1', pay_price: '128.00', code: 'ZB1002' })
  const order = screen.getByRole('region', { name: /^订单 / }).filter({ hasText: '火锅双人套餐' }).last()
  await order.getByRole('button', { name: '去支付' }).click()
  await screen.getByLabelText('支付密码').fill('258036')
  await arrive('pages/remy/remy')

  open('vote/pages/my/my')
  await press('待消费')
  await order.getByRole('button', { name: '去消费' }).click()
  const voucher = await codeOn(screen.getByAltText('核销二维码'))

  // 周野 works elsewhere until they bind themselves to the store.
  kept.set('token', 'token-13800000002')
  open('vote/pages/index/index')
  await scan(voucher)
  await expect.element(screen.getByText('您不是该商家的店员')).toBeVisible()
  open('vote/pages/my/salesclerk/salesclerk')
  await screen.getByPlaceholder('输入商家名称查找').fill('山隅')
  await press('山隅火锅（古墩店）', '确认提交')
  await expect.element(screen.getByText('绑定成功')).toBeVisible()
  open('vote/pages/index/index')
  for (const message of ['核销成功', '该券已核销，请勿重复核销']) {
    await scan(voucher)
    await expect.element(screen.getByText(message)).toBeVisible()
  }

  kept.set('token', signedIn.token)
  open('vote/pages/order/pay/pay', { meal_order_id: 7006, name: '已消费', type: 1 })
  await expect.element(screen.getByText('二维码已核销')).toBeVisible()
})
