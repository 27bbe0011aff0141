/*
 * Runs the ways of signing in through the real pages, with the phone and the back end simulated:
 * code, password, registration, WeChat, Douyin, one tap, profile and visitor. The tests press what
 * a user presses, then look at the page that opens, the requests that were sent and what the
 * session keeps. Several start with a former user's data in place, because a login must replace
 * that user entirely. The last test leaves the pages aside and talks to the simulated back end
 * directly.
 */
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { open } from '../../../host/navigate'
import { sim } from '../../../host/signIn'
import { currentPage } from '../../../host/stack'
import { openApp, signedIn, type Start } from '../../../test/openApp'
import { useCloudAccount } from '../../shell/cloud/account'
import { useConversations } from '../../shell/messaging/conversations'
import { useMessaging } from '../../shell/messaging/store'
import { currentUser, kept } from '../../shell/session'

const LOGIN = 'pages/login/openlogin'
const HOME = 'pages/reindex/reindex'
const path = () => currentPage.value!.entry.path

// The simulated phone is shared by the tests of this file. A number left in it would offer the
// one-tap login to the next test.
afterEach(() => void (sim.number = ''))

/**
 * Opens a login page and hands out short forms for what the tests do on it. Names match exactly,
 * because 登录 is also part of 微信登录 and 使用密码登录.
 */
async function openLogin(start: Start = {}, at = LOGIN) {
  const { screen, sentTo } = await openApp(at, start)
  const press = (name: string) => screen.getByRole('button', { name, exact: true }).click()
  const fill = (placeholder: string, text: string) => screen.getByPlaceholder(placeholder).fill(text)
  const sees = (text: string) => expect.element(screen.getByText(text, { exact: true })).toBeVisible()
  const agree = () => screen.getByRole('checkbox').click()
  return { screen, sentTo, press, fill, sees, agree }
}

test('a user signs in with a code and is known everywhere', async () => {
  const { screen, sentTo, press, fill, sees } = await openLogin()
  await fill('请填写手机号', '12800000001')
  await press('获取验证码')
  await sees('手机有误,请重填！')
  expect(sentTo('user.useropen/sendCode')).toEqual([])

  await fill('请填写手机号', '13800000001')
  await press('获取验证码')
  // Any number of seconds will do, as the countdown may have moved on before this looks.
  await expect.element(screen.getByRole('button', { name: /^\d+秒$/ })).toBeDisabled()
  await fill('请填写验证码', '123456')

  await press('登录')
  await press('同意')
  expect(sentTo('user.useropen/smslogin')).toEqual([])
  await press('登录')
  await expect.poll(path).toBe(HOME)
  // Nobody referred this user, so the field has to be absent rather than sent empty.
  expect(sentTo('user.useropen/smslogin')[0]!.data).not.toHaveProperty('referee_id')
  expect(kept.text('token')).toBe('token-13800000001')
  await expect.element(screen.getByRole('button', { name: /消息/ })).toHaveTextContent('2')
})

// Without an answer of its own the first row gets the back end's usual refusal of a wrong
// password. The second shows the message that came with the refusal. In the third that message is
// empty, and the text has to be found by the code -2 instead.
test.each([
  ['手机号或密码错误', undefined],
  ['该账号已停用', { code: -1, msg: '该账号已停用' }],
  ['账号已被删除，请联系管理员！', { code: -2, msg: '' }],
])('a refused login says "%s", keeps what was typed and stores nothing', async (why, answer) => {
  const { screen, press, fill, sees, agree } = await openLogin({ answers: { 'user.useropen/phonelogin': answer } })
  await agree()
  await press('使用密码登录')
  await fill('请填写手机号', '13800000001')
  await fill('请输入密码', 'x')
  await press('登录')
  await sees(why)
  await expect.element(screen.getByPlaceholder('请输入密码')).toHaveValue('x')
  expect(kept.text('token')).toBe('')
})

