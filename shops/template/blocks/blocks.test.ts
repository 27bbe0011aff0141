/*
 * Opens shops in a browser with blocks on their home page and checks what these show, what they
 * ask the back end for and where a tap leads. `open` puts the blocks into the answer to
 * `app.init`; further answers go by route name. After a tap, a test reads the requests through
 * `sentTo` and the place reached from the page stack. Where timing matters, an answer is a
 * function whose result the test changes later, by a flag such as `works` or by a promise that it
 * settles itself. The last test calls `openShop` directly, as it starts at other addresses.
 */
import { expect, test, vi } from 'vitest'
import { said } from '../../../host/say'
import { back, currentPage, tell } from '../../../host/stack'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { go } from '../core/router'
import { useModalStore } from '../core/stores/modal'
import { useUserStore } from '../core/stores/user'
import type { DiyBlock } from '../core/template'

/**
 * Taken from the third parameter of `openShop`, so that the two can't drift apart; both that
 * parameter and its `answers` may be left out, hence two times NonNullable.
 */
type Answers = NonNullable<NonNullable<Parameters<typeof openShop>[2]>['answers']>

/** Opens the shop with these blocks on its home page. */
const open = (data: DiyBlock[], answers: Answers = {}, stored = {}) =>
  openShop('shop', '', {
    stored,
    answers: {
      'app.init': { error: 0, data: { template: { home: { data, style: { navbar: { mode: 'normal' } } } } } },
      ...answers,
    },
  })

/**
 * A function, as is `address`, so that every call reads the page as it is by then.
 */
const main = () => document.querySelector('.page-background')!
const address = () => currentPage.value!.address

/**
 * The id is part of the title, so a test finds goods 4 by the text 商品4; `more` is spread last and
 * wins over the defaults.
 */
const goods = (id: number, more = {}) => ({
  ...{ id, title: `商品${id}`, subtitle: '', image: '', price: ['9.90', '19.90'], original_price: '0.00' },
  ...{ sales: 3, sales_show_type: 'exact', stock: 5, stock_show_type: 'exact', promos: [] },
  ...more,
})

test('a block lies in the frame of its style; a type that nobody knows leaves the frame alone', async () => {
  const style = {
    background: { type: 'image' as const, bgImage: 'a/b.png' },
    marginLeft: 10,
    marginRight: 10,
    borderRadiusTop: 8,
    borderRadiusBottom: 0,
    padding: 6,
  }
  // Every plain object inherits a `toString`. `blockOf` asks `Object.hasOwn` first, so this type
  // finds no block; a bare lookup in the table would hand over the inherited function as if it
  // were a component.
  const { screen } = await open([
    { type: 'toString', data: {}, style },
    {
      type: 'titleBlock',
      data: { title: { text: '新品', other: ['bold'] }, subtitle: { text: '' }, more: { show: false } },
    },
  ])
  await expect.element(screen.getByRole('heading', { name: '新品' })).toHaveStyle({ fontWeight: '700' })
  const frame = main().firstElementChild as HTMLElement
  expect(frame.childElementCount).toBe(0)
  // Margins that aren't set count as 0, so the four lengths are 0, 10, 0 and 10px, which the
  // browser shortens to two. The corners go clockwise from the top left: 8 and 8 above, 0 and 0
  // below.
  expect(getComputedStyle(frame)).toMatchObject({
    margin: '0px 10px',
    borderRadius: '8px 8px 0px 0px',
    padding: '6px',
    backgroundImage: `url("${location.origin}/shop-backend/shop/a/b.png")`,
  })
  // The pattern is anchored at both ends, so neither the empty subtitle nor the hidden "more" may
  // leave any text behind.
  expect(main()).toHaveTextContent(/^新品$/)
})

