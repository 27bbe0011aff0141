/*
 * The tests go from a merchant's figures to the product centre, where goods are searched for, put
 * on sale and filtered by category, and then cover a list that is refused. Requests to the index
 * route show what was searched for, those to the state route what was changed.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'

const asMerchant = { ...signedIn, identity: '商家' }

test("a merchant's shop tells its figures and leads to its goods, which are found and taken off sale", async () => {
  const { screen, sentTo } = await openApp('pages/shop/myShop', { stored: asMerchant })
  await expect.element(screen.getByText('1.4k')).toBeVisible()
  await screen.getByRole('button', { name: '商品中心' }).click()
  await arrive('pages/shop/productCenter')

  const search = screen.getByPlaceholder('搜索商品')
  await search.fill('抱枕')
  // Enter starts the search; typing alone does not change the list.
  await userEvent.keyboard('{Enter}')
  await expect.element(screen.getByText('全棉四件套 云灰')).not.toBeInTheDocument()
  await screen.getByRole('button', { name: /抱枕/ }).click()
  await expect.element(screen.getByRole('heading', { name: /抱枕/ })).toBeVisible()
  await screen.getByRole('button', { name: '返回' }).click()
  await screen.getByRole('button', { name: '上架' }).click()
  await expect.element(screen.getByText('商品已下架，是否确认上架？')).toBeVisible()
  // The row and the dialog both have a button named 上架; the last one is the dialog's, which
  // confirms.
  await screen.getByRole('button', { name: '上架' }).last().click()
  await expect.element(screen.getByText('修改成功')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '下架' })).toBeVisible()
  expect(sentTo('supplier/product.product/state').map(({ data }) => data.state)).toEqual(['10'])

  await search.fill('首饰')
  await userEvent.keyboard('{Enter}')
  await screen.getByRole('button', { name: '已删除' }).click()
  await expect.element(screen.getByText('商品在回收站中，无法操作')).toBeVisible()
  await screen.getByRole('button', { name: '关闭' }).click()
  // The count is still the one from before: a press on deleted goods explains itself and sends
  // nothing.
  expect(sentTo('supplier/product.product/state')).toHaveLength(1)

  // Words count once they are searched for: no further rows come by those that are still being typed.
  await search.fill('四件套')
  const category = screen.getByRole('tab', { name: '家居' })
  expect(category.element().hasAttribute('aria-controls')).toBe(false)
  await category.click()
  // The request for the chosen category must have gone out before its words are read, or the last
  // request would still be the search for 首饰 and the check would prove nothing.
  await expect.poll(() => sentTo('supplier/product.product/index').at(-1)!.data.category_id).not.toBe('0')
  expect(sentTo('supplier/product.product/index').at(-1)!.data.product_name).toBe('首饰')
})

test('a list that is refused says why, and can be asked for again', async () => {
  const refusals = [{ code: 0, msg: '您还不是商家' }]
  // pop empties the array with the first request. The retry gets undefined and so the usual list
  // of the back end.
  const { screen } = await openApp('pages/shop/productCenter', {
    stored: asMerchant,
    answers: { 'supplier/product.product/index': () => refusals.pop() },
  })
  await expect.element(screen.getByRole('main').getByText('您还不是商家')).toBeVisible()
  await screen.getByRole('button', { name: '点击重试' }).click()
  await expect.element(screen.getByText('全棉四件套 云灰')).toBeVisible()
})
