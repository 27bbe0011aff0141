/*
 * Drives the goods page in a running shop: choosing options, cart and purchase, favourites,
 * coupons, pictures, sharing and the tabs over the page. Cases replace the answers of single
 * routes; where an answer is a function that gives undefined, the test shop's own answer is used.
 * Many of them hold an answer back or lose it in order to fix the sequence in which a tap, its
 * answer and a new reading of the page meet. Requests are counted through `sentTo`, which tells a
 * state that was read anew from one that was merely assumed.
 */
import { expect, test } from 'vitest'
import { back, currentPage } from '../../../../host/stack'
import { openShop, signedInAtShops } from '../../../../test/openShop'
import { lost } from '../../../../test/phone'
import { go } from '../../core/router'
import { pageShare } from '../../core/share'
import { useCartStore } from '../../core/stores/cart'
import { useModalStore } from '../../core/stores/modal'
import { useUserStore } from '../../core/stores/user'
import type { GoodsDetail } from './detail'

const stored = signedInAtShops

/**
 * A bare goods with nothing in stock and no options; cases add just the fields they are about.
 */
const goods: GoodsDetail = {
  id: 7,
  title: '长袖衬衫',
  subtitle: '',
  image: '',
  images: [],
  price: ['10.00'],
  original_price: '0.00',
  sales: 0,
  sales_show_type: 'exact',
  stock: 0,
  stock_show_type: 'exact',
  promos: [],
  sku_prices: [],
  content: '<p>纯棉</p>',
  favorite: 0,
}
/**
 * Puts the changed fields over the bare goods, one level deep, so a list given here replaces the
 * whole list.
 */
const answering = (more: Partial<GoodsDetail>) => ({ 'goods.detail': { error: 0, data: { ...goods, ...more } } })
const bedding = 'pages/goods/index?id=107'
const noCoupons = '优惠券没有加载出来'

test('a choice changes picture, price and stock, goes into the cart and is bought', async () => {
  const { screen, sentTo } = await openShop('shop', bedding, { stored })
  await screen.getByRole('button', { name: '请选择商品规格' }).click()
  const sheet = screen.getByRole('dialog', { name: '选择规格' })
  await expect.element(sheet).toHaveTextContent(/299.00~339.00.*库存316件/)
  await sheet.getByRole('button', { name: '立即购买' }).click()
  await expect.element(screen.getByText('请选择规格')).toBeVisible()

  await sheet.getByRole('button', { name: '米白' }).click()
  await expect.element(sheet.getByRole('button', { name: '1.8米床' })).toBeDisabled()
  // Options of one group exclude each other, so this replaces 米白 and opens 1.8米床, which was closed
  // beside it.
  await sheet.getByRole('button', { name: '雾蓝' }).click()
  await sheet.getByRole('button', { name: '1.8米床' }).click()
  await expect.element(sheet).toHaveTextContent(/339.00库存73件/)
  // The chosen combination has 73 in stock, so 500 is cut to 73, as the request below shows.
  await sheet.getByRole('spinbutton').fill('500')
  await sheet.getByRole('button', { name: '加入购物车' }).click()
  await expect.element(screen.getByText('已加入购物车')).toBeVisible()
  await expect.element(sheet).not.toBeInTheDocument()
  expect(sentTo('cart.add')[0]!.data).toEqual({ goods_id: 107, goods_num: 73, goods_sku_price_id: 10701 })

  // The row on the page now bears the choice in place of the invitation to choose. The sheet
  // opened from it still holds the options and the number, so buying needs no second choice.
  await screen.getByRole('button', { name: '颜色:雾蓝 尺寸:1.8米床' }).click()
  await sheet.getByRole('button', { name: '立即购买' }).click()
  expect(currentPage.value!.entry.path).toBe('pages/order/confirm')
  expect(JSON.parse(currentPage.value!.query.data!)).toEqual({
    order_type: 'goods',
    goods_list: [{ goods_id: 107, goods_num: 73, goods_sku_price_id: 10701 }],
  })
})

