/*
 * These tests follow a supplier through the shop centre: goods, orders, claims and settlements,
 * and what happens when figures, a shop or an answer are missing. Most work through the pages and
 * check with sentTo what was sent. The one about a cancelled sale calls the back end directly and
 * compares its count before and after.
 */
import { expect, test } from 'vitest'
import { back } from '../../../host/stack'
import { arrive } from '../../../test/arrive'
import { lost, openApp, signedIn, unreadAfter } from '../../../test/openApp'

test('a supplier looks after goods, orders, claims and settlements of the shop', async () => {
  let tries = 0
  // The first cancellation loses its answer. From the second on the function returns undefined,
  // which leaves the request to the usual back end of the tests.
  const answers = { 'supplier.order/cancel': () => (tries++ ? undefined : lost) }
  const { screen, sentTo } = await openApp('pages/user/my_shop/my_shop', { stored: signedIn, answers })
  // Among buttons of the same name the last in the document is pressed. The exact match keeps 确定
  // and the like from matching longer names.
  const press = (name: string) => screen.getByRole('button', { name, exact: true }).last().click()
  // Waiting for the page after going back keeps the next press from landing on the page that is
  // being left.
  const backTo = async (page: string) => {
    back()
    await arrive(`pages/user/my_shop/${page}`)
  }

  await press('商品管理')
  await arrive('pages/user/my_shop/pro_admin', { shop_supplier_id: '3001' })
  await screen.getByRole('button', { name: '下架', exact: true }).first().click()
  await expect.element(screen.getByText('全棉四件套 云灰')).not.toBeInTheDocument()
  await screen.getByRole('tab', { name: '已下架' }).click()
  await expect.element(screen.getByText('全棉四件套 云灰')).toBeVisible()
  await screen.getByRole('button', { name: '上架', exact: true }).first().click()
  await expect.element(screen.getByText('全棉四件套 云灰')).not.toBeInTheDocument()
  await screen.getByRole('tab', { name: '在售' }).click()
  await expect.element(screen.getByText('全棉四件套 云灰')).toBeVisible()
  // Taking goods off sale sends 20 and putting them back sends 10, in the order of the two
  // presses.
  expect(sentTo('supplier.product/modify').map(({ data }) => data.product_status)).toEqual(['20', '10'])
  await backTo('my_shop')

  await press('待发货')
  await press('去发货')
  // source tells the order page, which lies outside the shop centre's paths, that it is opened
  // from the supplier's side.
  await arrive('pages/order/order-detail', { source: 'supplier' })
  await backTo('my_shop_order')
  await press('取消订单')
  await screen.getByPlaceholder('请输入备注').fill('缺货')
  await press('确定')
  // After the lost answer the list no longer holds the order, yet the dialog with the remark stays
  // open, since nothing has confirmed the cancellation to it.
  await expect.element(screen.getByText('亲，暂无相关记录哦')).toBeVisible()
  expect(sentTo('supplier.order/cancel')[0]!.data.remark).toBe('缺货')
  // Nobody said that it was done. Who tries again hears that it may be, and is through.
  await press('确定')
  await press('再次提交')
  await expect.element(screen.getByText(/^刚才可能已经成功/)).toBeVisible()
  await expect.element(screen.getByPlaceholder('请输入备注')).not.toBeVisible()
  await backTo('my_shop')

  await press('退款/售后')
  await press('查看详情')
  await expect.element(screen.getByRole('button', { name: '确认审核' })).toBeVisible()
  // Two steps back are needed: from the claim to the list of claims, and from there to the shop
  // centre.
  await backTo('after_sale')
  await backTo('my_shop')

  await press('店铺数据')
  await press('详情')
  await expect.element(screen.getByText('¥19.95')).toBeVisible()
})

test('a shop whose figures cannot be had is looked after all the same', async () => {
  const { screen } = await openApp('pages/user/my_shop/my_shop', {
    stored: signedIn,
    answers: { 'supplier.index/tradeData': { code: 0, msg: '统计维护中' } },
  })
  await expect.element(screen.getByText('统计维护中')).toBeVisible()
  await screen.getByRole('button', { name: '待发货' }).click()
  // The id of the shop reaches the next page although tradeData was refused, so it must not depend
  // on that answer.
  await arrive('pages/user/my_shop/my_shop_order', { shop_supplier_id: '3001' })
})

test('who has no shop finds the way to one', async () => {
  const { screen } = await openApp('pages/user/my_shop/my_shop', {
    stored: { ...signedIn, token: 'token-13800000004' },
  })
  await screen.getByRole('button', { name: '申请入驻' }).click()
  await arrive('pages/shop/register')
})

test('a sale that the shop has cancelled counts no more', async () => {
  await openApp('', { stored: signedIn })
  // Parameters go into the query string for POST as well as for GET, and the data of the reply is
  // handed back without a look at its code.
  const call = async (method: 'GET' | 'POST', route: string, data: Record<string, string>) =>
    (await (await fetch(`/api/${route}?${new URLSearchParams(data)}`, { method })).json()).data
  const seller = { token: 'token-13800000002' }
  const sold = async () => (await call('GET', 'supplier.index/data', seller)).order.order_total.today
  const { product_id, product_sku } = (await call('GET', 'product.product/detail', { product_id: '6011' })).detail
  const goods = { product_id, product_sku_id: product_sku.product_sku_id, address_id: '1' }
  // The buyer's order_no serves as order_id in the payment. The seller's side knows the same order
  // by that number with an M in front, as the cancellation shows.
  const { order_no } = await call('POST', 'order.order/buyDetail', { token: signedIn.token, ...goods })
  await call('POST', 'order.order/balancePay', { token: signedIn.token, order_id: order_no, pay_password: '258036' })
  // The count of today's sales is 1 once the order is paid, and 0 again after the cancellation.
  expect(await sold()).toBe(1)
  await call('POST', 'supplier.order/cancel', { ...seller, order_no: `M${order_no}` })
  expect(await sold()).toBe(0)
})

test('goods are taken off sale one after the other, whether or not the list has come anew', async () => {
  const { screen, sentTo } = await openApp('pages/user/my_shop/pro_admin?shop_supplier_id=3001', {
    stored: signedIn,
    answers: unreadAfter('supplier.product/modify', 'supplier.product/index'),
  })
  const off = screen.getByRole('button', { name: '下架', exact: true })
  await off.first().click()
  await expect.element(screen.getByText('已下架').last()).toBeVisible()
  await off.nth(1).click()
  // Distinct product ids are counted, so a second request for the same goods would not satisfy
  // this; two different goods must have been sent.
  await expect.poll(() => new Set(sentTo('supplier.product/modify').map(({ data }) => data.product_id)).size).toBe(2)
})
