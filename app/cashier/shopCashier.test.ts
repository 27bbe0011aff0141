/*
 * Takes the shop cashier, and at the end the one for the outside page, through paying, failing and
 * coming back. Most tests share one course: the cashier reads the order and its price, a tap posts
 * the payment, a payment page opens outside, and a return makes the cashier read the order again.
 * Only the back end's answer counts as paid; until it comes, a further tap first asks whether the
 * last payment went through. Answers given in a test replace the usual ones, and a handler that
 * yields undefined leaves the usual one in place.
 */
import { expect, test } from 'vitest'
import { open } from '../../host/navigate'
import { currentPage } from '../../host/stack'
import { lost, openApp, signedIn } from '../../test/openApp'
import { comeBack, payOutside, watchOutside } from '../../test/outside'

const path = () => currentPage.value!.entry.path

// '10' is the balance: it brings the switch and no radio row, so ['10', '30'] marks 支付宝支付 and
// sends '30', while ['10'] alone marks nothing and sends '10'. An empty list falls back to '20'
// for this kind of order.
test.each<[payTypes: string[], chosen: string, sent: string]>([
  [['10', '30'], '支付宝支付：', '30'],
  [['20', '30'], '微信支付：', '20'],
  [['10'], '', '10'],
  [[], '微信支付：', '20'],
])('pay types %o choose "%s"', async (payTypes, chosen, sent) => {
  // %2C is a comma, so this cashier takes 98 and 99 together. Each is looked up by itself, and
  // with 99 at 10 the pair isn't paid: the cashier must stay.
  const { screen, sentTo } = await openApp('pages/order/cashier?order_id=98%2C99&order_type=10', {
    stored: signedIn,
    answers: {
      'order.order/pay': ({ method }) =>
        method === 'GET' ? { code: 1, data: { payTypes, payPrice: '12.00', balance: '5.00' } } : { code: 0, msg: '请稍后再试' },
      // One of the two is paid already.
      'user.order/detail': ({ data }) => ({
        code: 1,
        data: { order: { pay_status: { value: data.order_id === '98' ? 20 : 10 } } },
      }),
    },
  })
  await expect.element(screen.getByText('¥12.00')).toBeVisible()
  const marked = screen.getByRole('radio', { checked: true }).elements()
  expect(marked.map(row => row.textContent)).toEqual(chosen ? [chosen] : [])
  expect(screen.getByRole('switch').elements()).toHaveLength(payTypes.includes('10') ? 1 : 0)
  await screen.getByRole('button', { name: '立即支付' }).click()
  await expect.element(screen.getByText('请稍后再试')).toBeVisible()
  // The first request to this route is the GET that read the price, so the payment is the second.
  expect(sentTo('order.order/pay')[1]!.data).toMatchObject({ order_id: '98,99', payType: sent, use_balance: '0' })
  expect(path()).toBe('pages/order/cashier')
})

test('an order that allows no way to pay says so, and is sent nothing', async () => {
  const { screen, sentTo } = await openApp('vote/pages/order/cashier?order_id=15', {
    stored: signedIn,
    answers: { 'user.order/pay': { code: 1, data: { payTypes: [], payPrice: '12.00', balance: '5.00' } } },
  })
  await expect.element(screen.getByText('暂无可用的支付方式，请返回重试')).toBeVisible()
  await screen.getByRole('button', { name: '立即支付' }).click()
  // Leaves time for a payment that must not be sent; the one request counted below is the GET for
  // the price.
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(sentTo('user.order/pay')).toHaveLength(1)
})

test('who tries again is led on where the order turns out to be paid', async () => {
  // While this is false the order can't be read, which counts as not paid. The pay route refuses
  // throughout, so only the second look at the order can lead on.
  let isOnline = false
  const paid = { code: 1, data: { order: { pay_status: { value: 20 } } } }
  const { screen } = await openApp('pages/order/cashier?order_id=15&order_type=1', {
    stored: signedIn,
    answers: {
      'user.order/pay': { code: 0, msg: '请稍后再试' },
      'user.order/detail': () => (isOnline ? paid : new Response('', { status: 502 })),
    },
  })
  const again = screen.getByRole('button', { name: '点击重试' })
  await expect.element(again).toBeVisible()
  isOnline = true
  await again.click()
  await expect.poll(path).not.toBe('pages/order/cashier')
})

