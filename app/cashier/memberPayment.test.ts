import { expect, test, vi } from 'vitest'
import { said, takeBack } from '../../host/say'
import { back, currentPage } from '../../host/stack'
import { openApp, signedIn, type Start } from '../../test/openApp'
import { watchOutside } from '../../test/outside'
import { globalEvents } from '../shell/buses'
import { payOrder, type CashierRequest } from '../shell/payOrder'
import { _post } from '../shell/requests'

const shop = 'pages/reindex/city'
const path = () => currentPage.value!.entry.path

/** The cashier over the page that sells something. */
async function openCashier(out_trade_no: string, cashier: Partial<CashierRequest> = {}, start: Start = {}) {
  const ticket = { code: 1, data: { out_trade_no, total_fee: '99.00' } }
  const opened = await openApp(shop, { stored: signedIn, ...start, answers: { 'shop/createOrder': ticket, ...start.answers } })
  await payOrder(_post, 'shop/createOrder', {}, cashier)
  await expect.element(opened.screen.getByText('余额：6820.50元')).toBeVisible()
  const payButton = opened.screen.getByRole('button', { name: '立即支付' })
  return {
    ...opened,
    password: opened.screen.getByLabelText('支付密码'),
    payButton,
    /** A message may come before the last payment has ended. */
    ready: () => expect.element(payButton).not.toHaveClass('van-button--loading'),
  }
}

test.each<[number: string, cashier: Partial<CashierRequest>, route: string, name: string, leadsTo: string, heard: string[]]>([
  ['1', {}, 'order.order/balancePay', 'order_id', 'pages/remy/remy', []],
  ['1', { from: 'mall', order_type: 50 }, 'order.order/balancePay', 'order_id', 'pages/order/pay-success/pay-success', []],
  ['1', { from: 'coin' }, 'tcoin.gcoin/balancePay', 'order_id', shop, ['updateFill', 'updateGift', 'hideFill']],
  ['SU1', { from: 'channel' }, 'supplier.Apply/balancePay', 'out_trade_no', shop, ['paySuccess']],
  ['DSDZ1', {}, 'supplier.leader/balancePay', 'order_no', 'pages/remy/remy', []],
  ['SUVIP1', {}, 'user.vip/balancePay', 'order_no', 'pages/remy/remy', []],
  ['VIP1', { from: 'ChatGPT' }, 'plus.chatgpt.Chatgpt/balancePay', 'out_trade_no', shop, ['paySuccess']],
  ['VIP1', { from: 'mobile' }, 'yrApi/balancePay', 'order_no', 'pages/remy/remy', []],
])('order %s with %o is paid from the balance on %s', async (number, cashier, route, name, leadsTo, heard) => {
  const { screen, password, sentTo } = await openCashier(number, cashier, {
    answers: { [route]: { code: 1, data: { order_id: 7 } } },
  })
  const events: string[] = []
  for (const event of ['updateFill', 'updateGift', 'hideFill', 'paySuccess'] as const) {
    globalEvents.on(event, () => events.push(event))
  }
  await password.fill('258036')
  await expect.poll(path).toBe(leadsTo)
  expect(sentTo(route).map(({ data }) => [data[name], data.pay_password])).toEqual([[number, '258036']])
  expect(events).toEqual(heard)
  if (leadsTo !== 'pages/order/pay-success/pay-success') await expect.element(screen.getByText('支付成功')).toBeVisible()
})

test('a payment whose answer was lost counts as paid once the balance gave the money', async () => {
  let balance = '6820.50'
  const { screen, password } = await openCashier(
    '1',
    {},
    {
      answers: {
        'user.user/userInfo': () => ({ code: 1, data: { balance } }),
        'order.order/balancePay': () => ((balance = '6721.50'), new Response('', { status: 504 })),
      },
    },
  )
  await password.fill('258036')
  await expect.poll(path).toBe('pages/remy/remy')
  await expect.element(screen.getByText('支付成功')).toBeVisible()
})

test('who may have paid from the balance is not kept at the cashier', async () => {
  let isLost = false
  const refusals = ['余额不足', '订单已支付，请勿重复支付']
  const { screen, password, payButton, ready, sentTo } = await openCashier(
    '1',
    { from: 'mall' },
    {
      answers: {
        'user.user/userInfo': () => (isLost && refusals.length > 1 ? new Response('', { status: 504 }) : undefined),
        'order.order/balancePay': () =>
          isLost ? { code: 0, msg: refusals.shift() } : ((isLost = true), new Response('', { status: 504 })),
      },
    },
  )
  await password.fill('258036')
  await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
  const payAgain = async () => {
    await ready()
    await payButton.click()
    await screen.getByRole('button', { name: '再次付款' }).click()
  }
  // That says nothing of the first try, and leaves the other ways to pay.
  await payAgain()
  await expect.element(screen.getByText('刚才可能已经成功：余额不足')).toBeVisible()
  expect(path()).toBe('pages/order/member-payment')
  await payAgain()
  await expect.element(screen.getByText('刚才可能已经成功：订单已支付，请勿重复支付')).toBeVisible()
  await expect.poll(path).toBe('pages/order/myorder')
  expect(sentTo('order.order/balancePay')).toHaveLength(3)
})

