/*
 * Checks the parts of the takeaway shop that react to the user or the phone: the list of goods
 * with its place and category, sharing from a card, the search through orders and the badges on
 * the user's page. The tests play the phone app by sending it messages, and sentTo tells what the
 * shop has asked its back end for. Each test begins with a login already stored.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { currentPage } from '../../../host/stack'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { $api, ask } from '../../template/core/api'
import { go } from '../../template/core/router'
import type { ShopOrder } from '../../template/order/order'

const stored = signedInAtShops

/**
 * Speaks as the phone app does, which hands a message over as one JSON string with a name and a
 * value.
 */
const tell = (name: string, value: unknown) => getVueMessage(JSON.stringify({ name, value }))

test('goods are narrowed down, and asked for anew when they go elsewhere or are to be delivered', async () => {
  // A place left from an earlier visit. Its latitude, 31.2, must not turn up among the places
  // looked up below.
  const lastTime = { latandlon: { longitude: '121.4', latitude: '31.2' } }
  const { screen, sentTo } = await openShop('takeaway', '', { stored: { ...stored, filmstore: lastTime } })
  // The category of each request for goods so far, in order; its length counts the requests.
  const asked = () => sentTo('goods.list').map(({ data }) => data.category_id)
  await screen.getByRole('button', { name: '玩乐', exact: true }).last().click()
  await expect.element(screen.getByRole('article', { name: '温泉双人票' })).toBeInTheDocument()
  expect(asked().at(-1)).toBe('15')
  // Taken again before each change, so that exactly one new request is expected for it: one for
  // the phone's place, one for the chosen address.
  let before = asked().length
  tell('latandlon', { longitude: 120.2, latitude: 30.1 })
  await expect.element(screen.getByRole('button', { name: '江南大道' })).toBeVisible()
  await expect.poll(asked).toHaveLength(before + 1)
  before = asked().length

  await screen.getByRole('button', { name: '江南大道' }).click()
  await screen.getByRole('button', { name: /平江路/ }).click()
  const chosen = screen.getByRole('button', { name: '平江路 62 号' })
  await expect.element(chosen).toBeVisible()
  await expect.poll(asked).toHaveLength(before + 1)
  // The user has chosen an address, so a new place of the phone must change nothing. Only 30.1 was
  // ever turned into an address: neither the stored 31.2 nor this 30.2.
  tell('latandlon', { longitude: 120.3, latitude: 30.2 })
  await expect.element(chosen).toBeVisible()
  expect(sentTo('app.regeo').map(({ data }) => data.latitude)).toEqual(['30.1'])
  // This design turns the shop to delivery. The list is then asked for with waimai as 1, and
  // category 15 stays chosen although the blocks are made anew.
  tell('templateId', 17)
  await expect.poll(() => sentTo('goods.list').at(-1)!.data).toMatchObject({ waimai: '1', category_id: '15' })
})

test('a card shares its goods, and so do the pages after it', async () => {
  const { screen } = await openShop('takeaway', '', { stored })
  const card = screen.getByRole('article').filter({ hasText: '老火锅双人餐' }).filter({ hasText: '得¥2-4' }).first()
  // The button lies within the card, which itself leads to the goods. The path checked below shows
  // that the click opened the sharing and did not leave the page.
  await card.getByRole('button', { name: '得¥2-4' }).click()
  await expect.element(screen.getByText('生成海报')).toBeVisible()
  expect(currentPage.value!.entry.path).toBe('pages/index/index')
  expect(JSON.parse(localStorage.getItem('filmstore')!).shareInfos).toMatchObject({
    title: '老火锅双人餐',
    poster: { column: 'goodscol', type: 'goods' },
  })
})

test('orders on their way are found by the shortcut and by name', async () => {
  const { screen } = await openShop('takeaway', 'pages/index/user', { stored })
  await screen.getByRole('navigation', { name: '外卖订单' }).getByRole('button', { name: '进行中' }).click()
  await expect.element(screen.getByRole('tab', { name: '进行中' })).toHaveAttribute('aria-selected', 'true')
  await expect.element(screen.getByRole('button', { name: '招牌牛肉面套餐' })).toBeVisible()
  // Narrows the orders in the open tab: the noodles are on their way, while no hot pot is, so the
  // list ends up empty.
  await screen.getByRole('searchbox').fill('火锅')
  await userEvent.keyboard('{Enter}')
  await expect.element(screen.getByText('暂无订单')).toBeVisible()
})

test('the badge of refunds leads to the orders that wait for one', async () => {
  const { screen } = await openShop('takeaway', '', { stored })
  // Takes an order that waits for its review and claims a refund straight from the back end, which
  // spares the way through the form. The user's page is opened only afterwards, so that it counts
  // the claim.
  const { data } = (await ask($api.order.list<{ data: ShopOrder[] }>({ page: 1, status_code: 'nocomment' })))!
  const { id, order_id, goods_title } = data[0]!.items[0]!
  const claim = { type: 'refund', reason: '质量问题', mobile: '13800000001', order_id, order_item_id: id }
  await $api.order.aftersale.apply(claim)
  go('/pages/index/user')
  const refunds = screen.getByRole('navigation', { name: '外卖订单' }).getByRole('button', { name: '退款' })
  // The badge's number and the label run together in the text: 1 and 退款.
  await expect.element(refunds).toHaveTextContent('1退款')
  await refunds.click()
  await expect.element(screen.getByRole('button', { name: goods_title })).toBeVisible()
})

test('a meal that waits to be used is counted', async () => {
  // The name 订单 needs exact below, because names match in part by default and 外卖订单 contains it
  // too.
  const { screen } = await openShop('takeaway', 'pages/index/user', { stored: signedInAtShops })
  await expect
    .element(screen.getByRole('navigation', { name: '订单', exact: true }).getByRole('button', { name: '待使用' }))
    .toHaveTextContent('1待使用')
})