test('what may lie in the cart already is put there again only by who says so', async () => {
  // Both routes read this variable at each request, so assigning to it switches their answers in
  // the middle of the test.
  let answer: object | undefined
  const { screen, sentTo } = await openShop('shop', bedding, {
    stored,
    answers: { 'cart.add': () => answer, 'coupon.listByGoods': () => answer },
  })
  await screen.getByRole('button', { name: '请选择商品规格' }).click()
  const sheet = screen.getByRole('dialog', { name: '选择规格' })
  await sheet.getByRole('button', { name: '雾蓝' }).click()
  await sheet.getByRole('button', { name: '1.8米床' }).click()
  const add = sheet.getByRole('button', { name: '加入购物车' })
  // A lost answer still leaves its request carried out: the cart read below holds the goods
  // although the user saw a failure.
  answer = lost
  await add.click()
  await expect.element(screen.getByText('服务器异常')).toBeVisible()
  answer = undefined
  await add.click()
  await expect.element(screen.getByText(/可能已经提交/)).toBeVisible()
  expect(screen.getByText(noCoupons).elements()).toEqual([])
  await screen.getByRole('button', { name: '取消' }).click()
  const cart = useCartStore()
  await cart.getList()
  // One piece is there from the lost request; the tap that was cancelled at the question has added
  // nothing.
  expect(cart.list.map(line => line.goods_num)).toEqual([1])

  await add.click()
  await screen.getByRole('button', { name: '再次提交' }).click()
  await expect.element(screen.getByText('已加入购物车')).toBeVisible()
  await screen.getByRole('button', { name: '颜色:雾蓝 尺寸:1.8米床' }).click()
  await add.click()
  // The lost one, the confirmed one and the last one make three. After a success the next tap is
  // sent without a question.
  await expect.poll(() => sentTo('cart.add')).toHaveLength(3)
})

test('a favourite shows as soon as its user has signed in', async () => {
  // The answers depend on the authorization header: a guest gets an unmarked goods and a 401 for
  // the coupons, a signed-in user gets the mark and the shop's own coupons.
  const { screen } = await openShop('shop', bedding, {
    answers: {
      'goods.detail': ({ headers }) => answering({ favorite: headers.has('authorization') ? 1 : 0 })['goods.detail'],
      'coupon.listByGoods': ({ headers }) => (headers.has('authorization') ? undefined : new Response('', { status: 401 })),
    },
  })
  await expect.poll(() => useModalStore().auth).toBe('smsLogin')
  await expect.element(screen.getByRole('button', { name: '收藏', exact: true })).toBeVisible()
  // The 401 opens the sign-in and must not also be told as a failure of the coupons.
  expect(screen.getByText(noCoupons).elements()).toEqual([])
  useUserStore().setToken('shop-1001')
  await expect.element(screen.getByRole('button', { name: '已收藏' })).toBeVisible()
})

test('a goods that was asked for before the user marked it leaves the mark', async () => {
  let answer: unknown = answering({})['goods.detail']
  // Gets its real function only when the mark is sent, and so must be called after the tap on the
  // heart.
  let refuse = () => {}
  const { screen } = await openShop('shop', 'pages/goods/index?id=7', {
    stored,
    answers: {
      'goods.detail': () => answer,
      'user.favorite.do': () => new Promise(done => (refuse = () => done({ error: 1, msg: '操作频繁' }))),
    },
  })
  // `exact` matters, since 已收藏 contains 收藏 as well. This locator finds the heart only while it is
  // unmarked.
  const heart = screen.getByRole('button', { name: '收藏', exact: true })
  await expect.element(heart).toBeVisible()
  let comes: (answer: unknown) => void = () => {}
  // From here on the goods stays unanswered, so the reading that starts on the way back is still
  // open when the heart is tapped.
  answer = new Promise(settle => (comes = settle))
  go('/pages/goods/list')
  await expect.element(screen.getByText('明前龙井礼盒')).toBeVisible()
  back()
  await heart.click()
  // This record still says `favorite: 0`, from before the tap. Its new title shows that it was
  // taken over, and the heart must stay marked all the same.
  comes(answering({ title: '短袖衬衫' })['goods.detail'])
  await expect.element(screen.getByText('短袖衬衫')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '已收藏' })).toBeVisible()
  // What couldn't be stored is taken back there too.
  answer = lost
  // The goods can't be read any more either, so the heart has to return to its old state without
  // help from a new record.
  refuse()
  await expect.element(heart).toBeVisible()
})

