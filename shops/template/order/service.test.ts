/*
 * Checks what follows an order: claims and refunds, parcels, comments and invoices. The first test
 * works on the back end's order book alone; the others open a shop and go through its pages, its
 * `$api`, or both. Where time matters, `pass` moves the back end's clock on instead of waiting.
 * Answers replaced in `openShop` stand for slow, lost or refused requests, and `sentTo` shows what
 * the pages really sent.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { backBy, currentPage } from '../../../host/stack'
import type { Member } from '../../../backend/shops/members'
import { createOrderBook, shownOrder, spentOn, type OrderLine } from '../../../backend/shops/orderBook'
import { delays, pass } from '../../../backend/world/clock'
import type { Entry } from '../../../backend/world/ledger'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { lost } from '../../../test/phone'
import { watchOutside } from '../../../test/outside'
import { $api, ask } from '../core/api'
import { go } from '../core/router'
import { useUserStore } from '../core/stores/user'
import type { ShopOrder } from './order'

const stored = signedInAtShops
/**
 * The path without its query, so tests need not care which order or claim a page shows.
 */
const path = () => currentPage.value!.entry.path

test('lines that are refunded one after another bring back all that was paid', () => {
  const orders = createOrderBook()
  const items = Array.from({ length: 3 }, () => ({ goods_price: '10.00', goods_num: 1 }) as OrderLine)
  // The order book needs little of a member here, so a bare object with an empty ledger will do.
  // The order costs 30 - 20 = 10.
  const order = orders.add({ entries: [] as Entry[] } as Member, {
    type: 'goods',
    items,
    goods_amount: 30,
    total_discount_fee: 20,
  })
  orders.pay(order, 'wechat')
  for (const line of items) orders.refundLine(order, line)
  // A third of 10 is 3.33, and three of those make 9.99. The last line therefore gets what is
  // left, 10 - 6.66 = 3.34, or a cent would stay behind.
  expect(items.map(({ refund }) => refund)).toEqual([3.33, 3.33, 3.34])
  expect(spentOn([order])).toBe(0)
  // Who has yet to pay at the door has nothing to get back.
  const cash = orders.add(order.me, { ...order, items: [{ ...items[0]!, refund: undefined }] })
  // The copied line has its `refund` cleared, or it would still count as given back from the steps
  // above.
  orders.pay(cash, 'offline')
  orders.enter(cash, 'noget')
  // The goods are on their way but not paid for, so the line offers no claim.
  expect(shownOrder(cash).items[0]!.btns).toEqual([])
})

test('a claim is made from the order, followed and taken back', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/order/detail?id=2', { stored })
  await screen.getByRole('button', { name: '申请售后' }).click()
  await screen.getByRole('radio', { name: '退/换货' }).click()
  // A locator is looked up again at each use, so it can be made before the click that needs it.
  const reason = screen.getByText('请选择申请原因~')
  await reason.click()
  await screen.getByRole('radio', { name: '质量问题' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await screen.getByRole('button', { name: '提交' }).click()
  // The form checks the phone number itself, and stays open when there is none.
  await expect.element(screen.getByText('请输入联系方式')).toBeVisible()
  await screen.getByPlaceholder('请输入您的联系电话').fill('13800000001')
  // The tags are there on purpose: they have to come out as typed further down, not as bold text.
  await screen.getByPlaceholder(/请描述您遇到的问题/).fill('只有<b>一半')
  await screen.getByRole('button', { name: '提交' }).click()
  await expect.poll(path).toBe('pages/order/aftersale/list')
  // `toEqual` compares the whole request, with the ids of the order and its line taken from the
  // page the claim began on.
  expect(sentTo('order.aftersale.apply').at(-1)!.data).toEqual({
    type: 'return',
    reason: '质量问题',
    mobile: '13800000001',
    content: '只有<b>一半',
    images: [],
    order_id: 2,
    order_item_id: 20,
  })

  // Several claims can be listed; the first is the one just made.
  await screen
    .getByRole('button', { name: /服务单号/ })
    .first()
    .click()
  await expect.element(screen.getByText('退款总额')).toHaveTextContent('47.90')
  await screen.getByRole('button', { name: '取消申请' }).last().click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('您取消了申请')).toBeVisible()
  await screen.getByRole('button', { name: '您取消了申请' }).click()
  await expect.element(screen.getByRole('heading', { name: '买家取消申请' })).toBeVisible()
  // Reason and description stand together in one text, with the tags still readable.
  await expect.element(screen.getByText('质量问题只有<b>一半')).toBeVisible()
  // The form that was sent can't be sent again.
  backBy(3)
  // Progress, claim and list are the three pages closed. Had the form stayed beneath the list,
  // going back by three would end there and not at the order.
  expect(path()).toBe('pages/order/detail')
})

