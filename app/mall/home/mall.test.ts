/*
 * Covers the mall's home page: narrowing and searching its goods, its banners, recovery after a
 * failure, and the entries for merchants and customer service. The tests look at the requests as
 * well as the screen, because a wrong category or page number would show only there. Where a test
 * needs a certain state of the server it replaces that answer through `answers`.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'
import { watchOutside } from '../../../test/outside'
import { kept } from '../../shell/session'

const MALL = 'pages/shoppingMall/recommend'
/**
 * Answers the cart's list with no goods but with the user's store and review, on which the
 * merchant entry depends.
 */
const cart = (shop_supplier_id: number, status: number) => ({
  'order.cart/lists': { code: 1, data: { productList: [], user_info: { shop_supplier_id, status } } },
})

// Spies such as the one on `window.parent` would otherwise reach into the tests that follow.
afterEach(() => vi.restoreAllMocks())

test('a shopper narrows the mall to a category, opens goods, puts them into the cart and buys them', async () => {
  const { screen, sentTo } = await openApp(MALL, { stored: signedIn })
  const tap = (name: string) => screen.getByRole('button', { name, exact: true }).click()
  await tap('茶饮')
  // The whole tile opens the goods, whose button lies over their name.
  await screen.getByRole('heading', { name: '陶瓷马克杯' }).click({ force: true })
  await arrive('pages/shoppingMall/shopDetail')
  await tap('加入购物车')
  await arrive('pages/shoppingMall/buycard')
  // Remembers what went into the cart, so that buying can be checked to carry the same goods in
  // the same variant.
  const { product_id, product_sku_id } = sentTo('order.cart/add')[0]!.data
  await tap('返回')
  await arrive('pages/shoppingMall/shopDetail')
  await tap('立即购买')
  await arrive('pages/shoppingMall/confirm')
  expect(kept.value('confirmId')).toEqual({ product_id, product_sku_id })
})

test('a search stays in its category, and another category begins without it', async () => {
  const { screen, sentTo } = await openApp(MALL)
  // Writes each request as category/search/page. A search for 龙井 in category 11 reads 11/龙井/1; the
  // first page of everything reads //1, as the category is then left out.
  const questions = () =>
    sentTo('product.product/lists').map(({ data: { search, category_id = '', page } }) => `${category_id}/${search}/${page}`)
  await screen.getByRole('button', { name: '茶饮' }).click()
  await screen.getByPlaceholder('请搜索商品名称').fill('龙井')
  await userEvent.keyboard('{Enter}')
  await expect.element(screen.getByText('明前龙井 罐装')).toBeVisible()
  await expect.element(screen.getByText('桂花乌龙茶 罐装')).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '全部', exact: true }).click()
  await expect.element(screen.getByPlaceholder('请搜索商品名称')).toHaveValue('')
  // Later pages may be asked for soon after the first, so the last question for a page 1 is looked
  // up rather than the last of all.
  await expect.poll(() => questions().findLast(question => question.endsWith('/1'))).toBe('//1')
})

test.each(['点击重试', '搜索'])('who gets the goods by %s after a failure gets the categories and banners too', async way => {
  let isDown = true
  // While `isDown` holds, both requests fail; afterwards undefined lets the usual answers through.
  const answer = () => (isDown ? { code: 0, msg: '系统繁忙' } : undefined)
  const { screen } = await openApp(MALL, { answers: { 'product.product/lists': answer, 'shop.Product/getProductCate': answer } })
  const again = screen.getByRole('button', { name: '点击重试' })
  await expect.element(again).toBeVisible()
  isDown = false
  if (way === '搜索') {
    await screen.getByPlaceholder('请搜索商品名称').fill('茶')
    await userEvent.keyboard('{Enter}')
  } else await again.click()
  // The category button can come only from the second request, so it shows that more than the
  // goods was asked for again.
  await expect.element(screen.getByRole('button', { name: '茶饮', exact: true })).toBeVisible()
})