test('pictures fit together on a grid of four columns', async () => {
  const cell = { src: '', url: '/pages/goods/list' }
  const list = [
    { ...cell, left: 0, top: 0, width: 2, height: 1 },
    { ...cell, left: 2, top: 0, width: 2, height: 2 },
  ]
  const { screen } = await open([{ type: 'imageCube', data: { list, space: 4 }, style: { marginLeft: 10, marginRight: 10 } }])
  await expect.element(screen.getByRole('button', { name: '查看详情' }).first()).toBeVisible()
  const [first, second] = [...main().querySelectorAll('button')].map(button => button.getBoundingClientRect())
  // A cell is 84.75px square. Two cells and the gap of 4 between them make 2 × 84.75 + 4 = 173.5,
  // the width of the first picture and the height of the second, which begins 173.5 + 4 = 177.5
  // further right.
  expect([first!.width, first!.height]).toEqual([173.5, 84.75])
  expect([second!.left - first!.left, second!.height]).toEqual([177.5, 173.5])
})

test('the search block looks for words and offers some; without any it stays', async () => {
  const data = { placeholder: '找好茶', keywords: [{ text: '龙井', color: '#f00' }] }
  const { screen } = await open([{ type: 'searchBlock', data }])
  const field = screen.getByRole('textbox', { name: '找好茶' })
  await field.fill(' ')
  // The element itself is kept, so that its value can still be read after the search has led to
  // another page.
  const input = field.element() as HTMLInputElement
  // Unlike `submit()`, `requestSubmit()` fires the submit event, which a handler needs in order to
  // run.
  input.form!.requestSubmit()
  expect(address()).toBe('/pages/index/index')
  // The space within the words has to reach the query unchanged, though a space alone counts as no
  // words.
  await field.fill('白 茶')
  input.form!.requestSubmit()
  expect(currentPage.value!.query).toEqual({ keyword: '白 茶' })
  await expect.poll(() => input.value).toBe('')
  back()
  await screen.getByRole('button', { name: '龙井' }).click()
  expect(currentPage.value!.query).toEqual({ keyword: '龙井' })
})

test('the cards of a member show who is there and lead to what is theirs', async () => {
  const blocks = ['userCard', 'walletCard', 'orderCard', 'couponCard'].map(type => ({ type, data: { list: [] } }))
  // Nothing is stored here, so the cards meet a guest first; the second opening brings the stored
  // sign-in.
  const out = await open(blocks)
  await out.screen.getByRole('button', { name: '请先登录' }).click()
  await expect.element(out.screen.getByRole('dialog', { name: '登录' })).toBeVisible()
  expect(out.screen.getByText('去绑定').elements()).toHaveLength(0)

  const user = { nickname: '小满', money: '12.50', score: 30, verification: { mobile: false } }
  // Does nothing until the profile is asked for; only then does the promise put the function here
  // that answers. That keeps the cards in the state between signing in and knowing the user.
  let answer = () => {}
  const order_num = { unpaid: 2, noget: 0, nocomment: 0, aftersale: 7 }
  const { screen } = await open(
    blocks,
    {
      'user.profile': () => new Promise(done => (answer = () => done({ error: 0, data: user }))),
      'user.numData': { error: 0, data: { coupons_num: 4, order_num } },
    },
    signedInAtShops,
  )
  // Before the profile has come the balance is a dash, and nobody is told to bind a mobile number:
  // not known yet must not look like not bound.
  await expect.element(screen.getByRole('navigation', { name: '钱包' })).toHaveTextContent('-元账户余额')
  expect(screen.getByText('去绑定').elements()).toHaveLength(0)
  answer()
  await expect
    .element(screen.getByRole('navigation', { name: '钱包' }))
    .toHaveTextContent('12.50元账户余额30个积分4张优惠券我的钱包')
  // Counts of zero are left out: 待收货 and 待评价 stand without a number, between 2 and 7.
  await expect.element(screen.getByRole('navigation', { name: '订单' })).toHaveTextContent('2待付款待收货待评价7售后单全部订单')
  await screen.getByRole('button', { name: '去绑定' }).click()
  expect(useModalStore().auth).toBe('changeMobile')
})

