/*
 * Follows after-sales cases from both sides, the buyer's and the shop's. Most tests drive the
 * pages in a browser and change sides by swapping the stored token; one calls the back end's world
 * directly to compare money and stock, and another posts to its routes. Answers are replaced where
 * a test needs a failure or a case the sample data lacks. Two kinds of failure are kept apart: an
 * answer that gets lost after the work was done, and a request that never arrived.
 */
import { Hono } from 'hono'
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { delays, pass } from '../../../backend/world/clock'
import { entriesOf, sumOf } from '../../../backend/world/ledger'
import { createWorld } from '../../../backend/world/world'
import { open } from '../../../host/navigate'
import { arrive } from '../../../test/arrive'
import { lost, openApp, signedIn } from '../../../test/openApp'
import type { Sent } from '../../../test/phone'
import { kept } from '../../shell/session'

const DETAIL = 'pages/order/refund/detail/detail'

/** 林小满 has bought tea things at the shop of 周野, and wants two of them taken back. */
async function openCases(answers = {}) {
  // Starts at the buyer's list of cases, so each test begins with the same ones and only the
  // replaced answers differ.
  const opened = await openApp('pages/order/refund/index/index', { stored: signedIn, answers })
  const { screen } = opened
  const press = async (...names: string[]) => {
    // Presses one after another, since a later button may appear only through an earlier one. With
    // last() the button of the page opened latest is taken, as pages below may have the same.
    for (const name of names) await screen.getByRole('button', { name, exact: true }).last().click()
  }
  /** Opens a case as its shop sees it. */
  function beShop(order_refund_id: string) {
    // The token has to change before the page opens, so that the page already asks as the shop.
    // The source in the query chooses the shop's view.
    kept.set('token', 'token-13800000002')
    open(DETAIL, { order_refund_id, source: 'supplier' })
  }
  // Changes only the token; what is on the screen stays the shop's until another page is opened.
  const beBuyer = () => kept.set('token', signedIn.token)
  async function fillParcel(placeholder: string, number: string) {
    // The picker opens with a company already in place, and 确定 takes it.
    await screen.getByRole('button', { name: '请选择物流公司' }).last().click()
    await press('确定')
    await screen.getByPlaceholder(placeholder).last().fill(number)
  }
  return { ...opened, press, beShop, beBuyer, fillParcel }
}

test('goods go back to their shop, and the money to the buyer', async () => {
  const { screen, sentTo, press, beShop, beBuyer, fillParcel } = await openCases()
  beShop('2')
  await press('确认审核')
  await expect.element(screen.getByText('请选择退货地址').first()).toBeVisible()
  // A return can't be approved before the buyer can be told where to send the goods, so the
  // address comes first.
  await screen.getByRole('button', { name: '请选择退货地址' }).click()
  await press('确定', '确认审核')
  await expect.element(screen.getByText('同意退货退款，请寄回商品')).toBeVisible()
  await expect.element(screen.getByText('浙江省杭州市西湖区龙井路88号')).toBeVisible()

  beBuyer()
  // The buyer has to send the parcel before the shop can confirm its receipt and enter a sum.
  open(DETAIL, { order_refund_id: 2 })
  await fillParcel('请填写物流单号', 'SF77')
  await press('确认发货')
  await expect.element(screen.getByText('提交成功')).toBeVisible()

  beShop('2')
  const money = screen.getByPlaceholder('请输入退款金额').last()
  // The page below has such a field, too.
  await expect.element(money).toBeVisible()
  // One cent more than the 298 that can be paid back.
  await money.fill('298.01')
  await press('确认审核')
  await expect.element(screen.getByText('退款金额超过最大值')).toBeVisible()
  // What is no sum would be sent empty, and pay back everything.
  await money.fill('50,00')
  await press('确认审核')
  await expect.element(screen.getByText('请输入正确的金额')).toBeVisible()
  // Enter alone decides nothing.
  await money.fill('50')
  await userEvent.keyboard('{Enter}')
  await money.fill('298')
  await press('确认审核')
  await expect.element(screen.getByText('已退款', { exact: true })).toBeVisible()
  // Only the last sum reached the back end: neither the two refused ones nor Enter at 50 has sent
  // anything.
  expect(sentTo('user.refund/receipt').map(({ data }) => data.refund_money)).toEqual(['298'])
  const { data } = await (await fetch(`/api/user.user/userInfo?token=${signedIn.token}`)).json()
  // Asked of the back end itself, so it proves that the money was booked and not just shown.
  expect(data.balance).toBe('7118.50')
})

