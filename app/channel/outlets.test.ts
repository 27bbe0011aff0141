/*
 * Follows the paid upgrade of an outlet from the list through the cashier and back, and checks the
 * upgrade page of a user who has no outlet.
 */
import { expect, test } from 'vitest'
import { arrive } from '../../test/arrive'
import { openApp, signedIn } from '../../test/openApp'

test('an outlet is upgraded, and its list tells that the upgrade is under review', async () => {
  const { screen, sentTo } = await openApp('pages/remy/outlets_manage?type=2', { stored: signedIn })
  const upgrade = screen.getByRole('button', { name: '有货源升级' })
  await expect.element(screen.getByText('审核失败')).toBeVisible()
  await upgrade.click()
  await screen.getByRole('button', { name: '充值' }).click()
  await arrive('pages/order/member-payment', { from: 'channel', paylisttype: '15', pay_price: '5000.00' })
  // Type 2 is the merchant, and `id` names the outlet being upgraded.
  expect(sentTo('takeaway.Shop/createOrder')[0]!.data).toMatchObject({ type: '2', id: '1' })

  // Filling in the password is enough to pay; no button follows.
  await screen.getByLabelText('支付密码').fill('258036')
  await arrive('pages/remy/delivery/upgradation')
  await expect.element(screen.getByText('充值成功')).toBeVisible()
  history.back()
  // The list must show the new state on return: the upgrade button gives way to the note about the
  // review.
  await expect.element(upgrade).not.toBeInTheDocument()
  await expect.element(screen.getByText('有货源审核中').last()).toBeVisible()
})

test('without an outlet there is nothing to pay for', async () => {
  const { screen } = await openApp('pages/remy/hotel/upgradation', { stored: signedIn })
  await expect.element(screen.getByText('还没有充值记录')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '充值' })).not.toBeInTheDocument()
})