/**
 * The amount means money for the type "reduce" and a rate for "discount": 10.00 shows as 10.00元,
 * while 8.50 shows as 8.5折, without its last zero.
 */
const coupon = (id: number, more = {}) => ({
  ...{ id, amount_text: `券${id}`, amount: '10.00', type: 'reduce', stock: 5, get_status_text: '领取' },
  ...{ get_start_time: '2026-01-02 00:00:00', get_end_time: '2026-02-03 00:00:00' },
  ...more,
})

test('a coupon is taken where it lies, and shows what became of it', async () => {
  const list = [coupon(1), coupon(2, { type: 'discount', amount: '8.50' })]
  const { screen, sentTo } = await open([{ type: 'coupon', data: { couponIds: [1, 2], mode: 1 } }], {
    'coupon.list': () => ({ error: 0, data: { data: list } }),
    'coupon.get': () => {
      // Taking a coupon answers with a message only. The new label is in the list, so the card can
      // show it only if the block asks for the list again.
      list[0]!.get_status_text = '已领取'
      return { error: 0, msg: '领到了' }
    },
  })
  await expect
    .element(screen.getByRole('article').first())
    .toHaveTextContent('10.00元券1 有效期：2026-01-02 至 2026-02-03领取仅剩：5张')
  await expect.element(screen.getByRole('article').last()).toHaveTextContent(/^8.5折/)
  expect(sentTo('coupon.list').map(({ data }) => data)).toEqual([{ ids: '1,2' }])
  await screen.getByRole('button', { name: '领取' }).first().click()
  await expect.element(screen.getByText('领到了')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '已领取' })).toBeVisible()
  // The button lies on a card that opens the coupon when tapped, so taking one must not lead away
  // as well.
  expect(address()).toBe('/pages/index/index')
  list[1]!.get_status_text = '去使用'
  // The label was changed in the data just before; a new token has to make the block ask again,
  // since what a coupon offers depends on who is signed in.
  useUserStore().setToken(signedInAtShops.shopToken)
  await expect.element(screen.getByRole('button', { name: '去使用' })).toBeVisible()
  await screen.getByRole('button', { name: '券2' }).click()
  expect(address()).toBe('/pages/coupon/detail?id=2')
})

test('a live room opens the mini-program once the user agrees, unless they have left; its address is asked for until it comes', async () => {
  const room = { id: 1, name: '春茶', anchor_name: '老周', feeds_img: '', status: 102 }
  let come = () => {}
  const late = new Promise(done => (come = () => done({ error: 0, data: '/pages/goods/list' })))
  // `pop` takes from the end: the first request gets the error, the second the late address.
  // Nothing is left for a third.
  const links = [late, { error: 1, msg: '稍后再试' }]
  const { screen, sentTo } = await open([{ type: 'mplive', data: { mpliveIds: [1, 2], mode: 1 } }], {
    'app.mplive.getRoomList': { error: 0, data: [room] },
    'app.mplive.getMpLink': () => links.pop(),
  })
  async function enter() {
    await screen.getByRole('button', { name: '未开始 春茶 主播：老周' }).click()
    await expect.element(screen.getByText('将打开小程序访问')).toBeVisible()
    await screen.getByRole('button', { name: '允许' }).click()
  }
  await enter()
  await expect.element(screen.getByText('稍后再试')).toBeVisible()
  await enter()
  // The request has to be on its way before the page is left, or the late answer would have
  // nothing to disturb.
  await expect.poll(() => sentTo('app.mplive.getMpLink')).toHaveLength(2)
  go('/pages/index/search')
  come()
  // Waits until the late answer has been dealt with; checking the address sooner would pass even
  // if the mini-program were about to open.
  await expect.poll(() => said.loading).toBeUndefined()
  expect(address()).toBe('/pages/index/search')
  back()
  await enter()
  await expect.poll(address).toBe('/pages/goods/list')
  // Still two after three visits: the address that came too late to be opened was kept and served
  // the third.
  expect(sentTo('app.mplive.getMpLink')).toHaveLength(2)
  expect(sentTo('app.mplive.getRoomList')[0]!.data).toEqual({ ids: '1,2' })
})

