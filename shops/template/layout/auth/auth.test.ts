/*
 * Tests the login popup and what hangs on being signed in: the checks of its forms, pages for
 * members, the change from one member to another, and the trip to WeChat and back. The helpers
 * open a form through the modal store and act inside the dialog as a user would. Platform and
 * address are shared by the tests, which overwrite them, so both are put back after each one.
 */
import { afterEach, expect, test } from 'vitest'
import { currentPage, pressBack } from '../../../../host/stack'
import { atRest } from '../../../../test/atRest'
import { openShop, signedInAtShops } from '../../../../test/openShop'
import { lost } from '../../../../test/phone'
import { $api } from '../../core/api'
import { $platform, type Container } from '../../core/platform'
import { useProvider } from '../../core/providers'
import { go } from '../../core/router'
import { useModalStore, type AuthForm } from '../../core/stores/modal'
import { useUserStore } from '../../core/stores/user'

/**
 * Read once before a test runs, since afterEach needs the values from before they were
 * overwritten.
 */
const { name, os } = $platform
const { search } = location
/** The document stands at an address with this query from now on. */
async function openedWith(query: string) {
  await atRest()
  // Changes the address without loading the document again, and passes the history state and the
  // hash on so that only the query differs.
  history.replaceState(history.state, '', location.pathname + query + location.hash)
}
afterEach(() => {
  Object.assign($platform, { name, os })
  return openedWith(search)
})

type Screen = Awaited<ReturnType<typeof openShop>>['screen']

/** Opens a form and fills in the fields that ask for these things. */
async function fill(screen: Screen, form: AuthForm, typed: Record<string, string>) {
  // Calling this for a form that is already open changes just the fields named in typed; the
  // others keep their text.
  useModalStore().showAuthModal(form)
  for (const [name, text] of Object.entries(typed)) {
    await screen.getByRole('dialog').getByPlaceholder(`输入${name}`).fill(text)
  }
}
/**
 * Without exact, 登录 would also match buttons such as 微信登录.
 */
const press = (screen: Screen, name: string) => screen.getByRole('dialog').getByRole('button', { name, exact: true }).click()
const agree = (screen: Screen) => screen.getByRole('checkbox', { name: '我已阅读并遵守' }).click()

// Each row breaks one rule: a missing number, one of 10 digits, no consent, a code of 3 digits,
// passwords that differ, a new password equal to the old, a name that starts with a digit.
test.each<[AuthForm, Record<string, string>, string, string]>([
  ['smsLogin', { 手机号: '', 验证码: '1234' }, '登录', '请输入手机号'],
  ['smsLogin', { 手机号: '1380000000', 验证码: '1234' }, '登录', '请输入正确的手机号'],
  ['smsLogin', { 手机号: '13800000001', 验证码: '1234' }, '登录', '请勾选同意'],
  ['smsRegister', { 手机号: '13900000001', 验证码: '123', 密码: 'zubo1234' }, '注册', '请输入4位验证码'],
  ['changePassword', { 旧密码: 'zubo1234', 新密码: 'zubo5678', 您的新密码: 'zubo567' }, '确认', '两次输入的密码不一致'],
  ['changePassword', { 旧密码: 'zubo1234', 新密码: 'zubo1234', 您的新密码: 'zubo1234' }, '确认', '新密码不能与旧密码相同'],
  ['changeUsername', { 用户名: '1xiaoman' }, '保存', '请以字母开头，用4至20位字母、数字或下划线'],
])('%s with %o is kept back', async (form, typed, action, message) => {
  const { screen, sentTo } = await openShop('shop', 'pages/index/user')
  await fill(screen, form, typed)
  await press(screen, action)
  await expect.element(screen.getByText(message)).toBeVisible()
  // The message alone isn't enough: nothing may have reached the back end either. The forms bear
  // the names of the calls they send, so the form gives the name to look for.
  expect(sentTo(`user.${form}`)).toEqual([])
})

