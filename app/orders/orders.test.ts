/*
 * Follows orders through the pages of their buyer and their shop, then checks `buyerActions` by
 * itself against a table of states. The page tests open the app as the buyer, press what a user
 * would press, and use `sentTo` to see which requests went out. Where a shop has to act, the
 * stored token is swapped within the same app, and later steps run as that shop. Waiting is done
 * by moving the clock with `pass`, so each check holds only for the time reached so far.
 */
import { expect, test } from 'vitest'
import { delays, pass } from '../../backend/world/clock'
import { open } from '../../host/navigate'
import { said } from '../../host/say'
import { arrive } from '../../test/arrive'
import { openApp, signedIn } from '../../test/openApp'
import { openCashier } from '../shell/payOrder'
import { kept } from '../shell/session'
import { buyerActions, type BuyerAction } from './buyerActions'
import type { MallOrder } from './order'

/** 林小满 buys at the shops of 周野 and 许知夏. */
const sellers = { tea: 'token-13800000002', craft: 'token-13800000003' }
/**
 * The token is set before the page opens, so that the page asks as the shop. It isn't set back:
 * whatever follows in the test still runs as the seller.
 */
function openAsSeller(of: keyof typeof sellers, order_id: number) {
  kept.set('token', sellers[of])
  open('pages/order/order-detail', { order_id, source: 'supplier' })
}

/** The buyer's orders, the newest first. */
async function openOrders(dataType = 'all') {
  const opened = await openApp(`pages/order/myorder?dataType=${dataType}`, { stored: signedIn })
  const { screen } = opened
  /** Taps buttons one after the other, on whatever lies on top. */
  async function press(...names: string[]) {
    for (const name of names) await screen.getByRole('button', { name, exact: true }).last().click()
  }
  // `order` is a locator, not an element: it means whichever order is first at the time of use, so
  // it can change once the list does.
  return { ...opened, press, order: screen.getByRole('region', { name: /^订单 / }).first() }
}

test('a paid order is kept from being cancelled and shipped by its shop', async () => {
  const { screen, press, order, sentTo } = await openOrders()
  await expect.element(order).toHaveTextContent('待付款')
  // Three pieces of one goods, and three goods however many of each.
  await expect.poll(() => screen.getByText('共3件').elements()).toHaveLength(2)
  // The label ends with the order number, whose last three digits are the id here; `Number` drops
  // leading zeros, so "015" gives 15.
  const order_id = Number(order.element().getAttribute('aria-label')!.slice(-3))
  await press('付款')
  await screen.getByLabelText('支付密码').fill('258036')
  await arrive('pages/remy/remy')
  expect(sentTo('order.order/balancePay')).toHaveLength(1)

  open('pages/order/order-detail', { order_id })
  await press('申请取消', '确定')
  await expect.element(screen.getByText('取消申请中').last()).toBeVisible()
  openAsSeller('tea', order_id)
  // Refusing the cancellation puts the order back among those to ship, which is why the courier
  // form can be filled in next.
  await screen.getByRole('radio', { name: '拒绝' }).click()
  await press('确认', '确定')
  await screen.getByRole('button', { name: '请选择' }).click()
  await press('确定')
  await screen.getByPlaceholder('请输入').fill('SF1400')
  await press('确认发货', '确定')
  await expect.element(screen.getByRole('heading', { name: '已发货，待收货' })).toBeVisible()
  await screen.getByRole('button', { name: /物流单号：SF1400/ }).click()
  await expect.element(screen.getByText('已揽收', { exact: true })).toBeVisible()
})

test('orders that have no tab of their own are asked for as the address names them', async () => {
  const { screen, sentTo } = await openOrders('refund')
  await expect.element(screen.getByRole('tab', { name: '全部订单' })).toHaveAttribute('aria-selected', 'true')
  // The set folds repeated requests into one value, and it would be empty, and fail, if none had
  // been sent. The selected tab alone wouldn't show what was asked for.
  expect(new Set(sentTo('user.order/lists').map(({ data }) => data.dataType))).toEqual(new Set(['refund']))
})