test('nobody pays before they know how much', async () => {
  // Only the first request is refused. The next pop gives undefined, and the usual answer with its
  // price of 173.00 comes through.
  const refusals = [{ code: 0 }]
  const { screen } = await openApp('pages/order/cashier?order_id=15&order_type=1', {
    stored: signedIn,
    answers: { 'user.order/pay': () => refusals.pop() },
  })
  const again = screen.getByRole('button', { name: '点击重试' })
  await expect.element(again).toBeVisible()
  const pay = screen.getByRole('button', { name: '立即支付' })
  await expect.element(pay).not.toBeInTheDocument()
  await again.click()
  await expect.element(screen.getByText('¥173.00')).toBeVisible()
  await expect.element(pay).toBeVisible()
})

test('an order that is paid outside shows its result to who comes back, or opens it later', async () => {
  const opened = watchOutside()
  let tap = () => {}
  // Holds back every look at the order until tap() is called, so that the button is pressed before
  // the order's numbers are known.
  const tapped = new Promise<void>(resolve => (tap = resolve))
  const { screen } = await openApp('pages/order/cashier?order_id=15&order_type=1', {
    stored: signedIn,
    // The number that the other cashier knows it by comes late.
    answers: { 'user.order/detail': async (_, say) => (await tapped, say()) },
  })
  const press = (name: string) => screen.getByRole('button', { name }).click()
  await press('立即支付')
  tap()
  await expect.poll(() => opened.mock.calls).toHaveLength(1)
  comeBack()
  // Only the back end's word counts.
  await press('立即支付')
  await press('已完成付款')
  // The customer's word doesn't make the order paid: it leads to the order list, where the order
  // still awaits payment, and not to the success page.
  await expect.poll(path).toBe('pages/order/myorder')
  await expect.element(screen.getByText('待付款').last()).toBeVisible()
  // The payment may still be on its way: the other cashier, where the list leads, asks too.
  await press('付款')
  await screen.getByRole('radio', { name: '微信支付' }).click()
  await press('立即支付')
  await press('已完成付款')
  await expect.poll(path).toBe('pages/order/myorder')
  // Still the one page from the first cashier: the second asked its question before opening
  // anything.
  expect(opened).toHaveBeenCalledTimes(1)

  open('pages/order/cashier', { order_id: 15, order_type: 1 })
  await press('立即支付')
  await press('还没有，去付款')
  await expect.poll(() => opened.mock.calls).toHaveLength(2)
  // Who pays while they are asked about it needn't answer any more.
  await press('立即支付')
  const question = screen.getByText('刚才的付款完成了吗？')
  await expect.element(question).toBeVisible()
  // The payment arrives while the question is open. The cashier has to close the question itself
  // and go to the result.
  await payOutside(opened)
  await expect.poll(path).toBe('pages/order/pay-success/pay-success')
  await expect.element(question).not.toBeInTheDocument()
  await expect.element(screen.getByText('¥173.00')).toBeVisible()

  open('pages/order/cashier', { order_id: 15, order_type: 1 })
  await expect.poll(path).toBe('pages/order/pay-success/pay-success')
  await press('我的订单')
  await expect.element(screen.getByText('已付款，待发货').first()).toBeVisible()
})

test('who comes back once more, and has paid, is led on though the look before has no answer yet', async () => {
  const opened = watchOutside()
  // The look on opening is answered, the second one, on coming back, hangs for good. A cashier
  // that waited for it before looking again would never lead on.
  const { screen, sentTo } = await openApp('pages/order/cashier?order_id=15&order_type=1', {
    stored: signedIn,
    answers: { 'user.order/detail': () => (sentTo('user.order/detail').length === 2 ? new Promise(() => {}) : undefined) },
  })
  await screen.getByRole('button', { name: '立即支付' }).click()
  await expect.poll(() => opened.mock.calls).toHaveLength(1)
  comeBack()
  await expect.poll(() => sentTo('user.order/detail')).toHaveLength(2)
  await payOutside(opened)
  await expect.poll(path).toBe('pages/order/pay-success/pay-success')
})

test('a browser that shows the payment page in place of the app says that nothing opened: who was there is asked all the same', async () => {
  const opened = watchOutside().mockReturnValue(null)
  const { screen, sentTo } = await openApp('pages/order/cashier?order_id=15&order_type=1', { stored: signedIn })
  const pay = screen.getByRole('button', { name: '立即支付' })
  const question = screen.getByText('前往付款页面')
  // Who doesn't want to go there has paid nothing.
  await pay.click()
  await screen.getByRole('button', { name: '取消' }).click()
  await pay.click()
  await expect.element(question).toBeVisible()
  // Coming back while 前往付款页面 still waits for an answer suggests that the payment page was shown
  // after all, so the next tap has to ask first. Choosing 取消 above left no such doubt.
  comeBack()
  await expect.element(question).not.toBeInTheDocument()
  await pay.click()
  // The same where they tapped once more to open it.
  await screen.getByRole('button', { name: '还没有，去付款' }).click()
  await screen.getByRole('button', { name: '打开' }).click()
  comeBack()
  await pay.click()
  await expect.element(screen.getByText('刚才的付款完成了吗？')).toBeVisible()
  // One opening each for the first two taps, one after 还没有，去付款 and one for 打开. That last one uses
  // the address at hand, which is why there are only three POSTs; the final tap merely asks.
  expect(opened).toHaveBeenCalledTimes(4)
  expect(sentTo('user.order/pay').filter(({ method }) => method === 'POST')).toHaveLength(3)
})

