/*
 * Checks the mall's own cart at its edges: without lines, at a quantity that the back end refuses,
 * and at the last piece of a line.
 */
import { expect, test } from 'vitest'
import { openApp, signedIn, unreadAfter } from '../../../test/openApp'

const path = 'pages/shoppingMall/buycard'

test('an empty cart has nothing to check out', async () => {
  const { screen } = await openApp(path, {
    stored: signedIn,
    answers: { 'order.cart/lists': { code: 1, data: { productList: [] } } },
  })
  await expect.element(screen.getByText('购物车空空如也')).toBeVisible()
  // With no lines there is none left unchosen, so the box for all counts as checked; the checkout
  // must still refuse.
  await expect.element(screen.getByRole('checkbox', { name: '全选' })).toBeChecked()
  await screen.getByRole('button', { name: '结算' }).click()
  await expect.element(screen.getByText('请选择商品')).toBeVisible()
})

test('the last piece leaves the cart only after a question, and a refused quantity goes back', async () => {
  const { screen, sentTo } = await openApp(path, {
    stored: signedIn,
    answers: {
      'order.cart/upInventory': { code: 0, msg: '库存不足' },
      ...unreadAfter('order.cart/delete', 'order.cart/lists'),
    },
  })
  const line = screen.getByRole('listitem', { name: '便携旅行茶具' })
  const number = line.getByRole('spinbutton')
  // The last button of a line adds a piece and the first takes one away.
  await line.getByRole('button').last().click()
  await expect.element(screen.getByText('库存不足')).toBeVisible()
  // The number has to be back at 1 before the next step, since only taking away the last piece
  // brings up the question.
  await expect.element(number).toHaveValue('1')

  await line.getByRole('button').first().click()
  await screen.getByRole('button', { name: '取消' }).click()
  await expect.element(screen.getByText('取消操作')).toBeVisible()
  // Declining the question must send nothing, so the request checked at the end comes from the
  // second try.
  expect(sentTo('order.cart/delete')).toEqual([])
  await line.getByRole('button').first().click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(line).not.toBeInTheDocument()
  expect(sentTo('order.cart/delete')[0]!.data).toMatchObject({ product_id: expect.any(String), product_sku_id: '0' })
})
