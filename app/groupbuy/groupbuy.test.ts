/*
 * Plays through the group-buy section from finding a set meal to paying, using up or returning its
 * voucher. The tests work on the screen but also look at the requests sent, at the user's balance
 * and at payments opened outside the app. One test can play buyer and clerk in turn by changing
 * the stored token, while the pages already open stay where they are. Time is moved with `pass`,
 * so orders close and vouchers run out without waiting. Steps build on each other: an order placed
 * early in a test changes the stock, the lists and the balance that later steps expect.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { DAY, delays, pass } from '../../backend/world/clock'
import { open } from '../../host/navigate'
import { back, currentPage, push } from '../../host/stack'
import { codeOn } from '../../test/codeOn'
import { arrive } from '../../test/arrive'
import { lost, openApp, signedIn } from '../../test/openApp'
import { payOutside, watchOutside } from '../../test/outside'
import { today } from '../../ui/time'
import { kept } from '../shell/session'
import { loadUserInfo } from '../shell/userInfo'
import { saleState } from './offers'

/**
 * `options` comes last, so a test's own `stored` replaces the signed-in session as a whole and
 * isn't merged with it: `{ stored: {} }` means signed out.
 */
async function start(path: string, options: Parameters<typeof openApp>[1] = {}) {
  const opened = await openApp(path, { stored: signedIn, ...options })
  const { screen } = opened
  /** Taps what has these names, one after the other, on whatever lies on top. */
  async function press(...names: (string | RegExp)[]) {
    // One tap is awaited before the next name is looked up, so a later name may belong to a dialog
    // or page that the earlier tap opens. The last match is taken because pages below can hold
    // buttons of the same name.
    for (const name of names) await screen.getByRole('button', { name, exact: true }).last().click()
  }
  async function scan(text: string) {
    await press('扫一扫')
    // The code's text is typed in, which takes the place of a camera.
    await screen.getByLabelText('二维码内容').fill(text)
    await press('确定')
  }
  return { ...opened, press, scan }
}

/** By what they bought. */
const orderOf = (screen: Awaited<ReturnType<typeof start>>['screen'], title: string) =>
  screen
    .getByRole('region', { name: /^订单 / })
    .filter({ hasText: title })
    .last()

test('the mall leads to set meals, and a voucher that nobody uses is paid back', async () => {
  const { screen, press } = await start('pages/shoppingMall/recommend')
  await screen.getByRole('button', { name: '团购好店' }).first().click()
  await arrive('vote/pages/home/home')
  open('vote/pages/order/order')
  // Who may have paid outside is asked before the order gets another number to be paid under.
  const opened = watchOutside()
  await press('去支付')
  await screen.getByRole('radio', { name: '微信支付' }).click()
  await press('立即支付')
  // The payment is opened outside but never made, so the order is still unpaid on return.
  await expect.poll(() => opened.mock.calls).toHaveLength(1)
  back()
  // The second name answers the question whether the payment was made.
  await press('去支付', '还没有，去付款')
  // Filling in the password is enough; no further button has to be tapped.
  await screen.getByLabelText('支付密码').fill('258036')
  await expect.element(orderOf(screen, '下午茶').getByRole('button', { name: '去消费' })).toBeVisible()
  // Long enough for the voucher to run out unused, upon which the order counts as cancelled.
  pass(90 * DAY)
  await screen.getByRole('tab', { name: '已取消' }).click()
  await expect.element(orderOf(screen, '下午茶')).toBeVisible()
  // As before, with what was still to come then.
  expect((await loadUserInfo())!.balance).toBe((6820.5 + 186).toFixed(2))
})

