/*
 * Covers the user's pages for viewed goods and the profile, and the public pages for settings and
 * web addresses. Each test opens one page and acts on it, then compares the screen with the user
 * store or the recorded requests. Where a test needs the shop to refuse, to stay silent or to
 * leave something out, it replaces the answer of that one route.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { said, takeBack } from '../../../host/say'
import { currentPage } from '../../../host/stack'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { lost } from '../../../test/phone'
import { $platform } from '../core/platform'
import { useUserStore } from '../core/stores/user'

const stored = signedInAtShops

test('viewed goods are forgotten, one or all of them', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/user/goods-log', { stored })
  await expect.element(screen.getByText('共3件商品')).toBeVisible()
  await screen.getByRole('button', { name: '编辑' }).click()
  const remove = screen.getByRole('button', { name: '删除足迹' })
  await expect.element(remove).toBeDisabled()
  // Ticked and given up.
  await screen.getByRole('checkbox', { name: '选择明前龙井礼盒' }).click()
  // Cancelling has to drop the tick. Were it kept, the first request below would name two goods
  // instead of 103 alone.
  await screen.getByRole('button', { name: '取消' }).click()
  await screen.getByRole('button', { name: '编辑' }).click()
  await screen.getByRole('checkbox', { name: '选择陈皮白茶饼' }).click()
  await remove.click()
  await expect.element(screen.getByText('共2件商品')).toBeVisible()
  await screen.getByRole('button', { name: '编辑' }).click()
  await screen.getByRole('checkbox', { name: '全选' }).click()
  await remove.click()
  await expect.element(screen.getByText('暂无浏览记录')).toBeVisible()
  // Several goods go in one request, their ids joined by commas: one id first, then the two that
  // were left.
  expect(sentTo('user.view.delete').map(({ data }) => data)).toEqual([{ goods_id: '103' }, { goods_id: '102,101' }])
})

test('a profile is saved at once, and keeps its picture when a new one could not be stored', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/user/info', {
    stored,
    answers: { 'file/api/upload': { error: 1, msg: '图片太大' } },
  })
  const name = screen.getByPlaceholder('设置昵称')
  await expect.element(name).toHaveValue('林小满')
  // Read before the upload, so it is the old picture that the saved profile is compared with.
  const { avatar } = useUserStore().userInfo
  await screen.getByLabelText('上传图片').upload(new File(['x'], 'me.png', { type: 'image/png' }))
  await expect.element(screen.getByText('图片太大')).toBeVisible()
  await name.fill('小满')
  await screen.getByRole('radio', { name: '女' }).click()
  await screen.getByRole('button', { name: '保存' }).click()
  // The store has the new name without the page being opened again.
  await expect.poll(() => useUserStore().userInfo.nickname).toBe('小满')
  expect(sentTo('user.update')[0]!.data).toEqual({ avatar, nickname: '小满', gender: '2' })
})

test('a profile opens whatever the shop leaves out of it', async () => {
  const { screen } = await openShop('shop', 'pages/user/info', {
    stored,
    answers: { 'user.profile': { error: 0, data: { mobile: '13800000001' } } },
  })
  await expect.element(screen.getByPlaceholder('设置昵称')).toBeVisible()
})

test('the settings say that the shop is new only once that is known, and who signs out there comes back to the user page', async () => {
  // Read at each request, so the test can change what the shop says while the page stays open.
  let answer: object | undefined
  const { screen } = await openShop('shop', 'pages/public/setting', { stored, answers: { 'app.init': () => answer } })
  // The shop's own words arrive after the page.
  await expect.element(screen.getByRole('button', { name: '《用户协议》' })).toBeVisible()
  // The loop assigns to the outer `answer`, which `app.init` reads; a variable declared here would
  // leave the shop's answer as it was. A lost answer and one without `info` both count as not
  // known.
  for (answer of [lost, { error: 0, data: { info: null } }]) {
    // The words are the same in both rounds, so the message of the first must be gone before the
    // second is checked.
    takeBack()
    await screen.getByText('当前版本').click()
    await expect.poll(() => said.message?.text).toBe('版本信息没有加载出来')
  }
  answer = { error: 0, data: { info: { version: '1.8.4' } } }
  // The reload is caught and cancelled, as it would end the test along with its document.
  const reload = vi.fn((event: NavigateEvent) => event.preventDefault())
  navigation.addEventListener('navigate', reload, { once: true })
  await screen.getByText('当前版本').click()
  await expect.poll(() => reload.mock.lastCall?.[0].navigationType).toBe('reload')
  // Back to the shop's usual answer, whose version is the one that is running.
  answer = undefined
  await screen.getByText('当前版本').click()
  await expect.element(screen.getByText('已是最新版本')).toBeVisible()
  await screen.getByRole('button', { name: '退出登录' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/index/user')
  expect(useUserStore().isLogin).toBe(false)
})

test('who may not delete their account stays signed in', async () => {
  const { name, os } = $platform
  // `$platform` outlives the test, so both values are put back even when an expectation fails.
  onTestFinished(() => void Object.assign($platform, { name, os }))
  Object.assign($platform, { name: 'App', os: 'ios' })
  const { screen } = await openShop('shop', 'pages/public/setting', {
    stored,
    answers: { 'user.logoff': { error: 1, msg: '还有未完成的订单' } },
  })
  await screen.getByText('注销账号').click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('还有未完成的订单')).toBeVisible()
  // A refused deletion leaves both as they were: the login and the page.
  expect([useUserStore().isLogin, currentPage.value!.entry.path]).toEqual([true, 'pages/public/setting'])
})

test.each([
  ['https://elsewhere.example/a', true],
  ['javascript:alert(1)', false],
  ['data:text/html,hi', false],
])('the page for web addresses takes %s: %s', async (url, isShown) => {
  const { screen } = await openShop('shop', `pages/public/webview?url=${encodeURIComponent(url)}`)
  await expect.element(isShown ? screen.getByTitle('网页') : screen.getByText('无法打开该链接')).toBeInTheDocument()
  // `Number(isShown)` is 1 or 0: an address that is taken has one frame and one line naming its
  // host, a refused one has neither.
  expect(document.querySelectorAll('iframe')).toHaveLength(Number(isShown))
  expect(screen.getByText('以下内容来自 elsewhere.example').elements()).toHaveLength(Number(isShown))
})
