/*
 * Follows one shop's two lines through the cart: their quantity is changed, both are chosen, and
 * then they are deleted. The choice is kept under `checkedData`, which has to agree with the
 * boxes, with the keys sent for deletion and with what the checkout finds.
 */
import { expect, test } from 'vitest'
import { openApp, signedIn, unreadAfter } from '../../../test/openApp'
import { kept } from '../../shell/session'

test('chosen lines stay chosen until they are taken out of the cart', async () => {
  const { screen, sentTo } = await openApp('pages/cart/cart', {
    stored: signedIn,
    answers: unreadAfter('order.cart/delete', 'order.cart/lists'),
  })
  const shop = screen.getByRole('region', { name: '野渡茶舍' })
  const box = (name: string) => shop.getByRole('checkbox', { name })
  const line = shop.getByRole('listitem', { name: '桂花乌龙茶' })
  await expect.element(line).toBeVisible()
  const count = () => line.element().querySelector('input')!.value
  const before = Number(count())
  // Each step is awaited before the next one, and the second leads back to the quantity at the
  // start.
  for (const [step, now] of [
    ['plus', before + 1],
    ['minus', before],
  ] as const) {
    line.element().querySelector<HTMLElement>(`.van-stepper__${step}`)!.click()
    await expect.poll(count).toBe(String(now))
  }
  await box('选择桂花乌龙茶').click()
  // The shop's box stands for all its lines, so it stays open until the second one is chosen too.
  await expect.element(box('选择野渡茶舍')).not.toBeChecked()
  await box('选择便携旅行茶具').click()
  await expect.element(box('选择野渡茶舍')).toBeChecked()
  const keys = kept.value<string[]>('checkedData')!
  expect(keys).toHaveLength(2)

  await screen.getByRole('button', { name: '编辑' }).click()
  await screen.getByRole('button', { name: '删除' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(shop).not.toBeInTheDocument()
  await expect.element(screen.getByRole('button', { name: '编辑' })).toBeVisible()
  // The keys of all deleted lines travel in one request, as a JSON list in `product_sku_id`.
  expect(JSON.parse(sentTo('order.cart/delete')[0]!.data.product_sku_id!)).toEqual(keys)
  // Keys of deleted lines must not stay behind, or the checkout would go on with goods that the
  // cart no longer holds.
  expect(kept.value('checkedData')).toEqual([])
  await screen.getByRole('button', { name: '去结算' }).click()
  await expect.element(screen.getByText('请选择商品')).toBeVisible()
})
