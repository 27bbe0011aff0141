/*
 * Takes the page that confirms an order through choosing, pricing and sending, up to the page for
 * paying or the result. Each test opens a shop with a signed-in user, replaces some answers of the
 * back end and reads in sentTo what was asked of it. An answer given as a function is worked out
 * at each question: undefined leaves it to the usual answer, a promise holds it back until the
 * test lets go, and lost stands for one that doesn't arrive. Many tests change a variable halfway,
 * so the order of their steps matters.
 */
import { expect, test } from 'vitest'
import { currentPage, back } from '../../../host/stack'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { comeBack } from '../../../test/outside'
import { lost } from '../../../test/phone'
import { $api } from '../core/api'
import { go } from '../core/router'
import { useCartStore } from '../core/stores/cart'
import { useUserStore } from '../core/stores/user'
import type { ShopOrderCalc } from './order'

/**
 * Goes into the page as its payload and is expected unchanged in the order that is sent.
 */
const line = { goods_id: 102, goods_num: 1, goods_sku_price_id: 10200 }
/**
 * The payload travels as JSON in the query, so it has to be encoded to survive in an address.
 */
const confirmPage = (payload: object) => `pages/order/confirm?data=${encodeURIComponent(JSON.stringify(payload))}`
/**
 * A function, so that expect.poll reads the page on top afresh at each try.
 */
const path = () => currentPage.value!.entry.path

test('an order from the cart is priced anew with each choice and leaves the cart', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/index/cart', { stored: signedInAtShops })
  // The user has to hold the coupon before the page can offer it.
  await $api.coupon.get(63)
  await useCartStore().add({ goods_id: 102, goods_num: 1, id: 10200 })
  go('/pages/order/confirm', { data: JSON.stringify({ order_type: 'goods', from: 'cart', goods_list: [line] }) })

  const coupon = screen.getByRole('button', { name: '优惠券' })
  // Taken, taken back and taken again.
  for (const text of ['5.99', '1张可用', '5.99']) {
    await coupon.click()
    await screen.getByRole('checkbox', { name: '全场8.5折' }).click()
    await screen.getByRole('button', { name: '确认' }).click()
    await expect.element(coupon).toHaveTextContent(text)
  }
  await screen.getByRole('button', { name: /文三路/ }).click()
  await screen.getByRole('button', { name: /平江路/ }).click()
  // One price on opening, three for the coupon and one for the address.
  await expect.poll(() => sentTo('order.calc')).toHaveLength(5)
  // Who only looks into the address book keeps the choice.
  await screen.getByRole('button', { name: /平江路/ }).click()
  await expect.element(screen.getByRole('button', { name: /文三路/ })).toBeVisible()
  back()
  // Coming back from the address book asks for the price once more, although nothing was chosen
  // there.
  await expect.poll(() => sentTo('order.calc')).toHaveLength(6)
  await screen.getByText('无需开具发票').click()
  await screen.getByRole('button', { name: /杭州小满文化/ }).click()
  await screen.getByPlaceholder('建议留言前先与商家沟通').fill('请放门口')
  await screen.getByRole('button', { name: '提交订单' }).click()

  await expect.poll(path).toBe('pages/pay/index')
  // To the cent what the form said.
  await expect.element(screen.getByRole('main', { name: '收银台' }).getByText('41.91')).toBeVisible()
  // Compares the whole list, so a second order or a field too many would fail. Address 2 shows
  // that the choice outlived the second look into the address book.
  expect(sentTo('order.create').map(({ data }) => data)).toEqual([
    { order_type: 'goods', from: 'cart', goods_list: [line], address_id: 2, coupon_id: 63, invoice_id: 2, remark: '请放门口' },
  ])
  // The order said that it came from the cart, so its goods have to be gone from there.
  await expect.poll(() => useCartStore().list).toEqual([])
})

test('an address is shown as the address book has it now', async () => {
  const { screen, sentTo } = await openShop('shop', confirmPage({ order_type: 'goods', goods_list: [line] }), {
    stored: signedInAtShops,
  })
  await screen.getByRole('button', { name: /文三路/ }).click()
  // Several addresses have a button for editing; the filter finds the one in the right row.
  await screen.getByRole('listitem').filter({ hasText: '文三路' }).getByRole('button', { name: '编辑' }).click()
  await screen.getByPlaceholder('请输入详细地址').fill('文二路1号')
  await screen.getByRole('button', { name: '保存' }).click()
  await expect.element(screen.getByRole('button', { name: /文二路/ })).toBeVisible()
  back()
  await expect.poll(path).toBe('pages/order/confirm')
  await expect.element(screen.getByRole('button', { name: /文二路/ })).toBeVisible()

  await screen.getByRole('button', { name: /文二路/ }).click()
  await expect.poll(path).toBe('pages/user/address/list')
  // Deleted behind the back of the pages, so the form can learn of it only by asking again.
  await $api.user.address.delete(1)
  back()
  // The only one that is left.
  await expect.element(screen.getByRole('button', { name: /平江路/ })).toBeVisible()
  // The price has to follow the address that took the place of the deleted one.
  await expect.poll(() => sentTo('order.calc').at(-1)!.data.address_id).toBe(2)
})