test('goods are exchanged for others', async () => {
  const { screen, press, beShop, beBuyer, fillParcel } = await openCases()
  beShop('3')
  await screen.getByRole('button', { name: '请选择退货地址' }).click()
  await press('确定', '确认审核')
  await expect.element(screen.getByText('同意换货，请寄回商品')).toBeVisible()

  beBuyer()
  open('pages/order/refundStatus', { order_refund_id: 3 })
  // This time the buyer comes by the status page, whose form for the parcel has another
  // placeholder and button than the detail.
  await press('点击填写物流单号')
  await fillParcel('请填写', 'JD88')
  await press('提交')
  await arrive('pages/order/refundStatus')
  // Once the goods are on their way back, the case can't be withdrawn any more.
  await expect.element(screen.getByRole('button', { name: '撤销申请' })).not.toBeInTheDocument()

  beShop('3')
  // In an exchange the shop sends a parcel of its own, so it fills in the same fields as the buyer
  // did.
  await fillParcel('请填写物流单号', 'SF99')
  await press('确认发货')
  await expect.element(screen.getByText('换货商品已寄出')).toBeVisible()
  await expect.element(screen.getByText('SF99')).toBeVisible()
})

test('a shop refuses to pay back, whatever amount it typed before', async () => {
  // The back end wraps its codes in objects with a value; 0 means not decided yet, and 30 a refund
  // without goods.
  const [unheard, onlyMoney] = [0, 30].map(value => ({ value }))
  const orderproduct = { product_name: '', image: {}, total_price: '10.00', total_pay_price: '10.00' }
  const detail = { is_agree: unheard, status: unheard, plate_status: unheard, type: onlyMoney, orderproduct }
  const { screen, sentTo } = await openApp(`${DETAIL}?order_refund_id=2&source=supplier`, {
    stored: signedIn,
    answers: { 'user.refund/detail': { code: 1, data: { detail } } },
  })
  // More than the 10.00 that was paid, so the sum would be refused on approval. It must not stand
  // in the way of a refusal.
  await screen.getByPlaceholder('请输入退款金额').fill('100')
  await screen.getByRole('radio', { name: '拒绝' }).click()
  await screen.getByRole('button', { name: '确认审核' }).click()
  await expect.poll(() => sentTo('user.refund/audit').map(({ data }) => data.is_agree)).toEqual(['20'])
})

test('goods go back to the first address of a shop that chose none', async () => {
  // Two addresses come back and the detail names none as chosen, so the first has to be shown.
  const address = ['龙井路88号', '龙井路99号'].map(detail => ({ name: '周野', phone: '13800000002', detail }))
  // In this test open is a status and hides the imported function of that name.
  const [agreed, open, back] = [10, 0, 10].map(value => ({ value }))
  const detail = {
    is_agree: agreed,
    status: open,
    type: back,
    shop_supplier_id: 1,
    orderproduct: { product_name: '', image: {} },
  }
  const { screen } = await openApp('pages/order/refundStatus?order_refund_id=2', {
    stored: signedIn,
    answers: { 'user.refund/detail': { code: 1, data: { detail, address } } },
  })
  await expect.element(screen.getByText('龙井路88号')).toBeVisible()
})

test.each([
  ['with an answer', {}],
  ['without', { 'user.refund/cancel': lost }],
])('a case that is withdrawn %s is gone, with its page', async (_, answers) => {
  // In the second run the case is withdrawn but the answer gets lost; the result on the screen
  // must be the same.
  const { screen, press } = await openCases(answers)
  const tea = screen.getByRole('region', { name: '明前龙井 礼盒' })
  await tea.getByRole('button', { name: '查看详情' }).click()
  await screen.getByText('售后进度').click()
  await press('撤销申请', '确定')
  await arrive('pages/order/refund/index/index')
  await expect.element(tea).not.toBeInTheDocument()
})