test('a forgotten password is replaced and the new one signs in', async () => {
  // A merchant, so that the login at the end has to open the merchant home and not the
  // influencers' one.
  const { screen, press, fill, sees, agree } = await openLogin({ stored: { identity: '商家' } })
  await agree()
  await press('使用密码登录')
  await press('忘记密码?')
  await fill('请填写手机号', '13800000001')
  await press('获取验证码')
  // The number is locked once a code went out to it.
  await expect.element(screen.getByPlaceholder('请填写手机号')).toBeDisabled()

  // Each press meets the next check: first the missing code, then a password of 5 characters where
  // 6 are needed, then a confirmation that is still empty.
  await press('重置密码')
  await sees('验证码不能为空！')
  await fill('请填写验证码', '123456')
  await fill('请输入密码', '12345')
  await press('重置密码')
  await sees('密码至少6位数！')
  await fill('请输入密码', 'new-2027')
  await press('重置密码')
  await sees('两次密码输入不一致！')
  await fill('请确认密码', 'new-2027')
  await press('重置密码')
  await sees('重置成功')

  // The login form takes the number over from the reset.
  await expect.element(screen.getByPlaceholder('请填写手机号')).toHaveValue('13800000001')
  await press('使用验证码登录')
  // The countdown of the reset does not hold up a code for signing in.
  await expect.element(screen.getByRole('button', { name: '获取验证码' })).toBeEnabled()
  await press('使用密码登录')
  await fill('请输入密码', 'new-2027')
  await press('登录')
  await expect.poll(path).toBe('pages/pages/index/index')
})

test('a new user registers on the web page, and is who signs in there in place of a former one', async () => {
  // The former user's data is kept but no token, so nobody is signed in while the old name and id
  // still lie there.
  const stored = { identity: '达人', curUserInfo: signedIn.curUserInfo, user_id: signedIn.user_id }
  const { press, fill, sees, agree, sentTo } = await openLogin({ stored }, 'pages/login/weblogin')
  await press('立即注册')
  await press('注册')
  await sees('请同意并勾选协议内容')
  await agree()
  await fill('请填写手机号', '13911112222')
  await press('获取验证码')
  await fill('请输入密码', 'zubo2027')
  await fill('请确认密码', 'zubo2027')
  await fill('请填写验证码', '123456')
  await press('注册')
  await sees('注册成功')
  expect(sentTo('user.useropen/sendCode')[0]!.data.type).toBe('register')
  // Without an inviter the field is still sent, as 0.
  expect(sentTo('user.useropen/register')[0]!.data).toMatchObject({ invitation_id: '0', reg_source: 'h5' })

  await press('使用密码登录')
  await fill('请输入密码', 'zubo2027')
  await press('登录')
  await expect.poll(path).toBe(HOME)
  expect(kept.text('token')).toBe('token-13911112222')
  // The kept user must be the new one, not the former one whose data was there at the start.
  expect(currentUser()?.mobile).toBe('13911112222')
})

// Rows without ends and token are the failures: they stay on the login page and keep no token. In
// the last row permission is given, but in reply to another request, and it must count for
// nothing.
test.each([
  { by: '微信登录', outcome: '允许，微信已绑定手机号', says: '首页', ends: HOME, token: 'token-13800000002' },
  { by: '微信登录', outcome: '拒绝', says: '您已取消微信授权' },
  { by: '微信登录', outcome: '未安装微信', says: '未安装微信' },
  { by: '抖音登录', outcome: '允许', says: '抖音授权成功', ends: HOME, token: 'token-13800000003' },
  { by: '抖音登录', outcome: '允许，但回应的不是这次请求', says: '授权已失效，请重试' },
])('$by: $outcome', async ({ by, outcome, says, ends = LOGIN, token = '' }) => {
  const { press, sees, agree, sentTo } = await openLogin()
  // Nobody is led out of the app before they have agreed.
  await press(by)
  await press('不同意')
  await agree()
  await press(by)
  await press(outcome)
  await sees(says)
  await expect.poll(path).toBe(ends)
  expect(kept.text('token')).toBe(token)
  // Both routes are counted together: a success takes exactly one login request, and a failure
  // must not reach the back end at all.
  expect([...sentTo('user.useropen/login'), ...sentTo('user.UserDouyin/dyLogin')]).toHaveLength(token ? 1 : 0)
})