// Each row holds the type, the layout, the route, the query and the address opened. The modes
// reach different card sizes through `kinds`: goodsCard 3 is "lg", goodsShelves 1 is "xs" and
// groupon 1 is "sm". Numbers arrive as text, so activity 9 is sent as '9'.
test.each([
  ['goodsCard', 3, 'goods.ids', { ids: '4,5' }, '/pages/goods/index?id=4'],
  ['scoreGoods', 2, 'app.scoreShop.ids', { ids: '4,5' }, '/pages/goods/score?id=4'],
  ['goodsShelves', 1, 'goods.ids', { ids: '4,5' }, '/pages/goods/index?id=4'],
  ['seckill', 2, 'goods.activity', { activity_id: '9' }, '/pages/goods/seckill?id=4&activity_id=9'],
  ['groupon', 1, 'goods.activity', { activity_id: '9' }, '/pages/goods/groupon?id=4&activity_id=9'],
] as const)('%s shows its goods and opens them', async (type, mode, route, query, opened) => {
  const isActivity = 'activity_id' in query
  const data = {
    mode,
    ...(isActivity ? { activityId: 9 } : { goodsIds: [4, 5] }),
    buyNowStyle: { mode: 1, text: '抢' },
  }
  const { screen, sentTo } = await open([{ type, data }], { [route]: { error: 0, data: [goods(4), goods(5)] } })
  const card = screen.getByRole('article').first()
  await expect.element(card).toHaveTextContent('商品4')
  expect(sentTo(route)[0]!.data).toEqual(query)
  // The button on a card is a part of it.
  const button = card.getByText('抢')
  // Where a card shows no such button, the card itself is tapped; either way the same address has
  // to open.
  await (button.elements().length ? button : card).click()
  expect(address()).toBe(opened)
})

test('a video pauses once another page lies over it', async () => {
  await open([{ type: 'imageBanner', data: { list: [{ type: 'video', src: '/tea.mp4' }] } }])
  // The spy needs the mounted element, so this waits until the video is there and has a height.
  await expect.poll(() => document.querySelector('video')?.clientHeight).toBeGreaterThan(100)
  const pause = vi.spyOn(document.querySelector('video')!, 'pause')
  go('/pages/goods/list')
  await expect.poll(() => pause.mock.calls.length).toBe(1)
})

test('goods that a lost line kept away come when the page shows again', async () => {
  let works = false
  const { screen, sentTo } = await open([{ type: 'goodsCard', data: { mode: 3, goodsIds: [4] } }], {
    'goods.ids': () => (works ? { error: 0, data: [goods(4)] } : Promise.reject(new TypeError())),
  })
  await expect.poll(() => sentTo('goods.ids')).toHaveLength(1)
  // The first request must have failed before the page is left: `useBlockRecord` asks again on
  // showing only if the record has failed by then.
  await expect.poll(() => main().querySelector('.animate-pulse')).toBeNull()
  works = true
  go('/pages/index/search')
  await expect.element(screen.getByText('搜索历史')).toBeVisible()
  back()
  await expect.element(screen.getByText('商品4')).toBeVisible()
})

test('goods that a lost line kept away come when the page is pulled down, and stay when that fails', async () => {
  let works = false
  const { screen, sentTo } = await open([{ type: 'goodsCard', data: { mode: 3, goodsIds: [4] } }], {
    'goods.ids': () => (works ? { error: 0, data: [goods(4)] } : Promise.reject(new TypeError())),
  })
  await expect.poll(() => sentTo('goods.ids')).toHaveLength(1)
  works = true
  tell(currentPage.value!, 'pullDown')
  await expect.element(screen.getByText('商品4')).toBeVisible()
  works = false
  // `tell` hands back what the handlers return, so this waits for the failed refresh to end; the
  // goods seen afterwards are those that outlived it.
  await Promise.all(tell(currentPage.value!, 'pullDown'))
  await expect.element(screen.getByText('商品4')).toBeVisible()
})

