/*
 * A merchant's own data is tested here in the browser: the shop form with its pickers, the change
 * between merchant and influencer, the log-out, the personal centre and the deletion of the
 * account. Pages are opened with openApp or open, and some back-end routes get answers set by the
 * test. Where answers come from an array, shift uses up one per request, so the order of the steps
 * decides which reply a step meets. What remains in the browser is read through kept, localStorage
 * and document.cookie.
 */
import { promiseTimeout } from '@vueuse/core'
import { expect, test } from 'vitest'
import { delays, pass } from '../../../backend/world/clock'
import { open } from '../../../host/navigate'
import { back } from '../../../host/stack'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'
import { kept } from '../../shell/session'

const stored = { ...signedIn, identity: '商家' }

test('the category, the region and the hours of a shop are picked on pages of their own and saved with it', async () => {
  const { screen, sentTo } = await openApp('pages/pages/my/my', { stored })
  await screen.getByRole('button', { name: '修改店铺资料' }).click()
  const category = screen.getByRole('button', { name: '店铺分类' })
  // The stored category is checked first, so that the new text further down proves a change.
  await expect.element(category).toHaveTextContent('家居日用')
  await category.click()
  await screen.getByText('茶饮零食').click()
  await expect.element(category).toHaveTextContent('茶饮零食')

  const region = screen.getByRole('button', { name: '省市区' })
  await region.click()
  // An exact match is needed because longer texts, such as a full region, can contain the name of
  // the province.
  await screen.getByText('浙江省', { exact: true }).click()
  // The second tap of a slow double tap chooses no city.
  await screen.getByText('杭州市', { exact: true }).click()
  // 杭州市 stands in the loop again because the tap made straight after the province was ignored. The
  // pause of two seconds sets each of these taps apart from the one before, so that it counts as a
  // choice.
  for (const place of ['杭州市', '西湖区']) {
    await promiseTimeout(2000)
    await screen.getByText(place, { exact: true }).click()
  }
  await expect.element(region).toHaveTextContent('浙江省杭州市西湖区')

  const hours = screen.getByRole('button', { name: '营业时间' })
  await hours.click()
  // The page goes on from what is stored.
  await screen.getByRole('button', { name: '周一' }).click()
  // The day buttons toggle. From Monday to Friday, dropping 周一 and adding 周六 leaves Tuesday to
  // Saturday, as the text below shows.
  await screen.getByRole('button', { name: '周六' }).click()
  await screen.getByRole('radio', { name: '24小时营业' }).click()
  await screen.getByRole('button', { name: '保存并返回' }).click()
  await expect.element(hours).toHaveTextContent('周二,周三,周四,周五,周六0:00-24:00')

  await screen.getByText('更新地图上的内容').click()
  await screen.getByRole('button', { name: '确定' }).click()
  await screen.getByRole('button', { name: '保存' }).click()
  await arrive('pages/pages/my/my')
  // Three places were picked, yet a single id is sent for them, under province_id. open_time
  // travels as JSON text, which is why the expected string has quotation marks inside it.
  expect(sentTo('merchant.shop/edit')[0]!.data).toMatchObject({
    shop_id: '3001',
    shop_name: '小满生活馆',
    cate_id: '2',
    province_id: '330106',
    open_time: '"周二,周三,周四,周五,周六0:00-24:00"',
    lat: expect.stringMatching(/^30\./),
    lng: expect.stringMatching(/^120\./),
  })
})

test('who has no shop yet reads how to get one; what is told of it begins with its application', async () => {
  // Another token means another user, here one without a shop; the rest of the stored session
  // stays the same.
  const token = 'token-13800000004'
  const { screen } = await openApp('pages/pages/my/my', { stored: { ...stored, token } })
  await screen.getByRole('button', { name: '修改店铺资料' }).click()
  await screen.getByRole('button', { name: '保存' }).click()
  await expect.element(screen.getByText('您还没有店铺，请先申请')).toBeVisible()
  // The form is left here, so that opening it later reads the record of the shop afresh.
  back()
  const told = { store_name: '阿灶小馆', real_name: '陈阿灶', mobile: '13800000004', category_id: '1' }
  // The application holds the address as one string. The form later shows it in two parts: the
  // region up to 西湖区, and 文三路9号 as the street.
  const body = new URLSearchParams({ ...told, type: '0', addr: '浙江省杭州市西湖区文三路9号', token })
  // The application goes straight to the back end without its form, so the test has to put the
  // token into the body itself.
  await fetch('/api/supplier.Apply/index', { method: 'POST', body })
  // The back end's clock is moved on by the time that a review takes, so the application is
  // decided without any real waiting.
  pass(delays.review)
  open('methes/pages/my/dpgl/dpgl')
  await expect.element(screen.getByPlaceholder('请填店铺名称')).toHaveValue('阿灶小馆')
  await expect.element(screen.getByRole('button', { name: '店铺分类' })).toHaveTextContent('美食')
  await expect.element(screen.getByRole('button', { name: '省市区' })).toHaveTextContent('浙江省杭州市西湖区')
  await expect.element(screen.getByPlaceholder('精确到街道门牌，如东方路100号')).toHaveValue('文三路9号')
  await expect.element(screen.getByPlaceholder('请填写联系电话')).toHaveValue('13800000004')
})

test('what is stored of a shop stays when it could not be read', async () => {
  // The first request is refused. The second succeeds but brings an empty array where a record
  // would be, which has to count as a shop with nothing stored.
  const answers = [
    { code: 0, msg: '系统繁忙' },
    { code: 1, msg: '', data: [] },
  ]
  const { screen } = await openApp('methes/pages/my/dpgl/dpgl', {
    stored,
    answers: { 'merchant.shop/info': () => answers.shift() },
  })
  const again = screen.getByRole('button', { name: '点击重试' })
  await expect.element(again).toBeVisible()
  await expect.element(screen.getByRole('paragraph').filter({ hasText: '系统繁忙' })).toBeVisible()
  // While the record is unread there must be no way to save, or the empty form would overwrite
  // what is stored.
  expect(screen.getByRole('button', { name: '保存' }).elements()).toEqual([])
  await again.click()
  await expect.element(screen.getByPlaceholder('请填店铺名称')).toHaveValue('')
})

