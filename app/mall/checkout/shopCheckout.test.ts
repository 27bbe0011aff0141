/*
 * Follows an order at the shops from search, cart or product to the cashier, and checks what
 * useShopOrder sends on the way. Each choice of coupon, points or delivery asks for a new preview
 * by GET, and the same route takes the order by POST. The tests compare the amounts on the page
 * with the params of those requests. They also hold answers back or refuse them, to see that
 * nothing is ordered at an unseen price or changed while an order is being placed.
 */
import { expect, test } from 'vitest'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'
import { comeBack } from '../../../test/outside'
import { _post } from '../../shell/requests'
import { kept } from '../../shell/session'

/**
 * The choices travel as one JSON text in the field params. Numbers inside it therefore stay
 * numbers, unlike the other fields, which are strings.
 */
const paramsOf = ({ data }: { data: Record<string, string> }) => JSON.parse(data.params!) as Record<string, unknown>

test('goods are searched, chosen, put into the cart and ordered with coupon, points and a store', async () => {
  const { screen, sentTo } = await openApp('pages/product/search/search', { stored: signedIn })
  const press = (name: string | RegExp) => screen.getByRole('button', { name, exact: true }).last().click()

  await press('搜索')
  await expect.element(screen.getByText('请输入搜索的关键字')).toBeVisible()
  await screen.getByPlaceholder('搜索商品').fill('牛肉')
  await press('搜索')
  expect(kept.value('search_list')).toEqual(['牛肉'])
  await press(/草原风干牛肉/)

  await press('加入购物车')
  const sheet = screen.getByRole('dialog', { name: '选择规格' })
  const add = sheet.getByRole('button', { name: '加入购物车' })
  await sheet.getByRole('button', { name: '香辣' }).click()
  // One of the two specifications is still open, so this click must bring a message and put
  // nothing into the cart.
  await add.click()
  await expect.element(screen.getByText('请选择规格').last()).toBeVisible()
  await sheet.getByRole('button', { name: '250g' }).click()
  await expect.element(sheet.getByText('已选: "香辣" "250g"')).toBeVisible()
  await add.click()
  await expect.element(screen.getByText('已选：香辣 / 250g')).toBeVisible()
  await press('购物车')

  const line = screen.getByRole('listitem', { name: '草原风干牛肉' })
  await line.getByRole('checkbox').click()
  await line.getByRole('button').last().click()
  await expect.element(screen.getByText(/^合计/)).toHaveTextContent('合计：¥156.00')
  await screen.getByRole('checkbox', { name: '选择小满生活馆' }).click()
  // Ticking the whole shop adds its goods for 399.00 to the 156.00 of the beef.
  await expect.element(screen.getByText(/^合计/)).toHaveTextContent('合计：¥555.00')
  await press('去结算')

  // 555 less 30 of the shop, 20 of the mall and 8.60 for points.
  const total = screen.getByText('¥496.40')
  await expect.element(total).toBeVisible()
  const tea = screen.getByRole('region', { name: '野渡茶舍' })
  await tea.getByPlaceholder('选填,请先和商家协商一致').fill('少放辣')
  await tea.getByRole('button', { name: /配送方式/ }).click()
  await screen.getByRole('radio', { name: '到店自提' }).click()
  await press(/金城路自提点/)
  await press('定位')
  // The list of stores is asked for again with the place that was found, so the test polls the
  // last request.
  await expect
    .poll(() => sentTo('store.store/lists').at(-1)!.data)
    .toMatchObject({ longitude: expect.stringMatching(/^120\./), latitude: expect.stringMatching(/^30\./) })
  await press(/文三路自提点/)
  // Confirming stores the pick-up store's id, 503, in the choice for this shop, while
  // latest.store_id takes the id of the shop, 3002. The preview therefore sends 3002 as its outer
  // store_id.
  await press('确定')
  await expect.element(tea.getByText('浙江省杭州市西湖区文三路自提点')).toBeVisible()
  // The back end hears what was chosen last, and for which shop.
  expect(paramsOf(sentTo('order.order/cart').at(-1)!)).toMatchObject({ delivery: 20, store_id: 3002 })
  await screen.getByRole('button', { name: /平台优惠券/ }).click()
  await press('不使用优惠券')
  // Without the mall's coupon and the points, 20 and 8.60 come back: 496.40 becomes 525.00. The
  // shop's own coupon of 30 then leads to 555.00.
  await screen.getByRole('switch', { name: '可用积分抵扣' }).click()
  await expect.element(screen.getByText('¥525.00')).toBeVisible()
  await screen
    .getByRole('button', { name: /^优惠券/ })
    .first()
    .click()
  await press('不使用优惠券')
  await expect.element(screen.getByText('¥555.00').last()).toBeVisible()

  await screen.getByRole('button', { name: '提交订单' }).dblClick()
  // The goods come from two shops, so the answer holds two order ids, which are joined with a
  // comma for the cashier.
  await arrive('pages/order/cashier', { order_type: '10', order_id: expect.stringMatching(/^\d+,\d+$/) })
  await expect.element(screen.getByText('¥555.00').last()).toBeVisible()
  // Previews use the same route, so they are filtered out by method.
  const posts = sentTo('order.order/cart').filter(({ method }) => method === 'POST')
  expect(posts).toHaveLength(1)
  // A store chosen for one shop is not another's.
  expect(paramsOf(posts[0]!)).toMatchObject({
    coupon_id: 0,
    is_use_points: 0,
    pay_type: 20,
    room_id: 0,
    supplier: {
      3001: { coupon_id: 0, delivery: 10, store_id: 0, remark: '' },
      3002: { delivery: 20, store_id: 503, remark: '少放辣' },
    },
  })
  // The cashier has replaced the confirmation in the stack, so going back leads to the cart and
  // not to an order that is already placed.
  await press('返回')
  await arrive('pages/cart/cart')
})