test('a claim whose answer got lost is under way, not refused', async () => {
  // Only the sending loses its answer. For a GET the function gives undefined, so the form still
  // loads as usual.
  const { screen, press } = await openCases({ 'user.refund/apply': ({ method }: Sent) => (method === 'POST' ? lost : undefined) })
  open('pages/order/order-detail', { order_id: 8 })
  await press('申请售后')
  await screen.getByRole('textbox').last().fill('杯口有磕碰')
  await press('确认提交')
  await expect.element(screen.getByText('提交成功')).toBeVisible()
  await arrive('pages/order/order-detail')
})

test.each([
  ['claim', 'pages/order/order-detail?order_id=8', ['申请售后'], ['确认提交'], ['apply', 'detail']],
  ['withdrawal', 'pages/order/refundStatus?order_refund_id=3', [], ['撤销申请', '确定'], ['cancel', 'detail', 'lists']],
])('a %s that never arrived is not taken for done, whatever is refused after it', async (_, path, way, buttons, routes) => {
  // Shared by the replaced routes of one run: the first POST sets it, and every GET after that is
  // refused.
  let isDown = false
  const answer = ({ method }: Sent) => {
    if (method === 'POST') {
      isDown = true
      // A TypeError is what fetch throws when the network fails, so here nothing was carried out,
      // unlike with lost.
      throw new TypeError()
    }
    return isDown ? { code: 0, msg: '系统繁忙' } : undefined
  }
  const { screen, press } = await openCases(Object.fromEntries(routes.map(name => [`user.refund/${name}`, answer])))
  open(path)
  await press(...way, ...buttons)
  // Whether the request took effect can't be found out, as the question is refused too; the page
  // shows that refusal.
  await expect.element(screen.getByText('系统繁忙')).toBeVisible()
  // The second try fails the same way and has to say that no answer came, instead of reporting
  // success.
  await press(...buttons)
  await expect.element(screen.getByText(/^刚才没有收到答复/)).toBeVisible()
})

test('a case is opened for one line of an order, with pictures, and disputed when refused', async () => {
  const { screen, press, sentTo } = await openCases()
  await press('申请平台介入', '确定')
  const disputed = screen.getByRole('region', { name: '烘焙体验课 单人券' })
  await expect.element(disputed).toHaveTextContent('平台介入处理中')
  await disputed.getByRole('button', { name: '查看详情' }).click()
  await expect.element(screen.getByText('客服处理中')).toBeVisible()
  // Moves the back end's clock on by the time a dispute takes, so that it is decided without real
  // waiting.
  pass(delays.handling)
  open('pages/order/refund/index/index')
  await expect.element(disputed.last()).toHaveTextContent('已退款')
  open('pages/order/order-detail', { order_id: 6 })
  await expect.element(screen.getByRole('heading', { name: '已退款' })).toBeVisible()
  open('pages/order/myorder', { dataType: 'comment' })
  await expect.element(screen.getByRole('region', { name: /^订单 / }).filter({ hasText: '香薰蜡烛' })).toBeVisible()
  // A refunded order is no longer up for review, while another one still is.
  await expect.element(screen.getByRole('region', { name: /^订单 / }).filter({ hasText: '烘焙体验课' })).not.toBeInTheDocument()

  open('pages/order/order-detail', { order_id: 8 })
  await press('申请售后')
  // A claim needs a reason; the first try without one only brings up the message.
  await press('确认提交')
  await expect.element(screen.getByText('请填写申请原因')).toBeVisible()
  await screen.getByRole('textbox').last().fill('杯口有磕碰')
  await screen.getByLabelText('上传图片').upload(new File(['x'], 'cup.png', { type: 'image/png' }))
  await expect.element(screen.getByRole('button', { name: '删除' })).toBeVisible()
  await press('确认提交')
  await arrive('pages/order/order-detail')
  const { images, type } = sentTo('user.refund/apply').at(-1)!.data
  // No kind was chosen in the form, so 10 is the one it starts with.
  expect(type).toBe('10')
  // The pictures travel as the JSON text of a list, with the path each got on upload.
  expect(JSON.parse(images!)).toEqual([expect.objectContaining({ file_path: expect.any(String) })])
})

