/*
 * Drives the three security pages as a signed-in user: pay password, login password and bound
 * phone number. Each test types into the page, waits for the message and then reads the recorded
 * requests, since a message alone doesn't show which number, password or code went out. The number
 * in the session links them: it is where codes go, and binding another one has to change it.
 */
import { expect, test, vi } from 'vitest'
import { lost, openApp, signedIn } from '../../../test/openApp'
import { currentUser } from '../../shell/session'

test('the sixth digit of a pay password sends a code, which proves it; one timer runs', async () => {
  const { screen, sentTo } = await openApp('pages/user/pay_password/pay_password', { stored: signedIn })
  await expect.element(screen.getByText('为账号138****0001发送验证码')).toBeVisible()
  const cells = screen.getByRole('textbox', { name: '支付密码' })
  // Five digits are one short of a full password, so no code may go out yet.
  await cells.fill('13579')
  expect(sentTo('user.useropen/sendCode')).toEqual([])
  await cells.fill('135790')
  const counting = screen.getByRole('button', { name: /^\d+秒$/ })
  await expect.element(counting).toBeDisabled()
  // Taking a digit away and completing the password again asks for a second code while the first
  // countdown still runs. That makes two requests of type 'apply', but still a single button that
  // counts.
  for (const digits of ['13579', '135791']) await cells.fill(digits)
  await expect.poll(() => sentTo('user.useropen/sendCode').map(({ data }) => data.type)).toEqual(['apply', 'apply'])
  await expect.element(counting).toBeDisabled()
  await screen.getByPlaceholder('请填写验证码').fill('123456')
  await screen.getByRole('button', { name: '提交' }).click()
  await expect.element(screen.getByRole('main', { name: '首页' })).toBeVisible()
  // What is saved is the password as it stands at the end, 135791, not the 135790 that caused the
  // first code.
  expect(sentTo('user.userPayPassword/save')[0]!.data).toMatchObject({ password: '135791', code: '123456' })
})

test('the login password is changed for the own number, the first fault alone being told', async () => {
  const { screen, sentTo } = await openApp('pages/user/user_password', { stored: signedIn })
  const save = screen.getByRole('button', { name: '立即修改' })
  // Two faults at once: the code is missing and five characters are too few. The missing code is
  // told first, the length only once a code is there.
  await screen.getByPlaceholder('请输入密码').fill('12345')
  await save.click()
  await expect.element(screen.getByText('验证码不能为空！')).toBeVisible()
  await screen.getByPlaceholder('请填写验证码').fill('123456')
  await save.click()
  await expect.element(screen.getByText('密码至少6位数！')).toBeVisible()
  await screen.getByPlaceholder('请输入密码').fill('newpass1')
  await save.click()
  await expect.element(screen.getByText('修改成功')).toBeVisible()
  // No number was typed on this page, so the one sent comes from the session.
  const { mobile, password } = sentTo('user.useropen/resetpassword')[0]!.data
  expect([mobile, password]).toEqual(['13800000001', 'newpass1'])
})

test('a phone number that somebody has is refused and stays to be mended, another one is bound', async () => {
  const { screen, sentTo } = await openApp('pages/user/modify-phone/modify-phone', { stored: signedIn })
  const mobile = screen.getByPlaceholder('请输入要绑定的新手机号')
  await mobile.fill('13800000002')
  await screen.getByRole('button', { name: '获取验证码' }).click()
  await expect.element(screen.getByText('该手机号已被绑定')).toBeVisible()
  await mobile.fill('13900000009')
  await screen.getByRole('button', { name: '获取验证码' }).click()
  // Once a code is on its way the number is locked, which keeps the code and the number it was
  // sent to together.
  await expect.element(mobile).toHaveAttribute('readonly')
  // The minute goes by while another app shows the code.
  vi.useFakeTimers({ now: Date.now() + 60_000, toFake: ['Date'] })
  // Only Date is faked and timers tick on as usual. The button is free again at once only if the
  // countdown reckons from the clock; one that counted its ticks would still have most of the
  // minute to go.
  await expect.element(screen.getByRole('button', { name: '获取验证码' })).toBeEnabled()
  vi.useRealTimers()
  for (const [code, message] of [
    ['000000', '验证码错误'],
    ['123456', '绑定成功'],
  ] as const) {
    await screen.getByPlaceholder('请输入验证码').fill(code)
    await screen.getByRole('button', { name: '提交' }).click()
    await expect.element(screen.getByText(message)).toBeVisible()
  }
  // Index 1 is the second attempt, as the one with the wrong code was sent too.
  expect(sentTo('user.userweb/bindMobile')[1]!.data.mobile).toBe('13900000009')
  // Codes for a new password go to it from now on.
  await expect.poll(() => currentUser()?.mobile).toBe('13900000009')
})

test('a number that was bound without an answer counts as bound', async () => {
  const answers = { 'user.userweb/bindMobile': lost }
  const { screen, sentTo } = await openApp('pages/user/modify-phone/modify-phone', { stored: signedIn, answers })
  await screen.getByPlaceholder('请输入要绑定的新手机号').fill('13900000009')
  await screen.getByPlaceholder('请输入验证码').fill('123456')
  await screen.getByRole('button', { name: '提交' }).click()
  await expect.element(screen.getByText('绑定成功')).toBeVisible()
  // The request isn't repeated when its answer is lost; the success message follows from the
  // single one.
  expect(sentTo('user.userweb/bindMobile')).toHaveLength(1)
})
