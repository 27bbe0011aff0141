/*
 * Drives the merchant's main pages in a real page against canned or simulated answers and checks
 * what the screen says and which requests went out. The first test walks through the tabs in one
 * session, so its later figures depend on the withdrawal made on the way. The others start afresh
 * with answers of their own: figures that are empty or refused, a merchant with tasks left to do,
 * and a table of buttons with the pages they open. All begin from the same stored merchant.
 */
import { expect, onTestFinished, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'

/**
 * The identity is what makes the signed-in user see the merchant's side of the app.
 */
const stored = { ...signedIn, identity: '商家' }

test('a merchant goes through the four tabs, and a withdrawal leaves the balance right everywhere', async () => {
  const { screen, sentTo } = await openApp('pages/pages/index/index', { stored })
  // A phone that covers the top of its screen.
  const { style } = document.documentElement
  style.setProperty('--safe-top', '47px')
  // The style sits on the document's root, which outlives this test, so it has to be taken off
  // even when an expectation fails.
  onTestFinished(() => void style.removeProperty('--safe-top'))
  // Scrolls the current page down and looks at a point 20px from the top, which lies inside the
  // 47px inset. A header must still be there, or the content would run under the phone's status
  // bar. The scroll position is put back so that the next steps start from the top.
  function staysOffClock() {
    const { scroller } = currentPage.value!
    scroller!.scrollTop = 300
    expect(document.elementFromPoint(180, 20)!.closest('header')).not.toBeNull()
    scroller!.scrollTop = 0
  }
  // Looked up inside the main navigation, because other buttons on a page may bear the same name
  // as a tab.
  const tab = (name: string) => screen.getByRole('navigation', { name: '主导航' }).getByRole('button', { name })
  const shop = screen.getByRole('region', { name: '店铺数据' })
  await expect.element(shop).toHaveTextContent('账户余额12860.50总粉丝数3268')
  staysOffClock()
  await shop.getByRole('button', { name: '隐藏数据' }).click()
  await expect.element(shop).toHaveTextContent('账户余额***总粉丝数***')

  await tab('学院').click()
  await expect.element(screen.getByRole('navigation', { name: '菜单' })).toBeVisible()
  await screen.getByRole('tab', { name: '平台公告' }).click()
  await screen.getByRole('button', { name: '元旦期间提现到账时间说明' }).click()
  await expect.element(screen.getByRole('article')).toHaveTextContent('顺延至1月3日起处理')
  await screen.getByRole('button', { name: '返回' }).click()

  await tab('我的').click()
  await expect.element(screen.getByText('店铺资质认证')).toBeVisible()
  staysOffClock()

  await tab('资产').click()
  await screen.getByRole('button', { name: '提现' }).click()
  await screen.getByRole('region', { name: '余额' }).getByRole('button', { name: '提现' }).click()
  const apply = screen.getByRole('button', { name: '提现申请' })
  // Three attempts at the same form: an empty amount and one above the balance are turned down
  // with their own messages, and only the third goes through.
  await apply.click()
  await expect.element(screen.getByText('请输入提现金额')).toBeVisible()
  await screen.getByPlaceholder('请输入提现金额').fill('99999')
  await apply.click()
  await expect.element(screen.getByText('可提现余额不足')).toBeVisible()
  await screen.getByPlaceholder('请输入提现金额').fill('860.3')
  await apply.click()
  await expect.element(screen.getByText('申请成功，预计1-3个工作日到账')).toBeVisible()
  // 12860.50 less the 860.30 just withdrawn leaves 12000.20.
  await expect.element(screen.getByRole('region', { name: '余额' })).toHaveTextContent('可用余额¥12000.20')
  // The amount goes out as it was typed, 860.3, not padded to two decimals.
  expect(sentTo('supplier/cash.cash/apply').at(-1)!.data).toEqual({ money: '860.3', pay_type: '20', type: '银行卡' })
  await screen.getByRole('button', { name: '返回' }).click()
  // The page beneath was opened before the withdrawal, so it has to read the balance again when it
  // comes back into view.
  await expect.element(screen.getByRole('region', { name: '收益' })).toHaveTextContent('12000.20（元）可提现')
})

// An empty list with code 1 counts as a shop with zeros, while code 0 means the figures are
// unknown and shows dashes. Showing 0 for a failed request would tell merchants that their money
// is gone.
test.each([
  ['of a shop that has none yet are nought', { code: 1, msg: '', data: [] }, '账户余额0总粉丝数0'],
  ['that could not be had are not', { code: 0, msg: '系统繁忙' }, '账户余额-总粉丝数-'],
])('figures %s', async (_, answer, text) => {
  const { screen, sentTo } = await openApp('pages/pages/index/index', {
    stored,
    answers: {
      'supplier/index/index': answer,
      'supplier/cash.cash/index': answer,
      'supplier/statistics.sales/earningsDay': answer,
    },
  })
  await expect.poll(() => sentTo('supplier/index/index')).toHaveLength(1)
  await expect.element(screen.getByRole('region', { name: '店铺数据' })).toHaveTextContent(text)
  // Figures that are empty or refused must not keep the assets tab from opening.
  await screen.getByRole('button', { name: '资产' }).click()
  await expect.element(screen.getByText('今日收益')).toBeVisible()
})

test('only what a new merchant has still to do is asked for', async () => {
  // The shop is bound and the credentials are not, so opening a shop drops out of the list and two
  // tasks remain.
  const user = { ...signedIn.curUserInfo, is_bind_shop: 1, is_bind_credentials: 0 }
  const { screen, sentTo } = await openApp('pages/pages/index/index', {
    stored,
    answers: { 'user.user/userInfo': { code: 1, msg: '', data: user } },
  })
  const tasks = screen.getByRole('region', { name: '入门任务' })
  await expect.element(tasks).toHaveTextContent('完善资质认证信息 前往设置提现账户 前往')
  expect(tasks.getByRole('listitem').elements()).toHaveLength(2)
  // How far their shop is has been asked once, ahead of all taps.
  await expect.poll(() => sentTo('supplier.Apply/detail')).toHaveLength(1)
  await tasks.getByRole('button', { name: '前往设置提现账户' }).click()
  const number = screen.getByPlaceholder('请输入身份证号')
  await expect.element(number).toHaveValue('330106199203152824')
  // Only 14 digits where an identity number has 18, so saving must stop at the format check.
  await number.fill('33010619920315')
  await screen.getByRole('button', { name: '保存配置' }).click()
  await expect.element(screen.getByText('身份证号格式不正确')).toBeVisible()
})

test.each([
  ['pages/pages/my/my', '我的达人', 'pages/pages/merchant_master/merchant_master'],
  ['pages/shop/myShop', '店铺设置', 'pages/user/my_shop/my_shop'],
  ['pages/shop/myShop', /待发货$/, 'pages/user/my_shop/my_shop_order'],
  ['methes/pages/property/zjgl/zjgl', '绑定银行卡', 'methes/pages/property/withdrawalSet'],
] as const)('from %s "%s" leads on', async (from, name, to) => {
  const { screen } = await openApp(from, { stored })
  await screen.getByRole('button', { name }).click()
  await arrive(to)
})