test('a heart that is tapped again after a failure stays, however late the page is read anew', async () => {
  const known = answering({})['goods.detail']
  let answer: unknown = known
  let comes = () => {}
  let tries = 0
  // The first mark fails with a 500 and the later ones succeed, while the reading that follows the
  // failure is held back until `comes` is called.
  const { screen, sentTo } = await openShop('shop', 'pages/goods/index?id=7', {
    stored,
    answers: {
      'goods.detail': () => answer,
      'user.favorite.do': () => (tries++ ? { error: 0 } : new Response('', { status: 500 })),
    },
  })
  const heart = screen.getByRole('button', { name: '收藏', exact: true })
  await expect.element(heart).toBeVisible()
  answer = new Promise(settle => (comes = () => settle(known)))
  await heart.click()
  // The opening and the reading after the failure make two; the second one is now waiting.
  await expect.poll(() => sentTo('goods.detail')).toHaveLength(2)
  answer = known
  await heart.click()
  await expect.poll(() => sentTo('user.favorite.do')).toHaveLength(2)
  comes()
  // Nothing visible tells that the late record has arrived. Without this pause the check below
  // could pass before the record had a chance to clear the heart.
  await new Promise(done => setTimeout(done, 100))
  await expect.element(screen.getByRole('button', { name: '已收藏' })).toBeVisible()
})

test('a mark whose answer was lost shows as it was stored', async () => {
  const { screen, sentTo } = await openShop('shop', bedding, { stored, answers: { 'user.favorite.do': lost } })
  await screen.getByRole('button', { name: '收藏', exact: true }).click()
  await expect.element(screen.getByText('服务器异常')).toBeVisible()
  // The failure makes the page read the goods again, and only that record can tell that the mark
  // was stored.
  await expect.poll(() => sentTo('goods.detail')).toHaveLength(2)
  await expect.element(screen.getByRole('button', { name: '已收藏' })).toBeVisible()
})

test('a goods that is gone shares nothing, and nobody hears of its coupons', async () => {
  const { screen } = await openShop('shop', bedding, {
    answers: { 'goods.detail': { error: 1, msg: '' }, 'coupon.listByGoods': { error: 1, msg: '优惠券系统维护中' } },
  })
  await expect.element(screen.getByText('商品不存在或已下架')).toBeVisible()
  // With the goods gone, a failure of its coupons is of no use to the user and stays unsaid,
  // unlike on a page whose goods did come.
  expect(screen.getByText('优惠券系统维护中').elements()).toEqual([])
  expect(pageShare.value).toBeUndefined()
  await expect.element(screen.getByRole('button', { name: '分享' })).not.toBeInTheDocument()
})

test('an option is offered only while something in stock has it beside all that is chosen', async () => {
  const names = { 颜色: ['红', '蓝'], 尺码: ['小', '大'], 面料: ['棉', '丝'] }
  // Groups get the ids 1 to 3, and their options ten times that plus their place: 红 is 10, 蓝 11, 小
  // 20 and 丝 31.
  const skus = Object.entries(names).map(([name, options], at) => ({
    id: at + 1,
    name,
    children: options.map((option, place) => ({ id: (at + 1) * 10 + place, name: option })),
  }))
  const inStock = ['红小棉', '蓝小丝', '红大丝']
  // Each combination is spelled by one character per group, so 红小棉 becomes "10,20,30". 蓝大棉 exists
  // with a stock of 0 and must count as if it did not.
  const sku_prices = [...inStock, '蓝大棉'].map((text, id) => ({
    id,
    goods_id: 7,
    goods_sku_ids: [...text].map(name => skus.flatMap(group => group.children).find(option => option.name === name)!.id).join(),
    goods_sku_text: [...text],
    price: '10.00',
    original_price: undefined,
    stock: inStock.includes(text) ? 3 : 0,
    image: '',
  }))
  const { screen } = await openShop('shop', 'pages/goods/index?id=7', { answers: answering({ stock: 9, skus, sku_prices }) })
  await screen.getByRole('button', { name: '立即购买' }).click()
  const sheet = screen.getByRole('dialog', { name: '选择规格' })
  // Each row is a tap and the options closed after it; a second tap on an option takes it back.
  // With 红 and 小 chosen, 丝 closes, as only 红小棉 is left. With 小 and 棉, 蓝 closes for want of 蓝小棉,
  // and 大 because 蓝大棉 is sold out.
  for (const [tap, closed] of [
    ['红', ''],
    ['小', '丝'],
    ['红', ''],
    ['棉', '蓝大'],
    ['棉', ''],
  ] as const) {
    await sheet.getByRole('button', { name: tap, exact: true }).click()
    const options = sheet.getByRole('button', { disabled: true }).elements()
    expect(options.map(option => option.textContent!.trim()).join('')).toBe(closed)
  }
})