test('the last piece is held by its order until that closes, and no late payment opens it again', async () => {
  const offer = 'vote/pages/order/details/details'
  const { screen, press, sentTo } = await start(`${offer}?meal_id=7`)
  // Counts how often the orders were read, to tell when the page has asked again.
  const readings = () => sentTo('douyin.User/getsOrder').length
  const opened = watchOutside()
  async function payInWeChat() {
    await press('去支付')
    await screen.getByRole('radio', { name: '微信支付' }).click()
    await press('立即支付')
    await expect.poll(() => opened.mock.calls).toHaveLength(1)
    // Taken before going back, because the return itself sets off the reading. Taken later, the
    // count might include it already, and the poll would wait for one that never comes.
    const before = readings()
    back()
    await expect.poll(readings).toBeGreaterThan(before)
  }
  await press('立即下单')
  await payInWeChat()
  open(offer, { meal_id: 7 })
  // It isn't sold yet.
  await expect.element(screen.getByText('已售618').last()).toBeVisible()
  await press('立即下单')
  // The first order is unpaid but holds the only piece, so a second one is refused.
  await expect.element(screen.getByText('库存不足')).toBeVisible()
  // After a day the unpaid order has closed and its piece is free again.
  pass(DAY)
  // Pays at the address that was opened for the closed order. It must be refused, or one piece
  // could be paid for twice.
  const late = await fetch(String(opened.mock.lastCall![0]), { method: 'POST' })
  expect(await late.text()).toContain('订单已关闭')

  await press('立即下单')
  await arrive('vote/pages/order/order')
  // `payInWeChat` expects exactly one call, so the one from the first order has to be forgotten.
  opened.mockClear()
  await payInWeChat()
  const order = orderOf(screen, '手冲咖啡')
  await expect.element(order).toBeVisible()
  await payOutside(opened)
  // Once paid, the order no longer belongs in the list on the screen.
  await expect.element(order).not.toBeInTheDocument()
})

test("a set meal is bought and paid with a friend's invitation", async () => {
  const { screen, press, sentTo } = await start('vote/pages/order/details/details?meal_id=2&ticket_invite_code=ZB1002')
  await expect.element(screen.getByText('5.3折')).toBeVisible()
  // The invitation goes with every order from then on.
  await press('首页', /火锅双人套餐.*剩余249/, '立即下单')
  await arrive('vote/pages/order/order')
  // The code arrived with the address of meal 2, but the order is for meal 1: the invitation
  // outlives the page it came with.
  expect(sentTo('douyin.User/createOrder')[0]!.data).toMatchObject({ meal_id: '1', pay_price: '128.00', code: 'ZB1002' })
  const order = orderOf(screen, '火锅双人套餐')
  await order.getByRole('button', { name: '去支付' }).click()
  await screen.getByLabelText('支付密码').fill('258036')
  await arrive('vote/pages/order/order')
  await expect.element(order.getByRole('button', { name: '去消费' })).toBeVisible()
  open('vote/pages/home/home')
  // One piece fewer than the 249 from before. The last match belongs to the home page opened just
  // now, not to the earlier one with the old number.
  await expect.element(screen.getByRole('button', { name: /火锅双人套餐.*剩余248/ }).last()).toBeVisible()
})

test('a voucher is written off once, by a clerk of its store', async () => {
  const { screen, press, scan } = await start('vote/pages/order/order?index=1&order_status=20')
  await orderOf(screen, '南巷咖啡').getByRole('button', { name: '去消费' }).click()
  const code = screen.getByAltText('核销二维码')
  // Read from the picture itself, so the test also covers that the code on the screen can be
  // scanned.
  const voucher = await codeOn(code)

  // 许知夏 works elsewhere until they bind themselves to the store.
  kept.set('token', 'token-13800000003')
  open('vote/pages/index/index')
  await scan(voucher)
  await expect.element(screen.getByText('您不是该商家的店员')).toBeVisible()
  open('vote/pages/my/salesclerk/salesclerk')
  await screen.getByPlaceholder('输入商家名称查找').fill('南巷')
  // The store is chosen from what the search found, then the choice is submitted.
  await press('南巷咖啡（武林店）', '确认提交')
  await expect.element(screen.getByText('绑定成功')).toBeVisible()
  open('vote/pages/index/index')
  // The same voucher is scanned twice: the first scan uses it up, the second must be refused.
  for (const message of ['核销成功', '该券已核销，请勿重复核销']) {
    await scan(voucher)
    await expect.element(screen.getByText(message)).toBeVisible()
  }
  open('pages/remy/writeoffdetail')
  await expect.element(screen.getByText('南巷咖啡（武林店）').last()).toBeVisible()

  kept.set('token', signedIn.token)
  // Four pages were opened over the voucher, and each step takes one away. The buyer's token is
  // set before, so the voucher is read as theirs again.
  for (let pages = 0; pages < 4; pages++) back()
  await expect.element(screen.getByText('二维码已核销')).toBeVisible()
})

test('a clerk whose scan got no answer is asked before the voucher goes again', async () => {
  // `pop` yields the lost answer once and then nothing, which leaves later requests to the back
  // end.
  const answers = [lost]
  const { screen, press, scan } = await start('vote/pages/order/pay/pay?meal_order_id=7007&type=1', {
    answers: { 'douyin.order/verify': () => answers.pop() },
  })
  const voucher = await codeOn(screen.getByAltText('核销二维码'))
  kept.set('token', 'token-13800000002')
  open('vote/pages/index/index')
  await scan(voucher)
  await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
  await scan(voucher)
  // A second scan isn't sent by itself; the clerk has to confirm it first.
  await press('再次提交')
  // The first request did reach the back end, and only its answer got lost. The refusal of the
  // second is therefore worded as a likely success.
  await expect.element(screen.getByText('刚才可能已经成功：该券已核销，请勿重复核销')).toBeVisible()
})

