/*
 * Drives the stock pages through the running app and checks how purchases and returns are entered,
 * decided on and counted. Each test begins with openStock, which opens a page as the user of a
 * token and hands back press and amount for working its buttons and number fields. The type in a
 * path is the acting role: 2 for a merchant, 3 for a delivery centre, 4 for a company partner.
 * Answers passed in bring about a refusal or a delay.
 */
import { expect, test } from 'vitest'
import { delays, pass } from '../../../backend/world/clock'
import { open } from '../../../host/navigate'
import { currentPage } from '../../../host/stack'
import { openApp, signedIn } from '../../../test/openApp'
import { kept } from '../../shell/session'

const folder = 'pages/remy/delivery'
const arrive = (path: string, query = {}) =>
  expect.poll(() => currentPage.value).toMatchObject({ entry: { path: `${folder}/${path}` }, query })

async function openStock(path: string, answers = {}, token = signedIn.token) {
  const opened = await openApp(`${folder}/${path}`, { stored: { ...signedIn, token }, answers })
  const { screen } = opened
  const press = async (...names: string[]) => {
    // The clicks run in turn, so a name may belong to a button that the click before it brings up,
    // as with 确认 and then 确认申请. The last match is taken where several share a name.
    for (const name of names) await screen.getByRole('button', { name, exact: true }).last().click()
  }
  /** The number of some goods that is being changed. */
  const amount = (goods: string) => screen.getByLabelText(`${goods}的数量`).getByRole('spinbutton').last()
  return { ...opened, press, amount }
}

test('a merchant buys stock for an outlet; whom no partner invited gets it from the app', async () => {
  const { screen, press, amount, sentTo } = await openStock('my_stock?type=2')
  await press('采购', '确认')
  await expect.element(screen.getByText('未修改任何数量')).toBeVisible()
  await amount('外卖餐盒套装').fill('50')
  await amount('骑手头盔').fill('2')
  await press('确认')
  await expect.element(screen.getByText('采购总数：52')).toBeVisible()
  await expect.element(screen.getByText('订单门店：小满生活馆（文三路店）')).toBeVisible()
  await press('确认申请')
  await arrive('my_stock', { type: '2' })
  expect(JSON.parse(sentTo('takeaway.GoodsApply/addApply')[0]!.data.goods!)).toEqual([
    { goods_id: 1, stock: 50 },
    { goods_id: 3, stock: 2 },
  ])
  await press('采购单')
  await arrive('purchase_list', { type: '2' })
  // The clock is moved past the review before going back, so that the total read on return
  // includes the 52 bought.
  pass(delays.review)
  history.back()
  await expect.element(screen.getByText('我的库存：86').last()).toBeVisible()
})

test('a delivery centre gets what the company partner who invited it lets it have, out of what that one has', async () => {
  const { screen, press, amount } = await openStock('my_stock?type=3', {}, 'token-13800000002')
  await press('采购')
  await amount('外卖餐盒套装').fill('50')
  await amount('骑手头盔').fill('2')
  await press('确认', '确认申请')
  await arrive('my_stock', { type: '3' })

  // The same running app now acts as the company partner who decides; the token is swapped back
  // further down to see the stock of the one who asked.
  kept.set('token', signedIn.token)
  open(`${folder}/purchase_list`, { type: 4 })
  await screen.getByRole('tab', { name: '我收到的' }).click()
  await screen.getByRole('button', { name: '申请总数：52' }).click()
  await press('确认')
  await expect.element(screen.getByText('库存不足，请先修改数量')).toBeVisible()
  await press('修改数量')
  await amount('外卖餐盒套装').fill('30')
  // 99 does not stand: the total of 32 below is 30 + 2, so the helmets end at 2. Those 32 then
  // leave the company partner with 6, which means 38 before, too few for the 52 asked for.
  await amount('骑手头盔').fill('99')
  await press('确认')
  await expect.element(screen.getByText('如修改数量，请先点击修改完成')).toBeVisible()
  await press('修改完成')
  await expect.element(screen.getByText('采购总数：32').last()).toBeVisible()
  await press('确认')
  await arrive('purchase_list', { type: '4' })
  open(`${folder}/my_stock`, { type: 4 })
  await expect.element(screen.getByText('我的库存：6')).toBeVisible()
  kept.set('token', 'token-13800000002')
  open(`${folder}/my_stock`, { type: 3 })
  await expect.element(screen.getByText('我的库存：66')).toBeVisible()
})

