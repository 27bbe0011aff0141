/*
 * Tests the cart page together with the cart store, from the quantities typed or clicked to the
 * order handed to the next page. Most tests start from openCart, which fills the cart through the
 * API and then has the store read it. Quantities reach the back end some time after the click, so
 * requests are polled for, and several tests place a reload, a refusal or a logout in that gap.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { back, currentPage } from '../../../host/stack'
import { openShop, signedInAtShops, unreadAfter } from '../../../test/openShop'
import { $api } from '../core/api'
import { useCartStore } from '../core/stores/cart'
import { useUserStore } from '../core/stores/user'

const stored = signedInAtShops

/**
 * Gives a signed-in shop whose cart holds three lines; answers lets a test replace what the back
 * end says.
 */
async function openCart(answers = {}) {
  const phone = await openShop('shop', 'pages/index/cart', { stored, answers })
  // A box of tea, two bags of nuts and a cup.
  for (const [goods_id, goods_num] of [
    [101, 1],
    [104, 2],
    [108, 1],
  ] as const) {
    // Goods 101 gets price id 10100 by this rule, and the orders expected below count on it.
    await $api.cart.add({ goods_id, goods_num, goods_sku_price_id: goods_id * 100 })
  }
  // The lines were added by $api and not by the store, so the store has to read them before a test
  // can rely on cart.list.
  await useCartStore().getList()
  return phone
}

test('chosen lines are bought in the quantities shown', async () => {
  const { screen, sentTo } = await openCart()
  await expect.element(screen.getByText('合计')).toHaveTextContent('合计：¥352.80')
  await screen.getByRole('checkbox', { name: '选择陶瓷马克杯' }).click()
  const more = screen.getByRole('article').filter({ hasText: '每日坚果' }).getByRole('button').last()
  await more.click()
  await more.click()
  // Without the mug and with two more bags of nuts the total rises by 94.80, from 352.80 to
  // 447.60.
  await expect.element(screen.getByText('合计')).toHaveTextContent('合计：¥447.60')
  // Two clicks take the nuts from 2 to 4. Just the last request is compared, so it doesn't matter
  // whether 3 was sent on the way.
  await expect.poll(() => sentTo('cart.update').at(-1)?.data).toEqual({ goods_num: 4 })

  await screen.getByRole('button', { name: '每日坚果' }).click()
  expect(currentPage.value!.address).toBe('/pages/goods/index?id=104')
  back()

  await screen.getByRole('button', { name: '结算(2)' }).click()
  // The mug was unticked, so goods 108 is missing here, and the nuts go along with the 4 on screen
  // although they were added as 2.
  expect(JSON.parse(currentPage.value!.query.data!)).toEqual({
    order_type: 'goods',
    from: 'cart',
    goods_list: [
      { goods_id: 101, goods_num: 1, goods_sku_price_id: 10100 },
      { goods_id: 104, goods_num: 4, goods_sku_price_id: 10400 },
    ],
  })
})

// Of the four lines the first can be ordered; the second has no stock, the third has no price and
// the fourth has no goods.
test('what is sold out or gone is not ordered along, and a quantity that was refused is not sent again', async () => {
  const line = { id: 1, goods_id: 101, goods_num: 1, goods_sku_price_id: 10100, goods: { title: '龙井', image: '' } }
  const priced = (stock: number) => ({ price: '9.90', stock, image: '', goods_sku_text: [] })
  const { screen, sentTo } = await openShop('shop', 'pages/index/cart', {
    stored,
    answers: {
      'cart.list': () => ({
        error: 0,
        data: [
          { ...line, sku_price: priced(5) },
          { ...line, id: 2, goods_id: 102, sku_price: priced(0) },
          { ...line, id: 3, sku_price: null },
          { ...line, id: 4, goods: null, sku_price: priced(5) },
        ],
      }),
      'cart.update': { error: 1, msg: '库存不足' },
    },
  })
  // The last button of the line raises its number from 1 to 2, which the back end refuses.
  await screen.getByRole('article').first().getByRole('button').last().click()
  await expect.element(screen.getByText('库存不足')).toBeVisible()
  await expect.element(screen.getByRole('spinbutton')).toHaveValue('1')
  // The whole list of requests is compared, so a second try with 2, or one that sends the old 1
  // back, would fail here.
  expect(sentTo('cart.update').map(({ data }) => data)).toEqual([{ goods_num: 2 }])
  await screen.getByRole('button', { name: '结算(1)' }).click()
  expect(JSON.parse(currentPage.value!.query.data!).goods_list).toEqual([
    { goods_id: 101, goods_num: 1, goods_sku_price_id: 10100 },
  ])
})

