/*
 * Checks the page of a shop's goods from opening it to handing over to the order confirmation.
 * Most tests run on one made-up answer of the back end, changed in single fields to bring up a
 * limit, a kind of goods or a live room. The wording of a choice is checked without a page, and
 * the reviews have a page of their own.
 */
import { expect, test } from 'vitest'
import { arrive } from '../../../../test/arrive'
import { openApp, signedIn } from '../../../../test/openApp'
import { back, currentPage } from '../../../../host/stack'
import { choiceText } from './detail'

/** Sold in one form, three at most. */
const detail = {
  product_id: 7,
  product_name: '山茶花护手霜',
  selling_point: '',
  product_sales: 12,
  product_price: '36.00',
  line_price: '59.00',
  product_stock: 9,
  limit_num: 3,
  image: [{ file_path: '/picture/goods/400x400/a.svg' }],
  video_id: 0,
  product_sku: { product_sku_id: 0, product_price: '36.00', line_price: '59.00', stock_num: 9, product_attr: '' },
  spec_type: 10,
  comment_data_count: 0,
  is_picture: 0,
  content: '',
  contentImage: [],
  is_virtual: 0,
  isfollow: 0,
  supplier: {
    shop_supplier_id: 5,
    name: '小满生活馆',
    logos: '',
    category_name: '',
    product_sales: 1,
    server_score: '4.8',
    store_type: 10,
    user_id: 1001,
  },
}
/**
 * Builds the answer for the goods' page; fields in `special` replace those of `detail`, so a test
 * names only what matters to it.
 */
const goods = (special = {}) => ({
  'product.product/detail': {
    code: 1,
    data: {
      detail: { ...detail, ...special },
      specData: { spec_attr: [], spec_list: [] },
      service_open: 1,
      mp_service: null,
      cart_total_num: 0,
      show_discount: false,
      discount: {},
    },
  },
})

// The address holds the goods in `scene`, where `gid%3D7` stands for `gid=7`; the order at the end
// must therefore carry 7 as its `product_id`.
test('as many are bought at once as stock and limit allow', async () => {
  const { screen } = await openApp('pages/product/detail/detail?scene=gid%3D7', { stored: signedIn, answers: goods() })
  // Who looks at the goods of the own shop needs no service.
  await expect.element(screen.getByText('¥36.00').first()).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '客服' })).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '立即购买' }).click()
  const sheet = screen.getByRole('dialog', { name: '选择数量' })
  // The first button of the sheet is not part of the stepper, so counting starts at the second.
  const [less, more] = [sheet.getByRole('button').nth(1), sheet.getByRole('button').nth(2)]
  await more.click()
  await less.click()
  // The quantity is back at 1 here. The click is forced because an ordinary one would wait for a
  // button that is disabled at its bound.
  await less.click({ force: true })
  await expect.element(screen.getByText('商品数量至少为1')).toBeVisible()
  await more.click()
  await more.click()
  // Two steps have led from 1 to 3, which is `limit_num`. The next one is refused because of the
  // limit, though the stock of 9 would allow it.
  await more.click({ force: true })
  await expect.element(screen.getByText('数量超过了限购数量')).toBeVisible()
  await sheet.getByRole('button', { name: '立即购买' }).click()
  await arrive('pages/order/confirm-order', { product_id: '7', product_num: '3', product_sku_id: '0', order_type: 'buy' })
  // Outside a live room the key must be missing altogether, not just empty.
  expect(currentPage.value!.query).not.toHaveProperty('room_id')
  back()
  await arrive('pages/product/detail/detail')
  // Going back finds the sheet as it was left, still open.
  await expect.element(sheet).toBeVisible()
})

test('who types more than there is reads so', async () => {
  // A `limit_num` of 0 sets no limit, which leaves the stock of 9 as the only bound that 1000 can
  // exceed.
  const start = { stored: signedIn, answers: goods({ limit_num: 0 }) }
  const { screen } = await openApp('pages/product/detail/detail?product_id=7', start)
  await screen.getByRole('button', { name: '立即购买' }).click()
  await screen.getByRole('dialog', { name: '选择数量' }).getByRole('spinbutton').fill('1000')
  await expect.element(screen.getByText('数量超过了库存')).toBeVisible()
})

test('what is bought in a live room is credited to it', async () => {
  const { screen } = await openApp('pages/product/detail/detail?product_id=7&room_id=12', { stored: signedIn, answers: goods() })
  await screen.getByRole('button', { name: '立即购买' }).click()
  await screen.getByRole('dialog', { name: '选择数量' }).getByRole('button', { name: '立即购买' }).click()
  await arrive('pages/order/confirm-order', { room_id: '12' })
})

// A `room_id` of 0 counts as a live room too: it is enough that the address names one.
test.each([
  ['in a live room', 'product_id=7&room_id=0', {}],
  ['without delivery', 'product_id=7', { is_virtual: 1 }],
])('goods %s are only bought at once', async (_, query, special) => {
  const { screen } = await openApp(`pages/product/detail/detail?${query}`, { stored: signedIn, answers: goods(special) })
  await expect.element(screen.getByText('山茶花护手霜')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '加入购物车' })).toBeDisabled()
})

/**
 * The ids are 1 and 2 for the first group, 11 and 12 for the second.
 */
const groups = ['颜色', '尺寸'].map((group_name, group) => ({
  group_name,
  spec_items: ['一', '二'].map((spec_value, at) => ({ item_id: group * 10 + at + 1, spec_value })),
}))
// A 0 marks a group without a choice. [1, 0] leaves only the second group open, so its name is
// shown; [1, 12] leaves none, and the names of both options are joined.
test.each([
  [[0, 0], '颜色 / 尺寸'],
  [[1, 0], '尺寸'],
  [[1, 12], '已选：一 / 二'],
])('the choice %o reads %s', (chosen, text) => expect(choiceText(groups, chosen)).toBe(text))

test('reviews are filtered by what they say', async () => {
  const { screen, sentTo } = await openApp('pages/product/detail/look-evaluate/look-evaluate?product_id=6010', {
    stored: signedIn,
  })
  // The pattern lets the tab's name hold more than this word.
  await screen.getByRole('tab', { name: /差评/ }).click()
  await expect.element(screen.getByRole('article').first()).toHaveTextContent('差评')
  await expect.element(screen.getByRole('article').filter({ hasText: '好评' })).not.toBeInTheDocument()
  // Only the last request counts, as the page may have asked for unfiltered reviews before the
  // tap.
  expect(sentTo('product.comment/lists').at(-1)!.data).toMatchObject({ scoreType: '30', page: '1', list_rows: '15' })
})