test('who comes by WeChat without a number binds one, and is the user whom it belongs to', async () => {
  const { screen, press, fill, sees, agree, sentTo } = await openLogin()
  await agree()
  await press('微信登录')
  await press('允许，微信未绑定手机号')
  await expect.poll(path).toBe('pages/login/wxLoginBindMobile')
  // The token of the account that WeChat opened, which has no number yet.
  const first = kept.text('token')

  await press('获取验证码')
  await sees('请输入正确的手机号')
  await expect.element(screen.getByRole('button', { name: '确定' })).toBeDisabled()
  await fill('请填写手机号', '13800000003')
  await press('获取验证码')
  await sees('验证码已发送')
  // Here the button can still be pressed during the countdown. It answers with a hint and sends no
  // second code.
  await screen.getByRole('button', { name: /^\d+秒$/ }).click()
  await sees('倒计时结束后再发送')
  expect(sentTo('user.useropen/sendCode')).toHaveLength(1)

  await fill('请先获取验证码', '12345')
  await press('确定')
  await sees('验证码长度为6位')
  await fill('请先获取验证码', '123456')
  await press('确定')
  await expect.poll(path).toBe(HOME)
  // The binding goes out under the first token, while the session afterwards belongs to the owner
  // of the number.
  expect(sentTo('user.useropen/blindMobile')[0]!.data).toMatchObject({ token: first })
  expect(currentUser()).toMatchObject({ token: kept.text('token'), mobile: '13800000003' })
  // Signing in to the cloud is not waited for by openSession, hence the polling. The last save is
  // the one that counts, since the first login may have made its own.
  await expect.poll(() => sentTo('cloud/account/save').at(-1)?.data).toEqual({ mobile: '13800000003' })
  expect(useCloudAccount().record.uid).toBe('cloud-1003')
})

test("one tap signs in with the phone's own number and leaves the former user's chats, shops and address", async () => {
  sim.number = '13800000003'
  const { screen, press, sees, sentTo } = await openLogin({ stored: { ...signedIn, identity: '商家', cookieTime: Date.now() } })
  // Reads the list afresh at each call, so that it serves both before and after the change of
  // user.
  const chats = () => useConversations().allConversation.map(({ conversationID }) => conversationID)
  // With who signs in next, whose own chats may come at once.
  await expect.poll(chats).toContain('C2C13800000003')
  // From here on the former user leaves things behind in several places, which the login of
  // another user has to clear.
  localStorage.setItem('shopToken', 'x')
  kept.set('code', 'M7K2')
  kept.set('address', { address_id: 1 })
  kept.set('legal_person_image', { positive: '/uploads/7', back: '/uploads/8' })
  // Pressed before the box is ticked, this only shows the hint about the terms.
  await press('本机号码一键登录')
  await sees('请同意服务条款')
  await screen.getByRole('checkbox', { name: /并使用本机号码登录/ }).click()
  await press('本机号码一键登录')
  // The stored identity is 商家, but the one-tap way names the influencers' home outright.
  await expect.poll(path).toBe(HOME)
  // autoLogin passes the number 10002; it reads as text here because that is how the request
  // carries it.
  expect(sentTo('user.useropen/noPasswordLogin')[0]!.data).toMatchObject({ mobile: sim.number, appid: '10002' })
  expect(kept.text('token')).toBe('token-13800000003')
  // One tap does not sign in to the cloud account, so no new token takes the place of the old one.
  expect(kept.text('cloud_token')).toBe('')
  expect(localStorage.getItem('shopToken')).toBeNull()
  expect(kept.text('code')).toBe('')
  expect(kept.text('address')).toBe('')
  expect(kept.text('legal_person_image')).toBe('')
  // The merchant pages sign in anew.
  expect(kept.text('cookieTime')).toBe('')
  expect(chats()).not.toContain('C2C13800000003')
})

test('a number that the cloud refuses leads back to the other ways', async () => {
  sim.number = '13800000003'
  const { screen, press, sees } = await openLogin({ answers: { 'cloud/use_strict': { code: 0 } } })
  await screen.getByRole('checkbox', { name: /并使用本机号码登录/ }).click()
  await press('本机号码一键登录')
  await sees('获取手机号失败')
  // The offer is withdrawn after the failure, which leaves the form beneath it to use.
  await expect.element(screen.getByText('本机号码一键登录')).not.toBeInTheDocument()
  expect(path()).toBe(LOGIN)
})

test('signing in by the profile returns to the page that asked for it, drawn anew for another user', async () => {
  const { press } = await openLogin({ stored: signedIn }, 'pages/set/set')
  const former = currentPage.value!
  open('pages/login/login')
  await press('授权登录')
  await press('允许')
  await expect.poll(path).toBe('pages/set/set')
  // The path is the same but the page is a new one: openSession renews the open pages when the
  // user id differs from the former.
  expect(currentPage.value!.id).not.toBe(former.id)
  expect(kept.text('token')).toBe('token-13800000002')
})

