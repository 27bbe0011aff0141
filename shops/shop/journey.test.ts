/*
 * Follows one order of tea through the general shop, from the home page to the order's details.
 * The steps build on each other: the size picked in the dialog and the address chosen on the form
 * are looked for again at the end.
 */
import { expect, test } from 'vitest'
import { openShop, signedInAtShops } from '../../test/openShop'

test('tea is found on the home page, chosen by size, sent to a friend, paid for and followed', async () => {
  const { screen } = await openShop('shop', '', { stored: signedInAtShops })
  await screen.getByRole('button', { name: '茶饮' }).click()
  await screen.getByRole('region', { name: '商品列表' }).getByRole('button', { name: /桂花乌龙茶包/ }).click()
  await screen.getByRole('button', { name: '立即购买' }).click()
  const popup = screen.getByRole('dialog')
  await popup.getByText('30包').click()
  await popup.getByRole('button', { name: '立即购买' }).click()

  await screen.getByRole('button', { name: /文三路/ }).click()
  // Picks another address than the one that the form showed.
  await screen.getByRole('button', { name: /平江路/ }).click()
  await screen.getByRole('button', { name: '提交订单' }).click()
  await screen.getByRole('radio', { name: '余额支付' }).click()
  await screen.getByRole('button', { name: '立即支付' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('支付成功')).toBeVisible()

  await screen.getByRole('button', { name: '查看订单' }).click()
  await screen.getByRole('tab', { name: '待发货' }).click()
  // Polls until the list has shrunk to one order, since the click that follows needs a single
  // match.
  await expect.poll(() => screen.getByRole('article').elements().length).toBe(1)
  await screen.getByRole('article').getByRole('button', { name: '桂花乌龙茶包' }).click()
  const page = screen.getByRole('region', { name: '订单详情' })
  await expect.element(page.getByText(/许知夏/)).toBeVisible()
  await expect.element(page.getByText('30包')).toBeVisible()
})
