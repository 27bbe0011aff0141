/*
 * Buys goods through seckills, teams and points, and checks the pages that show such offers. The
 * first tests go through a whole purchase and compare what order.create receives, because the
 * activity and the team travel with the order. The states of a team are tried on the detail page
 * alone, with one base team that each case changes a little. Prices and points shown on the way
 * are those of the test back end's goods and user.
 */
import { expect, test } from 'vitest'
import { backBy, currentPage } from '../../../host/stack'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { go } from '../core/router'
import { useUserStore } from '../core/stores/user'
import type { GrouponTeam } from './groupon/groupon'

const stored = signedInAtShops
/**
 * A function and not a value, so that expect.poll reads the path anew at each try.
 */
const path = () => currentPage.value!.entry.path

test('a goods of a seckill is bought at its price', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/activity/seckill/list?id=41', { stored })
  await expect.element(screen.getByRole('heading', { name: '秒杀活动' })).toBeVisible()
  await expect.element(screen.getByText('限时秒杀')).toBeVisible()
  await expect.element(screen.getByText('距结束')).toBeVisible()
  const nuts = screen.getByRole('article').filter({ hasText: '每日坚果' })
  await expect.element(nuts).toBeVisible()
  // No other promotion comes on top.
  expect(screen.getByText('满100减10').elements()).toEqual([])
  await nuts.getByText('去抢购').click()
  await screen.getByRole('button', { name: '立即秒杀' }).click()
  const sheet = screen.getByRole('dialog', { name: '选择规格' })
  // The price holds only for an order placed directly, so the sheet offers no way into the cart.
  await expect.element(sheet.getByRole('button', { name: '加入购物车' })).not.toBeInTheDocument()
  // Both sizes are tried to see the price follow the choice. The second one counts: the order
  // below carries price 10400, that of the smaller pack.
  await sheet.getByRole('button', { name: '30天装' }).click()
  await expect.element(screen.getByRole('button', { name: '立即秒杀' })).toHaveTextContent('¥139.20')
  await sheet.getByRole('button', { name: '7天装' }).click()
  await expect.element(sheet).toHaveTextContent(/¥48.90秒杀价/)
  await sheet.getByRole('button', { name: '确认' }).click()
  // The total is 8.00 above the price of 48.90, so the seckill price has reached the confirm page.
  await expect.element(screen.getByText('合计')).toHaveTextContent('¥56.90')
  await screen.getByRole('button', { name: '提交订单' }).click()
  await expect.poll(path).toBe('pages/pay/index')
  // The order stays one of plain goods; buy_type and activity_id are what tie it to the seckill.
  expect(sentTo('order.create')[0]!.data).toMatchObject({
    order_type: 'goods',
    buy_type: 'seckill',
    activity_id: 41,
    goods_list: [{ goods_id: 104, goods_num: 1, goods_sku_price_id: 10400 }],
  })
})