test('who may have paid a deposit is asked, although it was ordered anew', async () => {
  const opened = watchOutside()
  const { screen } = await openApp('pages/order/cashier?order_id=D1&order_type=20', {
    stored: signedIn,
    answers: {
      'supplier.index/tradeData': { code: 0, msg: '' },
      'supplier.index/pay': { code: 1, data: { payTypes: ['20'], payPrice: '2000.00', payment: 'https://pay.example.com/' } },
    },
  })
  const pay = screen.getByRole('button', { name: '立即支付' })
  await pay.click()
  await expect.poll(() => opened.mock.calls).toHaveLength(1)
  // The same page now holds another order number. D2 itself was never taken to a payment page, yet
  // the doubt about D1's deposit must carry over.
  currentPage.value!.replace('pages/order/cashier', { order_id: 'D2', order_type: 20 })
  await expect.poll(() => currentPage.value!.query.order_id).toBe('D2')
  await pay.click()
  await expect.element(screen.getByText('刚才的付款完成了吗？')).toBeVisible()
})

test('an order that the balance has paid without an answer shows its result, and takes no more while it cannot be read', async () => {
  let isDown = false
  const { screen, sentTo } = await openApp('pages/order/cashier?order_id=15&order_type=1', {
    stored: signedIn,
    answers: {
      'user.order/pay': ({ method }) => (method === 'POST' ? lost : undefined),
      'user.order/detail': () => (isDown ? lost : undefined),
    },
  })
  const button = screen.getByRole('button', { name: '立即支付' })
  const pay = async () => {
    // A loading button swallows clicks, so a tap before the last payment has ended would be lost.
    await expect.element(button).not.toHaveClass('van-button--loading')
    await button.click()
  }
  // Whose payment was only to be prepared may try again.
  for (const times of [1, 2]) {
    await pay()
    await expect.poll(() => sentTo('user.order/pay').filter(({ method }) => method === 'POST')).toHaveLength(times)
    await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
  }
  await screen.getByText(/余额抵扣/).click()
  isDown = true
  // The first tap posts the third payment, whose answer is lost while the order can't be read
  // either. The second posts nothing and only warns, so the count stays at three.
  for (const message of ['网络异常，请稍后重试', /可能已经付款/]) {
    await pay()
    await expect.element(screen.getByText(message)).toBeVisible()
  }
  expect(sentTo('user.order/pay').filter(({ method }) => method === 'POST')).toHaveLength(3)
  isDown = false
  comeBack()
  await expect.poll(path).toBe('pages/order/pay-success/pay-success')
})

test('the outside page gets an order whose values add nothing to its query; who can’t open it reads so', async () => {
  const opened = watchOutside().mockReturnValue(null)
  // Holds an & and a second mch_id on purpose. Joined to the query unescaped, it would be cut
  // short at x=1 and set mch_id to 9; the outside page must get it whole, and mch_id empty.
  const backurl = encodeURIComponent('https://a.cn/?x=1&mch_id=9')
  const { screen } = await openApp(`pages/order/cashier1?order_id=A1&pay_price=9.90&backurl=${backurl}`, { stored: signedIn })
  await screen.getByRole('radio', { name: '支付宝支付' }).click()
  await screen.getByRole('button', { name: '立即支付' }).click()
  await expect.poll(() => opened.mock.calls.length).toBe(1)
  const { searchParams } = new URL(opened.mock.calls[0]![0] as string)
  expect(Object.fromEntries(searchParams)).toEqual({
    out_trade_no: 'A1',
    backurl: 'https://a.cn/?x=1&mch_id=9',
    total_fee: '9.90',
    mch_id: '',
    useType: 'alipay_lite',
    body: '测试订单',
  })
  // The browser refuses this second opening too, and only then is the customer told that the link
  // can't be opened.
  await screen.getByRole('button', { name: '打开' }).click()
  await expect.element(screen.getByText('无法打开该链接')).toBeVisible()
  // It may have come in place of the app, later.
  await screen.getByRole('button', { name: '立即支付' }).click()
  await expect.element(screen.getByText('刚才的付款完成了吗？')).toBeVisible()
  opened.mockRestore()
})
