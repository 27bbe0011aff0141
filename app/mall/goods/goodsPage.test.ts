import { expect, test } from 'vitest'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'

const GOODS = 'pages/shoppingMall/shopDetail'

test('a shopper follows the store and has its customer service answer', async () => {
  const { screen } = await openApp(`${GOODS}?id=6012`, { stored: { ...signedIn, shopId: '6001' } })
  for (const message of ['成功关注店铺', '取消关注']) {
    await screen.getByRole('button', { name: '收藏店铺' }).click()
    await expect.element(screen.getByText(message)).toBeVisible()
  }
  await screen.getByRole('button', { name: '客服' }).click()
  await arrive('pages_im/index/chat')
})

test('without goods of its own the page shows those that were opened last', async () => {
  const { sentTo } = await openApp(GOODS, { stored: { ...signedIn, shopId: '6012' } })
  await expect.poll(() => sentTo('product.product/detail')[0]?.data).toMatchObject({ product_id: '6012', location: '10' })
})

test('what needs no delivery goes straight to the cashier', async () => {
  const { screen } = await openApp(`${GOODS}?id=6007`, {
    stored: signedIn,
    answers: { 'order.order/buyDetail': { code: 1, data: { order_no: 'M7', price: '118.00' } } },
  })
  await screen.getByRole('button', { name: '立即购买' }).click()
  await arrive('pages/order/member-payment', { order_id: 'M7', pay_price: '118.00', is_virtual: '1' })
})