test('an order goes to the address that was chosen last, also when the address book comes late', async () => {
  // Counts how often the address book is read. The second answer is held back until comes is
  // called.
  let asked = 0
  let comes = () => {}
  const { screen, sentTo } = await openShop('shop', confirmPage({ order_type: 'goods', goods_list: [line] }), {
    stored: signedInAtShops,
    // The one that is read again after going back.
    answers: { 'user.address.list': () => (++asked === 2 ? new Promise<void>(answer => (comes = answer)) : undefined) },
  })
  const former = screen.getByRole('button', { name: /文三路/ })
  await former.click()
  await expect.poll(() => asked).toBe(1)
  // Going back makes the form read the address book again, and this is the answer that waits.
  back()
  await expect.poll(() => asked).toBe(2)
  await former.click()
  await screen.getByRole('button', { name: /平江路/ }).click()
  await expect.poll(() => sentTo('order.calc')).toHaveLength(2)
  // The late answer arrives after address 2 was chosen and must not bring back the former one.
  comes()
  // That nothing changes can't be waited for, so the late answer gets a moment to do its work.
  await new Promise(done => setTimeout(done, 200))
  await screen.getByRole('button', { name: '提交订单' }).click()
  await expect.poll(() => sentTo('order.create').map(({ data }) => data.address_id)).toEqual([2])
})

test('an order promises no invoice to a title that is gone', async () => {
  const { screen, sentTo } = await openShop('shop', confirmPage({ order_type: 'goods', goods_list: [line] }), {
    stored: signedInAtShops,
  })
  const invoice = screen.getByRole('button', { name: '发票申请' })
  await invoice.click()
  await screen.getByRole('button', { name: /杭州小满文化/ }).click()
  await expect.element(invoice).toHaveTextContent('杭州小满文化')
  await invoice.click()
  await expect.poll(path).toBe('pages/user/invoice/list')
  // The title is still chosen in the form when it disappears from the user's list.
  await $api.user.invoice.delete(2)
  back()
  await expect.element(invoice).toHaveTextContent('无需开具发票')
  await screen.getByRole('button', { name: '提交订单' }).click()
  // One order went out, and it names no invoice.
  await expect.poll(() => sentTo('order.create').map(({ data }) => data.invoice_id)).toEqual([undefined])
})

// Uses calc and ok, which are defined further down. That works because the test runs after the
// whole file has been read.
test('a coupon may leave nothing to pay', async () => {
  const { screen } = await openShop('shop', confirmPage({ order_type: 'goods', goods_list: [line] }), {
    stored: signedInAtShops,
    answers: { 'order.calc': ok({ ...calc, score_amount: 0 }) },
  })
  // A sum of nothing is still written out as an amount.
  await expect.element(screen.getByText('合计')).toHaveTextContent('¥0.00')
})

/**
 * A price at which everything is free except for 100 points, and no address is needed. Tests
 * spread it and replace what they are about.
 */
const calc: ShopOrderCalc = {
  goods_list: [
    {
      goods_id: 102,
      goods_num: 1,
      goods: { title: '保温杯', image: '' },
      current_sku_price: { image: '', price: '0.00', goods_sku_text: [] },
      dispatch_type_text: '快递物流',
    },
  ],
  need_address: 0,
  goods_amount: '0.00',
  dispatch_amount: '0.00',
  coupon_discount_fee: '0.00',
  promo_discount_fee: '0.00',
  promo_infos: [],
  pay_fee: '0.00',
  score_amount: 100,
}
/**
 * Wraps data as the back end does when all went well. The table of a later test.each calls it
 * while the file is being read, so it has to stand above that table.
 */
const ok = (data: unknown) => ({ error: 0, msg: '', data })