test('a lower price tells by how much to the cent, and the coin mall leaves the list as it is', async () => {
  const goods = { product_id: 1, product_name: '龙井', product_image: '', supplier: { name: '茶舍', logo: '' } }
  // Only the first row fell in price: 1990 less 980 cents is 1010, shown as 10.10. The second has
  // no former price, and 0 less 980 is below zero, so it must show no cut.
  const rows = [
    { ...goods, product_price: '9.80', line_price: '19.90' },
    { ...goods, product_id: 2, product_price: '9.80', line_price: '0.00' },
  ]
  const { screen, sentTo } = await openApp(MALL, {
    answers: { 'product.product/lists': { code: 1, data: { list: { data: rows, total: 2 } } } },
  })
  await expect.element(screen.getByText(/已降/)).toHaveTextContent('已降10.10元')
  await screen.getByRole('button', { name: '金币商城' }).click()
  await arrive('pages/order/specieshop')
  // Opening the coin mall must not ask for goods, as it is a page of its own and no filter of this
  // list.
  expect(sentTo('product.product/lists')).toHaveLength(1)
  await screen.getByRole('button', { name: '返回' }).click()
  await screen.getByPlaceholder('请搜索商品名称').fill('龙井')
  await userEvent.keyboard('{Enter}')
  await expect.poll(() => sentTo('product.product/lists')[1]?.data).toMatchObject({ search: '龙井', page: '1' })
  // The coin mall never became the category of the list, so the search still runs over everything
  // and sends no category.
  expect(sentTo('product.product/lists')[1]!.data).not.toHaveProperty('category_id')
})

test.each([
  ['https://www.example.com/sale', 1, MALL],
  ['javascript:alert("https")', 0, MALL],
  ['/pages/shoppingMall/sort?id=32', 0, 'pages/shoppingMall/sort'],
])('a banner with %s leads nowhere unsafe', async (link_url, opened, page) => {
  // Counts what is opened outside. The second link contains https but doesn't begin with it, so it
  // must neither be opened outside nor leave the mall; the third is a page of the app.
  const outside = watchOutside()
  const { screen } = await openApp(MALL, {
    answers: { 'shop.Product/getProductCate': { code: 1, data: { banner: [{ title: '年货节', link_url }], cate_list: [] } } },
  })
  await screen.getByRole('button', { name: '年货节' }).click()
  await arrive(page)
  expect(outside).toHaveBeenCalledTimes(opened)
})

test("a banner that can't be opened says so, and the app stays", async () => {
  // Makes the window its own parent, as if the app weren't framed by another page.
  vi.spyOn(window, 'parent', 'get').mockReturnValue(window)
  // An opening that gives null stands for a window that the browser refused.
  watchOutside().mockReturnValue(null)
  // A full web address counts as outside even though it points to a page of this app.
  const link_url = `${location.href.split('#')[0]}#/pages/remy/remy`
  const { screen } = await openApp(MALL, {
    answers: { 'shop.Product/getProductCate': { code: 1, data: { banner: [{ title: '年货节', link_url }], cate_list: [] } } },
  })
  await screen.getByRole('button', { name: '年货节' }).click()
  await screen.getByRole('button', { name: '打开' }).click()
  await expect.element(screen.getByText('无法打开该链接')).toBeVisible()
})

test.each([
  [3001, 1, '已入驻', 'pages/shoppingMall/store', { id: '3001' }],
  [0, 0, '审核中', 'pages/live/supply/mysupply', { type: '0' }],
  [0, 1, '已入驻', MALL, {}],
  [0, 2, '去入驻', 'pages/reindex/my_doudian', { type: '1' }],
])('a user with the store %i and the review at %i gets on by "%s"', async (store, status, name, page, query) => {
  // A store of one's own goes first, whatever the review says. Without one the status decides: 0
  // leads to the application, 2 to applying, and 1 only brings a message, so the mall stays.
  const { screen } = await openApp(MALL, { stored: signedIn, answers: cart(store, status) })
  await screen.getByRole('button', { name: '更多入口' }).click()
  await screen.getByRole('button', { name }).click()
  await arrive(page, query)
})

test('customer service that is online can be chosen for a chat', async () => {
  const { screen } = await openApp(MALL, { stored: signedIn })
  await screen.getByRole('button', { name: '更多入口' }).click()
  await screen.getByRole('button', { name: '客服' }).click()
  await screen.getByText('客服（周野）').click()
  await arrive('pages_im/index/chat', { uni_id: 'cloud-1002' })
})
