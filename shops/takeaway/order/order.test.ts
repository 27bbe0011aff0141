/*
 * Takes a takeaway order from the confirm page to the pay page and checks what is sent on the way.
 * The confirm page gets its goods as JSON in the address and works out costs through order.calc,
 * while the pay page offers the ways of the pay service or, where that has none to give, those of
 * the shop. Tests replace single answers of the back end to reach a state directly, such as an
 * unpaid order. Some also change the shared platform object or spy on the window, which is undone
 * after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { back, currentPage } from '../../../host/stack'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { watchOutside } from '../../../test/outside'
import { $platform } from '../../template/core/platform'
import { useAppStore } from '../../template/core/stores/app'

/**
 * This serves twice: as the order put into the address of the confirm page, and as the body that
 * order.create is compared with.
 */
const data = { order_type: 'set_meal', goods_list: [{ goods_id: 101, goods_num: 1, goods_sku_price_id: 10100 }] }
const stored = signedInAtShops
/**
 * Opening the pay page with this answer spares a test the whole way through the confirm page. The
 * number and the fee are what payMethods passes to the pay service.
 */
const unpaid = { error: 0, data: { order_sn: 'P1', status: 'unpaid', pay_fee: '20.00' } }
/**
 * These are read before any test runs, so they are the values to go back to.
 */
const { name, inApp: isFramed } = $platform

// Runs after failed tests too, so neither a mocked window nor a changed platform reaches the next
// one.
afterEach(() => {
  vi.restoreAllMocks()
  Object.assign($platform, { name, inApp: isFramed })
})