// With "0.00" nothing is left to pay and the order leads straight to its result; with "9.90" it
// goes on to the page for paying.
test.each([
  ['points alone', '0.00', '立即兑换', 'pages/pay/result'],
  ['points and money', '9.90', '提交订单', 'pages/pay/index'],
])('an order paid with %s asks for no coupon', async (_, pay_fee, button, next) => {
  const { screen, sentTo } = await openShop('shop', confirmPage({ order_type: 'score', goods_list: [line] }), {
    stored: signedInAtShops,
    answers: { 'order.calc': ok({ ...calc, pay_fee }), 'order.create': ok({ order_sn: '3' }) },
  })
  await expect.element(screen.getByText('合计')).toHaveTextContent(`合计： ¥${pay_fee}+ 100`)
  expect(document.querySelector('footer')).toHaveTextContent(`¥${pay_fee}+ 100`)
  await screen.getByRole('button', { name: button }).click()
  if (next === 'pages/pay/result') {
    await expect.element(screen.getByText('确定使用积分立即兑换?')).toBeVisible()
    // Spending points has to be confirmed first, so nothing may have been sent yet.
    expect(sentTo('order.create')).toEqual([])
    await screen.getByRole('button', { name: '确定' }).click()
  }
  await expect.poll(path).toBe(next)
  // The number comes from the answer to order.create and is what the next page gets to find the
  // order.
  expect(currentPage.value!.query).toEqual({ orderSN: '3' })
  expect(sentTo('order.coupons')).toEqual([])
})

// The default address is missing in two kinds of shop, which ask for it in different words, and in
// the third case its answer is lost.
test.each([
  ['shop', '请选择收货地址', ok(null)],
  ['takeaway', '请补充个人信息', ok(null)],
  ['shop', '请选择收货地址', lost],
] as const)('the %s sends no order without the address that it needs', async (shop, words, found) => {
  // Read at each question, so the change further down counts from then on.
  let standard: object | undefined = found
  const { screen, sentTo } = await openShop(shop, confirmPage({ order_type: 'goods', goods_list: [line] }), {
    stored: signedInAtShops,
    answers: { 'user.address.default': () => standard, 'order.calc': ok({ ...calc, need_address: 1 }) },
  })
  await expect.element(screen.getByText(words)).toBeVisible()
  await screen.getByRole('button', { name: '提交订单' }).click()
  // The words stand on the button already; the second place is the message that sending brings up.
  await expect.poll(() => screen.getByText(words).elements()).toHaveLength(2)
  expect(sentTo('order.create')).toEqual([])
  // From here the back end gives its usual default address, which the form has to pick up when the
  // user comes back without choosing one.
  standard = undefined
  await screen.getByRole('button', { name: words }).click()
  await expect.poll(path).toBe('pages/user/address/list')
  back()
  await expect.element(screen.getByRole('button', { name: /文三路/ })).toBeVisible()
})

test('what an order costs can be asked for again', async () => {
  // Replaced once the coupons are asked for; calling it then lets that first question fail.
  let fail = () => {}
  let works = false
  const { screen } = await openShop('shop', confirmPage({ order_type: 'goods', goods_list: [line] }), {
    stored: signedInAtShops,
    answers: {
      'order.calc': () => (works ? undefined : { error: 1, msg: '商品已下架' }),
      'order.coupons': () => (works ? undefined : new Promise(done => (fail = () => done(lost)))),
    },
  })
  const again = screen.getByRole('button', { name: '点击重试' })
  await expect.element(again).toBeVisible()
  // Looks within the page itself, where the reason has to stand beside the button for trying
  // again.
  await expect.element(screen.getByLabelText('确认订单').getByText('商品已下架')).toBeVisible()
  // Set before the click, so that the new questions get the usual answers while the first one for
  // coupons still waits.
  works = true
  await again.click()
  await expect.element(screen.getByRole('button', { name: /文三路/ })).toBeVisible()
  const coupons = screen.getByText('暂无可用优惠券')
  await expect.element(coupons).toBeVisible()
  // The first question fails only now.
  fail()
  await expect.element(screen.getByText('服务器异常')).toBeVisible()
  // The failure is reported, but the coupons from the later answer stay.
  await expect.element(coupons).toBeVisible()
})

test('an order whose answer was lost is found, not placed again', async () => {
  const { screen, sentTo } = await openShop('shop', confirmPage({ order_type: 'goods', goods_list: [line] }), {
    stored: signedInAtShops,
    answers: { 'order.create': lost },
  })
  await screen.getByRole('button', { name: '提交订单' }).click()
  await expect.element(screen.getByText('订单已提交')).toBeVisible()
  await expect.poll(path).toBe('pages/pay/index')
  await expect.element(screen.getByRole('button', { name: '立即支付' })).toBeVisible()
  // The form went on to pay with the order that it found and didn't send a second one.
  expect(sentTo('order.create')).toHaveLength(1)
})

