/*
 * Walks the mall's checkout through its pages, from the cart or a product to the confirmation, the
 * payment and the list of orders. openApp starts each test on a page with what is stored for the
 * user, and its answers replace the back end's by route; one that returns undefined leaves the
 * usual answer in place. sentTo records the requests, so the tests can tell a look at the order
 * (GET) from placing it (POST) on the same route. What is to be ordered travels from page to page
 * in kept under confirmId, so a test that opens the confirmation directly has to store it first.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { open } from '../../../host/navigate'
import { back } from '../../../host/stack'
import { arrive } from '../../../test/arrive'
import { lost, openApp, signedIn } from '../../../test/openApp'
import { comeBack } from '../../../test/outside'
import { _post } from '../../shell/requests'
import { kept } from '../../shell/session'

test('goods go from the cart to an address and are paid, right to the cent', async () => {
  const { screen, sentTo } = await openApp('pages/shoppingMall/buycard', { stored: signedIn })
  // exact keeps 结算 from also matching longer names that contain it, and last takes the latest
  // button where several share a name.
  const press = (name: string) => screen.getByRole('button', { name, exact: true }).last().click()
  const sum = (text: string) => expect.element(screen.getByText(/^合计/).last()).toHaveTextContent(text)
  const line = (name: string) => screen.getByRole('listitem', { name })

  await line('桂花乌龙茶').getByRole('checkbox').click()
  await sum('合计:¥124.00')
  // Taps that follow each other quickly all count.
  const more = line('桂花乌龙茶').getByRole('button').last()
  await more.click()
  await more.click()
  // Both taps have to arrive: 124.00 plus two more pieces at 62.00 makes 248.00, while a lost tap
  // would leave 186.00.
  await sum('合计:¥248.00')
  await line('便携旅行茶具').getByRole('checkbox').click()
  await line('羊毛毡手作包').getByRole('checkbox').click()
  await sum('合计:¥894.00')
  await press('结算')
  // The cart hands over its three ticked lines as pairs of ids, joined by an underscore within a
  // pair and by commas between them.
  expect(kept.value('confirmId')).toEqual({ cart_ids: expect.stringMatching(/^6\d+_6\d+,6\d+_0,6\d+_6\d+$/) })

  await expect.element(screen.getByRole('heading', { name: '知夏手作' })).toBeVisible()
  // The extra offer is ticked on the confirmation itself and adds 36.00 to the 894.00 from the
  // cart.
  await screen.getByRole('checkbox', { name: /顺手买/ }).click()
  await sum('合计:¥930.00')
  await expect.element(screen.getByText('共8件')).toBeVisible()

  await screen.getByRole('button', { name: /市心北路/ }).click()
  await press('添加收货地址')
  await screen.getByPlaceholder('请输入收货人').fill('许知夏')
  await screen.getByPlaceholder('请输入手机号码').fill('13800000009')
  await screen.getByRole('button', { name: '请选择所在地区' }).click()
  // Province and city are picked and then confirmed; the district stays where the picker stands,
  // which is why the address is matched with .+ in that place further down.
  for (const name of ['江苏省', '苏州市', '确定']) await press(name)
  await screen.getByPlaceholder('请输入内容').fill('观前街1号')
  await press('保存')
  await screen.getByText('许知夏').click()
  // What is changed in the book later holds for the order too.
  await screen.getByRole('button', { name: /观前街1号/ }).click()
  await screen.getByRole('listitem').filter({ hasText: '许知夏' }).getByRole('button', { name: '编辑' }).click()
  await screen.getByPlaceholder('请输入内容').fill('观前街2号')
  await press('保存')
  await expect.element(screen.getByText(/观前街2号/).last()).toBeVisible()
  // The buyer leaves the book without choosing the address again, so the order has to take up the
  // new street by itself.
  await press('返回')

  await expect.element(screen.getByRole('button', { name: /江苏省 苏州市 .+观前街2号/ })).toBeVisible()
  // A double click must still place one order, which the count of POSTs below proves.
  await screen.getByRole('button', { name: '提交订单' }).dblClick()
  await arrive('pages/order/member-payment', { from: 'mall', pay_price: '930.00' })
  expect(sentTo('order.order/cartDetail').filter(({ method }) => method === 'POST')).toHaveLength(1)
  await screen.getByLabelText('支付密码').fill('258036')
  await arrive('pages/remy/remy')

  open('pages/order/myorder', { dataType: 'delivery' })
  const orders = screen.getByRole('region', { name: /^订单 / })
  // One payment of 930.00 becomes an order for each of the three shops, and entries() supplies the
  // position at which each is expected.
  for (const [at, text] of ['小满生活馆已付款，待发货', '知夏手作已付款，待发货', '野渡茶舍已付款，待发货'].entries())
    await expect.element(orders.nth(at)).toHaveTextContent(text)
  await expect.element(orders.nth(1)).toHaveTextContent('¥478.00')
})

// The replaced answers keep address null in each preview and refuse each POST, so an address can
// come from the buyer's choice alone.
test('an order without an address is not sent, and a refused one can be sent again', async () => {
  const { screen, sentTo } = await openApp('pages/shoppingMall/confirm', {
    stored: { ...signedIn, confirmId: { product_id: 12, product_sku_id: 0 } },
    answers: {
      // The buyer's first order.
      'user.order/lists': { code: 1, data: {} },
      'order.order/buyDetail': ({ method }) =>
        method === 'POST'
          ? { code: 0, msg: '库存不足' }
          : { code: 1, data: { supplierList: [], passingBuyOne: [], orderData: { order_pay_price: '19.90', address: null } } },
    },
  })
  const submit = screen.getByRole('button', { name: '提交订单' })
  await submit.click()
  await expect.element(screen.getByText('请先选择地址')).toBeVisible()
  await screen.getByRole('button', { name: '暂无地址，请设置默认地址' }).click()
  await screen.getByText('陈阿姨').click()
  await expect.element(screen.getByText(/陈阿姨/)).toBeVisible()
  // Counts requests of both methods: one look on opening and one after the address was chosen. The
  // attempt without an address has added none.
  await expect.poll(() => sentTo('order.order/buyDetail')).toHaveLength(2)
  // What another confirmation is about doesn't slip into this one.
  kept.set('confirmId', { product_id: 13, product_sku_id: 0 })
  // A function rather than a list, so that each poll filters the requests anew.
  const orders = () => sentTo('order.order/buyDetail').filter(({ method }) => method === 'POST')
  // The second round shows that a refusal frees the button again. The message of the first round
  // may still be on the page, so the count of POSTs is what tells the rounds apart.
  for (const times of [1, 2]) {
    await submit.click()
    await expect.element(screen.getByText('库存不足')).toBeVisible()
    await expect.poll(orders).toHaveLength(times)
  }
  // The page keeps to product 12 although confirmId names 13 by now. The numbers are compared as
  // strings because that is how the request's data is recorded.
  expect(orders()[1]!.data).toMatchObject({ product_id: '12', product_sku_id: '0', product_num: '1', address_id: '2' })
})

test('goods that went off sale meanwhile are named to who orders them with others', async () => {
  const { screen } = await openApp('pages/shoppingMall/buycard', { stored: signedIn })
  await screen.getByRole('checkbox', { name: '全选' }).click()
  const line = screen.getByRole('listitem', { name: '全棉四件套 云灰' })
  // Waits until the line is really ticked, so that the goods are chosen before they go off sale.
  await expect.element(line.getByRole('checkbox')).toBeChecked()
  open('pages/shop/productCenter')
  await screen.getByPlaceholder('搜索商品').fill('四件套')
  await userEvent.keyboard('{Enter}')
  await screen.getByRole('button', { name: '下架' }).click()
  // The first click asks for confirmation, and the last button of the same name gives it.
  await screen.getByRole('button', { name: '下架' }).last().click()
  await expect.element(screen.getByText('修改成功')).toBeVisible()
  // The cart comes back with its ticks from before, so checking out still includes the goods that
  // are gone.
  back()
  await screen.getByRole('button', { name: '结算' }).click()
  await expect.element(screen.getByText('全棉四件套 云灰已下架').first()).toBeVisible()
})

test('an order whose answer got lost leads to the list that holds it', async () => {
  const { screen, sentTo } = await openApp('pages/shoppingMall/shopDetail?id=6011', {
    stored: signedIn,
    answers: { 'order.order/buyDetail': ({ method }) => (method === 'POST' ? lost : undefined) },
  })
  await screen.getByRole('button', { name: '立即购买' }).click()
  await screen.getByRole('button', { name: '提交订单' }).click()
  await arrive('pages/order/myorder')
  // The lost POST is not repeated, since the back end may have taken the order and a second one
  // could buy the goods twice.
  expect(sentTo('order.order/buyDetail').filter(({ method }) => method === 'POST')).toHaveLength(1)
})

test('who comes back sees where an order goes now; one that is being placed stays as it was sent', async () => {
  // Replaced by the promise's resolver once the POST arrives; calling it earlier would do nothing.
  let place = () => {}
  const { screen, sentTo } = await openApp('pages/shoppingMall/confirm', {
    stored: { ...signedIn, confirmId: { product_id: 6006, product_sku_id: 0 } },
    answers: {
      'order.order/buyDetail': ({ method }) => (method === 'POST' ? new Promise<void>(answer => (place = answer)) : undefined),
    },
  })
  await expect.element(screen.getByRole('button', { name: /市心北路/ })).toBeVisible()
  // In another tab.
  await _post('user.address/delete', { address_id: 1 })
  comeBack()
  const address = screen.getByRole('button', { name: /平江路/ })
  await expect.element(address).toBeVisible()
  await screen.getByRole('button', { name: '提交订单' }).click()
  // Waiting for the POST also makes sure that place holds the resolver before it is called.
  // Address 1 is deleted, so the order must carry address 2.
  await expect.poll(() => sentTo('order.order/buyDetail').at(-1)).toMatchObject({ method: 'POST', data: { address_id: '2' } })
  // While the order is being placed the address sits in an inert part of the page and can't be
  // changed.
  expect(address.element().closest('[inert]')).not.toBeNull()
  comeBack()
  place()
  await arrive('pages/order/member-payment')
  // Coming back during the placing must not look again: a GET sent then would be the last request
  // here.
  expect(sentTo('order.order/buyDetail').at(-1)!.method).toBe('POST')
})

test('who orders after a look that failed orders at once where all reads as before, and else sees it first', async () => {
  // Read at each request, so the test can cut and restore the connection while the page is open.
  let isCut = false
  const { screen, sentTo } = await openApp('pages/shoppingMall/confirm', {
    stored: { ...signedIn, confirmId: { product_id: 6006, product_sku_id: 0 } },
    answers: { 'order.order/buyDetail': () => (isCut ? lost : undefined) },
  })
  const submit = screen.getByRole('button', { name: '提交订单' })
  const sent = (way: string) => sentTo('order.order/buyDetail').filter(({ method }) => method === way)
  // looks is the number of GETs in all once the failed one is counted. Opening makes 1 and the
  // failure 2; submitting looks again, which makes 3, so the next failure is number 4.
  async function orderAfterFailure(looks: number) {
    isCut = true
    comeBack()
    await expect.poll(() => sent('GET')).toHaveLength(looks)
    // The failed look has to end before the connection returns, or the click would meet a button
    // that is still loading.
    await expect.element(submit).not.toHaveClass('van-button--loading')
    isCut = false
    await submit.click()
  }
  await expect.element(screen.getByRole('button', { name: /市心北路/ })).toBeVisible()
  await _post('user.address/delete', { address_id: 1 })
  await orderAfterFailure(2)
  await expect.element(screen.getByRole('button', { name: /平江路/ })).toBeVisible()
  await expect.element(submit).not.toHaveClass('van-button--loading')
  // The fresh look showed another address than the one on the page, so the first click renews the
  // page instead of ordering.
  expect(sent('POST')).toEqual([])
  await orderAfterFailure(4)
  await arrive('pages/order/member-payment')
  expect(sent('POST')).toHaveLength(1)
})