test('a merchant becomes an influencer and a merchant again; after the log-out nothing of them is left', async () => {
  const { screen } = await openApp('pages/pages/my/my', {
    stored: {
      ...stored,
      person_number: '330106199203152824',
      address: { name: '林小满' },
      event_token: 'events-1',
      cookieTime: 1,
    },
  })
  const press = (name: string) => screen.getByRole('button', { name, exact: true }).click()
  const tabs = screen.getByRole('navigation', { name: '主导航' })
  await press('设置')
  await press('切换端口')
  await arrive('pages/remy/remy')
  await expect.element(tabs).toHaveTextContent('首页 商城 社群')
  // The change of role clears the cookies and cookieTime but keeps the user signed in, as the next
  // steps need.
  expect([document.cookie, kept.value('cookieTime')]).toEqual(['', undefined])
  await press('设置')
  // The way back to merchant asks for confirmation, which the way to influencer did not.
  await press('切换端口')
  await press('确定')
  await arrive('pages/pages/my/my')
  await expect.element(tabs).toHaveTextContent('首页 资产 学院 我的')

  await press('设置')
  await press('退出登录')
  await press('确定')
  await arrive('pages/login/openlogin')
  // The whole list of keys is compared, so anything of the user that stayed behind, such as
  // address or person_number, would fail the test. Just the two entries about the current page may
  // remain.
  expect(Object.keys(localStorage).sort()).toEqual(['zubo:currentPage', 'zubo:currentPageOptions'])
  expect(document.cookie).toBe('')
})

test('the personal centre names whom to call, and shows the user as told last', async () => {
  let tell!: (reply: object) => void
  // A promise runs its executor at once, so tell is set before it is called; this is what the
  // exclamation mark in its declaration vouches for.
  const late = new Promise<object>(resolve => (tell = resolve))
  const { screen } = await openApp('methes/pages/my/grxx/grxx', { stored, answers: { 'user.index/setting': () => late } })
  await expect.element(screen.getByText('400-800-2030')).toBeVisible()
  // The reply is still held back at this point, so this name comes from what is stored; the one
  // below replaces it after tell.
  await expect.element(screen.getByText('林小满')).toBeVisible()
  tell({ code: 1, data: { userInfo: { nickName: '小满生活馆' } } })
  await expect.element(screen.getByText('小满生活馆')).toBeVisible()
})

test('a code leads to a new pay password, and to another phone number', async () => {
  const { screen, sentTo } = await openApp('methes/pages/my/grxx/grxx', { stored })
  const press = (name: string) => screen.getByRole('button', { name }).click()
  await press('设置支付密码')
  // Of the phone number the first three and last four digits are shown.
  await expect.element(screen.getByText('为账号138****0001发送验证码')).toBeVisible()
  await screen.getByPlaceholder('请填写验证码').fill('123456')
  await press('提交')
  // Four digits are too few; the user stays on the page and can enter six.
  await screen.getByRole('textbox', { name: '支付密码' }).fill('2580')
  await press('提交')
  await expect.element(screen.getByText('请输入6位数字密码')).toBeVisible()
  await screen.getByRole('textbox', { name: '支付密码' }).fill('258014')
  await press('提交')
  await arrive('methes/pages/my/grxx/changepassword')
  expect(sentTo('user.useropen/resetPayPassword')).toHaveLength(2)
  // From the page of the code this leads back to the personal centre, where the button for the
  // phone number is.
  history.back()

  await press('绑定手机号')
  await screen.getByPlaceholder('请填写旧手机号').fill('13800000009')
  await screen.getByPlaceholder('请填写新手机号').fill('13900000009')
  await expect.element(screen.getByText('错误')).toBeVisible()
  await screen.getByPlaceholder('请填写验证码').fill('123456')
  await press('提交')
  await expect.element(screen.getByRole('button', { name: '绑定手机号' })).toHaveTextContent('13900000009')
})

test('an account is deleted once the back end agrees; nobody is signed in then', async () => {
  const answers = [
    { code: 0, msg: '您还有未提现的余额，暂时不能注销' },
    { code: 1, msg: '' },
  ]
  const { screen } = await openApp('methes/pages/my/grxx/grxx', {
    stored: { ...stored, person_number: '330106199203152824' },
    answers: { 'user.user/logoff': () => answers.shift() },
  })
  await screen.getByRole('button', { name: '注销账号' }).click()
  // Who is refused is asked again.
  for (let tries = 0; tries < 2; tries++) {
    // The token must still be there in both rounds: neither opening the question nor a refusal may
    // sign the user out.
    expect(kept.text('token')).toBe(signedIn.token)
    await expect.element(screen.getByText('注销后账号、余额¥6820.50、打赏收入和金币无法找回，确定要注销吗？')).toBeVisible()
    await screen.getByRole('button', { name: '确定注销' }).click()
    // The refusal belongs to the first round, where tries is 0; in the second the back end agrees
    // and the login page follows.
    if (!tries) await expect.element(screen.getByText('您还有未提现的余额，暂时不能注销')).toBeVisible()
  }
  await arrive('pages/login/openlogin')
  // A key that is gone reads as an empty string. identity alone outlives the account here.
  expect(['token', 'user_id', 'person_number', 'identity'].map(kept.text)).toEqual(['', '', '', '商家'])
})