test('who empties the number and types another a moment later buys that', async () => {
  const { screen, sentTo } = await openCart()
  const field = screen.getByRole('article').filter({ hasText: '每日坚果' }).getByRole('spinbutton')
  await field.fill('')
  // Gives the page time to act on the empty field. The comparison below allows a single request
  // with 5, so neither a 0 nor a 1 may have gone out meanwhile.
  await new Promise(done => setTimeout(done, 200))
  await userEvent.keyboard('5')
  await expect.poll(() => sentTo('cart.update').map(({ data }) => data)).toEqual([{ goods_num: 5 }])
})

test('a list that was on its way takes no new quantity back', async () => {
  const { screen, sentTo } = await openCart()
  const cart = useCartStore()
  const more = screen.getByRole('article').filter({ hasText: '每日坚果' }).getByRole('button').last()
  await expect.element(more).toBeVisible()
  const nuts = () => cart.list.find(line => line.goods_id === 104)!
  // The read starts before the quantity is set to 3 and is awaited after it, so its answer may
  // still carry the old 2 and must not overwrite the 3.
  const late = cart.getList()
  cart.setNumber(nuts(), 3)
  await late
  expect(nuts().goods_num).toBe(3)
  await more.click()
  await expect.poll(() => sentTo('cart.update').at(-1)?.data).toEqual({ goods_num: 4 })
  // Reading once more after 4 was sent must give 4 as well, now that the back end has been told.
  await cart.getList()
  await expect.poll(() => nuts().goods_num).toBe(4)
})

test('only marked lines are removed, and are not ordered while the cart is read anew', async () => {
  const { screen } = await openCart(unreadAfter('cart.delete', 'cart.list'))
  await screen.getByRole('button', { name: '管理' }).click()
  // Lines ticked for the order don't count as marked for removal, so there is nothing to delete
  // yet.
  await expect.element(screen.getByRole('button', { name: '删除' })).toBeDisabled()
  await screen.getByRole('checkbox', { name: '选择每日坚果' }).click()
  await screen.getByRole('button', { name: '删除' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('每日坚果')).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '完成' }).click()
  // Tea and mug are still ticked for the order after the removal, which makes two.
  await expect.element(screen.getByRole('button', { name: '结算(2)' })).toBeVisible()
})

test("a cart is its user's alone, also what was on its way to it", async () => {
  const { screen, sentTo } = await openCart()
  await expect.element(screen.getByText('陶瓷马克杯')).toBeVisible()
  const cart = useCartStore()
  // The new quantity is still waiting to be sent when the logout follows, and it must be dropped
  // rather than sent for the next user.
  cart.setNumber(cart.list[0]!, 3)
  await useUserStore().logout(true)
  await expect.element(screen.getByText('登录后查看购物车')).toBeVisible()
  useUserStore().setToken('shop-1002')
  await expect.element(screen.getByText('购物车还是空的')).toBeVisible()
  expect(sentTo('cart.update')).toEqual([])
})

test('a login that the phone app sends late leaves the cart in view', async () => {
  const { screen } = await openCart()
  await expect.element(screen.getByText('陶瓷马克杯')).toBeVisible()
  // The token is the one already in use, yet the lines vanish first and then come back, so the
  // test waits for both in this order.
  getVueMessage(JSON.stringify({ name: 'Authorization', value: signedInAtShops.shopToken }))
  await expect.element(screen.getByText('陶瓷马克杯')).not.toBeInTheDocument()
  await expect.element(screen.getByText('陶瓷马克杯')).toBeVisible()
})