test('a takeaway is delivered at a time of choice, or later, and paid from the balance', async () => {
  const { screen, sentTo } = await openShop('takeaway', `pages/order/confirm?data=${encodeURIComponent(JSON.stringify(data))}`, {
    stored,
  })
  await expect.element(screen.getByRole('button', { name: '提交订单' })).toBeVisible()
  // There is no delivery fee as long as the type isn't set; it is read only after the button shows
  // that the page is there.
  expect(screen.getByText('配送费').elements()).toEqual([])
  useAppStore().type = 'waimai'
  await expect.element(screen.getByText('7.8')).toBeVisible()

  // The radio takes the chosen time into its name, so it is looked up under a new name afterwards.
  // Tomorrow is a Thursday here, which holds only for the clock that the tests run by.
  await screen.getByRole('radio', { name: '时间 自选' }).click()
  await screen.getByRole('button', { name: '明天 (周四)' }).click()
  await screen.getByRole('button', { name: '16:05前' }).click()
  await expect.element(screen.getByRole('radio', { name: '明天 (周四) 16:05前' })).toBeChecked()
  await screen.getByRole('radio', { name: '先囤后约' }).click()
  await expect.element(screen.getByText('预约配送时根据地址计算支付')).toBeVisible()
  // A delivery booked for later has no address on this page, as its cost is worked out when it is
  // booked.
  expect(screen.getByRole('button', { name: /文三路/ }).elements()).toEqual([])
  await screen.getByRole('radio', { name: '立即配送' }).click()
  // Going back to delivery now falls to the soonest time, not to the 16:05 of tomorrow that was
  // chosen before.
  await expect.element(screen.getByRole('radio', { name: '最快 16:51前' })).toBeChecked()

  await screen.getByRole('button', { name: '提交订单' }).click()
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/pay/index')
  // Only the address is added to what the link brought. Nothing may be left of the time that was
  // chosen and given up.
  expect(sentTo('order.create')[0]!.data).toEqual({ ...data, address_id: 1 })
  // The whole list is compared, so the pay service must have been asked exactly once, with the
  // order number that the pay page has in its own address.
  await expect
    .poll(() => sentTo('/api/pay/index').map(asked => asked.data))
    .toEqual([{ type: '7', order_no: currentPage.value!.query.orderSN, price: '128.00' }])
  // The pay service's ways, of which there are three, take the place of the shop's.
  await expect.poll(() => screen.getByRole('radio').elements()).toHaveLength(3)
  // The pay service marks this way with "ye", which payMethods turns into the value "money". It is
  // therefore paid inside the shop and opens no page.
  await screen.getByRole('radio', { name: '余额支付' }).click()
  await screen.getByRole('button', { name: '立即支付' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('支付成功')).toBeVisible()
})

test('a delivery that is booked later asks for an address all the same', async () => {
  const { screen } = await openShop('takeaway', `pages/order/confirm?data=${encodeURIComponent(JSON.stringify(data))}`, {
    stored,
    answers: { 'user.address.default': { error: 0, data: null } },
  })
  useAppStore().type = 'waimai'
  await screen.getByRole('radio', { name: '先囤后约' }).click()
  await screen.getByRole('button', { name: '请补充个人信息' }).click()
  await screen.getByRole('button', { name: /文三路/ }).click()
  await expect.element(screen.getByText('预约配送时根据地址计算支付')).toBeVisible()
  // The address was accepted but isn't shown, since delivery is booked later. The wait for the
  // text above makes sure that the confirm page is back.
  await expect.element(screen.getByRole('button', { name: /文三路/ })).not.toBeInTheDocument()
})

test('an order keeps its address when the buyer comes back from a list without it', async () => {
  const { screen, sentTo } = await openShop('takeaway', `pages/order/confirm?data=${encodeURIComponent(JSON.stringify(data))}`, {
    stored,
  })
  await screen.getByRole('button', { name: /文三路/ }).click()
  // The other address proves that the list is open; going back before that could leave the wrong
  // page.
  await expect.element(screen.getByRole('button', { name: /平江路/ })).toBeVisible()
  back()
  // Coming back works out the order a second time. That request must carry address 1 again, though
  // nothing was chosen in the list.
  await expect.poll(() => sentTo('order.calc')).toHaveLength(2)
  await expect.element(screen.getByRole('button', { name: /文三路/ })).toBeVisible()
  expect(sentTo('order.calc')[1]!.data).toHaveProperty('address_id', 1)
})

test.each([
  ['the phone app', true],
  ['a browser', false],
])('from %s, the pay service’s pages open in a window of their own', async (_, inApp) => {
  $platform.inApp = inApp
  // The watcher records the call that opens a window, so it has to be there before the button is
  // pressed.
  const open = watchOutside()
  const { screen, sentTo } = await openShop('takeaway', 'pages/pay/index?id=3', {
    stored,
    answers: {
      'order.detail': unpaid,
      '/api/pay/index': { data: [{ title: '云闪付', image: '/a.png', url: 'https://pay.example/1' }] },
    },
  })
  await screen.getByRole('radio', { name: '云闪付' }).click()
  await screen.getByRole('button', { name: '立即支付' }).click()
  await expect.poll(() => open.mock.calls).toEqual([['https://pay.example/1', '_blank']])
  // The page of the pay service takes the payment itself, so the shop must not prepare one of its
  // own.
  expect(sentTo('pay.prepay')).toEqual([])
})

test.each([
  ['the shop', false],
  ['the phone app that frames it', true],
])('a browser without windows shows the pay service’s page in place of %s', async (_, framed) => {
  // Null is what window.open returns when the browser opens no window, and it is what sends the
  // page down the other path.
  watchOutside().mockReturnValue(null)
  // A parent with just the parts needed: it swallows messages and passes an address on to the
  // test's own window, so that both cases can be checked by the same page path.
  const app = { postMessage() {}, location: { assign: (address: string) => location.assign(address) } } as unknown as Window
  // In a window that isn't framed, parent is the window itself.
  vi.spyOn(window, 'parent', 'get').mockReturnValue(framed ? app : window)
  // A frame element can be read only when the framing page has the same origin, so giving one
  // makes the shop look framed by such a page.
  if (framed) vi.spyOn(window, 'frameElement', 'get').mockReturnValue(document.body)
  const { screen } = await openShop('takeaway', 'pages/pay/index?id=3', {
    stored,
    answers: {
      'order.detail': unpaid,
      '/api/pay/index': { data: [{ title: '云闪付', image: '/a.png', url: `${location.href.split('#')[0]}#/pages/index/user` }] },
    },
  })
  await screen.getByRole('radio', { name: '云闪付' }).click()
  await screen.getByRole('button', { name: '立即支付' }).click()
  // The address given above is that of the running test with another hash. Following it changes
  // the page of the shop without unloading the test.
  await screen.getByRole('button', { name: '打开' }).click()
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/index/user')
})

test('a way that was chosen before the pay service named its own has to be chosen again', async () => {
  // This does nothing until the pay service is asked; the request then puts the function here that
  // settles its promise. That lets the test choose a way while the answer is still out.
  let answerLate = () => {}
  const { screen, sentTo } = await openShop('takeaway', 'pages/pay/index?id=3', {
    stored,
    answers: {
      'order.detail': unpaid,
      '/api/pay/index': () =>
        new Promise(done => (answerLate = () => done({ data: [{ title: '余额', image: '/a.png', url: 'ye' }] }))),
    },
  })
  await screen.getByRole('radio', { name: '余额支付' }).click()
  answerLate()
  // An exact match is needed, as the shop's own way has a longer name that begins with the same
  // word. The new way also pays from the balance but must not take over the earlier choice.
  await expect.element(screen.getByRole('radio', { name: '余额', exact: true })).not.toBeChecked()
  await screen.getByRole('button', { name: '立即支付' }).click()
  await expect.element(screen.getByText('请选择支付方式')).toBeVisible()
  // Paying without a choice ends at the hint, before anything is prepared.
  expect(sentTo('pay.prepay')).toEqual([])
})

test('the ways of the shop stay when the pay service names none', async () => {
  const { screen } = await openShop('takeaway', 'pages/pay/index?id=3', {
    stored,
    answers: {
      'order.detail': unpaid,
      '/api/pay/index': () => Promise.reject(new TypeError()),
    },
  })
  // payMethods catches the failed request and returns an empty list, for which the page keeps its
  // own ways.
  await expect.element(screen.getByRole('radio', { name: '支付宝支付' })).toBeVisible()
  // The failure stays silent, since the buyer can still pay.
  expect(document.querySelector('.van-toast')).toBeNull()
})

test('in WeChat the ways of the shop stay, as the pages of the others don’t open there', async () => {
  // The name of the platform decides this, so it is set before the page opens. The pay service
  // isn't even asked.
  $platform.name = 'WechatOfficialAccount'
  const { screen, sentTo } = await openShop('takeaway', 'pages/pay/index?id=3', {
    stored,
    answers: { 'order.detail': unpaid },
  })
  await expect.element(screen.getByRole('radio', { name: '微信支付' })).toBeVisible()
  expect(sentTo('/api/pay/index')).toEqual([])
})

test('a balance is topped up in the ways of the shop, never from the balance', async () => {
  // With the type recharge the page loads its order from trade.order, so that is the answer to
  // replace.
  const { screen, sentTo } = await openShop('takeaway', 'pages/pay/index?id=3&type=recharge', {
    stored,
    answers: { 'trade.order': { error: 0, data: { order_sn: 'R1', status: 'unpaid', pay_fee: '20.00' } } },
  })
  // This click also waits for the ways to be listed; otherwise the missing balance could be that
  // of a page still loading.
  await screen.getByRole('radio', { name: '支付宝支付' }).click()
  await expect.element(screen.getByRole('radio', { name: '余额支付' })).not.toBeInTheDocument()
  expect(sentTo('/api/pay/index')).toEqual([])
})