test.each([
  ['no goods named', 'pages/goods/index', 0],
  ['one that the shop no longer sells', 'pages/goods/index?id=1', 1],
])('%s leads on to other goods', async (_, path, asked) => {
  const { screen, sentTo } = await openShop('shop', path)
  await expect.element(screen.getByText('商品不存在或已下架')).toBeVisible()
  // Without an id there is nothing to ask for, so the page must give its message without a
  // request.
  expect(sentTo('goods.detail')).toHaveLength(asked)
  await screen.getByRole('button', { name: '再逛逛' }).click()
  expect(currentPage.value!.entry.path).toBe('pages/goods/list')
})

// The patterns cover the whole text: a price of 0.00 is left out beside the points, while missing
// points are still named as 0.
test.each([
  ['points alone', { price: ['0.00'], score: 100 }, /^100$/],
  ['money alone', { price: ['5.00'] }, /^¥5.00 0$/],
])('a goods for points names them, also where it takes %s', async (_, price, text) => {
  const { screen } = await openShop('shop', 'pages/goods/score?id=7', {
    answers: { 'app.scoreShop.detail': { error: 0, data: { ...goods, ...price } } },
  })
  await expect.element(screen.getByText('已售0')).toBeVisible()
  expect(screen.getByText('已售0').element().previousElementSibling).toHaveTextContent(text)
})

test('a goods that a lost line kept away is asked for again', async () => {
  let works = false
  // `fetch` rejects with a TypeError when the network fails, which differs from an answer that
  // carries an error.
  const { screen } = await openShop('shop', bedding, {
    answers: { 'goods.detail': () => (works ? undefined : Promise.reject(new TypeError())) },
  })
  const again = screen.getByRole('button', { name: '点击重试' })
  await expect.element(again).toBeVisible()
  works = true
  await again.click()
  await expect.element(screen.getByRole('button', { name: '立即购买' })).toBeVisible()
})

test('goods whose comments and coupons did not come are not said to have none', async () => {
  const { screen } = await openShop('shop', bedding, {
    answers: { 'goods.comment': lost, 'coupon.listByGoods': { error: 1, msg: '优惠券系统维护中' } },
  })
  await expect.element(screen.getByText('优惠券系统维护中')).toBeVisible()
  // A failed reading and an empty list must stay apart: only the latter may invite the first
  // comment.
  await expect.element(screen.getByText('内容没有加载出来')).toBeVisible()
  await expect.element(screen.getByText('期待您的第一个评价')).not.toBeInTheDocument()
})

test('what a record leaves out leaves no empty rows, and what is sold out is not sold', async () => {
  const { screen } = await openShop('shop', 'pages/goods/index?id=7', {
    answers: {
      ...answering({}),
      'coupon.listByGoods': { error: 0, data: [] },
      'goods.comment': { error: 0, data: { data: [], total: 0 } },
    },
  })
  await expect.element(screen.getByRole('button', { name: '已售罄' })).toBeDisabled()
  await expect.element(screen.getByText('期待您的第一个评价')).toBeVisible()
  // These are the labels of rows and buttons that have nothing to show or do here, and the
  // original price of zero.
  for (const text of ['选择', '保障', '参数', '领券', '查看全部', '立即购买', '¥0.00']) {
    await expect.element(screen.getByText(text)).not.toBeInTheDocument()
  }
})

