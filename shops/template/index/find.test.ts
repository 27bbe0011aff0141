/*
 * Tests the two ways to find goods: the category page in its styles, and the search page with its
 * history. The category tests feed in a small tree of their own and check both the page that opens
 * and the requests sent. The search test starts from a stored history and follows it through reuse
 * and clearing.
 */
import { expect, test } from 'vitest'
import { back, currentPage } from '../../../host/stack'
import { openShop } from '../../../test/openShop'

const address = () => currentPage.value!.address

const category = (id: number, name: string, children: object[] = []) => ({ id, name, image: '', children })
/**
 * 甲 goes three levels deep, with ids 1, 11 and 111, while 乙 has no children.
 */
const categories = [category(1, '甲', [category(11, '甲一', [category(111, '甲一一')])]), category(2, '乙')]

// One style leads on from the second level. The other does so from the third, where 查看更多 opens the
// parent, 11 and not 111.
test.each([
  ['second_one', '甲一', '/pages/goods/list?categoryId=11'],
  ['third_one', '甲一一', '/pages/goods/list?categoryId=111'],
  ['third_one', '查看更多', '/pages/goods/list?categoryId=11'],
])('categories of the style %s lead on by "%s"', async (style, name, opened) => {
  const { screen, sentTo } = await openShop('shop', 'pages/index/category?id=5', {
    answers: { 'category.list': { error: 0, data: { style, children: categories } } },
  })
  // Without exact, 甲一 would also match the button 甲一一.
  const link = screen.getByRole('button', { name, exact: true })
  await expect.element(link).toBeVisible()
  // These styles show categories alone, so no goods are asked for before the link is followed.
  expect([sentTo('category.list')[0]!.data, sentTo('goods.list')]).toEqual([{ id: '5' }, []])
  await link.click()
  expect(address()).toBe(opened)
})

test.each(['first_one', 'first_two'])('categories of the style %s show their goods', async style => {
  const { screen, sentTo } = await openShop('pet', 'pages/index/category', {
    answers: {
      'category.list': { error: 0, data: { style, children: categories } },
      'goods.list': ({ data }: { data: Record<string, string> }) => (data.category_id === '1' ? undefined : { error: 1 }),
    },
  })
  const prices = screen.getByText('¥', { exact: true })
  await expect.element(prices.first()).toBeVisible()
  // Bringing the last price into view is what makes the page ask for page 2.
  prices.last().element().scrollIntoView()
  await expect.element(screen.getByText('没有更多了')).toBeVisible()
  await screen.getByRole('button', { name: '无谷鸡肉猫粮' }).click()
  expect(address()).toBe('/pages/goods/index?id=101')
  back()
  await screen.getByRole('button', { name: '乙' }).click()
  // Goods of category 2 are answered with an error, and the page offers a retry instead of an
  // empty list.
  await expect.element(screen.getByRole('button', { name: '点击重试' })).toBeVisible()
  // Moving from category 1 to 2 must start again at page 1 and not go on with page 3.
  expect(
    sentTo('goods.list')
      .slice(0, 3)
      .map(({ data }) => [data.category_id, data.page]),
  ).toEqual([
    ['1', '1'],
    ['1', '2'],
    ['2', '1'],
  ])
})

test('a search is remembered, the newest first and none twice, until the user clears them', async () => {
  const { screen } = await openShop('shop', 'pages/index/search', { stored: { searchHistory: ['茶', '杯'] } })
  const field = screen.getByRole('searchbox')
  await expect.element(field).toHaveFocus()
  // Enter in an empty field neither opens the list nor leaves an entry in the history.
  field.element().dispatchEvent(new KeyboardEvent('keypress', { keyCode: 13 }))
  expect(address()).toBe('/pages/index/search')
  await screen.getByRole('button', { name: '杯' }).click()
  expect(address()).toBe('/pages/goods/list?keyword=%E6%9D%AF')
  // 杯 was second and moves to the front, without a second entry.
  expect(JSON.parse(localStorage.getItem('shopToken.searchHistory')!)).toEqual(['杯', '茶'])
  back()
  await screen.getByRole('button', { name: '清除搜索历史' }).click()
  await expect.element(screen.getByText('确认清除搜索历史吗？')).toBeVisible()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByRole('button', { name: '茶' })).not.toBeInTheDocument()
  expect(localStorage.getItem('shopToken.searchHistory')).toBeNull()
})
