/*
 * Drives the goods page of a set meal and the order page of films and meals through the screen, as
 * a buyer would use them. Each test opens a page with openShop, reads what is shown and uses
 * sentTo to check what was asked of the back end. The goods page follows the type in the app
 * store, so tests set it on a page that is already open. The order tests merge small changes into
 * one base order and compare what the page shows and leaves out.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { watchOutside } from '../../../test/outside'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { useAppStore } from '../../template/core/stores/app'
import { useModalStore } from '../../template/core/stores/modal'
import { useUserStore } from '../../template/core/stores/user'

const stored = signedInAtShops

test('a set meal shows its options and store, and as a takeaway where it goes', async () => {
  const { screen } = await openShop('takeaway', 'pages/goods/index?id=102', { stored })
  await expect.element(screen.getByText('套餐规格：')).toBeVisible()
  // The watcher has to be in place before the click, since the store's address is read from the
  // last call it recorded.
  const opened = watchOutside()
  await screen.getByRole('button', { name: '小满食堂（滨江店）' }).click()
  expect(decodeURIComponent(String(opened.mock.lastCall![0]))).toMatch(/小满食堂（滨江店） .*江南大道228号/)
  await expect.element(screen.getByText('配送门店')).not.toBeInTheDocument()

  // Changing the type is enough to turn the open page over to delivery; nothing is loaded anew in
  // between.
  useAppStore().type = 'waimai'
  await expect.element(screen.getByRole('heading', { name: '配送门店' })).toBeInTheDocument()
  await expect.element(screen.getByText('套餐规格：')).not.toBeInTheDocument()
  await screen.getByRole('button', { name: /文三路/ }).click()
  expect(currentPage.value!.entry.path).toBe('pages/user/address/list')
})

test('a set meal can be looked at without a login, and knows the address of who signs in', async () => {
  const { screen, sentTo } = await openShop('takeaway', 'pages/goods/index?id=102')
  useAppStore().type = 'waimai'
  await expect.element(screen.getByText('请补充个人信息')).toBeVisible()
  // Looking at the page may neither ask for a default address nor call up a login: sentTo gives an
  // empty list for a route that wasn't asked.
  expect([sentTo('user.address.default'), useModalStore().auth]).toEqual([[], ''])
  useUserStore().setToken(stored.token)
  await expect.element(screen.getByRole('button', { name: /文三路/ })).toBeVisible()
})

test('a set meal is bought as one, or through the cart', async () => {
  const { screen, sentTo } = await openShop('takeaway', 'pages/goods/index?id=102', { stored })
  await screen.getByRole('button', { name: '沙茶' }).click()
  const sheet = screen.getByRole('dialog', { name: '选择规格' })
  // The page and the sheet have buttons of the same name, so this one is looked for inside the
  // sheet.
  await sheet.getByRole('button', { name: '沙茶' }).click()
  await sheet.getByRole('button', { name: '不加' }).click()
  await sheet.getByRole('button', { name: '加入购物车' }).click()
  await expect.element(sheet).not.toBeInTheDocument()
  expect(sentTo('cart.add').map(({ data }) => data)).toEqual([{ goods_id: 102, goods_num: 1, goods_sku_price_id: 10202 }])
  // The second option isn't chosen again here. The purchase below still carries price 10202, so
  // the page has to remember both choices after the sheet closes.
  await screen.getByRole('button', { name: '沙茶' }).click()
  await sheet.getByRole('button', { name: '立即购买' }).click()
  expect(JSON.parse(currentPage.value!.query.data!)).toEqual({
    order_type: 'set_meal',
    goods_list: [{ goods_id: 102, goods_num: 1, goods_sku_price_id: 10202 }],
  })
})

/**
 * The seat is part of the base order, so the meals below prove that the page leaves it out by type
 * and not for want of a value.
 */
const line = { id: 1, goods_id: 0, goods_title: '山海之间', btns: [], ext: {}, refund_fee: '0', realSeat: '3号厅 5排6座' }
const ticket = [{ image: '', code: '889201' }]
const order = {
  id: 7,
  status: 'paid',
  status_code: 'nosend',
  btns: [],
  pay_types_text: [],
  items: [line],
  ext: {},
  pay_fee: '0.00',
}

// Each row holds a name, the changes to the base order, the texts that must show and those that
// must not. The changes replace whole fields, which is why the film with tickets spreads the line
// into its new items.
test.each([
  ['a film without its tickets', {}, ['影票座位：3号厅 5排6座'], ['核销码：', '¥0.00']],
  ['a film', { items: [{ ...line, ticketImage: 1, ticket }] }, ['影票座位：3号厅 5排6座', '889201'], []],
  ['a meal to be had', { type: 'set_meal', qrcode: 'M1', is_verification: 0 }, ['核销码：'], ['影票座位：', '已使用']],
  ['a meal that was had', { type: 'set_meal', qrcode: 'M1', is_verification: 1 }, ['已使用'], ['影票座位：']],
])('the order of %s', async (_, more, present, absent) => {
  const { screen } = await openShop('takeaway', 'pages/order/detail?id=7', {
    stored,
    answers: { 'order.detail': { error: 0, data: { ...order, ...more } } },
  })
  // The texts to be present are awaited first. The absent ones are read at once and would pass on
  // a page that is still empty.
  for (const text of present) await expect.element(screen.getByText(text)).toBeInTheDocument()
  for (const text of absent) expect(screen.getByText(text).elements()).toEqual([])
})