test('an order goes out although the list of orders cannot be read, and who may have placed it is asked before the next', async () => {
  // The first try gets no answer, so it stays open whether the order was placed. With order.list
  // failing as well, that can't be looked up.
  let created: object | undefined = lost
  let tell = () => {}
  // Holds back the user's profile, so the first try is made before the shop knows who is signed
  // in.
  const told = new Promise<void>(done => (tell = done))
  const { screen, sentTo } = await openShop('shop', confirmPage({ order_type: 'goods', goods_list: [line] }), {
    stored: signedInAtShops,
    answers: {
      'order.create': () => created,
      'order.list': { error: 1, msg: '系统繁忙' },
      'user.profile': () => told,
    },
  })
  const submit = screen.getByRole('button', { name: '提交订单' })
  await submit.click()
  await expect.element(screen.getByText('服务器异常')).toBeVisible()
  // From now on the shop refuses, which makes the second answer differ from the first.
  created = { error: 1, msg: '库存不足' }
  // It is the same order once the shop knows whose it is, and with other words too.
  tell()
  // Waits until the owner is known, since the next try has to be matched with the one made before
  // that.
  await expect.poll(() => useUserStore().owner).toBeTruthy()
  await screen.getByPlaceholder('建议留言前先与商家沟通').fill('请放门口')
  // The remark has changed, yet this press has to bring up the question and not a new order.
  await submit.click()
  const again = screen.getByRole('button', { name: '再次提交' })
  await expect.element(again).toBeVisible()
  // Looking for the order tells nobody that it failed.
  expect(screen.getByText('系统繁忙').elements()).toEqual([])
  await again.click()
  await expect.element(screen.getByText('刚才可能已经成功：库存不足')).toBeVisible()
  // The first try and the confirmed one; pressing submit in between sent nothing.
  expect(sentTo('order.create')).toHaveLength(2)
  // A refusal says nothing of the first try.
  await submit.click()
  // The first order may still exist after the refusal, so the question comes again.
  await expect.element(again).toBeVisible()
})

test('no order is sent while its new price is unknown', async () => {
  let works = true
  const { screen, sentTo } = await openShop('shop', confirmPage({ order_type: 'goods', goods_list: [line] }), {
    stored: signedInAtShops,
    answers: { 'order.calc': () => (works ? undefined : lost) },
  })
  await expect.element(screen.getByRole('button', { name: '提交订单' })).toBeVisible()
  // Works for the opening and fails from the next price on, which the change of address asks for.
  works = false
  await screen.getByRole('button', { name: /文三路/ }).click()
  await screen.getByRole('button', { name: /平江路/ }).click()
  const again = screen.getByRole('button', { name: '重新计算' })
  await expect.element(again).toBeVisible()
  // The button for trying again takes the place of the one for sending, so the old price can't be
  // ordered.
  await expect.element(screen.getByRole('button', { name: '提交订单' })).not.toBeInTheDocument()
  works = true
  await again.click()
  await screen.getByRole('button', { name: '提交订单' }).click()
  // The address chosen before the failure is still the one that is sent.
  await expect.poll(() => sentTo('order.create').map(({ data }) => data.address_id)).toEqual([2])
})

test('who comes back sees what an order costs now; one that is being placed stays as it was sent', async () => {
  let pay_fee = '39.00'
  // Lets the answer to order.create go. Until it is called the order counts as being placed.
  let place = () => {}
  const { screen, sentTo } = await openShop('shop', confirmPage({ order_type: 'goods', goods_list: [line] }), {
    stored: signedInAtShops,
    answers: {
      'order.calc': () => ok({ ...calc, need_address: 1, pay_fee }),
      'order.create': () => new Promise<void>(answer => (place = answer)),
    },
  })
  const sum = screen.getByText('合计')
  await expect.element(sum).toHaveTextContent('¥39.00')
  pay_fee = '49.00'
  // Stands for the user returning to the shop from outside, which makes the form ask for the price
  // again.
  comeBack()
  await expect.element(sum).toHaveTextContent('¥49.00')
  await screen.getByRole('button', { name: '提交订单' }).click()
  await expect.poll(() => sentTo('order.create')).toHaveLength(1)
  // While the order is under way the form around the address is inert, so what was sent can't be
  // changed on the screen.
  expect(
    screen
      .getByRole('button', { name: /文三路/ })
      .element()
      .closest('[inert]'),
  ).not.toBeNull()
  // The same return as before, but now with an order on its way, when no new price may be asked
  // for.
  comeBack()
  place()
  await expect.poll(path).toBe('pages/pay/index')
  // One price on opening and one for the first return; the second return added none.
  expect(sentTo('order.calc')).toHaveLength(2)
})