test('the pictures of a goods leave all below them in place, whatever their shape and whether they come or not', async () => {
  const drawn = (size: string) => `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" ${size}/>`)}`
  // The last one is an address without picture data, so it fails to load.
  const [wide, high, missing] = [drawn('width="900" height="300"'), drawn('width="400" height="700"'), 'data:,']
  async function heights(images: string[], stored = {}) {
    const { screen } = await openShop('shop', 'pages/goods/index?id=7', { stored, answers: answering({ images }) })
    await expect.element(screen.getByText('长袖衬衫')).toBeVisible()
    const slides = [...document.querySelectorAll('.van-swipe, .van-swipe img')]
    // Gives heights in percent of the width, for the swipe and then for each picture in it: 900 by
    // 300 makes 33.
    const shown = () => slides.map(({ clientHeight, clientWidth }) => Math.round((100 * clientHeight) / clientWidth))
    const before = shown()
    // `complete` is also true for a picture that failed, so the missing one doesn't hold this up.
    await expect.poll(() => [...document.images].every(image => image.complete)).toBe(true)
    expect(shown()).toEqual(before)
    return before
  }
  expect(await heights([missing])).toEqual([100, 100])
  expect(await heights([wide, high, missing])).toEqual([100, 100, 100, 100])
  await expect.poll(() => localStorage.getItem('pictureShapes')).toContain('900 / 300')
  // The first visit knows no shapes and uses squares, hence 100. The copied storage brings the
  // shape 900 / 300 to the second visit, which has 33 from the start, also for the high and the
  // missing picture.
  expect(await heights([wide, high, missing], { ...localStorage })).toEqual([33, 33, 33, 33])
})

test('coupons are taken on the spot and tell their new state', async () => {
  const { screen, sentTo } = await openShop('shop', bedding, { stored })
  await screen.getByRole('button', { name: '领券' }).click()
  const sheet = screen.getByRole('dialog', { name: '优惠券' })
  await expect.element(sheet.getByRole('button', { name: '已领完' })).toBeDisabled()
  // It counts for other goods.
  await expect.element(sheet.getByText('满59减10')).not.toBeInTheDocument()
  const offered = sheet.getByRole('button', { name: '立即领取' })
  const before = offered.elements().length
  await offered.first().click()
  await expect.element(screen.getByText('领取成功')).toBeVisible()
  await expect.poll(() => offered.elements().length).toBe(before - 1)
  // One reading came with the page and one after the taking, so the new state is the back end's.
  expect(sentTo('coupon.listByGoods')).toHaveLength(2)
})

test.each<['shop' | 'takeaway' | 'pet', string[]]>([
  ['shop', ['店铺', '收藏', '客服', '加入购物车', '立即购买']],
  ['takeaway', ['收藏', '客服', '分享', '立即购买']],
  ['pet', ['收藏', '客服', '分享', '加入购物车', '立即购买']],
])('the bar of the %s marks a goods and offers sharing once on the page', async (name, buttons) => {
  let answer: object | undefined = { error: 1, msg: '操作频繁' }
  // While the mark's answer is lost the goods can't be read either, so the page has no way to
  // learn that the mark was stored.
  const { screen, sentTo } = await openShop(name, 'pages/goods/index?id=101', {
    stored,
    answers: { 'user.favorite.do': () => answer, 'goods.detail': () => (answer === lost ? lost : undefined) },
  })
  const bar = screen.getByRole('toolbar', { name: '购买' })
  await expect.element(bar).toBeVisible()
  expect(
    bar
      .getByRole('button')
      .elements()
      .map(button => button.textContent!.trim()),
  ).toEqual(buttons)
  // In the bar of the shop sharing is missing, so there it has to stand elsewhere on the page, and
  // in the others only in the bar.
  expect(screen.getByRole('button', { name: '分享' }).elements()).toHaveLength(1)
  await bar.getByRole('button', { name: '收藏' }).click()
  await expect.element(screen.getByText('操作频繁')).toBeVisible()
  const collect = bar.getByRole('button', { name: '收藏', exact: true })
  answer = lost
  await collect.click()
  await expect.element(screen.getByText('服务器异常')).toBeVisible()
  await expect.element(collect).toBeVisible()
  // It is one already, which the next tap finds out.
  answer = undefined
  await collect.click()
  await expect.element(bar.getByRole('button', { name: '已收藏' })).toBeVisible()
  // Three taps have sent two marks: the last one found the goods marked already.
  expect(sentTo('user.favorite.do')).toHaveLength(2)
  // It is taken off among the favourites.
  go('/pages/user/goods-collect')
  await screen.getByRole('button', { name: '编辑' }).click()
  await screen.getByRole('checkbox', { name: /^选择/ }).first().click()
  await screen.getByRole('button', { name: '取消收藏' }).click()
  await expect.poll(() => sentTo('user.favorite.cancel')[0]?.data).toEqual({ goods_id: '101' })
  // Either ending will do, as other favourites may be left. Waiting for it lets the removal finish
  // before going back.
  await expect.element(screen.getByText('暂无收藏').or(screen.getByRole('button', { name: '编辑' }))).toBeVisible()
  back()
  await expect.element(collect).toBeVisible()
})

test('the tabs over the page lead to its parts and follow them', async () => {
  const { screen } = await openShop('shop', bedding)
  await expect.element(screen.getByText('查看全部')).toBeInTheDocument()
  const scroller = currentPage.value!.scroller!
  scroller.scrollTo(0, 60)
  const tabs = screen.getByRole('navigation', { name: '页内导航' })
  await expect.element(tabs.getByRole('button', { name: '商品' })).toHaveAttribute('aria-current', 'true')
  for (const name of ['详情', '评价']) {
    await tabs.getByRole('button', { name }).click()
    await expect.element(tabs.getByRole('button', { name })).toHaveAttribute('aria-current', 'true')
    // The page itself must have moved well past the 60 px set above; a tab that only lights up is
    // not enough.
    expect(scroller.scrollTop).toBeGreaterThan(300)
  }
})