test('a package is written off ticket by ticket, after which only the end of its time pays back what is left', async () => {
  const { screen, press, scan, sentTo } = await start('vote/pages/order/packageDetails/packageDetails?meal_id=502')
  await press('立即下单')
  const order = orderOf(screen, '闺蜜放松套票')
  await order.getByRole('button', { name: '去支付' }).click()
  await screen.getByLabelText('支付密码').fill('258036')
  await order.getByRole('button', { name: '申请退款' }).click()
  // The form's address is noted while the package is still unused, since the button that leads
  // there disappears after the first ticket.
  const form = currentPage.value!.address
  back()
  await order.getByRole('button', { name: '去消费' }).click()
  const voucher = await codeOn(screen.getByAltText('核销二维码'))

  kept.set('token', 'token-13800000002')
  open('vote/pages/index/index')
  // The clerk's store redeems its one ticket of the package; scanning again doesn't use up another
  // store's.
  for (const message of ['核销成功：云朵烘焙坊', '该券已核销，请勿重复核销']) {
    await scan(voucher)
    await expect.element(screen.getByText(message)).toBeVisible()
  }
  open('pages/remy/writeoffstore')
  await expect.element(screen.getByText('33.52').first()).toBeVisible()
  // The shop's part of it.
  expect((await loadUserInfo())!.balance).toBe('31.84')

  kept.set('token', signedIn.token)
  open('vote/pages/order/order', { order_status: '20' })
  await order.getByRole('button', { name: /闺蜜/ }).click()
  // `exact` keeps the longer message about a voucher already used from matching.
  await expect.element(screen.getByText('已核销', { exact: true })).toBeVisible()
  // Of three tickets one is used and two are left.
  expect(screen.getByText('未核销').elements()).toHaveLength(2)
  back()
  // Seeing this button first makes sure the order is drawn, so the absence checked next means
  // something.
  await expect.element(order.getByRole('button', { name: '去消费' })).toBeVisible()
  await expect.element(order.getByRole('button', { name: '申请退款' })).not.toBeInTheDocument()
  // Who had the form open before is refused.
  push(form)
  await screen.getByPlaceholder('退款账号').fill('xiaoman')
  await screen.getByPlaceholder('请输入原因').fill('临时有事')
  await screen.getByRole('radio', { name: '抖音' }).click()
  await press('申请退款')
  await expect.element(screen.getByText(/套票用过后不能退款/)).toBeVisible()
  // The chosen radio travels as a number in text: this one as 2, the one in the next test as 3.
  expect(sentTo('douyin.User/refundOrder')[0]!.data.type_id).toBe('2')
  pass(90 * DAY)
  // 6820.50 - 33.52 + 186 is 6972.98: only the used ticket stays paid, and the rest came back when
  // the time ran out.
  expect((await loadUserInfo())!.balance).toBe((6820.5 - 33.52 + 186).toFixed(2))
})

test('a paid order is given back, an unpaid one cancelled', async () => {
  const { screen, press, sentTo } = await start('vote/pages/my/my')
  // The same name stands twice: the first tap opens the form from the order, the second submits
  // the form while it is empty.
  await press('待消费', '申请退款', '申请退款')
  await expect.element(screen.getByText('请输入退回账号')).toBeVisible()
  await screen.getByPlaceholder('退款账号').fill('xiaoman')
  await press('申请退款')
  // The form names one missing field at a time, the account before the reason.
  await expect.element(screen.getByText('请输入退款原因')).toBeVisible()
  await screen.getByRole('radio', { name: '支付宝' }).click()
  await screen.getByPlaceholder('请输入原因').fill('临时有事')
  await press('申请退款')
  await expect.element(screen.getByText('申请成功,请等待审核过后完成退款！')).toBeVisible()
  // After a refund has been asked for, the form closes and the page it was opened from is back.
  expect(currentPage.value!.entry.path).toBe('vote/pages/my/my')
  const [refund] = sentTo('douyin.User/refundOrder')
  expect(refund!.data).toMatchObject({ refund_price: '158.00', type_id: '3', refund_number: 'xiaoman', reason: '临时有事' })

  await press('待支付', '取消订单')
  await expect.element(screen.getByText('订单取消成功')).toBeVisible()
  await expect.element(screen.getByText('暂无订单')).toBeVisible()
  // The clock moves on before the tab is opened, so its list is read after the handling delay.
  pass(delays.handling)
  await screen.getByRole('tab', { name: '已取消' }).click()
  await expect.element(orderOf(screen, '吃喝套票')).toHaveTextContent('用户取消')
})

