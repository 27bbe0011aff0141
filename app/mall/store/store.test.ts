/*
 * Follows one shopper through a store page: following it, scrolling through its goods, searching
 * and opening a result. The order matters, as the last check relies on the search being the latest
 * request for goods.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { currentPage } from '../../../host/stack'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'

test('a shopper follows a store, finds goods there and opens them', async () => {
  const { screen, sentTo } = await openApp('pages/shoppingMall/store?id=3002', { stored: signedIn })
  await screen.getByRole('button', { name: '关注', exact: true }).click()
  await expect.element(screen.getByRole('button', { name: '取消关注' })).toBeVisible()
  await expect
    .poll(() => {
      // Each poll scrolls to the end again, since a new page of goods makes the list longer. The
      // set ignores repeated requests.
      currentPage.value!.scroller!.scrollTop = 1e6
      return new Set(sentTo('supplier.Index/index').map(({ data }) => data.page))
    })
    .toEqual(new Set(['1', '2', '3']))
  await screen.getByPlaceholder('搜索商品名称').fill('咖啡')
  await userEvent.keyboard('{Enter}')
  await screen.getByRole('button', { name: '手冲咖啡壶' }).click()
  await arrive('pages/shoppingMall/shopDetail')
  // A search starts over at page 1, although page 3 was reached before.
  expect(sentTo('supplier.Index/index').at(-1)!.data).toMatchObject({ shop_supplier_id: '3002', product_name: '咖啡', page: '1' })
})