test('nobody orders at a price that they have not seen', async () => {
  let refuses = false
  const { screen, sentTo } = await openApp(
    'pages/order/confirm-order?order_type=buy&product_id=6006&product_num=1&product_sku_id=0&room_id=12',
    {
      stored: signedIn,
      answers: { 'order.order/buy': () => (refuses ? { code: 0, msg: '请稍后再试' } : undefined) },
    },
  )
  const posts = () => sentTo('order.order/buy').filter(({ method }) => method === 'POST')
  const points = screen.getByRole('switch', { name: '可用积分抵扣' })
  await expect.element(screen.getByText('实付款：¥28.80')).toBeVisible()
  refuses = true
  // This look is refused, so the page still shows 28.80, the price with points, although they are
  // switched off by now.
  await points.click()
  await expect.element(screen.getByText('请稍后再试')).toBeVisible()
  refuses = false
  const submit = screen.getByRole('button', { name: '提交订单' })
  // isAsSeen looks again and finds 36.00 instead of 28.80, so this click shows the new price and
  // the next one orders.
  await submit.click()
  await expect.element(screen.getByText('实付款：¥36.00')).toBeVisible()
  expect(posts()).toEqual([])
  await submit.click()
  await arrive('pages/order/cashier')
  expect(paramsOf(posts()[0]!)).toMatchObject({ room_id: '12' })
})

test('who comes back sees where an order goes now; one that is being placed stays as it was sent', async () => {
  // The resolver of the held POST lands here. Looks are answered after 100 ms, so that the page
  // spends a noticeable time renewing while the remark has the focus.
  let place = () => {}
  const { screen, sentTo } = await openApp(
    'pages/order/confirm-order?order_type=buy&product_id=6006&product_num=1&product_sku_id=0',
    {
      stored: signedIn,
      answers: {
        'order.order/buy': ({ method }) =>
          new Promise<void>(answer => (method === 'POST' ? (place = answer) : setTimeout(answer, 100))),
      },
    },
  )
  const remark = screen.getByPlaceholder('选填,请先和商家协商一致')
  await remark.fill('少放辣')
  // In another tab.
  await _post('user.address/delete', { address_id: 1 })
  comeBack()
  const address = screen.getByRole('button', { name: /平江路/ })
  await expect.element(address).toBeVisible()
  // Who is typing goes on.
  await expect.element(remark).toHaveFocus()
  await screen.getByRole('button', { name: '提交订单' }).click()
  // The order must be on its way before the address is checked and before place is called, since
  // place does nothing until then.
  await expect.poll(() => sentTo('order.order/buy').at(-1)!.method).toBe('POST')
  expect(address.element().closest('[inert]')).not.toBeNull()
  comeBack()
  place()
  await arrive('pages/order/cashier')
  // A look started by the second return would stand after the POST, so the POST being last shows
  // that there was none.
  expect(sentTo('order.order/buy').at(-1)!.method).toBe('POST')
})