test('customer service is reached by the number it chats under', async () => {
  const { screen, press } = await start('vote/pages/my/my')
  await press(/联系客服/)
  await screen.getByText('客服（周野）').click()
  // The conversation's id is `C2C` followed by the number.
  await arrive('pages_im/index/chat', { conversationID: 'C2C13800000002' })
})

test('set meals are found by keyword, category and order, a page at a time', async () => {
  const { screen, press, sentTo } = await start('vote/pages/home/home')
  await screen.getByPlaceholder('请输入内容').fill('火锅')
  await userEvent.keyboard('{Enter}')
  await arrive('vote/pages/classification/classification')
  await expect.element(screen.getByText(/山隅火锅四人欢聚餐/).last()).toBeVisible()
  // It has ended.
  await expect.element(screen.getByText(/午市单人小火锅/)).not.toBeInTheDocument()
  // Reads the latest request anew at each call, which is what lets `poll` wait for the next one.
  const asked = () => sentTo('douyin.set_meal/gets').at(-1)!.data
  await press('全国', '确定')
  // The whole country is sent as an empty area, not left out.
  await expect.poll(() => asked().area_id).toBe('')
  await screen.getByRole('button', { name: '全国' }).first().click()
  await press('上海市', '浙江省', '西湖区', '确定')
  // `Number('')` is 0, so this holds only once a real area was sent. Which number it has doesn't
  // matter.
  await expect.poll(() => Number(asked().area_id)).toBeGreaterThan(0)
  await press('全部品类', '饮品甜点', '确定')
  await press('智能排序', '离我最近', '确定')
  await expect.element(screen.getByText('没有找到合适的套餐')).toBeVisible()
  // Keyword, category and order are all in one request, and it starts at page 1 again after each
  // change.
  expect(asked()).toMatchObject({
    ...{ title: '火锅', category_id: 3, order_type: 2, lat: '39.909', lon: '116.39742', page: 1 },
  })
})

test('a list of set meals goes on as it began, whatever is typed meanwhile', async () => {
  const { screen, sentTo } = await start('vote/pages/classification/classification')
  await expect.element(screen.getByRole('button', { name: /火锅双人套餐/ })).toBeVisible()
  await screen.getByPlaceholder('请输入内容').fill('火锅')
  // The browser limits this to the end of the list, wherever that is, and reaching it loads more.
  currentPage.value!.scroller!.scrollTop = 1e6
  // The word was typed but not submitted. If page 2 were asked with it, the list would join pages
  // of two different searches.
  await expect.poll(() => sentTo('douyin.set_meal/gets').at(1)?.data).toMatchObject({ page: 2, title: '' })
})

test('a ticket package is shared with the own code, after which its meals can only be looked at', async () => {
  const { screen, press } = await start('vote/pages/order/packageDetails/packageDetails?meal_id=501')
  await expect.element(screen.getByText('4.1折')).toBeVisible()
  await expect.element(screen.getByText('5折', { exact: true })).toBeVisible()
  await press('分享', '微信好友')
  // The link carries the user's own code, not that of a friend who invited them.
  await expect.element(screen.getByText('ticket_invite_code=ZB1001')).toBeVisible()
  await screen.getByText('取消分享').click()
  await screen.getByRole('button', { name: '套餐详情' }).first().click()
  await expect.element(screen.getByText('3家门店通用')).toBeVisible()
  // The meal belongs to the package and isn't sold singly from here.
  expect(screen.getByRole('button', { name: '立即下单' }).elements()).toHaveLength(0)
})

