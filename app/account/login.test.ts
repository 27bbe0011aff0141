/*
 * Walks through the login page as a user would, by code and by password, against the simulated
 * back end. The form checks the number before a code is sent and wants consent before it signs in.
 * A success is told by the kept token and the home tab, a refusal by the message and the untouched
 * form.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../host/stack'
import { openApp } from '../../test/openApp'
import { kept } from '../shell/session'

test('a user signs in with a code and lands on the home tab', async () => {
  const { screen, sentTo } = await openApp('pages/login/openlogin')
  await screen.getByPlaceholder('请填写手机号').fill('12800000001')
  await screen.getByRole('button', { name: '获取验证码' }).click()
  // 12800000001 has eleven digits too, yet is turned down on the page itself: no code is requested
  // for it.
  await expect.element(screen.getByText('手机有误,请重填！')).toBeVisible()
  expect(sentTo('user.useropen/sendCode')).toEqual([])

  await screen.getByPlaceholder('请填写手机号').fill('13800000001')
  await screen.getByRole('button', { name: '获取验证码' }).click()
  await expect.element(screen.getByRole('button', { name: '60秒' })).toBeDisabled()
  await screen.getByPlaceholder('请填写验证码').fill('123456')

  // The first press only brings up the question of consent. Agreeing sends nothing either; it
  // takes the second press to sign in.
  await screen.getByRole('button', { name: '登录', exact: true }).click()
  await screen.getByRole('button', { name: '同意', exact: true }).click()
  expect(sentTo('user.useropen/smslogin')).toEqual([])
  await screen.getByRole('button', { name: '登录', exact: true }).click()
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/reindex/reindex')
  expect(kept.text('token')).toBe('token-13800000001')
  await expect.element(screen.getByRole('button', { name: /消息/ })).toHaveTextContent('2')
})

test('a refused login keeps what was typed and stores nothing', async () => {
  const { screen } = await openApp('pages/login/openlogin')
  // Ticked beforehand, so that no question of consent comes between the press and the refusal.
  await screen.getByRole('checkbox').click()
  await screen.getByRole('button', { name: '使用密码登录' }).click()
  await screen.getByPlaceholder('请填写手机号').fill('13800000001')
  await screen.getByPlaceholder('请输入密码').fill('x')
  await screen.getByRole('button', { name: '登录', exact: true }).click()
  await expect.element(screen.getByText('手机号或密码错误')).toBeVisible()
  await expect.element(screen.getByPlaceholder('请输入密码')).toHaveValue('x')
  expect(kept.text('token')).toBe('')
})
