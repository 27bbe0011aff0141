/*
 * Checks the categories page: how its names and its groups follow each other, and where a tap on a
 * group leads. The first test goes on to the mall tab, which must take over both the category and
 * the words to look for.
 */
import { expect, test } from 'vitest'
import { arrive } from '../../../test/arrive'
import { openApp } from '../../../test/openApp'

test('a part of a category is looked for within it, also by a mall tab that opens only then', async () => {
  const { screen, sentTo } = await openApp('pages/shoppingMall/goodsClass')
  await screen.getByRole('region', { name: '零食' }).getByRole('button', { name: '坚果' }).click()
  await arrive('pages/shoppingMall/recommend')
  await expect.element(screen.getByPlaceholder('请搜索商品名称')).toHaveValue('坚果')
  await expect.element(screen.getByRole('button', { name: '零食', pressed: true })).toBeVisible()
  const asked = () => sentTo('product.product/lists').map(({ data }) => data)
  // An array must match in its length too, so this also shows that the tab didn't ask for the
  // whole mall before the narrowed list.
  await expect.poll(asked).toMatchObject([{ category_id: '12', search: '坚果' }])
})

test('names and groups scroll together', async () => {
  const { screen } = await openApp('pages/shoppingMall/goodsClass')
  const names = screen.getByRole('navigation', { name: '分类' })
  const selected = () => names.element().querySelector('[aria-current=true]')!.textContent.trim()
  await names.getByRole('button', { name: '手作' }).click()
  // Read at once, without polling: the name is selected by the tap itself and doesn't wait for the
  // scrolling.
  expect(selected()).toBe('手作')
  const group = screen.getByRole('region', { name: '手作' }).element()
  await expect
    .poll(() => Math.abs(group.getBoundingClientRect().top - group.parentElement!.getBoundingClientRect().top))
    .toBeLessThan(2)
  // Groups passed on the way must not have taken the selection over.
  expect(selected()).toBe('手作')
  // Stands for a finger on the list. From here on the scroll position decides again which name is
  // selected, so the top leads back to 茶饮.
  group.parentElement!.dispatchEvent(new Event('pointerdown'))
  group.parentElement!.scrollTop = 0
  await expect.poll(selected).toBe('茶饮')
  // What isn't divided leads on itself.
  await screen.getByRole('region', { name: '金币商城' }).getByRole('button').click()
  await arrive('pages/order/specieshop')
})