test('a claim that is on its way keeps its page, and leads nobody on who has gone to ask', async () => {
  // Filled in once the request is handled, hence the `!`: the test decides when the answer comes.
  let answer!: () => void
  const { screen, sentTo } = await openShop('shop', 'pages/order/detail?id=2', {
    stored,
    answers: { 'order.aftersale.apply': () => new Promise(resolve => (answer = () => resolve({ error: 0, msg: '', data: 1 }))) },
  })
  await screen.getByRole('button', { name: '申请售后' }).click()
  await screen.getByRole('button', { name: '提交' }).click()
  // Waits until the request is out. Before that `answer` is not set, and there would be nothing
  // for the page to wait for.
  await expect.poll(() => sentTo('order.aftersale.apply')).toHaveLength(1)
  await screen.getByRole('button', { name: '返回' }).click()
  // Going back is refused while the claim is being sent.
  expect(path()).toBe('pages/order/aftersale/apply')
  await screen.getByRole('button', { name: '联系客服' }).click()
  answer()
  // The button stops loading once the answer has been dealt with, so the path is checked after
  // that and not too early. The form lies under the chat by now, hence `includeHidden`.
  await expect.element(screen.getByRole('button', { name: '提交', includeHidden: true })).not.toHaveClass('van-button--loading')
  // A claim that succeeds normally leads on to the list of claims; here that would pull the buyer
  // out of the chat.
  expect(path()).toBe('pages/chat/index')
})

test('what was paid by Alipay goes back there', async () => {
  const { screen } = await openShop('shop', 'pages/order/list', { stored })
  const claim = { type: 'refund', reason: '质量问题', mobile: '13800000001', order_id: 2, order_item_id: 20 }
  await $api.order.aftersale.apply(claim)
  // Lets the time for handling go by, after which the claim is settled.
  pass(delays.handling)
  expect((await ask($api.order.detail<ShopOrder>(2)))?.status_text).toBe('已退款')
  go('/pages/order/aftersale/list')
  await screen
    .getByRole('button', { name: /服务单号/ })
    .first()
    .click()
  await screen.getByRole('button', { name: '售后已完成' }).click()
  await expect.element(screen.getByText(/已退回 47.90 元到您的支付宝/)).toBeVisible()
  // The balance stays as it was, since the 47.90 went to Alipay.
  expect((await useUserStore().getInfo())!.money).toBe('268.50')
})

test('what was paid in points goes back as points', async () => {
  const { screen } = await openShop('shop', 'pages/order/list', { stored })
  const goods_list = [{ goods_id: 105, goods_num: 1, goods_sku_price_id: 10500 }]
  await $api.order.create({ order_type: 'score', goods_list, address_id: 1 })
  // The list has the newest order first, so this is the one just placed.
  const [order] = (await ask($api.order.list<{ data: ShopOrder[] }>({ page: 1 })))!.data
  pass(delays.handling)
  await $api.order.aftersale.apply({
    type: 'refund',
    reason: '质量问题',
    mobile: '13800000001',
    order_id: order!.id,
    order_item_id: order!.items[0]!.id,
  })
  // The claim needs its own time to be handled; the earlier `pass` came before it was made.
  pass(delays.handling)
  go('/pages/order/aftersale/list')
  await screen
    .getByRole('button', { name: /服务单号/ })
    .first()
    .click()
  // Anchored at both ends, so a currency sign or decimals next to the 260 points would fail.
  await expect.element(screen.getByText('退款总额')).toHaveTextContent(/^退款总额\s*260$/)
  await screen.getByRole('button', { name: '售后已完成' }).click()
  await expect.element(screen.getByText(/已退回 260 积分/)).toBeVisible()
})

