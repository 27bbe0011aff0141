/*
 * Opens pages of the shop with records whose nested parts are null or left out, and checks that
 * the rest still shows. Each row of the table names a path, the route whose answer is replaced,
 * the data of that answer and a text that must appear. One test body runs them all, so a new gap
 * needs only a new row. The text should depend on the gap or stand beside it: a wallet whose
 * `expense` is null, for example, has to show "总支出-".
 */
import { expect, test, vi } from 'vitest'
import { openShop, signedInAtShops } from '../../test/openShop'
import type { RouteName } from './core/routes'

/**
 * Wraps one row as a list that ends with its first page, so that no further page is due.
 */
const page = (row: object) => ({ data: [row], last_page: 1, total: 1 })
/**
 * Its scope names goods while `items_value` is null, so the page has a scope to tell but no goods
 * to list.
 */
const coupon = {
  id: 1,
  name: '新人券',
  use_scope: 'goods',
  use_scope_text: '指定商品可用',
  get_status: 'can_get',
  items_value: null,
}

/** Who and what a record names may be gone: its page shows the rest. */
test.each<[string, RouteName, object, string]>([
  [
    'commission/order',
    'commission.order',
    page({ id: 1, order: null, order_item: null, buyer: null, rewards: null }),
    '已注销用户',
  ],
  ['commission/apply', 'commission.form', { status: 'needinfo', form: null, protocol: null }, '提交审核'],
  ['user/goods-collect', 'user.favorite.list', page({ id: 1, goods_id: 1, goods: null }), '商品已下架'],
  [
    'pay/withdraw-log',
    'pay.withdraw.list',
    page({ withdraw_type: 'bank', status: 1, withdraw_info_hidden: null, amount: '5.00' }),
    '提现至银行卡',
  ],
  [
    'order/invoice?invoiceId=1',
    'order.invoice',
    { status: 'finish', status_text: '已开票', amount: '9.90', invoice_amount: '9.90', order: null, order_items: null },
    '已开票',
  ],
  ['coupon/detail?id=1', 'coupon.detail', coupon, '指定商品可用'],
  ['index/cart', 'cart.list', {}, '购物车还是空的'],
  [
    'goods/index?id=1',
    'goods.detail',
    { id: 1, title: '龙井', stock: 5, skus: [{ id: 1, name: '规格', children: null }] },
    '龙井',
  ],
  [
    'app/sign',
    'activity.signList',
    { continue_days: 2, days: [{ day: 1, date: '2026-03-01', week: 0 }], rules: { everyday: 5, is_inc: 1 } },
    '1、每日签到固定 5 积分',
  ],
  ['user/wallet/money', 'user.wallet.log', { list: page({ id: 1, amount: '5.00' }), income: 5, expense: null }, '总支出-'],
  [
    'activity/groupon/detail?id=1',
    'activity.grouponDetail',
    {
      id: 1,
      num: 2,
      current_num: 1,
      status: 'ing',
      status_text: '拼团中',
      activity_status: 'ended',
      groupon_logs: [],
      activity: null,
    },
    '拼团已结束,请关注下次活动',
  ],
  [
    'index/page?id=1',
    'app.page',
    {
      diypage: {
        page: {
          data: [
            { type: 'imageBanner', data: { list: null } },
            { type: 'menuList', data: { list: [{ title: null, url: '' }] } },
            { type: 'menuGrid', data: { col: 4, list: [{ title: null, url: '' }] } },
            { type: 'noticeBlock', data: { title: null, url: '' } },
            { type: 'titleBlock', data: { title: null, more: { show: 1 } } },
            { type: 'titleBlock', data: { title: { text: '春茶上新' } } },
          ],
        },
      },
    },
    '春茶上新',
  ],
])('%s stands with gaps in its record', async (path, route, data, text) => {
  // The spy still prints. Clearing it drops calls recorded by an earlier row, which would
  // otherwise fail this one.
  const fault = vi.spyOn(console, 'error').mockClear()
  const { screen } = await openShop('shop', `pages/${path}`, {
    stored: signedInAtShops,
    answers: { [route]: { error: 0, msg: '', data } },
  })
  // This has to come first: the two checks below look only once and would pass on a page that is
  // still empty.
  await expect.element(screen.getByText(text, { exact: true }).first()).toBeVisible()
  // These are the words that a gap turns into when it is put into a text or a sum unchecked.
  expect(document.body.innerText).not.toMatch(/undefined|null|NaN/)
  expect(fault).not.toHaveBeenCalled()
})
