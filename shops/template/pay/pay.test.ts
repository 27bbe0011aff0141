/*
 * Plays a buyer in a real browser who goes through the cashier and the result page, from choosing
 * a way to pay to learning what came of it. Each test opens the shop at an address and may replace
 * back-end answers by the name of their call. An answer given as a function is worked out per
 * request, so a test changes a variable between two steps to let the order move on. sentTo shows
 * which requests went out, which is how the tests prove that nobody is charged twice. The platform
 * object is shared and changed in place, so it is put back after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { BrowserPage } from 'vitest/browser'
import { nextTick } from 'vue'
import { currentPage } from '../../../host/stack'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { watchOutside } from '../../../test/outside'
import { lost } from '../../../test/phone'
import { $platform, type Container } from '../core/platform'
import { useModalStore } from '../core/stores/modal'
import { useUserStore } from '../core/stores/user'

const stored = signedInAtShops
const ok = (data: unknown) => ({ error: 0, msg: '', data })
/**
 * An expired_time of 0 means no deadline: the first case below uses this order as it is and
 * expects no countdown.
 */
const order = { order_sn: 'P1', status: 'unpaid', pay_fee: '20.00', ext: { expired_time: 0, offline_status: 'enable' } }
/**
 * Goods are paid by the payment list and recharges by recharge_payment. They share no entry, so a
 * mix-up of the two would show in the titles.
 */
const allowed = { payment: ['wechat', 'money', 'offline'], recharge_payment: ['alipay'] }
const settings = (platform: object) => ok({ info: {}, platform, template: { home: { data: [], style: {} } } })
/**
 * A deadline in whole Unix seconds. Rounding down first leaves between one and two seconds: at
 * 1000.9 it gives 1002, which is 1.1 seconds away. That is enough to see the countdown and short
 * enough to wait for its end.
 */
const soon = () => Math.floor(Date.now() / 1000) + 2

/**
 * Read once when the module loads, before a test changes the shared object.
 */
const { inApp, os } = $platform
// Runs after failed tests too, so neither a container set by one test nor a mocked visibilityState
// leaks into the next.
afterEach(() => {
  Object.assign($platform, { name: 'H5', inApp, os })
  vi.restoreAllMocks()
})

// Columns: the order found, the words shown beside it, the button's label and whether it can be
// pressed. An undefined order makes the back end answer with an error instead.
test.each<[string, object | undefined, string, string, boolean]>([
  ['without a deadline', order, '', '立即支付', true],
  ['that was paid', { ...order, status: 'completed' }, '该订单已支付', '立即支付', false],
  ['that was closed', { ...order, status: 'closed' }, '', '支付已过期', false],
  ['that nobody knows', undefined, '未查询到支付单信息', '立即支付', false],
])('the cashier tells what can be done with an order %s', async (_, found, words, button, isOpen) => {
  const { screen } = await openShop('shop', 'pages/pay/index?id=P1', {
    stored,
    answers: { 'order.detail': found ? ok(found) : { error: 1, msg: '订单不存在' } },
  })
  const pay = screen.getByRole('button', { name: button })
  await expect.element(pay).toBeVisible()
  if (isOpen) await expect.element(pay).toBeEnabled()
  else await expect.element(pay).toBeDisabled()
  if (words) await expect.element(screen.getByText(words)).toBeVisible()
  // elements() looks once and doesn't wait, so this comes after the awaited checks, when the page
  // has drawn the order. Earlier it would pass on an empty page.
  expect(screen.getByText('剩余支付时间').elements()).toEqual([])
})

/** The buyer has been in another app. */
async function comeBack() {
  for (const state of ['hidden', 'visible'] as const) {
    vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state)
    document.dispatchEvent(new Event('visibilitychange'))
    // Lets Vue flush after each event. Without it a watcher would see hidden and visible merged
    // into no change at all.
    await nextTick()
  }
}