test('commission on what was given back before it arrived never counted', async () => {
  await openShop('shop', 'pages/order/list', { stored })
  // The options' ids follow from the goods: 104 gives 10400 and 105 gives 10500.
  const goods_list = [104, 105].map(id => ({ goods_id: id, goods_num: 1, goods_sku_price_id: id * 100 }))
  const { order_sn } = (await ask(
    $api.order.create<ShopOrder>({ order_type: 'goods', goods_list, address_id: 1, invoice_id: 1 }),
  ))!
  await $api.pay.prepay({ order_sn, payment: 'money' })
  pass(delays.handling)
  const { id, items } = (await ask($api.order.detail<ShopOrder>(order_sn)))!
  // Claims the first of the two lines; the second stays bought.
  const claim = { type: 'refund', reason: '质量问题', mobile: '13800000001', order_id: id, order_item_id: items[0]!.id }
  await $api.order.aftersale.apply(claim)
  pass(delays.handling)
  // The invoice covers what is still paid for, which is the second line.
  expect((await ask($api.order.invoice<{ amount: string }>(id)))!.amount).toBe(items[1]!.goods_price)
  // Confirming comes after the refund, so commission is settled on an order that has already lost
  // a line.
  await $api.order.confirm(id)
  const rows = (await ask($api.commission.order<{ data: { commission_order_status_text: string }[] }>({ type: 'all' })))!.data
  // The two newest rows belong to this order and follow its lines: the refunded one is cancelled,
  // the kept one counts.
  expect(rows.slice(0, 2).map(row => row.commission_order_status_text)).toEqual(['已取消', '已计入'])
})

test('a parcel is followed, its newest news on top', async () => {
  const log = (status: string, status_text: string, content: string) => ({ status, status_text, content, change_date: '' })
  const parcel = { id: 8, status_text: '派送中', express_name: '顺和速运', express_no: 'SH1', items: [] }
  // Newest first, as the first log tells how the parcel is now. Two logs share the status
  // "transport" to see how they are grouped.
  const logs = [
    log('delivery', '派送中', '正在派送'),
    log('transport', '运输中', '到达西湖'),
    log('transport', '运输中', '离开转运中心'),
  ]
  // One request name serves two pages: with an `order_id` it gives a single parcel, without one a
  // list of two.
  const { screen, sentTo } = await openShop('shop', 'pages/order/express/list?orderId=3', {
    stored,
    answers: {
      'order.express': ({ data }) => ({
        error: 0,
        data: data.order_id
          ? { ...parcel, logs }
          : [
              { ...parcel, logs },
              { ...parcel, id: 9, logs: [] },
            ],
      }),
    },
  })
  await expect.element(screen.getByText('2个包裹已派送')).toBeVisible()
  // Both parcels have the same status and so the same button name; the first is the one with logs.
  await screen.getByRole('button', { name: '派送中' }).first().click()
  await expect.element(screen.getByText('离开转运中心')).toBeVisible()
  // Two logs in a row with one status share a single heading.
  expect(screen.getByRole('heading', { name: '运输中' }).elements()).toHaveLength(1)
  // The id is text because it was taken from the address.
  expect(sentTo('order.express').at(-1)!.data).toEqual({ order_id: '3' })
})

test('a comment is written and read by others', async () => {
  // Holds the upload back for half a second and then resolves to nothing, which leaves the answer
  // to the back end.
  const { screen, sentTo } = await openShop('shop', 'pages/order/detail?id=2', {
    stored,
    answers: { 'file/api/upload': () => new Promise(answer => setTimeout(answer, 500)) },
  })
  await screen.getByRole('button', { name: '评价晒单' }).click()
  await screen.getByPlaceholder(/宝贝满足你的期待吗/).fill('香气很足')
  // Counting starts at 0, so this is the fourth star, sent below as level 4.
  await screen.getByRole('radio').nth(3).click()
  await expect.element(screen.getByText('良好')).toBeVisible()
  // Its picture goes with it, however long that takes.
  await userEvent.upload(
    document.querySelector<HTMLElement>('input[type=file]')!,
    new File(['x'], 'cup.png', { type: 'image/png' }),
  )
  await screen.getByRole('button', { name: '发布' }).click()
  await expect.poll(path).toBe('pages/order/detail')
  // 发布 was pressed while the picture was still being uploaded. Its stored path in the request
  // shows that sending waited for it.
  expect(sentTo('order.comment')[0]!.data.comments).toEqual([
    { item_id: 20, level: 4, content: '香气很足', images: [expect.stringMatching(/^\/storage/)] },
  ])
  await screen.getByText('桂花乌龙茶包').click()
  await screen.getByRole('button', { name: '查看全部' }).click()
  // Goods comments are asked for in more than one place; the page size of 6, as text, picks out
  // the requests meant here.
  const asked = () => sentTo('goods.comment').filter(({ data }) => data.list_rows === '6')
  await expect.element(screen.getByRole('tab', { name: '好评' })).toBeVisible()
  // Opening the list must load it once, not a second time when its tabs appear.
  expect(asked()).toHaveLength(1)
  await screen.getByRole('tab', { name: '好评' }).click()
  await expect.element(screen.getByText('香气很足').last()).toBeVisible()
})

