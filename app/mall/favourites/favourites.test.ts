/*
 * Runs the app through collecting goods, finding them again in a list and removing them from it.
 * The first two tests work on the mall's own collection, with its checkboxes and filters; the last
 * goes through the favourites behind 我的. The steps of a test build on one another, so a message or
 * a page is awaited before the next tap.
 */
import { expect, test } from 'vitest'
import { back, switchTab } from '../../../host/stack'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'

const GOODS = 'pages/shoppingMall/shopDetail?id=6016'
const COLLECTED = 'pages/shoppingMall/goodsCollect'

test('collected goods are found among the favourites, shared from there, and deleted', async () => {
  const { screen } = await openApp(GOODS, { stored: signedIn })
  const tap = (name: string) => screen.getByRole('button', { name, exact: true }).click()
  await tap('收藏')
  await expect.element(screen.getByText('收藏成功')).toBeVisible()
  await tap('购物车')
  location.hash = `/${COLLECTED}`
  await arrive(COLLECTED)

  const mug = screen.getByRole('article', { name: '便携旅行茶具' })
  await mug.getByRole('button', { name: /预估赚/ }).click()
  await expect.element(screen.getByAltText('海报')).toBeVisible()
  await tap('关闭')

  await tap('管理')
  // Nothing is ticked yet, so this tap must bring only the hint. The goods have to survive it, as
  // they are ticked and deleted next.
  await tap('删除')
  await expect.element(screen.getByText('请先选择要删除的商品')).toBeVisible()
  await screen.getByRole('checkbox', { name: '便携旅行茶具' }).click()
  await tap('删除')
  await expect.element(mug).not.toBeInTheDocument()
})

test('the list is narrowed by category and time together, and what it no longer shows is not deleted', async () => {
  const { screen, sentTo } = await openApp(COLLECTED, { stored: signedIn })
  await screen.getByRole('button', { name: '管理' }).click()
  // Ticked before the filters are set, so that the selection holds goods which the narrowed list
  // no longer shows.
  await screen.getByRole('checkbox', { name: '全棉四件套 云灰' }).click()
  for (const [title, option] of [
    ['全部分类', '茶饮'],
    ['收藏时间', '30天'],
  ] as const) {
    await screen.getByRole('button', { name: title }).click()
    await screen.getByText(option).click()
  }
  // The second filter must not drop the first: the last request carries both, and starts again at
  // page 1.
  await expect
    .poll(() => sentTo('product.product/collectionList').at(-1)!.data)
    .toMatchObject({ page: '1', category_id: '11', date_sort: '2' })
  await screen.getByRole('button', { name: '删除' }).click()
  await expect.element(screen.getByText('请先选择要删除的商品')).toBeVisible()
})

test("what is collected on a shop's pages is found from 我的, and forgotten there; followed stores too", async () => {
  const { screen } = await openApp('pages/product/detail/detail?product_id=6016', { stored: signedIn })
  // Names match in part here, so 收藏 also finds 我的收藏; of several matches the last is tapped.
  const tap = (name: string | RegExp) => screen.getByRole('button', { name }).last().click()
  await tap('收藏')
  await expect.element(screen.getByText('收藏成功，请到“我的->我的收藏”查看和管理哦')).toBeVisible()
  switchTab('pages/remy/remy')
  await tap('收藏')
  await tap('我的收藏')
  const goods = screen.getByRole('article', { name: '便携旅行茶具' })
  await goods.getByRole('button', { name: /便携旅行茶具/ }).click()
  await arrive('pages/product/detail/detail', { product_id: '6016' })
  back()
  await goods.getByRole('button', { name: '取消关注' }).click()
  await expect.element(goods).not.toBeInTheDocument()

  back()
  await tap('我的关注')
  await expect.element(screen.getByText('亲，暂无相关记录哦')).toBeVisible()
})
