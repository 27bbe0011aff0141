/*
 * Checks what a user who has just been created sees: a wallet at zero, an empty-state text on
 * twelve pages, and a refusal when paying. Both tests get their user from openAsNewUser and then
 * work on the rendered screen.
 */
import { expect, test } from 'vitest'
import { open } from '../../host/navigate'
import { back, switchTab } from '../../host/stack'
import { openAsNewUser } from '../../test/newUser'

const pages: [path: string, says: string][] = [
  ['pages/remy/task_center', '还没有报名的任务'],
  ['pages/live/myTask', '还没有报名的任务'],
  ['pages/live/goldFlow', '还没有金币记录'],
  ['pages/reindex/team', '共计邀请0人'],
  ['pages/reindex/commissionDetail', '暂无数据'],
  ['pages/agent/index/index', '您还不是分销商'],
  ['pages/user/withdraw-log', '暂无数据'],
  ['pages/user/InandexDetails', '暂无数据'],
  ['pages/remy/profit/detailed', '暂无数据'],
  ['pages/mobileCard/order', '还没有领过卡'],
  ['pages/order/myorder', '暂无相关记录'],
  ['vote/pages/order/order', '暂无订单'],
]

test('a new number begins with nothing of its own', async () => {
  const { screen } = await openAsNewUser()
  switchTab('pages/remy/remy')
  await expect.element(screen.getByRole('region', { name: '我的钱包' })).toHaveTextContent(/¥0.00 ?可用余额.*¥0.00 ?预收入/)
  for (const [path, says] of pages) {
    open(path)
    // The same words stand on several of these pages, so last() takes the match latest in the
    // document; the path as message tells which entry failed.
    await expect.element(screen.getByText(says).last(), { message: path }).toBeVisible()
    back()
  }
})

test('who has no money yet reads so before they set up a pay password', async () => {
  const { screen, press } = await openAsNewUser()
  open('vote/pages/order/details/details', { meal_id: 2 })
  await press('立即下单')
  await press('去支付')
  // This user has set no pay password, yet the missing balance has to be reported first.
  await screen.getByLabelText('支付密码').fill('258036')
  await expect.element(screen.getByText('余额不足')).toBeVisible()
})