test('stock is for partners; one whose inviter supplies no merchants gets it from the app, and returns no more than that', async () => {
  const { screen } = await openStock('my_stock?type=2')
  await expect.element(screen.getByText('骑手头盔')).toBeVisible()
  // Talks to the back end directly, without the pages, so what is refused here is refused there
  // and not by a form.
  const call = async (route: string, data: Record<string, string>) => {
    const query = new URLSearchParams({ token: 'token-13800000004', type: '2', ...data })
    return (await fetch(`/api/takeaway.${route}?${query}`, { method: 'POST' })).json()
  }
  const apply = (goods_type: string, ...stocks: number[]) =>
    call('GoodsApply/addApply', { goods_type, goods: JSON.stringify(stocks.map(stock => ({ goods_id: 3, stock }))) })
  expect(await apply('1', 5)).toMatchObject({ code: 0, msg: '您还没有开通该身份' })
  expect(await call('GoodsApply/audit', { id: '1', status: '1' })).toMatchObject({ code: 0, msg: '申请已处理' })
  await call('CheckLog/add', { name: '阿灶小馆', invitecode: '1001' })
  await apply('1', 5)
  pass(delays.review)
  // Two lines of 10 ask to return 20 of the same goods. Either alone is below the 17 found at the
  // end, their sum is above it, so a limit checked line by line would miss it.
  await apply('2', 10, 10)
  pass(delays.review)
  const { data } = await call('Goods/lists', {})
  expect(data[2]).toMatchObject({ name: '骑手头盔', stock: 17 })
})

test('nobody decides on numbers that are still being stored', async () => {
  let store = () => {}
  // Taken from the end: the first edit is refused with 系统繁忙, the second waits until store is
  // called. The promise's executor runs at once, so store is already the real resolver when the
  // test goes on.
  const answers = [new Promise<void>(resolve => (store = resolve)), { code: 0, msg: '系统繁忙' }]
  const { screen, press, sentTo } = await openStock('apply_detail?type=4&id=1&status=2', {
    'takeaway.GoodsApply/edit': () => answers.pop(),
  })
  await press('修改数量')
  const number = screen.getByRole('spinbutton').first()
  await number.fill('3')
  await press('修改完成')
  await expect.element(screen.getByText('系统繁忙')).toBeVisible()
  await expect.poll(() => sentTo('takeaway.GoodsApply/detail')).toHaveLength(2)
  // What was refused is mended, not typed again.
  await press('修改数量')
  await expect.element(number).toHaveValue('3')
  await press('修改完成')
  const approve = screen.getByRole('button', { name: '确认' })
  await expect.element(approve).toBeDisabled()
  await expect.poll(() => sentTo('takeaway.GoodsApply/edit')).toHaveLength(2)
  store()
  await expect.element(screen.getByText('修改成功')).toBeVisible()
  await expect.element(approve).toBeEnabled()
  await press('驳回')
  await expect.element(screen.getByText('驳回成功')).toBeVisible()
  expect(sentTo('takeaway.GoodsApply/audit')[0]!.data.status).toBe('2')
})

test('a return reaches at most the stock, whatever was entered for a purchase', async () => {
  const { screen, press, amount } = await openStock('my_stock?type=4')
  await press('采购')
  await amount('骑手头盔').fill('20')
  await press('返回', '退货')
  const more = screen.getByLabelText('冷链冰袋的数量').getByRole('button').last()
  for (let tap = 0; tap < 5; tap++) (more.element() as HTMLElement).click()
  await press('确认')
  // 15 is less than the 20 entered for the helmets alone, so the purchase number was cut for the
  // return.
  await expect.element(screen.getByText('退货总数：15')).toBeVisible()
})

test('what is entered while the stock is being read again stays', async () => {
  let arrive = () => {}
  // Taken from the end: the first reading passes through, the second, caused by coming back from
  // the purchase list, hangs until arrive is called.
  const gates = [new Promise<void>(resolve => (arrive = resolve)), undefined]
  const { screen, press, amount, sentTo } = await openStock('my_stock?type=4', { 'takeaway.Goods/lists': () => gates.pop() })
  await expect.element(screen.getByText('骑手头盔')).toBeVisible()
  await press('采购单')
  history.back()
  await expect.poll(() => sentTo('takeaway.Goods/lists')).toHaveLength(2)
  await press('采购')
  await amount('骑手头盔').fill('20')
  const row = screen.getByText('骑手头盔').element()
  arrive()
  // Nothing visible marks the late answer, as nothing may change, so it gets 100 ms to take effect
  // before the row is checked. The row must still be the same element, not one drawn anew.
  await new Promise(done => setTimeout(done, 100))
  expect(row.isConnected).toBe(true)
  await press('确认')
  await expect.element(screen.getByText('采购总数：20')).toBeVisible()
})

test('merchants receive no applications, and none are asked for', async () => {
  const { screen, sentTo } = await openStock('return_list?type=2')
  await expect.element(screen.getByText('暂无申请')).toBeVisible()
  await screen.getByRole('tab', { name: '我收到的' }).click()
  await expect.element(screen.getByText('该用户身份无法收到申请')).toBeVisible()
  expect(sentTo('takeaway.GoodsApply/lists')).toHaveLength(1)
})
