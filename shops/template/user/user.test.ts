import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { lost } from '../../../test/phone'
import { useUserStore } from '../core/stores/user'

const stored = signedInAtShops

test('viewed goods are forgotten, one or all of them', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/user/goods-log', { stored })
  await expect.element(screen.getByText('共3件商品')).toBeVisible()
  await screen.getByRole('button', { name: '编辑' }).click()
  const remove = screen.getByRole('button', { name: '删除足迹' })
  await expect.element(remove).toBeDisabled()
  await screen.getByRole('checkbox', { name: '选择陈皮白茶饼' }).click()
  await remove.click()
  await expect.element(screen.getByText('共2件商品')).toBeVisible()
  await screen.getByRole('button', { name: '编辑' }).click()
  await screen.getByRole('checkbox', { name: '全选' }).click()
  await remove.click()
  await expect.element(screen.getByText('暂无浏览记录')).toBeVisible()
  expect(sentTo('user.view.delete').map(({ data }) => data)).toEqual([{ goods_id: '103' }, { goods_id: '102,101' }])
})

test('a profile is saved at once, and keeps its picture when a new one could not be stored', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/user/info', {
    stored,
    answers: { 'file/api/upload': { error: 1, msg: '图片太大' } },
  })
  const name = screen.getByPlaceholder('设置昵称')
  await expect.element(name).toHaveValue('林小满')
  const { avatar } = useUserStore().userInfo
  await screen.getByLabelText('上传图片').upload(new File(['x'], 'me.png', { type: 'image/png' }))
  await expect.element(screen.getByText('图片太大')).toBeVisible()
  await name.fill('小满')
  await screen.getByRole('radio', { name: '女' }).click()
  await screen.getByRole('button', { name: '保存' }).click()
  await expect.poll(() => useUserStore().userInfo.nickname).toBe('小满')
  expect(sentTo('user.update')[0]!.data).toEqual({ avatar, nickname: '小满', gender: 2 })
})

test('a profile opens whatever the shop leaves out of it', async () => {
  const { screen } = await openShop('shop', 'pages/user/info', {
    stored,
    answers: { 'user.profile': { error: 0, data: { mobile: '13800000001' } } },
  })
  await expect.element(screen.getByPlaceholder('设置昵称')).toBeVisible()
})

test('the settings say that the shop is new only once that is known, and who signs out there comes back to the user page', async () => {
  let answer: object | undefined
  const { screen } = await openShop('shop', 'pages/public/setting', { stored, answers: { 'app.init': () => answer } })
  // The shop's own words arrive after the page.
  await expect.element(screen.getByRole('button', { name: '《用户协议》' })).toBeVisible()
  answer = lost
  await screen.getByText('当前版本').click()
  await expect.element(screen.getByText('版本信息没有加载出来')).toBeVisible()
  answer = undefined
  await screen.getByText('当前版本').click()
  await expect.element(screen.getByText('已是最新版本')).toBeVisible()
  await screen.getByRole('button', { name: '退出登录' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/index/user')
  expect(useUserStore().isLogin).toBe(false)
})

test.each([
  ['https://elsewhere.example/a', true],
  ['javascript:alert(1)', false],
  ['data:text/html,hi', false],
])('the page for web addresses takes %s: %s', async (url, isShown) => {
  const { screen } = await openShop('shop', `pages/public/webview?url=${encodeURIComponent(url)}`)
  await expect.element(isShown ? screen.getByTitle('网页') : screen.getByText('无法打开该链接')).toBeInTheDocument()
  expect(document.querySelectorAll('iframe')).toHaveLength(Number(isShown))
  expect(screen.getByText('以下内容来自 elsewhere.example').elements()).toHaveLength(Number(isShown))
})