test('the last buyer completes a team, and the order shows it', async () => {
  // Team 1 lacks a single buyer, so this purchase is enough to complete it.
  const { screen, sentTo } = await openShop('shop', 'pages/activity/groupon/detail?id=1', { stored })
  await expect.element(screen.getByText('还差1人，拼团成功')).toBeVisible()
  await screen.getByRole('button', { name: '立即参团' }).click()
  const sheet = screen.getByRole('dialog', { name: '选择规格' })
  await sheet.getByRole('button', { name: '30包' }).click()
  await sheet.getByRole('button', { name: '确认' }).click()
  await screen.getByRole('button', { name: '提交订单' }).click()
  // The groupon_id makes the buyer join this team. The size of the team is sent along as
  // groupon_num.
  await expect
    .poll(() => sentTo('order.create')[0]?.data)
    .toMatchObject({ buy_type: 'groupon', activity_id: 42, groupon_id: 1, groupon_num: 2 })
  await screen.getByRole('radio', { name: /余额支付/ }).click()
  await screen.getByRole('button', { name: '立即支付' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await screen.getByRole('button', { name: '我的拼团' }).click()
  await expect.element(screen.getByRole('article').filter({ hasText: '桂花乌龙茶包' })).toHaveTextContent('¥55.90')
  await screen.getByRole('button', { name: '拼团详情' }).click()
  await expect.element(screen.getByText('恭喜您~拼团成功')).toBeVisible()
  // The page where the buyer joined knows as well.
  backBy(2)
  // This page was opened when one buyer was missing, so the news it shows now can't be what it
  // first loaded.
  await expect.poll(path).toBe('pages/activity/groupon/detail')
  await expect.element(screen.getByText('恭喜您~拼团成功')).toBeVisible()
  await screen.getByRole('button', { name: '查看订单' }).click()
  await expect.element(screen.getByRole('heading', { name: '待发货' })).toBeVisible()
})

/**
 * Ten minutes ahead, in seconds. The case that takes 700 off lands 100 seconds in the past and so
 * is a team whose time is up.
 */
const soon = Math.floor(Date.now() / 1000) + 600
/**
 * Three are needed and one is there, which gives the two missing buyers in the cases that don't
 * change the numbers.
 */
const team: GrouponTeam = {
  id: 9,
  num: 3,
  current_num: 1,
  status: 'ing',
  status_text: '',
  activity_status: 'ing',
  expire_time: soon,
  groupon_logs: [{ id: 1, avatar: '', is_leader: 1 }],
  activity: { id: 42, richtext_id: 0, richtext_title: '' },
}
/**
 * Having a part of one's own changes what the page offers: inviting friends instead of joining, or
 * the order instead of a new team.
 */
const my = { order_id: 5, order: { order_sn: '5' } }

// Each row gives the changes to the team, the heading, the button and whether it can be pressed.
// Four buyers in a team of three would leave -1 missing, which has to show as 0. A team can run
// out of time while its status is still "ing"; its heading stays then, but nobody can join.
test.each<[Partial<GrouponTeam>, string, string, boolean]>([
  [{ my }, '还差2人，拼团成功', '邀请好友来拼团', true],
  [{ expire_time: soon - 700 }, '还差2人，拼团成功', '立即参团', false],
  [{ current_num: 4 }, '还差0人，拼团成功', '立即参团', true],
  [{ status: 'finish_fictitious' }, '抱歉~该团已满员', '我要开团', true],
  [{ status: 'invalid', my }, '拼团超时,已自动退款', '查看订单', true],
  [{ status: 'invalid' }, '该团已解散', '我要开团', true],
  [{ activity_status: 'ended' }, '拼团已结束,请关注下次活动', '去参团', false],
])('a team that is %o', async (state, news, button, enabled) => {
  const { screen } = await openShop('shop', 'pages/activity/groupon/detail?id=9', {
    answers: { 'activity.grouponDetail': { error: 0, data: { ...team, ...state } } },
  })
  // The heading is awaited first, because the button is then read once and not polled.
  await expect.element(screen.getByRole('heading', { name: news })).toBeVisible()
  const shown = screen.getByRole('button', { name: button }).element() as HTMLButtonElement
  expect(shown.disabled).toBe(!enabled)
})

test('points alone buy a meal at once, which can be used', async () => {
  const { screen } = await openShop('takeaway', 'pages/app/score-shop', { stored })
  // The score at the start is awaited so that the sum after the purchase has something to be
  // compared with.
  await expect.poll(() => useUserStore().userInfo.score).toBe(1200)
  // A locator searches again at each use, so this one finds the meal in the points shop and later
  // in the list of orders.
  const meal = screen.getByRole('article').filter({ hasText: '招牌牛肉面套餐' })
  await meal.getByText('去兑换').click()
  await screen.getByRole('button', { name: '立即兑换' }).click()
  await screen.getByRole('dialog').getByRole('button', { name: '立即兑换' }).click()
  await screen.getByRole('button', { name: '立即兑换' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('支付成功')).toBeVisible()
  // The score is asked for again and not read from the store: 1200 less the 270 points of the meal
  // leaves 930.
  expect((await useUserStore().getInfo())!.score).toBe(930)
  await screen.getByRole('button', { name: '查看订单' }).click()
  // The user may have more than one order of this meal, so the first in the list is taken.
  await meal.first().getByRole('button').click()
  await expect.element(screen.getByRole('img', { name: '核销码' })).toBeVisible()
})

test('a goods that is in no activity is not sold as if it were', async () => {
  const { screen } = await openShop('shop', 'pages/goods/seckill?id=103&activity_id=99', { stored })
  await expect.element(screen.getByText('活动不存在或已结束')).toBeVisible()
  // The same goods has to remain on sale on its ordinary page; only the activity is refused.
  go('/pages/goods/index', { id: 103 })
  await expect.element(screen.getByRole('heading', { name: '陈皮白茶饼' })).toBeVisible()
})