test('a parcel is received once its courier handed it over, and praised', async () => {
  const { screen, press, sentTo } = await openOrders('received')
  await press('已发货，待收货')
  await expect.element(screen.getByRole('heading', { name: '卖家已发货' })).toBeVisible()
  await press('确认收货')
  await expect.element(screen.getByText('您的包裹还未签收哦')).toBeVisible()
  // One step of the clock gets the parcel moving, but not delivered; the confirmation below still
  // has to be turned down.
  pass(delays.handling)
  await press('关闭', '查看物流')
  await expect.element(screen.getByText('运输中')).toBeVisible()
  // Two pages were opened over the list. Going back takes effect later, so each arrival is awaited
  // before the next step back.
  for (const path of ['vote/pages/order/shippingInfo', 'pages/order/myorder']) {
    history.back()
    await arrive(path)
  }
  await press('确认收货', '关闭')
  // The popup must hold the receipt back altogether: `confirmReceipt` only posts once the newest
  // station reads 签收.
  expect(sentTo('user.order/receipt')).toHaveLength(0)
  // Now the courier reports the delivery, and the same button leads to a question instead of the
  // popup.
  pass(2 * delays.handling)
  await press('确认收货', '确定')
  await expect.element(screen.getByText('收货成功')).toBeVisible()

  await screen.getByRole('tab', { name: '待评价' }).click()
  await screen
    .getByRole('region', { name: /^订单 / })
    .filter({ hasText: '陈皮白茶饼' })
    .getByRole('button', { name: '立即评价' })
    .click()
  await screen.getByRole('textbox').fill('茶香很正，包装也用心')
  // Sent without stars first, to see that the text alone isn't enough.
  await press('提交评价')
  await expect.element(screen.getByText('请为商品打分')).toBeVisible()
  await screen.getByRole('radio', { name: '4星' }).click()
  await press('提交评价')
  await expect.element(screen.getByText('评价成功')).toBeVisible()
  open('pages/shoppingMall/comment', { obj: JSON.stringify({ shop_supplier_id: 3002, product_id: 6014 }) })
  const comment = screen.getByRole('article').filter({ hasText: '茶香很正，包装也用心' })
  await expect.element(comment.getByRole('img', { name: '4星' })).toBeVisible()

  // The order has left its old tab, so its id is taken from the request that confirmed it.
  const { order_id } = sentTo('user.order/receipt')[0]!.data
  open('vote/pages/order/shippingInfo', { order_id })
  await expect.element(screen.getByRole('region', { name: '商品' }).getByText('已完成')).toBeVisible()
  await expect.element(screen.getByText(/自动收货/)).not.toBeInTheDocument()
})

test('a cancelled order takes no money, and gives back what it took', async () => {
  const { screen, press, order } = await openOrders('payment')
  await expect.element(order).toBeVisible()
  // Unlike the id used in the test above, the cashier gets the whole number without its letter, as
  // text, so that leading zeros stay.
  const number = order.element().getAttribute('aria-label')!.replace('订单 M', '')
  await press('取消', '确定')
  await expect.element(screen.getByText('亲，暂无相关记录哦')).toBeVisible()
  // A sum that isn't the order's own is offered no way to pay.
  openCashier({ order_id: number, pay_price: '1.00' })
  await expect.element(screen.getByText('暂无可用的支付方式，请返回重试')).toBeVisible()
  // With the right sum the cashier does ask for the password, and the payment is turned down only
  // when it is sent.
  openCashier({ order_id: number, pay_price: '173.00' })
  await screen.getByLabelText('支付密码').fill('258036')
  await expect.element(screen.getByText('订单已关闭')).toBeVisible()
  open('pages/order/order-detail', { order_id: 15 })
  await expect.element(screen.getByText('未支付')).toBeVisible()
  // Checked after 未支付 has appeared, since a page that is still empty would pass too.
  expect(document.body.innerText).not.toContain('应付金额')

  open('pages/order/order-detail', { order_id: 11 })
  await press('申请取消', '确定')
  await expect.element(screen.getByRole('heading', { name: '取消申请中' })).toBeVisible()
  openAsSeller('craft', 11)
  await press('确认', '确定')
  await expect.element(screen.getByRole('heading', { name: '已取消' })).toBeVisible()
  await expect.element(screen.getByText('原路退回（余额）')).toBeVisible()
  // The buyer's token is given outright because the session now holds the shop's. Had the closed
  // order been charged, the balance would be 173 lower, at 6886.50.
  const { data } = await (await fetch(`/api/user.user/userInfo?token=${signedIn.token}`)).json()
  expect(data.balance).toBe('7059.50')
})