test('an order expires before the eyes of its buyer, who is led on all the same if they have paid it outside', async () => {
  let status = 'unpaid'
  const { screen } = await openShop('shop', 'pages/pay/index?id=P1', {
    stored,
    answers: { 'order.detail': () => ok({ ...order, status, ext: { expired_time: soon() } }) },
  })
  await expect.element(screen.getByText(/剩余支付时间 00:00:0\d/)).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '支付已过期' })).toBeDisabled()
  // Changed only once the button has expired, so what leads the buyer on must be a new reading of
  // the order after the return, not the first one.
  status = 'paid'
  await comeBack()
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/pay/result')
})

// The expected titles are in the order of the list in methods.ts, and the comparison is exact, so
// a surplus way fails as well. The second row drops cash on delivery although the shop allows it,
// because the order's offline_status is none.
test.each<[string, string, object, string[]]>([
  ['goods', '', { offline_status: 'enable' }, ['微信支付', '余额支付', '货到付款']],
  ['goods that are not handed over for cash', '', { offline_status: 'none' }, ['微信支付', '余额支付']],
  ['a recharge', '&type=recharge', { offline_status: 'none' }, ['支付宝支付']],
])('the ways to pay are those of the shop for %s', async (_, query, ext, titles) => {
  const { screen } = await openShop('shop', `pages/pay/index?id=P1${query}`, {
    stored,
    answers: { 'app.init': settings(allowed), 'order.detail': ok({ ...order, ext }), 'trade.order': ok({ ...order, ext }) },
  })
  // Waits for the first radio, since the list below is read once without retrying.
  await expect.element(screen.getByRole('radio', { name: titles[0] })).toBeVisible()
  expect(
    screen
      .getByRole('radio')
      .elements()
      .map(radio => radio.getAttribute('aria-label')),
  ).toEqual(titles)
})

// No answers are replaced here: the order is really created at the test back end, so that the
// balance can change with it.
test('the balance pays after a question, and shrinks', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/pay/index', { stored })
  const answer = await fetch('/shop-backend/shop/shop/api/order/create', {
    method: 'POST',
    headers: { authorization: stored.shopToken, 'content-type': 'application/json' },
    body: JSON.stringify({ goods_list: [{ goods_id: 103, goods_num: 1, goods_sku_price_id: 10300 }], address_id: 1 }),
  })
  const { order_sn } = (await answer.json()).data
  // The address names two orders. The one just created is under id, so the test also rests on id
  // winning over orderSN.
  location.hash = `/pages/pay/index?orderSN=another&id=${order_sn}`
  await expect.element(screen.getByText('余额:268.50元')).toBeVisible()
  // Pressed before a way is chosen, which must bring up only the request to choose one.
  await screen.getByRole('button', { name: '立即支付' }).click()
  await expect.element(screen.getByText('请选择支付方式')).toBeVisible()
  await screen.getByRole('radio', { name: '余额支付' }).click()
  await screen.getByRole('button', { name: '立即支付' }).click()
  await screen.getByRole('button', { name: '取消' }).click()
  // Cancelling the question must leave the back end untouched. Only the second round, answered
  // with yes, may charge.
  expect(sentTo('pay.prepay')).toEqual([])
  await screen.getByRole('button', { name: '立即支付' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('支付成功')).toBeVisible()
  // The order costs 89.00, so 268.50 becomes 179.50. It is polled because pay() starts the update
  // of the user's data without waiting for it.
  await expect.poll(() => useUserStore().userInfo.money).toBe('179.50')
})