test('who is signed out is led to the login; a scanned address of no voucher gets no login', async () => {
  const { screen, press, scan, sent } = await start('vote/pages/order/details/details?meal_id=2', { stored: {} })
  await press('立即下单')
  await expect.element(screen.getByText('请先登陆')).toBeVisible()
  // The tap on ordering must end at the login page and not merely show the message.
  expect(currentPage.value!.entry.path).toBe('pages/login/login')

  // Signs in by storing the session directly, without going through the login page.
  kept.set('token', signedIn.token)
  kept.set('curUserInfo', signedIn.curUserInfo)
  open('vote/pages/index/index')
  // A host that merely begins like the app's own, a route that deletes something, and a path with
  // an encoded letter: each carries an order number, yet none is a voucher's address.
  for (const code of [
    `${location.origin}.example.com/api/douyin.order/verify?order_no=1`,
    `${location.origin}/api/daren.daren/del?id=3&order_no=1&verify_code=1`,
    `${location.origin}/index.php/Suppl%69er/task.task/add?order_no=1&verify_code=1`,
  ]) {
    await scan(code)
    // The closed dialog shows that the scan was taken in, so the check after the loop doesn't come
    // too early.
    await expect.element(screen.getByLabelText('二维码内容')).not.toBeInTheDocument()
  }
  expect(sent.filter(({ route }) => /verify|del$|add$/.test(route))).toEqual([])
})

test('a login that the group-buy routes refuse ends', async () => {
  const { screen } = await start('vote/pages/order/order', {
    stored: { ...signedIn, ticket_my_code: 'ZB1001' },
    answers: { 'douyin.User/getsOrder': { code: 10015, msg: '请重新登录' } },
  })
  await expect.element(screen.getByText('请重新登录')).toBeVisible()
  expect(currentPage.value!.entry.path).toBe('pages/login/login')
  // The refusal has to clear the stored token, or the app would go on treating the user as signed
  // in.
  expect(kept.text('token')).toBe('')
  // Whoever signs in next would share with it.
  expect(kept.text('ticket_my_code')).toBe('')
})

test.each([
  [1, 1, 'start'],
  [0, 0, 'time'],
  [-30, -1, 'end'],
])('an offer from day %i to day %i is at "%s"', (from, to, state) => {
  // Adds 12 hours and whole days to `today()`: -30 gives 12 - 720, so 708 hours before it.
  const noon = (days: number) =>
    today()
      .add(12 + days * 24, 'hour')
      .unix()
  // In the second row start and end are the same moment, yet the offer is on at whatever hour the
  // test runs: `saleState` has to go by days, not by the exact time.
  expect(saleState({ start_time: noon(from), end_time: noon(to) })).toBe(state)
})

test('a merchant asks to join once the form is complete', async () => {
  const { screen, press, sentTo } = await start('vote/pages/merchantSettlement/merchantSettlement')
  // Submitting the empty form must name a missing field and send nothing.
  await press('确定提交')
  await expect.element(screen.getByText('请填写商家姓名')).toBeVisible()
  for (const [label, text] of [
    ['商家名称', '巷口面馆'],
    ['店面地址', '河坊街 12 号'],
    ['姓名', '周野'],
    ['联系电话', '15400000002'],
  ]) {
    await screen.getByPlaceholder(`请填写您的${label}`).fill(text!)
  }
  await press('确定提交')
  await expect.element(screen.getByText('请输入正确的手机号')).toBeVisible()
  await screen.getByPlaceholder('请填写您的联系电话').fill('1795113800000002')
  await press('确定提交')
  await expect.element(screen.getByText('提交成功，我们会尽快与您联系')).toBeVisible()
  // A single entry proves that neither the empty form nor the refused number was sent.
  expect(sentTo('douyin.supplier/apply').map(({ data }) => data.mobile)).toEqual(['1795113800000002'])
})

test("the mall's orders are paid by WeChat from here, and received", async () => {
  const { screen, press } = await start('vote/pages/order/member-payment?order_id=15&pay_price=173.00')
  // Has to be watched before the tap, as the tap opens the payment.
  const opened = watchOutside()
  await press('立即支付')
  await arrive('vote/pages/order/myorder')
  await expect.element(screen.getByText('待付款').last()).toBeVisible()
  // The list is already on the screen, showing the order as unpaid, when the payment comes in; it
  // has to change without being opened again.
  await payOutside(opened)
  await expect.element(screen.getByText('已付款，待发货').first()).toBeVisible()
  await screen.getByRole('tab', { name: '待收货' }).click()
  await press('确认收货', '确定')
  await expect.element(screen.getByText('收货成功')).toBeVisible()
  // An order that was received moves on to the tab of those to be reviewed.
  await screen.getByRole('tab', { name: '待评价' }).click()
  await expect.element(screen.getByRole('button', { name: '评价', exact: true }).first()).toBeVisible()
  open('pages/order/order-detail', { order_id: 15 })
  // The detail page of the mall must name the way of payment that was chosen here.
  await expect.element(screen.getByText('微信', { exact: true })).toBeVisible()
})
