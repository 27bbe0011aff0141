/*
 * Covers both ways of bringing people in: a link to share that carries the user's code, and an
 * application form confirmed by SMS. The form is tried with a bad number and with a field left
 * empty before it goes through.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openApp, signedIn } from '../../../test/openApp'

test('friends are invited by a link with the code of the user', async () => {
  // The code in the stored session is the one that must end the link.
  const { screen } = await openApp('pages/remy/invitation/index', { stored: { ...signedIn, code: 'ZB1001' } })
  await expect.element(screen.getByText('示例数据').first()).toBeVisible()
  await screen.getByRole('button', { name: '邀请商家' }).click()
  await expect.element(screen.getByText(/\/h5\/#\/\?code=ZB1001$/)).toBeVisible()
  await screen.getByText('取消分享').click()
})

test('people of influence apply with a code that came by SMS', async () => {
  const { screen, sentTo } = await openApp('pages/remy/Invite', { stored: signedIn })
  const send = screen.getByRole('button', { name: '提交' })
  const mobile = screen.getByPlaceholder('请输入手机号码')
  await screen.getByRole('radio', { name: '企业家' }).click()
  // Has eleven digits like a mobile number, but is refused for how it begins.
  await mobile.fill('12800000001')
  await screen.getByRole('button', { name: '获取验证码' }).click()
  await expect.element(screen.getByText('请正确填写手机号码')).toBeVisible()
  await mobile.fill('13800000001')
  await screen.getByRole('button', { name: '获取验证码' }).click()
  await expect.element(screen.getByRole('button', { name: '验证码已发送' })).toBeVisible()
  await screen.getByPlaceholder('请输入验证码').fill('123456')
  await screen.getByPlaceholder('请输入所在城市').fill('杭州')
  // The reason is still empty, so this press must bring the complaint.
  await send.click()
  await expect.element(screen.getByText('请完善信息')).toBeVisible()
  await screen.getByPlaceholder('请输入申请理由').fill('经营连锁餐饮')
  await send.click()
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/remy/remy')
  // The choice of 企业家 is sent as cate_id 3, not by its name.
  expect(sentTo('supper.supper/add').at(-1)!.data).toMatchObject({ cate_id: '3', city: '杭州', mobile: '13800000001' })
})