test('who comes by a shared link registers once and signs in with the password from then on', async () => {
  // The phone's clock was ahead when it asked for its last code.
  const lastTimer = { smsRegister: Date.now() + 3_600_000 }
  // The stored time lies an hour ahead. Taken as it is, it would block the code for over an hour,
  // so the test expects the button to work.
  const { screen, sentTo } = await openShop('shop', 'pages/index/index?spm=15.1.0.1.1', {
    stored: { 'shopToken.modal-store': { lastTimer } },
  })
  const account = { 手机号: '13900000001', 验证码: '1234', 密码: 'tea-2026' }
  await fill(screen, 'smsRegister', { 手机号: account.手机号 })
  await press(screen, '获取验证码')
  await expect.element(screen.getByRole('button', { name: /\d秒/ })).toBeDisabled()
  // The countdown starts in the fifties, so it is counted from this request and not from the
  // stored time.
  await expect.element(screen.getByRole('button', { name: /5\d秒/ })).toBeVisible()
  expect(sentTo('app.sendSms')[0]!.data).toEqual({ event: 'smsRegister', mobile: account.手机号 })

  await fill(screen, 'smsRegister', account)
  await agree(screen)
  await press(screen, '注册')
  const user = useUserStore()
  await expect.poll(() => user.userInfo.mobile).toBe(account.手机号)
  // The first part of spm, 15, is the id of the one who shared, and it has to last from the
  // landing until the registration.
  expect(sentTo('user.smsRegister')[0]!.data.shareInfo).toMatchObject({ shareId: '15' })
  expect(useModalStore().auth).toBe('')

  await user.logout()
  await fill(screen, 'accountLogin', { 账号: account.手机号, 密码: 'wrong-one' })
  await press(screen, '登录')
  await expect.element(screen.getByText('账号或密码错误')).toBeVisible()
  // The account typed before the refusal is still in the form, so the password alone is filled in
  // anew.
  await fill(screen, 'accountLogin', { 密码: account.密码 })
  await press(screen, '登录')
  await expect.poll(() => user.userInfo.mobile).toBe(account.手机号)
})

async function signIn(screen: Screen, mobile = '13800000001') {
  await fill(screen, 'smsLogin', { 手机号: mobile, 验证码: '1234' })
  await agree(screen)
  await press(screen, '登录')
}

test('a page for members asks for the login, and opens after it', async () => {
  const { screen } = await openShop('shop', 'pages/index/user')
  go('/pages/order/list')
  await expect.element(screen.getByRole('dialog', { name: '短信登录' })).toBeVisible()
  // The page in view stays where it was; go opens nothing until there is a login.
  expect(currentPage.value!.entry.path).toBe('pages/index/user')
  await signIn(screen)
  await expect.element(screen.getByRole('dialog')).not.toBeInTheDocument()
  // The login closes the popup but doesn't go on to the page by itself here, so the test asks for
  // it again.
  go('/pages/order/list')
  expect(currentPage.value!.entry.path).toBe('pages/order/list')

  // Opened by its address it is there already, without its data.
  const { sentTo } = await openShop('shop', 'pages/order/list?type=3')
  await expect.element(screen.getByRole('dialog', { name: '短信登录' })).toBeVisible()
  await signIn(screen)
  // The request that counts is the one with the new token; the address with its type=3 must be the
  // same after the login.
  await expect.poll(() => sentTo('order.list').at(-1)?.headers.get('authorization')).toBe('shop-1001')
  expect(currentPage.value!.address).toBe('/pages/order/list?type=3')
})

test('after a login that ended, the next member finds nothing of the one before', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/order/list', { stored: signedInAtShops })
  await expect.element(screen.getByText('陈皮白茶饼')).toBeVisible()
  await useUserStore().logout(true)
  await signIn(screen, '13800000003')
  await expect.element(screen.getByText('暂无订单')).toBeVisible()
  // The phone number ending in 3 belongs to token shop-1003, so the list in view was asked for in
  // the new member's name.
  expect(sentTo('order.list').at(-1)?.headers.get('authorization')).toBe('shop-1003')
})

test('a login that ends on the way leaves what the same member was doing, and nothing to another', async () => {
  // While this is false, user.profile is answered with lost, so the shop can't find out whose
  // token it has.
  let isKnown = true
  const { screen, sentTo } = await openShop('shop', 'pages/order/list', {
    stored: { ...signedInAtShops, searchHistory: ['茶'] },
    answers: {
      'user.profile': () => (isKnown ? undefined : lost),
      'file/api/upload': () => new Response('', { status: 401 }),
    },
  })
  await expect.element(screen.getByText('陈皮白茶饼')).toBeVisible()
  go('/pages/public/feedback')
  const words = screen.getByPlaceholder(/请描述您遇到的问题/)
  await words.fill('页面打不开')
  // The picture that didn't go keeps the feedback back, not the login.
  await screen.getByLabelText('上传图片').upload(new File(['x'], 'page.png', { type: 'image/png' }))
  // The refused upload ended the login with 401, and the same member comes back.
  await signIn(screen)
  const user = useUserStore()
  await expect.poll(() => user.userInfo.mobile).toBe('13800000001')
  // The same member finds the words and the search history as they were.
  await expect.element(words).toHaveValue('页面打不开')
  expect(localStorage.getItem('shopToken.searchHistory')).toBe('["茶"]')
  await user.logout(true)
  isKnown = false
  user.setToken('shop-1002')
  // The token is new but its profile can't be read, so the request is held back and gives false
  // rather than go out for an unknown member.
  expect(await $api.user.address.create({ consignee: '周野' })).toBe(false)
  expect(sentTo('user.address.create')).toEqual([])
  isKnown = true
  // Now the profile tells that this is another member. What was begun before that is still not
  // sent, and the words and the history of the first member are gone.
  expect(await $api.user.address.create({ consignee: '周野' })).toBe(false)
  expect(sentTo('user.address.create')).toEqual([])
  await expect.element(words).toHaveValue('')
  expect(localStorage.getItem('shopToken.searchHistory')).toBeNull()
  expect(currentPage.value!.entry.path).toBe('pages/public/feedback')
  // Closing the feedback page shows the order list below it, so the change of member leaves the
  // pages themselves open.
  currentPage.value!.close()
  expect(currentPage.value!.entry.path).toBe('pages/order/list')
})