test('shelves without goods ask for none', async () => {
  const { screen, sentTo } = await open([
    { type: 'goodsShelves', data: { mode: 1, goodsIds: [] } },
    { type: 'goodsCard', data: { mode: 1, goodsIds: [] } },
    { type: 'lineBlock', data: {} },
  ])
  // The line comes last on the page, so once it is there the blocks before it have been set up.
  await expect.element(screen.getByRole('separator')).toBeInTheDocument()
  // The one request is that of the goodsCard, which asks even without ids; the `load` of the
  // shelves returns undefined instead.
  await expect.poll(() => sentTo('goods.ids').map(({ data }) => data)).toEqual([{ ids: '' }])
})

test('a list of all goods is narrowed down by every choice, and by what the operator has fixed', async () => {
  const group = (name: string, keyName: string, values: string[]) => ({
    name,
    keyName,
    children: values.map(value => ({ name: name + value, value })),
  })
  const selectData = [group('产地', 'place', ['1', '2']), group('口味', 'taste', ['3']), group('等级', 'rank', ['4'])]
  const data = { mode: 3, selectData, defaultValue: '{"rank":5}' }
  let full = true
  const { screen, sentTo } = await open([{ type: 'goodsList', data }], {
    'goods.list': ({ data: { page } }: { data: Record<string, string> }) => {
      // Page 1 holds goods 2 and 3, as many as `per_page`, so page 2 is asked for. That one and
      // all later ones are empty, which ends the list.
      const rows = full ? [goods(Number(page) * 2), goods(Number(page) * 2 + 1)] : []
      full = false
      return { error: 0, data: { data: rows, current_page: Number(page), per_page: 2 } }
    },
  })
  const asked = () => sentTo('goods.list').map(({ data }) => data)
  await expect.element(screen.getByText('没有更多数据了')).toBeVisible()
  expect(asked()).toEqual([
    { page: '1', rank: '5' },
    { page: '2', rank: '5' },
  ])

  // Once chosen, an option gives its name to the title above, so two buttons may be called 产地1:
  // the first is the title, the last the option. The names must match exactly, as 产地 is also the
  // beginning of 产地1.
  async function choose(title: string, option: string) {
    await screen.getByRole('button', { name: title, exact: true }).first().click()
    await screen.getByRole('button', { name: option, exact: true }).last().click()
  }
  await choose('产地', '产地1')
  await expect.poll(() => asked().at(-1)).toEqual({ page: '1', place: '1', rank: '5' })
  await choose('口味', '口味3')
  // `narrow` replaces all filters at once, so the block has to hand over the earlier choice along
  // with the new one. The fixed rank stays in either case.
  await expect.poll(() => asked().at(-1)).toEqual({ page: '1', place: '1', taste: '3', rank: '5' })
  // Choosing the same option a second time takes it back, and the place disappears from the query.
  await choose('产地1', '产地1')
  await expect.poll(() => asked().at(-1)).toEqual({ page: '1', taste: '3', rank: '5' })
  await expect.element(screen.getByText('没有更多数据了')).toBeVisible()
})

test.each(['pages/index/page?id=18', 'pages/shop/index'])('%s can be asked for again when it did not come', async path => {
  let works = false
  const { screen } = await openShop('shop', path, {
    answers: { 'app.page': () => (works ? undefined : Promise.reject(new TypeError())) },
  })
  const retry = screen.getByRole('button', { name: '点击重试' })
  await expect.element(retry).toBeVisible()
  // Has to come before the tap, since the answer looks at the flag at the moment of the request.
  works = true
  await retry.click()
  await expect.element(screen.getByText('Zubo官方旗舰店')).toBeVisible()
})