test('an order is paid from its own page', async () => {
  const { screen } = await openApp('pages/order/order-detail?order_id=15', { stored: signedIn })
  await screen.getByRole('button', { name: '去支付' }).click()
  await arrive('pages/order/cashier', { order_id: '15', order_type: '1' })
})

test('an order that did not come is asked for again, and one that is gone says so', async () => {
  // `pop` hands out the failure once and `undefined` from then on, so the second try gets the back
  // end's own answer.
  const lost = [new Response('', { status: 502 })]
  const { screen } = await openApp('pages/order/order-detail?order_id=999', {
    stored: signedIn,
    answers: { 'user.order/detail': () => lost.pop() },
  })
  await screen.getByRole('button', { name: '点击重试' }).click()
  await expect.element(screen.getByRole('paragraph').filter({ hasText: '订单不存在' })).toBeVisible()
  // No message repeats it.
  expect(said.message).toBeUndefined()
})

test('a shop whose contacts could not be read is not said to have none', async () => {
  const lost = [{ code: 0 }]
  const { screen } = await openApp('pages/order/order-detail?order_id=8', {
    stored: signedIn,
    answers: { 'supplier.index/contact': () => lost.pop() },
  })
  const told = { shop_name: '野渡茶舍', wechat_id: 'yedu-tea', token: 'token-13800000002' }
  // Sent with the shop's token while the page stays open as the buyer, and before the contacts are
  // first asked for.
  await fetch('/api/merchant.shop/edit', { method: 'POST', body: new URLSearchParams(told) })
  await screen.getByRole('button', { name: '联系卖家' }).click()
  await screen.getByRole('button', { name: '点击重试' }).click()
  await expect.element(screen.getByText('yedu-tea')).toBeVisible()
  // Until they tell another, that of their application.
  await expect.element(screen.getByText('13800000002')).toBeVisible()
})

/** Pairs whose code isn't told are at 10, their first. */
function orderWith(codes: Record<string, number>, more: Partial<MallOrder> = {}) {
  const names = ['order_status', 'pay_status', 'delivery_type', 'delivery_status', 'receipt_status']
  // `??` fills in only codes that are left out. Names beyond these five are dropped, so other
  // fields have to come through `more`.
  const pairs = names.map(name => [name, { value: codes[name] ?? 10, text: '' }])
  // `more` comes last and so overrides the defaults. The cast hides that fields such as
  // `state_text` are undefined, which `phaseOf` reads as not refunded.
  return { ...Object.fromEntries(pairs), is_comment: 0, refund: null, ...more } as MallOrder
}
const received = { pay_status: 20, delivery_status: 20, receipt_status: 20, order_status: 30 }

// Expected actions are in button order, as `toEqual` compares positions. For example, `received`
// with a case has status 30 and no comment, so 查看退款进度 replaces 申请售后 and 立即评价 stays; with 已退款 the
// latter goes as well. The group invitation looks at no status, so a cancelled order still offers
// it.
test.each<[state: string, order: MallOrder, actions: BuyerAction[]]>([
  ['unpaid', orderWith({}), ['取消', '付款']],
  ['paid', orderWith({ pay_status: 20 }), ['申请取消']],
  ['paid, to pick up', orderWith({ pay_status: 20, delivery_type: 20 }), ['申请取消', '核销码']],
  ['to be cancelled', orderWith({ pay_status: 20, order_status: 21 }), []],
  ['cancelled', orderWith({ order_status: 20 }), []],
  [
    'cancelled, its group still forming',
    orderWith({ order_status: 20 }, { order_source: 30, assemble_status: 10 }),
    ['邀请好友拼单'],
  ],
  ['shipped', orderWith({ pay_status: 20, delivery_status: 20 }), ['查看物流', '确认收货']],
  ['completed', orderWith(received), ['申请售后', '立即评价']],
  ['completed, with a case', orderWith(received, { refund: { order_refund_id: 1 } }), ['查看退款进度', '立即评价']],
  ['refunded', orderWith(received, { refund: { order_refund_id: 1 }, state_text: '已退款' }), ['查看退款进度']],
  ['praised', orderWith(received, { is_comment: 1 }), []],
])('an order that is %s offers its buyer what is due', (_, order, actions) => expect(buyerActions(order)).toEqual(actions))