test('a comment whose answer was lost closes its form once it is stored, not when it never arrived', async () => {
  // Switches between two failures that look alike to the page: a request that did not get through,
  // and one that was stored but whose answer was lost.
  let arrives = false
  const { screen } = await openShop('shop', 'pages/order/detail?id=2', {
    stored,
    answers: { 'order.comment': () => (arrives ? lost : Promise.reject(new TypeError())) },
  })
  await screen.getByRole('button', { name: '评价晒单' }).click()
  await screen.getByPlaceholder(/宝贝满足你的期待吗/).fill('香气很足')
  const send = screen.getByRole('button', { name: '发布' })
  await send.click()
  // Nothing was stored this time, so the form has to stay with its text.
  await expect.element(screen.getByText('服务器异常')).toBeVisible()
  arrives = true
  await send.click()
  // After a failed try the page asks before it sends again.
  await screen.getByRole('button', { name: '再次提交' }).click()
  await expect.element(screen.getByText('评价已提交')).toBeVisible()
  // The comment turns out to be stored, so the form closes although no answer came.
  await expect.poll(path).toBe('pages/order/detail')
})

test('a comment that is refused stays, also where its order can no longer be rated', async () => {
  // Set by the refusal. From then on the order's line comes without buttons, so it can't be rated;
  // until then `undefined` lets the back end answer.
  let isClosed = false
  const { screen } = await openShop('shop', 'pages/goods/comment/add?id=2', {
    stored,
    answers: {
      'order.comment': () => ((isClosed = true), { error: 1, msg: '评价已关闭' }),
      'order.detail': () => (isClosed ? { error: 0, data: { id: 2, items: [{ id: 20 }] } } : undefined),
    },
  })
  const text = screen.getByPlaceholder(/宝贝满足你的期待吗/)
  await text.fill('香气很足')
  await screen.getByRole('button', { name: '发布' }).click()
  await expect.element(screen.getByText('评价已关闭')).toBeVisible()
  // The refusal must not cost the buyer the text, even when the order read afterwards offers no
  // rating.
  await expect.element(text).toHaveValue('香气很足')
})

test('an order that is not to be rated says so', async () => {
  const { screen } = await openShop('shop', 'pages/goods/comment/add?id=1', { stored })
  await expect.element(screen.getByText('无待评价订单').first()).toBeVisible()
  // Checked after the notice has appeared, so the button is not just late.
  await expect.element(screen.getByRole('button', { name: '发布' })).not.toBeInTheDocument()
})

test('an invoice goes to a company of the buyer’s', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/user/invoice/list', { stored })
  await screen.getByRole('button', { name: '新增发票抬头' }).click()
  await screen.getByRole('radio', { name: '企/事业单位' }).click()
  await screen.getByPlaceholder('请输入单位名称(必填)').fill('小满茶业')
  await screen.getByPlaceholder('请输入手机号(必填)').fill('13800000001')
  await screen.getByRole('button', { name: '保存' }).click()
  await expect.element(screen.getByText('请输入税号')).toBeVisible()
  // The tax number is asked for before anything is sent.
  expect(sentTo('user.invoice.create')).toEqual([])
  // A person needs none.
  await screen.getByRole('radio', { name: '个人' }).click()
  // Name and phone were typed for the company and are kept when the kind changes, so saving works
  // without filling them in again.
  await screen.getByRole('button', { name: '保存' }).click()
  await expect.element(screen.getByRole('button', { name: /小满茶业/ })).toBeVisible()
})

test('the document of an invoice opens in a window of its own', async () => {
  // Records what would be opened outside the shop.
  const outside = watchOutside()
  const download_urls = ['https://files.example/1.pdf']
  const order = { status_text: '已完成', order_sn: 'A1', create_time: '' }
  const { screen } = await openShop('shop', 'pages/order/invoice?invoiceId=1', {
    stored,
    answers: { 'order.invoice': { error: 0, data: { status: 'finish', type: 'person', download_urls, order_items: [], order } } },
  })
  await screen.getByRole('button', { name: '点击预览发票' }).click()
  // Takes the first argument of each call, the address. Comparing whole lists also shows that the
  // window was opened just once.
  expect(outside.mock.calls.map(([address]) => address)).toEqual(download_urls)
})
