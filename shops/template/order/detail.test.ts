/*
 * Opens the order detail page in a running shop and checks its texts, its buttons and the requests
 * it sends. The tests prepare orders by calling `$api` directly or by replacing answers through
 * `openShop`, move between pages with `go`, and then act through `screen`. `stored` brings a
 * signed-in buyer along. The last test runs on a made-up order, so that its ids and amounts are
 * known.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { lost } from '../../../test/phone'
import { $api } from '../core/api'
import { go } from '../core/router'
import { useUserStore } from '../core/stores/user'
import type { ShopOrder } from './order'

const stored = signedInAtShops
/**
 * A function, so that `expect.poll` reads the page that is current at that moment, query included.
 */
const address = () => currentPage.value!.address

/** Orders two tins of tea through the back end; gives the number. */
async function order() {
  const goods_list = [{ goods_id: 103, goods_num: 2, goods_sku_price_id: 10300 }]
  const answer = await $api.order.create<{ order_sn: string }>({ goods_list, address_id: 1, invoice_id: 1 })
  // Gives a falsy value when there was no answer, which is why the numbers are passed on with `||
  // ''`.
  return answer && answer.data.order_sn
}
const stock = async () => {
  const answer = await $api.goods.detail<{ stock: number }>(103)
  return answer && answer.data.stock
}

test('a cancelled order gives the goods back, a refunded one the money too', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/order/list', { stored })
  const before = await stock()
  // The awaits run one after another, so the orders are placed in this order, six tins in total.
  const [cancelled, refunded, unpaid] = [await order(), await order(), await order()]
  await $api.pay.prepay({ order_sn: refunded, payment: 'money' })
  // Paid at the door: no money has moved yet, so a refund of this order has nothing to give back.
  await $api.pay.prepay({ order_sn: unpaid, payment: 'offline' })

  go('/pages/order/detail', { orderSN: cancelled || '' })
  await screen.getByRole('button', { name: '取消订单' }).click()
  await expect.element(screen.getByText('确定要取消订单吗?')).toBeVisible()
  await screen.getByRole('button', { name: '再想想' }).click()
  // Turning the question down must send nothing; the request goes out after 确定.
  expect(sentTo('order.cancel')).toEqual([])
  await screen.getByRole('button', { name: '取消订单' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByRole('heading', { name: '已取消' })).toBeVisible()

  go('/pages/order/detail', { orderSN: refunded || '' })
  await screen.getByRole('button', { name: '申请退款' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText(/已退款.*178/)).toBeVisible()

  go('/pages/order/detail', { orderSN: unpaid || '' })
  const page = screen.getByRole('main')
  await expect.element(page.getByText('需付款')).toBeVisible()
  await screen.getByRole('button', { name: '申请退款' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(page.getByText('订单已取消，没有扣款')).toBeVisible()
  // `elements()` looks once without waiting. The check means something because the line before has
  // waited for the refunded state.
  for (const text of ['需付款', '已退款', '查看发票']) expect(page.getByText(text).elements()).toEqual([])
  // The balance paid 178 for the refunded order; without that coming back it would be 90.50.
  expect((await useUserStore().getInfo())!.money).toBe('268.50')
  expect(await stock()).toBe(before)
})

test('an order is confirmed at once, and one that can not be read closes its page', async () => {
  const { screen } = await openShop('shop', 'pages/order/list?type=3', { stored })
  await screen.getByRole('button', { name: '陈皮白茶饼' }).click()
  await screen.getByRole('button', { name: '确认收货' }).click()
  await expect.element(screen.getByRole('button', { name: '评价晒单' })).toBeVisible()
  go('/pages/order/detail', { id: 999 })
  await expect.element(screen.getByText('订单不存在')).toBeVisible()
  // The page of order 999 closes itself, which uncovers the order confirmed before.
  await expect.poll(address).toBe('/pages/order/detail?id=3')
})

test('an order that did not arrive can be asked for again', async () => {
  const { screen } = await openShop('shop', 'pages/order/detail?id=3', { stored, answers: { 'order.detail': lost } })
  await expect.element(screen.getByRole('button', { name: '点击重试' })).toBeVisible()
  // Unlike an order that does not exist, a lost answer leaves the page open for another try.
  expect(address()).toBe('/pages/order/detail?id=3')
})

test('an order is shown as it is after a cancel whose answer was lost', async () => {
  const { screen } = await openShop('shop', 'pages/order/list', { stored, answers: { 'order.cancel': lost } })
  go('/pages/order/detail', { orderSN: (await order()) || '' })
  await screen.getByRole('button', { name: '取消订单' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  // The back end did cancel, though the page was not told, so the page has to read the order again
  // to show this.
  await expect.element(screen.getByRole('heading', { name: '已取消' })).toBeVisible()
})

const item: ShopOrder['items'][number] = {
  id: 71,
  order_id: 7,
  goods_id: 103,
  goods_title: '电子礼品卡',
  goods_image: '',
  goods_price: '50.00',
  goods_num: 1,
  goods_sku_text: '',
  dispatch_type: 'autosend',
  dispatch_type_text: '自动发货',
  dispatch_status: 1,
  status_text: '售后中',
  refund_fee: '5.50',
  btns: ['aftersale_info', 'buy_again'],
  ext: { aftersale_id: 8 },
}
/**
 * Has no buttons and nothing delivered, so the button names below belong to `item` or to the order
 * itself.
 */
const plain = { ...item, dispatch_status: 0, btns: [], refund_fee: undefined }
/**
 * The ids 7, 9, 6, 8, 71 and 103 all differ, so a link built from the wrong one fails.
 */
const special = {
  id: 7,
  order_sn: 'A7',
  status: 'paid',
  status_code: 'groupon_ing',
  status_text: '拼团中',
  status_desc: '',
  btns: ['invoice', 'groupon', 'express'],
  goods_amount: '50.00',
  dispatch_amount: '0.00',
  total_discount_fee: '0.00',
  score_amount: 0,
  pay_fee: '50.00',
  create_time: '2026-12-01 10:00:00',
  paid_time: '',
  pay_types_text: [],
  pay_mode: 'online',
  invoice: { id: 9 },
  ext: { groupon_id: 6 },
  items: [item, { ...plain, id: 72, refund_fee: '2' }, { ...plain, id: 73 }],
} satisfies ShopOrder

test('an order shows what its back end allows, and each button leads to its page', async () => {
  const { screen } = await openShop('shop', 'pages/order/detail?id=7', {
    stored,
    answers: { 'order.detail': { error: 0, data: special } },
  })
  // The sum over the lines: 5.50 + 2 + nothing = 7.50.
  await expect.element(screen.getByText(/已退款.*7\.50/)).toBeVisible()
  const links = {
    邀请拼团: '/pages/activity/groupon/detail?id=6',
    查看物流: '/pages/order/express/list?orderId=7',
    查看发票: '/pages/order/invoice?invoiceId=9',
    售后详情: '/pages/order/aftersale/detail?id=8',
    再次购买: '/pages/goods/index?id=103',
    详情: '/pages/order/dispatch/content?id=7&item_id=71',
  }
  for (const [name, target] of Object.entries(links)) {
    // Without `exact`, 详情 would also match 售后详情.
    await screen.getByRole('button', { name, exact: true }).click()
    expect(address()).toBe(target)
    // Back to the order, where the next button is.
    currentPage.value!.close()
  }
})