// A stored token that is no longer good must end up at the same login as no token at all.
test.each([{}, { shopToken: 'of-last-year' }])('a link to an order leads there after the login, with %o before', async stored => {
  const { screen } = await openShop('shop', 'pages/order/detail?id=1', { stored })
  await expect.element(screen.getByRole('dialog', { name: '短信登录' })).toBeVisible()
  await signIn(screen)
  await expect.element(screen.getByText('订单编号')).toBeVisible()
})

test('who signs in again keeps what they have typed when something else is turned away', async () => {
  const { screen } = await openShop('shop', 'pages/index/user')
  await fill(screen, 'resetPassword', { 手机号: '13900000002' })
  // Nobody is signed in, so this call is turned away, and that must not swap the open form for a
  // fresh login form.
  await $api.user.account.info({ type: 'wechat' })
  await expect.element(screen.getByRole('dialog').getByPlaceholder('输入手机号')).toHaveValue('13900000002')
})

test('what a member changes shows at once', async () => {
  const { screen } = await openShop('shop', 'pages/index/user', { stored: signedInAtShops })
  const user = useUserStore()
  // Waits until the profile has been read, so that the form opens for a member whose mobile is
  // known to be verified.
  await expect.poll(() => user.userInfo.verification?.mobile).toBe(true)
  await fill(screen, 'changeMobile', { 手机号: '13900000002', 验证码: '1234' })
  await expect.element(screen.getByRole('heading', { name: '更换手机号' })).toBeVisible()
  await press(screen, '确认')
  // The new number shows up in the store without the test reloading anything.
  await expect.poll(() => user.userInfo.mobile).toBe('13900000002')

  await fill(screen, 'changePassword', { 旧密码: 'zubo1234' })
  await press(screen, '忘记密码')
  await fill(screen, 'resetPassword', { 手机号: '13900000002', 验证码: '1234', 密码: 'zubo5678' })
  // For someone already signed in there is no way back to the login, so this button has to be
  // absent from the form.
  await expect.element(screen.getByRole('button', { name: '返回登录' })).not.toBeInTheDocument()
  await press(screen, '确认')
  await expect.poll(() => useModalStore().auth).toBe('')
  // Resetting the password from within closes the popup and keeps the member signed in.
  expect(user.isLogin).toBe(true)
})

test('the popup stays as it is until what it sent is answered', async () => {
  // Does nothing until late is called, which puts in its place the function that answers the
  // waiting request.
  let answer = () => {}
  const late = () => new Promise<object>(resolve => (answer = () => resolve({ error: 0, msg: '', data: {} })))
  $platform.name = 'WechatOfficialAccount'
  const { screen, sentTo } = await openShop('shop', 'pages/index/user', {
    stored: signedInAtShops,
    answers: { 'user.changeUsername': late, 'third.wechat.oauthLogin': late },
  })
  const modal = useModalStore()
  async function staysOpen(form: AuthForm) {
    // Tries both ways out, a click beside the popup and the back button, and neither may close it
    // while the request is open.
    document.querySelector<HTMLElement>('.van-overlay')!.click()
    pressBack()
    expect(modal.auth).toBe(form)
    await expect.element(screen.getByRole('dialog')).toHaveAttribute('inert')
    answer()
  }
  await fill(screen, 'changeUsername', { 用户名: 'xiaoman2027' })
  await press(screen, '保存')
  // The request has to be on its way before staysOpen runs, or there would be no answer to hold
  // back.
  await expect.poll(() => sentTo('user.changeUsername')).toHaveLength(1)
  await staysOpen('changeUsername')
  await expect.poll(() => modal.auth).toBe('')

  await signInByWeChat(screen)
  await expect.poll(() => sentTo('third.wechat.oauthLogin')).toHaveLength(1)
  // The popup opened without a named form, and smsLogin is the one it starts with.
  await staysOpen('smsLogin')
})

