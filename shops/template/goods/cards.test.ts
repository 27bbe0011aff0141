/*
 * Checks how goods cards word their sales and stock, and how the goods list spreads cards over two
 * columns. The first part calls the text functions directly; the second opens the list page with
 * five made-up goods, whose pictures have known proportions, and reads the cards in document
 * order.
 */
import { expect, test } from 'vitest'
import { openShop } from '../../../test/openShop'
import type { ShopGoods } from './goods'
import { salesText, stockText } from './goodsTexts'

// "exact" gives the plain number. Otherwise a big count keeps its leading digit: 1286 becomes
// "1000+" and 25800 "2万+", while 7 stays as it is.
test.each([
  ['exact', 12860, '12860'],
  ['', 7, '7'],
  ['', 1286, '1000+'],
  ['', 25800, '2万+'],
])('as "%s" %i are shown as %s', (type, count, shown) => {
  expect(salesText({ sales: count, sales_show_type: type })).toBe(`已售${shown}`)
  expect(stockText({ stock: count, stock_show_type: type })).toBe(`库存${shown}`)
})

/** A picture that is so many times as high as wide. */
const picture = (height: number) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="100" height="${height * 100}"/>`)}`

/**
 * The id is the code of the title's first character, 65 for "A", so titles must differ there to
 * give different goods.
 */
const goods = (title: string, image: string, more: Partial<ShopGoods> = {}): ShopGoods => ({
  id: title.charCodeAt(0),
  title,
  subtitle: '',
  image,
  price: ['9.90', '19.90'],
  original_price: '0.00',
  sales: 3,
  sales_show_type: 'exact',
  stock: 5,
  stock_show_type: 'exact',
  promos: [],
  ...more,
})

test('each goods joins the shorter of two columns, also one whose picture is missing', async () => {
  const data = [
    goods('A', picture(3), { original_price: '15.00' }),
    goods('B', picture(1)),
    goods('C', '/nowhere.png'),
    goods('D', picture(2)),
    goods('E', picture(1)),
  ]
  const { screen } = await openShop('shop', 'pages/goods/list', {
    answers: { 'goods.list': { error: 0, data: { data, current_page: 1, last_page: 1, total: 5 } } },
  })
  await expect.element(screen.getByText('没有更多了')).toBeVisible()
  const cards = screen.getByRole('article')
  await expect.poll(() => cards.elements()).toHaveLength(5)
  const names = cards.elements().map(card => card.querySelector('button')!.textContent!.trim())
  // The cards stand column by column. A, three times as high as wide, opens the first column and B
  // the second; C and D join B while that column is shorter, then E goes below A.
  expect(names).toEqual(['A', 'E', 'B', 'C', 'D'])
  await expect.element(cards.first()).toHaveTextContent('A¥9.90¥15.00已售3 | 库存5')
  // An original price of "0.00" is not shown, and of several prices only the first is.
  await expect.element(cards.last()).toHaveTextContent('D¥9.90已售3 | 库存5')
})