test.each([
  ['got no answer', () => new Response('', { status: 504 })],
  ['was under way as the phone ended the app', () => new Promise(() => {})],
])('whose payment from the balance %s is asked before they pay in another way', async (how, answer) => {
  const opened = watchOutside()
  const answers = { 'order.order/balancePay': answer }
  const { screen, password, payButton, ready, sentTo } = await openCashier('1', { from: 'mall' }, { answers })
  await password.fill('258036')
  await expect.poll(() => sentTo('order.order/balancePay')).toHaveLength(1)
  if (how === 'got no answer') await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
  else await openCashier('1', { from: 'mall' }, { restarts: true })
  await ready()
  await screen.getByRole('radio', { name: '微信支付' }).click()
  await payButton.click()
  await screen.getByRole('button', { name: '已完成付款' }).click()
  await expect.poll(path).toBe('pages/order/myorder')
  expect(opened).not.toHaveBeenCalled()
})

test.each<[cashier: Partial<CashierRequest>, leadsTo: string]>([
  [{ from: 'mall' }, 'pages/order/myorder'],
  [{ is_virtual: 1 }, 'pages/order/myorder'],
  [{ from: 'channel' }, shop],
])('after a payment page was opened, %o is asked about before it is paid again, and leads to %s', async (cashier, leadsTo) => {
  const opened = watchOutside()
  const { screen, password, payButton, sentTo } = await openCashier('1', cashier)
  await screen.getByRole('radio', { name: '微信支付' }).click()
  await payButton.click()
  await expect.poll(() => opened.mock.calls).toHaveLength(1)
  await payButton.click()
  await screen.getByRole('button', { name: '还没有，去付款' }).click()
  await expect.poll(() => opened.mock.calls).toHaveLength(2)
  // The balance isn't touched either until they have answered: who goes back has paid nothing.
  await screen.getByRole('radio', { name: '余额' }).click()
  await password.fill('258036')
  const question = screen.getByText('刚才的付款完成了吗？')
  await expect.element(question).toBeVisible()
  history.back()
  await expect.poll(path).toBe(leadsTo)
  expect(sentTo('order.order/balancePay')).toEqual([])
})

test('one payment at a time; a refused one leaves the order to be paid', async () => {
  const refusals = [
    { code: 0, msg: '支付密码错误' },
    { code: 0, msg: '余额不足' },
    { code: 0, msg: '请先设置支付密码' },
  ]
  let answer = () => {}
  const { screen, password, payButton, sentTo } = await openCashier(
    '1',
    {},
    {
      answers: {
        'order.order/balancePay': async () => {
          await new Promise<void>(resolve => (answer = resolve))
          return refusals.shift()
        },
      },
    },
  )
  const asked = (times: number) => expect.poll(() => sentTo('order.order/balancePay')).toHaveLength(times)

  await payButton.click()
  await expect.element(screen.getByText('请输入6位支付密码')).toBeVisible()
  await expect.element(password).toHaveFocus()

  await password.fill('1111112')
  await asked(1)
  payButton.element().dispatchEvent(new MouseEvent('click'))
  answer()
  await expect.element(screen.getByText('支付密码错误')).toBeVisible()
  await expect.element(password).toHaveValue('')
  expect(sentTo('order.order/balancePay').map(({ data }) => data.pay_password)).toEqual(['111111'])

  await password.fill('258036')
  await asked(2)
  answer()
  await expect.element(screen.getByText('余额不足')).toBeVisible()
  // A digit taken back is not paid with.
  await password.fill('25803')
  await payButton.click()
  await expect.element(screen.getByText('请输入6位支付密码')).toBeVisible()

  await password.fill('258036')
  await asked(3)
  answer()
  await expect.poll(path).toBe('pages/user/pay_password/pay_password')
  history.back()
  await expect.element(password).toHaveValue('')
})

test('an answer that is neither a refusal nor a success pays nothing', async () => {
  const { screen, password } = await openCashier(
    '1',
    { from: 'channel' },
    {
      answers: { 'order.order/balancePay': { code: 2, msg: '支付处理失败', data: { order_id: 7 } } },
    },
  )
  const paid = vi.fn()
  globalEvents.on('paySuccess', paid)
  await password.fill('258036')
  await expect.element(screen.getByText('支付处理失败')).toBeVisible()
  expect(path()).toBe(shop)
  expect(paid).not.toHaveBeenCalled()
})

