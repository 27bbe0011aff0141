/*
 * Opens pages on answers that `roughly` has reworded, and checks that they still show what they
 * should. `roughly` takes the fields or texts to drop and returns the function that openApp or
 * openShop gets as `retell`. Two tables of pages look for one text each and for no stray null,
 * undefined or NaN; the test between them checks that sums and states still work when numbers come
 * as texts.
 */
import { expect, test } from 'vitest'
import { openApp, signedIn } from '../test/openApp'
import { openShop, signedInAtShops } from '../test/openShop'
import type { Retell } from '../test/phone'

/** As back ends in service tell it: numbers as texts, nothing as null, and records without these fields or these texts. */
const roughly =
  (...missing: string[]): Retell =>
  (name, value) => {
    // Empty texts, lists and records count as nothing, but 0 and false don't. The check for a
    // value comes before Object.keys, which throws on null.
    const isNothing = value === '' || (typeof value === 'object' && !!value && !Object.keys(value).length)
    // A word in `missing` matches a field's name or a whole text: "image" drops that field
    // whatever it holds, "萧山区" drops that text under any name.
    if (isNothing || [name, value].some(one => missing.includes(one as string))) return null
    // 0 becomes "0", which is truthy, so a page that only tests a count for truth takes the other
    // branch.
    return typeof value === 'number' ? String(value) : value
  }

const order = { order_type: 'goods', goods_list: [{ goods_id: 102, goods_num: 1, goods_sku_price_id: 10200 }] }
const { user_id } = signedIn.curUserInfo
/**
 * The same id stands as a text in one record and as a number in the other. The spread comes first,
 * or it would put the old `curUserInfo` back.
 */
const stored = {
  ...signedIn,
  curUserInfo: { ...signedIn.curUserInfo, user_id: String(user_id) },
  userinfo: { id: user_id, token: `theatre-${signedIn.token}`, config: {} },
}

/**
 * Provinces, then cities by province, then districts by city: the one city here has an empty list
 * of districts.
 */
const withoutDistricts = [[{ value: 44, label: '广东省' }], [[{ value: 1900, label: '东莞市' }]], [[]]]

// An empty `missing` still turns numbers into texts and empty values into null. `tap` is a text to
// click before `text` is looked for, and `data` replaces answers by route.
test.each<[path: string, missing: string[], text: string, tap?: string, data?: Record<string, unknown>]>([
  // Numbers as texts
  ['pages/user/my_shop/my_shop_order?dataType=delivery', [], '去发货'],
  ['pages/theatre/detail?vid=12', [], '长安月下客'],
  ['pages/vdplay/my', [], '作品 5'],
  // Nothing as null
  ['pages/agent/cash/list/list', [], '亲，暂无相关记录哦'],
  ['vote/pages/order/order?order_status=20', ['banner_str'], '南巷咖啡拿铁两杯'],
  ['vote/pages/order/details/details?meal_id=1', ['goods'], '使用须知'],
  ['pages/my/channelm/channelm', ['channel_number'], '添加渠道'],
  ['pages/order/refund/detail/detail?order_refund_id=2', ['image'], '包装破损，茶叶受潮'],
  ['pages/product/detail/look-evaluate/look-evaluate?product_id=6010', ['image'], '好评'],
  ['pages/product/detail/detail?product_id=6010', ['product_reduce', 'product_coupon', 'image', 'server'], '立即购买'],
  ['pages/coupon/coupon', ['start_time', 'end_time', 'color'], '立即领取'],
  ['pages/diy-page/diy-page?page_id=7', ['style'], '立即领取'],
  // Records within others, and words
  ['pages/order/order-detail?order_id=15', ['萧山区'], '市心北路108号'],
  ['pages/store/address/address', ['region'], '市心北路108号门厅'],
  ['pages/remy/writeoffdetail', ['desc', 'mobile'], '核销时间'],
  ['pages/remy/storeManagement', ['phone'], '手机号'],
  ['pages/shop/shop_list', ['image'], '店铺评分'],
  ['pages/user/my_shop/my_shop_data', ['order'], '今日访问量'],
  ['pages/user/top-up-log', ['scene'], '充值单号'],
  ['pages/shop/productCenter', ['category'], '总销量'],
  ['pages/remy/delivery/delivery_details?type=1', ['series'], '今日收益'],
  ['pages/remy/share/statistics', ['statis'], '付款预估佣金'],
  ['pages/live/livebroadcast', ['gold_coin', 'fans'], '粉丝量 -'],
  ['pages/shop/helpDetail?id=2', ['use_num'], '已助力0人'],
  ['pages/shoppingMall/recommend', ['user_info', 'logo'], '每日坚果'],
  ['pages/shoppingMall/buycard', ['product_sku', 'product_image'], '便携旅行茶具'],
  // What only some hold, and what a tap shows
  ['methes/pages/my/zzhgl/zzhgl', [], '暂无门店', '', { 'merchant.account/list': [{ user_name: '陈可', list_shop_info: null }] }],
  ['pages/reindex/my_team_details', [], '还没有邀请的伙伴', '我的商家', { 'user.user/mySupplierLst': [] }],
  ['pages/user/address/add/add', [], '东莞市', '选择省,市,区', { 'settings/getRegion': { regionData: withoutDistricts } }],
])('%s shows what there is, whatever its records lack', async (path, missing, text, tap = '', data = {}) => {
  const answers = Object.fromEntries(Object.entries(data).map(([route, data]) => [route, { code: 1, data }]))
  const { screen } = await openApp(path, { stored, answers, retell: roughly(...missing) })
  if (tap) await screen.getByText(tap).click()
  await expect.element(screen.getByText(text).first()).toBeVisible()
  // This reads the page once, without waiting, so it has to follow the wait for the text: a page
  // still empty would pass.
  expect(document.body.innerText).not.toMatch(/null|undefined|NaN/)
  // Vue removes `src` when it is bound to null or undefined, so a picture without an address is
  // found by the missing attribute.
  expect(document.querySelectorAll('img:not([src])')).toHaveLength(0)
})

test('numbers count as such, also where they come as texts', async () => {
  const start = { stored, retell: roughly() }
  const { screen } = await openApp('pages/shoppingMall/buycard', start)
  const line = screen.getByRole('listitem', { name: '便携旅行茶具' })
  await line.getByRole('button').last().click()
  // Added as texts, "1" and 1 would give "11".
  await expect.element(line.getByRole('spinbutton')).toHaveValue('2')

  await openApp('pages/order/order-detail?order_id=11', start)
  await expect.element(screen.getByRole('button', { name: '申请取消' })).toBeVisible()
  // A missing button proves something only once the order is shown, hence the wait for the other
  // button first.
  await expect.element(screen.getByRole('button', { name: '去支付' })).not.toBeInTheDocument()
})

// The order travels as JSON within the address, encoded so that its quotes and braces stay inside
// the one value.
test.each([
  [`pages/order/confirm?data=${encodeURIComponent(JSON.stringify(order))}`, ['promo_infos'], '文三路'],
  ['pages/app/sign', [], '次日递增奖励'],
])('the shops: %s', async (path, missing, text) => {
  const { screen } = await openShop('shop', path, { stored: signedInAtShops, retell: roughly(...missing) })
  await expect.element(screen.getByText(text).first()).toBeVisible()
  expect(document.body.innerText).not.toMatch(/null|undefined|NaN/)
})