test('an order that is refunded line by line takes back just what its sale has brought others; what came back is sold again', () => {
  // Builds a back end of its own without pages, so the ledger and the stock can be read directly.
  const { people, goods, payments, book, claims } = createWorld(new Hono())
  const me = people.withMobile('13800000002')!
  const picks = ['明前龙井 罐装', '陶瓷马克杯', '手冲咖啡壶'].map(name => {
    const item = goods.named(name)
    return { goods: item, sku: item.skus[0]!, total_num: 1 }
  })
  const stock = () => picks.map(({ sku }) => sku.stock_num)
  // Taken before the order, as the measure for the stock at the end.
  const [tea, cup, pot] = stock()
  const order = book.place(me, goods.shopOf(picks[0]!.goods), picks)
  payments.settle([order.payment], 0)
  book.complete(order)
  // What the sale brought: income for the shop's owner, points for the buyer, and balance for
  // whoever referred the buyer.
  const left = () => [
    sumOf(entriesOf(order.shop.owner, 'income')),
    sumOf(entriesOf(me, 'points')),
    sumOf(entriesOf(me.referee!, 'balance')),
  ]
  for (const line of order.lines) {
    claims.open(order, line, 30, '不想要了')
    // Only the first line is sent back; the other two are refunded without their goods.
    if (line === order.lines[0]) claims.sendBack(line.refund!, { express_id: 10001, express_no: 'SF77' })
    claims.payBack(line.refund!)
  }
  // The parts taken back with the three lines have to add up exactly to what the whole order had
  // brought, with no cent left over.
  expect(left()).toEqual([0, 0, 0])
  // Only the tea came back, so its stock is whole again; cup and pot each stay one short.
  expect(stock()).toEqual([tea, cup! - 1, pot! - 1])
})

test('the platform pays for a dispute once, and nothing when it was withdrawn', async () => {
  await openCases()
  // Posts straight to the back end, as the buyer unless another token is given. One body serves
  // all the routes used here.
  const send = async (route: string, order_refund_id: string, token: string = signedIn.token) => {
    const body = new URLSearchParams({ token, order_refund_id, is_agree: '10', address_id: '1' })
    return (await fetch(`/api/user.refund/${route}`, { method: 'POST', body })).json()
  }
  await send('plate', '2')
  await send('plate', '3')
  // Withdrawn before the clock moves on, so nothing may be paid for this dispute when its time has
  // come.
  await send('cancel', '3')
  pass(delays.handling)
  // The platform has already paid for this case, so the shop's approval is refused and can't pay a
  // second time.
  expect(await send('audit', '2', 'token-13800000002')).toMatchObject({ code: 0 })
  const { data } = await (await fetch(`/api/user.user/userInfo?token=${signedIn.token}`)).json()
  // ¥298 for the tea, and ¥186 for works that were looked at meanwhile.
  expect(data.balance).toBe('7304.50')
})

test('nobody is asked to send back what was never shipped', async () => {
  // The page has only this detail to go by; with a delivery_type of 30 it must not offer a return.
  const detail = {
    product_name: '烘焙体验课 单人券',
    image: { file_path: '' },
    product_price: '128.00',
    total_num: 1,
    total_price: '128.00',
    orderM: { delivery_type: { value: 30 } },
  }
  const { screen, sentTo } = await openApp('pages/order/refund/apply/apply?order_product_id=9', {
    stored: signedIn,
    answers: {
      'user.refund/apply': ({ method }) => (method === 'GET' ? { code: 1, data: { detail } } : { code: 0, msg: '请稍后再试' }),
    },
  })
  await expect.element(screen.getByText('¥128.00').last()).toBeVisible()
  await expect.element(screen.getByText('退货/退款')).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '确认提交' }).click()
  await expect.element(screen.getByText('请稍后再试')).toBeVisible()
  // The first request to this route was the GET for the detail, so the claim is the second. It
  // goes out as 30 without a choice, and no pictures become an empty list.
  expect(sentTo('user.refund/apply')[1]!.data).toMatchObject({ type: '30', images: '[]' })
})
