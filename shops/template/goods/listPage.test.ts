/*
 * Walks through the goods list as a user would and compares the requests sent to goods.list with
 * what the screen shows. The long test is a single chain: sorting, searching and opening a goods
 * build on the order left by the step before. A second test covers a keyword that finds nothing.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openShop } from '../../../test/openShop'

test('a list is sorted and searched; an order holds until another is chosen', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/goods/list?categoryId=11')
  await expect.element(screen.getByText('没有更多了')).toBeVisible()
  // Looks up the latest request anew on each call, so expect.poll can repeat it until the new one
  // has gone out.
  const asked = () => sentTo('goods.list').at(-1)!.data
  expect(asked()).toEqual({ category_id: '11', keyword: '', sort: 'weigh', order: 'desc', list_rows: '6', page: '1' })

  const button = (name: string) => screen.getByRole('button', { name })
  async function choose(before: string, choice: string) {
    await button(before).click()
    await button(choice).last().click()
    // The choices fold away and leave the title that names the chosen one.
    await expect.poll(() => button(choice).elements()).toHaveLength(1)
  }
  await choose('综合推荐', '价格升序')
  await expect.poll(asked).toMatchObject({ sort: 'price', order: 'asc' })
  await expect.element(screen.getByRole('article').first()).toHaveTextContent('桂花乌龙茶包')
  await button('销量').click()
  await expect.poll(asked).toMatchObject({ sort: 'total_sales', order: 'asc' })

  // What is in force already is not asked for again.
  const before = sentTo('goods.list').length
  await choose('价格升序', '价格升序')
  await choose('价格升序', '价格升序')
  // Coming from 销量, the first choice of 价格升序 sends one request and the second sends none, hence
  // one more than before.
  expect(sentTo('goods.list')).toHaveLength(before + 1)

  const field = screen.getByRole('searchbox')
  await field.fill('马克杯')
  ;(field.element() as HTMLInputElement).form!.requestSubmit()
  // A search leaves category 11 behind but keeps the sort by price.
  await expect.poll(asked).toMatchObject({ category_id: '', keyword: '马克杯', sort: 'price' })
  await screen.getByRole('button', { name: '单列显示' }).click()
  await screen.getByText('去购买').click()
  expect(currentPage.value!.address).toBe('/pages/goods/index?id=108')
})

test('a list without goods says so', async () => {
  const { screen } = await openShop('shop', 'pages/goods/list?keyword=飞机')
  await expect.element(screen.getByText('暂无商品')).toBeVisible()
})
