/*
 * Checks the pages of the mall's channels: loading further goods by scrolling, narrowing them by
 * part and by words, the texts for an empty result, and the way from a brand to its store. Where
 * the filter matters, the tests read the requests sent to `shop.product/index`.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { currentPage } from '../../../host/stack'
import { arrive } from '../../../test/arrive'
import { openApp } from '../../../test/openApp'

test('the best sellers come on cards of nine, up to the last page', async () => {
  const { screen, sentTo } = await openApp('pages/shoppingMall/expenditures?id=34')
  await expect
    .poll(() => {
      // A position far past the end is cut to the lowest possible one. It is set again at every
      // poll, because each loaded page makes the list longer.
      currentPage.value!.scroller!.scrollTop = 1e6
      return screen.getByText('没有更多了').query()
    })
    .toBeTruthy()
  const asked = sentTo('shop.product/index').map(({ data }) => data)
  // Lists must match in length too, so a fourth request after the last page would fail here.
  expect(asked).toMatchObject(
    [1, 2, 3].map(page => ({ ad_category_id: '34', category_id: '', list_rows: '9', page: String(page) })),
  )
  await expect.element(screen.getByRole('heading', { name: '爆款秒杀' }).nth(2)).toBeVisible()
})

test('a channel is narrowed by its parts and by words together', async () => {
  const { screen, sentTo } = await openApp('pages/shoppingMall/product?id=31')
  await screen.getByRole('tab', { name: '个护' }).click()
  await screen.getByPlaceholder('请搜索商品名称').fill('洁面')
  await userEvent.keyboard('{Enter}')
  // One request has to carry both the part and the words, and it starts again from the first page.
  await expect
    .poll(() => sentTo('shop.product/index').at(-1)!.data)
    .toMatchObject({ category_id: '14', search: '洁面', page: '1' })
  await expect.element(screen.getByText('已降29.1元')).toBeVisible()
})

test('a channel without goods asks for other words only once somebody has searched', async () => {
  const { screen } = await openApp('pages/shoppingMall/services')
  // Nothing has been searched for yet, so the text must not blame the words.
  await expect.element(screen.getByText('还没有商品')).toBeVisible()
  await screen.getByPlaceholder('请搜索商品名称').fill('洁面')
  await userEvent.keyboard('{Enter}')
  await expect.element(screen.getByText('没有找到相关内容，换个条件看看')).toBeVisible()
})

test('a brand leads to its store', async () => {
  const { screen } = await openApp('pages/shoppingMall/logo?id=35')
  await screen.getByRole('button', { name: '野渡茶舍' }).click()
  await arrive('pages/shoppingMall/store', { id: '3002' })
})