test('a payment whose answer was lost is found in its order', async () => {
  let status = 'unpaid'
  const { screen } = await openShop('shop', 'pages/pay/index?id=P1', {
    stored,
    answers: {
      'app.init': settings({ payment: ['money'] }),
      'order.detail': () => ok({ ...order, status }),
      'pay.prepay'() {
        // The back end takes the money before its answer gets lost. The 504 alone tells the buyer
        // nothing, so success can only come from reading the order again.
        status = 'paid'
        return new Response('', { status: 504 })
      },
    },
  })
  await screen.getByRole('radio').click()
  await screen.getByRole('button', { name: '立即支付' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('支付成功')).toBeVisible()
})

test('who may have paid from the balance is asked first where the order can’t be read either', async () => {
  let detail: object = ok(order)
  const { screen, sentTo } = await openShop('shop', 'pages/pay/index?id=P1', {
    stored,
    answers: { 'app.init': settings({ payment: ['money'] }), 'order.detail': () => detail, 'pay.prepay': lost },
  })
  await screen.getByRole('radio').click()
  // Set after the radio could be clicked, so the page has already read the order once. From here
  // on neither the payment nor the order gets an answer.
  detail = lost
  for (const asked of [2, 3]) {
    await screen.getByRole('button', { name: '立即支付' }).click()
    await screen.getByRole('button', { name: '确定' }).click()
    // The first order.detail request was the page's own, the second follows the lost payment.
    // Pressing again before that one has gone out would test another case.
    if (asked === 2) await expect.poll(() => sentTo('order.detail')).toHaveLength(2)
  }
  await expect.element(screen.getByRole('button', { name: '再次付款' })).toBeVisible()
  // The second press must stop at the question whether to pay again. One prepay request in all
  // shows that no second charge was tried.
  expect(sentTo('pay.prepay')).toHaveLength(1)
})

test('an order that the balance has paid unseen is found by who tries another way', async () => {
  const gone = () => new Response('', { status: 504 })
  // Taken from the end: the page loads an unpaid order, the check after the lost payment gets a
  // 504, and the paid order comes last and stays for every later request.
  const details = [ok({ ...order, status: 'paid' }), gone(), ok(order)]
  // Also taken from the end: first the lost answer, then the refusal because the order is already
  // paid.
  const payments = [{ error: 1, msg: '订单已支付' }, gone()]
  const { screen } = await openShop('shop', 'pages/pay/index?id=P1', {
    stored,
    answers: {
      'app.init': settings({ payment: ['money', 'wechat'] }),
      'order.detail': () => (details.length > 1 ? details.pop() : details[0]),
      'pay.prepay': () => payments.pop(),
    },
  })
  const pay = screen.getByRole('button', { name: '立即支付' })
  await screen.getByRole('radio', { name: '余额支付' }).click()
  await pay.click()
  await screen.getByRole('button', { name: '确定' }).click()
  // One entry left means that the failed check is over, so the next reading finds the order paid.
  await expect.poll(() => details).toHaveLength(1)
  await screen.getByRole('radio', { name: '微信支付' }).click()
  await pay.click()
  await expect.element(screen.getByText('支付成功')).toBeVisible()
})

/**
 * A page of this very app plays the payment page. Only the hash changes, so the test's document
 * survives and can read the query that it was opened with. The a=b gives the appended parameter a
 * query to join.
 */
const paymentPage = `${location.href.split('#')[0]}#/pages/pay/recharge-log?a=b`
/**
 * Compared as a whole string, so the order of the parameters counts.
 */
const back = (payment: string) => `${location.href.split('#')[0]}#/pages/pay/result?payment=${payment}&orderType=goods&orderSN=P1`

test.each<[Container, string, unknown, string]>([
  ['H5', 'wechat', { h5_url: paymentPage }, 'redirect_url'],
  ['H5', 'alipay', `${paymentPage}&to=`, 'to'],
  ['WechatOfficialAccount', 'alipay', `${paymentPage}&to=`, 'to'],
])('%s has %s paid on a page that knows the way back', async (container, payment, pay_data, parameter) => {
  Object.assign($platform, { name: container, inApp: false })
  const { screen } = await openShop('shop', 'pages/pay/index?id=P1', {
    stored,
    answers: {
      'app.init': settings({ payment: [payment] }),
      'order.detail': ok(order),
      'pay.prepay': ok({ pay_data }),
    },
  })
  await screen.getByRole('radio').click()
  await screen.getByRole('button', { name: '立即支付' }).click()
  // The query is compared decoded. Had the return address not been encoded, its own ampersands
  // would have split orderType and orderSN off as further parameters.
  await expect.poll(() => currentPage.value!.query).toEqual({ a: 'b', [parameter]: back(payment) })
})

// Two ways to notice a payment made outside: the return to the app, and the buyer's own word when
// they press pay again.
test.each([
  ['comes back', comeBack],
  [
    'says so before paying again',
    async (screen: BrowserPage) => {
      await screen.getByRole('button', { name: '立即支付' }).click()
      await screen.getByRole('button', { name: '已完成付款' }).click()
    },
  ],
])(
  'from within the phone app the payment page opens outside, and who has paid there and %s finds the result',
  async (_, tell) => {
    $platform.inApp = true
    const open = watchOutside()
    let status = 'unpaid'
    const { screen } = await openShop('shop', 'pages/pay/index?id=P1', {
      stored,
      answers: {
        'app.init': settings({ payment: ['alipay'] }),
        'order.detail': () => ok({ ...order, status }),
        'pay.prepay': ok({ pay_data: 'https://pay.example/?to=' }),
      },
    })
    await screen.getByRole('radio').click()
    await screen.getByRole('button', { name: '立即支付' }).click()
    const addresses = () => open.mock.calls.map(([address]) => address)
    // What is handed to the outside is still encoded, unlike the query read in the test before.
    await expect.poll(addresses).toEqual([`https://pay.example/?to=${encodeURIComponent(back('alipay'))}`])
    expect(currentPage.value!.entry.path).toBe('pages/pay/index')

    status = 'paid'
    await tell(screen)
    await expect.element(screen.getByText('支付成功')).toBeVisible()
    // In the second case pay was pressed twice, yet the payment page must not open again.
    expect(addresses()).toHaveLength(1)
  },
)

// An empty payState stands for a cancel, after which the buyer stays at the cashier with the query
// unchanged. WeChat in the app is cancelled without words, as payment.ts gives phonePay none
// there.
test.each<[Container, string, string, string, string]>([
  ['App', 'wechat', '支付成功', '', 'success'],
  ['App', 'wechat', '取消支付', '', ''],
  ['App', 'alipay', '取消支付', '支付已手动取消', ''],
  ['App', 'alipay', '支付失败', '', 'fail'],
  ['WechatMiniProgram', 'wechat', '取消支付', '支付已手动取消', ''],
  ['WechatOfficialAccount', 'wechat', '取消支付', '支付已手动取消', ''],
  ['WechatOfficialAccount', 'wechat', '支付失败', '', 'fail'],
])('%s pays by %s: %s', async (container, payment, outcome, words, payState) => {
  $platform.name = container
  const { screen } = await openShop('shop', 'pages/pay/index?id=P1', {
    stored,
    answers: {
      'app.init': settings({ payment: [payment] }),
      'order.detail': ok(order),
      'pay.prepay': ok({ pay_data: {} }),
    },
  })
  await screen.getByRole('radio').click()
  await screen.getByRole('button', { name: '立即支付' }).click()
  await screen.getByRole('button', { name: outcome }).click()
  if (words) await expect.element(screen.getByText(words)).toBeVisible()
  const result = { orderSN: 'P1', payment, payState, orderType: 'goods' }
  await expect.poll(() => currentPage.value!.query).toEqual(payState ? result : { id: 'P1' })
})

test('who has not bound WeChat is asked to before paying with it', async () => {
  $platform.name = 'App'
  const { screen, sentTo } = await openShop('shop', 'pages/pay/index?id=P1', {
    stored,
    answers: {
      'app.init': settings({ payment: ['wechat'] }),
      'order.detail': ok(order),
      'pay.prepay': { error: -1, msg: 'miss_openid' },
    },
  })
  await screen.getByRole('radio').click()
  await screen.getByRole('button', { name: '立即支付' }).click()
  await expect.element(screen.getByText('请先绑定微信再使用微信支付')).toBeVisible()
  // The back end's message is a code for the program and must not reach the buyer beside the
  // question.
  expect(screen.getByText('miss_openid').elements()).toEqual([])
  await screen.getByRole('button', { name: '确定' }).click()
  await screen.getByRole('button', { name: '允许，微信已绑定手机号' }).click()
  await expect.poll(() => sentTo('third.wechat.bind')).toHaveLength(1)
  // Binding doesn't go on to pay. The buyer is still at the cashier and has to press the button
  // again.
  expect(currentPage.value!.entry.path).toBe('pages/pay/index')
})

test('WeChat on an iPhone opens the cashier anew for who is signed in, and for nobody else', async () => {
  Object.assign($platform, { name: 'WechatOfficialAccount', os: 'ios' })
  const left: string[] = []
  const stay = (event: NavigateEvent) => {
    // A real reload would tear down the document that the test runs in, so it is noted and then
    // called off.
    if (event.navigationType === 'reload') event.preventDefault()
    // Replacements are left out, so that the last two entries can be compared below.
    if (event.navigationType !== 'replace') left.push(event.navigationType)
  }
  navigation.addEventListener('navigate', stay)
  const { screen } = await openShop('shop', 'pages/pay/index?id=P1', { answers: { 'order.detail': ok(order) } })
  await expect.element(screen.getByRole('button', { name: '立即支付' })).toBeVisible()
  // Nobody is signed in yet, and opening the cashier alone must not reload it.
  expect(left).not.toContain('reload')
  useModalStore().showAuthModal('accountLogin')
  for (const [name, text] of [
    ['账号', '13800000001'],
    ['密码', 'zubo1234'],
  ])
    await screen.getByPlaceholder(`输入${name}`).fill(text!)
  await screen.getByRole('checkbox', { name: '我已阅读并遵守' }).click()
  await screen.getByRole('button', { name: '登录', exact: true }).click()
  // The popup's own step back in the history would call it off.
  await expect.poll(() => left.slice(-2)).toEqual(['traverse', 'reload'])
  // The listener sits on the window's navigation, which restoreAllMocks doesn't touch. Left there,
  // it would call off reloads in later tests.
  navigation.removeEventListener('navigate', stay)
})

test('an order that stays unpaid after three checks has failed, and can be paid again', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/pay/result?orderSN=P1&orderType=recharge', {
    stored,
    answers: { 'trade.order': ok(order) },
  })
  await expect.element(screen.getByText('检测支付结果...')).toBeVisible()
  await expect.element(screen.getByText('支付失败')).toBeVisible()
  expect(sentTo('trade.order')).toHaveLength(3)
  await screen.getByRole('button', { name: '重新支付' }).click()
  // The kind of order changes its name on the way back: the result page reads orderType, the
  // cashier type.
  expect(currentPage.value!.address).toBe('/pages/pay/index?orderSN=P1&type=recharge')
})