// The ways are compared in order. A plain browser offers none, and Apple is added in the app on
// iOS only.
test.each<[Container, 'ios' | 'android', string[]]>([
  ['H5', 'ios', []],
  ['WechatOfficialAccount', 'ios', ['微信登录']],
  ['App', 'android', ['微信登录']],
  ['App', 'ios', ['微信登录', 'Apple 登录']],
])('%s on %s offers its own logins', async (name, os, ways) => {
  // Set before the shop opens, so that the popup is drawn for this platform from the start.
  Object.assign($platform, { name, os })
  const { screen } = await openShop('shop', 'pages/index/user')
  useModalStore().showAuthModal()
  await expect.element(screen.getByRole('dialog')).toBeVisible()
  const shown = screen.getByRole('navigation', { name: '其他方式登录' }).getByRole('button').elements()
  expect(shown.map(way => way.getAttribute('aria-label'))).toEqual(ways)
})

async function signInByWeChat(screen: Screen) {
  useModalStore().showAuthModal()
  await agree(screen)
  await press(screen, '微信登录')
}

/** Goes to WeChat's page from a page of the shop. Gives the query of the address that leads back. */
async function leaveForWeChat(path: string, leave: (screen: Screen) => unknown = signInByWeChat) {
  // Stays in force after this function returns, so the shop opened next by the same test also runs
  // as inside WeChat.
  $platform.name = 'WechatOfficialAccount'
  let back = ''
  const { screen } = await openShop('shop', path, {
    answers: {
      'third.wechat.oauthLogin'({ data }) {
        // The payload is JSON in URI encoding, and its page is the address to return to. Its query
        // is what the test later puts into the address bar to play the return.
        back = new URL(JSON.parse(decodeURIComponent(data.payload!)).page).search
        // The login address given is the one the document already stands at, so the test is not
        // led away to WeChat.
        return { error: 0, msg: '', data: { login_url: location.href } }
      },
    },
  })
  await leave(screen)
  // One entry in sessionStorage shows that the trip has been noted, which has to happen before the
  // return is played.
  await expect.poll(() => sessionStorage.length).toBe(1)
  useModalStore().closeAuthModal()
  return back
}

test('WeChat signs in on a page of its own and leads back, once', async () => {
  const back = await leaveForWeChat('pages/goods/index?id=101')
  // The query must be in place before the shop opens at the login page, because that is where the
  // return is recognised.
  await openedWith(back)
  await openShop('shop', 'pages/index/login?login_code=wechat-bound')
  await expect.poll(() => useUserStore().userInfo.nickname).toBe('周野')
  await expect.poll(() => currentPage.value!.address).toBe('/pages/goods/index?id=101')
  // The same return address with another code comes second. The trip is used up, so the shop goes
  // to the home page and sends no login.
  const { sentTo } = await openShop('shop', 'pages/index/login?login_code=wechat-new')
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/index/index')
  expect(sentTo('third.wechat.login')).toEqual([])
})

test('who binds their WeChat comes back with a code for that', async () => {
  // Here the trip begins with bind instead of the popup, and a bind_code is what it waits for on
  // return.
  await openedWith(await leaveForWeChat('pages/index/user', () => void useProvider().bind()))
  const { sentTo } = await openShop('shop', 'pages/index/login?bind_code=wechat-new', { stored: signedInAtShops })
  await expect.poll(() => sentTo('third.wechat.bind')).toHaveLength(1)
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/index/user')
})

test.each(['login', 'bind'])('who is at WeChat’s page isn’t tied to a sender’s account by a link with a %s_code', async event => {
  await leaveForWeChat('pages/index/user')
  // The query from before the tests, an empty trip and the word undefined are none of them the
  // trip that was begun, so the code is left unused and the home page opens.
  for (const query of [search, '?trip=', '?trip=undefined']) {
    await openedWith(query)
    const { sentTo } = await openShop('shop', `pages/index/login?${event}_code=wechat-bound`, { stored: signedInAtShops })
    await expect.poll(() => currentPage.value!.entry.path).toBe('pages/index/index')
    expect(sentTo(`third.wechat.${event}`)).toEqual([])
  }
})