test('where neither a profile nor WeChat can be had the phone number signs in', async () => {
  // A copy of the phone's settings, put back when the test ends however it ends, since later tests
  // use the same object.
  const phone = { ...sim }
  onTestFinished(() => void Object.assign(sim, phone))
  Object.assign(sim, { code: '', apps: false })
  const { screen, press } = await openLogin({}, 'pages/login/login')
  await press('手机号登录')
  await expect.poll(path).toBe(LOGIN)
  await expect.element(screen.getByRole('button', { name: '登录', exact: true })).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '微信登录' })).not.toBeInTheDocument()
  await expect.element(screen.getByRole('button', { name: '授权登录' })).not.toBeInTheDocument()
})

test('during the review of an iPhone app visitors come in, and nothing else offers itself', async () => {
  // The phone could offer its number, so its absence below is owed to the review alone.
  sim.number = '13800000003'
  const { screen, press } = await openLogin({
    phone: 'iPhone',
    answers: { 'settings/checkIosUpdate': { code: 1 } },
  })
  await expect.element(screen.getByRole('button', { name: '登录', exact: true })).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '微信登录' })).not.toBeInTheDocument()
  await expect.element(screen.getByText('本机号码一键登录')).not.toBeInTheDocument()
  await press('游客登录')
  await expect.poll(path).toBe(HOME)
  expect(currentUser()?.nickName).toBe('游客')
  // A visitor gets the chats as well; signing in to them runs on after the home tab has opened.
  await expect.poll(() => useMessaging().state).toBe('ready')
})

test('fifteen quick taps on the title switch the debugger', async () => {
  const { screen, sees } = await openLogin()
  await sees('手机号登录')
  const title = screen.getByRole('heading', { name: '手机号登录' }).element() as HTMLElement
  // Clicks the element directly, so the taps follow each other without a wait between them.
  const tap = (times: number) => Array.from({ length: times }, () => title.click())
  // Only now, because the waiting above needs real time.
  vi.useFakeTimers()
  // Fourteen taps are one short. After 2001 ms the pause of 2000 is over and the count is back at
  // 0, so the next tap counts as 1 and the fourteen after it make 15.
  tap(14)
  vi.advanceTimersByTime(2001)
  tap(1)
  expect(kept.value('isDebug')).toBeUndefined()
  tap(14)
  expect(kept.value('isDebug')).toBe(true)
  tap(15)
  expect(kept.value('isDebug')).toBe(false)
  vi.useRealTimers()
})

// Both rows set a number free: one ends the account, the other moves it to a different number.
test.each([
  ['deleted their account', 'user.user/logoff', {}],
  ['took another number', 'user.useropen/checkCode', { mobile: '13900000008', code: '123456' }],
])('a number whose owner %s begins anew for who signs up with it', async (_, route, data) => {
  await openApp()
  const call = async (route: string, data = {}) =>
    (await fetch(`/api/${route}`, { method: 'POST', body: new URLSearchParams(data) })).json()
  const signUp = () => call('user.useropen/smslogin', { mobile: '13900000007', code: '123456' })
  const shopLogin = async (token: string) =>
    (await (await fetch(`/api/user.useropen/getOmtpUserInfo?token=${token}`)).json()).data.Authorization
  const { token, user_id } = (await signUp()).data
  const atShop = await shopLogin(token)
  // Renamed, so that a leftover of the former owner would show in the name.
  await call('user.user/updateInfo', { token, nickName: '从前的我' })
  expect(await call(route, { token, ...data })).toMatchObject({ code: 1 })

  const next = (await signUp()).data
  // A fresh account has the next id and a name made from the last four digits: 13900000007 gives
  // 用户0007.
  expect(next).toMatchObject({ user_id: user_id + 1, nickName: '用户0007' })
  expect(await call('user.user/updateInfo', { token: next.token, gender: '1' })).toMatchObject({ code: 1 })
  // Who names no new number keeps theirs.
  await call('user.useropen/checkCode', { token: next.token, code: '123456' })
  expect((await signUp()).data).toEqual(next)
  expect(next.token).not.toBe(token)
  // The shop must know the new owner as somebody else too.
  expect(await shopLogin(next.token)).not.toBe(atShop)
})