test('ways to pay that could not be had are asked for again', async () => {
  let come = () => {}
  const answers = [new Promise<void>(resolve => (come = resolve)), { code: 0 }]
  const { screen } = await openApp('pages/order/member-payment?order_id=1&pay_price=99.00', {
    stored: signedIn,
    answers: { 'pay/index': () => answers.pop() },
  })
  await expect.element(screen.getByText('点击重试')).toBeVisible()
  const pay = screen.getByRole('button', { name: '立即支付' })
  await pay.click()
  await expect.element(pay).toHaveClass('van-button--loading')
  come()
  await expect.element(screen.getByLabelText('支付密码')).toBeVisible()
})

test('another way to pay opens outside, at the next tap where the browser refused it; some numbers take no balance', async () => {
  const link = ' https://pay.example.com/?name=杯子&done=%2F '
  for (const [phone, refusals, address] of [
    [undefined, 0, link],
    ['iPhone', 1, 'https://pay.example.com/?name=%E6%9D%AF%E5%AD%90&done=%252F'],
    [undefined, 2, link],
  ] as const) {
    const opened = watchOutside()
    for (let times = 0; times < refusals; times++) opened.mockReturnValueOnce(null)
    const { screen, password, payButton, sentTo } = await openCashier(
      'DY1',
      { paylisttype: 3 },
      {
        phone,
        answers: { 'pay/payLink': { data: link } },
      },
    )
    await password.fill('258036')
    await expect.element(screen.getByText('暂不支持余额支付')).toBeVisible()
    await screen.getByRole('radio', { name: '微信支付' }).click()
    await payButton.click()
    if (refusals) {
      await expect.element(screen.getByText('前往付款页面')).toBeVisible()
      await screen.getByRole('button', { name: '打开' }).click()
    }
    await expect.poll(() => opened.mock.lastCall).toEqual([address, '_blank'])
    if (refusals > 1) await expect.element(screen.getByText('无法打开该链接')).toBeVisible()
    else expect(opened.mock.results.at(-1)!.value).toEqual({ opener: null })
    expect(sentTo('pay/payLink')[0]!.data).toEqual({ type: '3', order_no: 'DY1', price: '99.00', pay_id: '3' })
    expect(path()).toBe('pages/order/member-payment')
  }
})

test('who is paying from the balance is not led to a payment page that was asked for before', async () => {
  const opened = watchOutside()
  let link = () => {}
  const { screen, password, payButton, sentTo } = await openCashier(
    '1',
    {},
    {
      answers: {
        'pay/payLink': () => new Promise(done => (link = () => done({ data: 'https://pay.example.com/' }))),
        'order.order/balancePay': () => new Promise(() => {}),
      },
    },
  )
  await screen.getByRole('radio', { name: '微信支付' }).click()
  await payButton.click()
  await expect.poll(() => sentTo('pay/payLink')).toHaveLength(1)
  await screen.getByRole('radio', { name: '余额' }).click()
  await password.fill('258036')
  await expect.poll(() => sentTo('order.order/balancePay')).toHaveLength(1)
  await screen.getByRole('radio', { name: '微信支付' }).click()
  link()
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(opened).not.toHaveBeenCalled()
})

test('who chooses another way or goes back while the payment page is being asked for is not led there, nor told that it failed', async () => {
  const opened = watchOutside()
  let answer: (given: object) => void = () => {}
  const { screen, payButton, ready, sentTo } = await openCashier(
    'DY1',
    {},
    {
      answers: { 'pay/payLink': () => new Promise<object>(resolve => (answer = resolve)) },
    },
  )
  await screen.getByRole('radio', { name: '微信支付' }).click()
  await payButton.click()
  await expect.poll(() => sentTo('pay/payLink')).toHaveLength(1)
  answer({ code: 0 })
  await expect.element(screen.getByText('付款页面暂时打不开，请稍后重试')).toBeVisible()
  takeBack()
  for (const [times, given] of [{ code: 0 }, { data: 'https://pay.example.com/' }].entries()) {
    await payButton.click()
    await expect.poll(() => sentTo('pay/payLink')).toHaveLength(2 + times)
    await screen.getByRole('radio', { name: '余额' }).click()
    answer(given)
    await ready()
    expect(said.message).toBeUndefined()
    await screen.getByRole('radio', { name: '微信支付' }).click()
  }
  await payButton.click()
  await expect.poll(() => sentTo('pay/payLink')).toHaveLength(4)
  back()
  await expect.poll(path).toBe(shop)
  answer({ data: 'https://pay.example.com/' })
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(opened).not.toHaveBeenCalled()
})