// In neither case is it certain that the money was not taken: one has no answer, in the other
// WeChat and the order disagree. So the page offers another look and no second payment.
test.each([
  ['no answer says that an order is unpaid', '', lost],
  ['WeChat has said that it is paid', '&payState=success', ok(order)],
])('where %s, the buyer looks again', async (_, query, first: object) => {
  let answer = first
  const answers = { 'order.detail': () => answer }
  const { screen } = await openShop('shop', `pages/pay/result?id=P1${query}`, { stored, answers })
  await expect.element(screen.getByText('暂时查不到支付结果')).toBeVisible()
  await expect.element(screen.getByText('重新支付')).not.toBeInTheDocument()
  answer = ok({ ...order, status: 'paid' })
  await screen.getByRole('button', { name: '重新查询' }).click()
  await expect.element(screen.getByText('支付成功')).toBeVisible()
})

test.each([
  ['paid in points', { status: 'paid', pay_fee: '0.00', score_amount: 100 }, /^支付成功 100$/, '查看订单'],
  ['paid by a coupon alone', { status: 'paid', pay_fee: '0.00' }, /^支付成功$/, '查看订单'],
  ['ordered for cash', { status: 'paid', pay_mode: 'offline' }, /^下单成功\s?¥20.00$/, '查看订单'],
  ['of a group', { status: 'paid', activity_type: 'groupon_ladder' }, /^支付成功/, '我的拼团'],
  ['closed', { status: 'closed' }, /^该订单已关闭$/, '返回首页'],
])('the result of an order that is %s', async (_, found, text, button) => {
  const { screen } = await openShop('pet', 'pages/pay/result?id=P1&payState=success', {
    stored,
    answers: { 'order.detail': ok({ ...order, ...found }) },
  })
  await expect.element(screen.getByRole('status')).toHaveTextContent(text)
  await expect.element(screen.getByRole('button', { name: button })).toBeVisible()
  await screen.getByRole('button', { name: '返回首页' }).click()
  expect(currentPage.value!.entry.path).toBe('pages/index/home')
})
