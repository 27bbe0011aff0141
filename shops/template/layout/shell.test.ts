/*
 * Checks what surrounds the pages of a shop: the operator's pictures, the floating menu, the
 * designed bar, the way back and what WeChat is told to share. Most tests have the back end answer
 * with a design made by shopWith, open the shop and then measure or press what is on the screen.
 * Pages are changed with go and pressBack, and currentPage tells which one is on top and gives its
 * scroller. $platform and the size of the window outlast a single test and are set back.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { weChatKit } from '../../../host/weChatKit'
import { currentPage, pressBack } from '../../../host/stack'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { $platform } from '../core/platform'
import { go } from '../core/router'
import { useAppStore } from '../core/stores/app'
import type { NavbarStyle } from '../core/template'

/** What the back end answers for a shop whose home page holds nothing but these. */
const shopWith = (basic: object, navbar: NavbarStyle = {}, type = 'lineBlock') => {
  // The margin makes the page longer than the screen, so that there is something to scroll. Home
  // and user centre get the same page, and a test may open either.
  const bare = { data: [{ type, data: {}, style: { marginBottom: 2000 } }], style: { navbar } }
  return { 'app.init': { error: 0, msg: '', data: { template: { home: bare, user: bare, basic } } } }
}
/**
 * The name is the last thing before ".svg", where the first test looks for it.
 */
const pictureOf = (name: string) => ({ src: `/picture/scene/610x800/${name}.svg`, url: '/pages/goods/list' })

test('the operator’s pictures come one after the other, some of them once for each user', async () => {
  const list = [
    { ...pictureOf('a'), show: 1 },
    { ...pictureOf('b'), show: 0 },
  ]
  const answers = shopWith({ popupImage: { list } })
  // ".svg" takes the last four characters, so the fifth from the end is the letter of the picture:
  // "a" for ".../a.svg".
  const shown = () => page.getByRole('button', { name: '查看活动' }).element().querySelector('img')!.src.at(-5)
  const { screen } = await openShop('shop', '', { answers })
  const close = screen.getByRole('button', { name: '关闭' })
  await expect.poll(shown).toBe('a')
  await close.click()
  await expect.poll(shown).toBe('b')
  await close.click()
  await expect.element(close).not.toBeInTheDocument()
  // The design that the phone app asks for comes later.
  useAppStore().template.basic = { popupImage: { list: [...list, { ...pictureOf('c'), show: 0 }] } }
  // The two that were closed before don't come again, though they are still in the list.
  await expect.poll(shown).toBe('c')
  await close.click()
  await expect.element(close).not.toBeInTheDocument()

  // What the shop remembers of closed pictures is carried over into the second opening.
  const kept = localStorage.getItem('shopToken.modal-store')
  await openShop('shop', '', { answers, stored: { 'shopToken.modal-store': kept } })
  // The first picture has show 1 and is left out the second time; the one with show 0 comes again.
  await expect.poll(shown).toBe('b')
})

test('the back key closes the floating menu and keeps the page', async () => {
  const item = { src: '', url: '/pages/goods/list', title: { text: '全部商品' } }
  const answers = shopWith({ floatMenu: { show: 1, mode: 1, isText: 1, list: [item] } })
  const { screen } = await openShop('shop', 'pages/index/user', { answers })
  const menu = screen.getByRole('navigation', { name: '悬浮菜单' })
  await menu.getByRole('button', { name: '展开' }).click()
  await expect.element(menu.getByRole('button', { name: '全部商品' })).toBeVisible()
  // The first press of the key goes to the open menu, so the page below stays on top.
  pressBack()
  await expect.element(menu.getByRole('button', { name: '全部商品' })).not.toBeInTheDocument()
  expect(currentPage.value!.entry.path).toBe('pages/index/user')
})

test('a designed bar stands on eight columns and fades in', async () => {
  // Measured in columns: the text takes the first two, the search the six after them.
  const items = [
    { type: 'text' as const, text: '你好', width: 2, left: 0 },
    { type: 'search' as const, width: 6, left: 2 },
  ]
  // Both lists hold the same items, so it doesn't matter which of them the bar reads.
  const answers = shopWith({}, { mode: 'inner', alwaysShow: 0, list: { app: items, mp: items } })
  const { screen } = await openShop('shop', '', { answers })
  const around = (text: string, what: string) => screen.getByText(text).element().closest(what)!
  const box = (text: string) => around(text, '.absolute').getBoundingClientRect()
  // The numbers fit a screen of 375 px with 10 px at the edges and between columns: (375 − 90) / 8
  // = 35.625 for one, and 2 × 35.625 + 10 = 81.25 for two. The search then ends at 375 − 10 = 365.
  await expect.poll(() => [box('你好').x, box('你好').width]).toEqual([10, 81.25])
  expect(box('搜索关键字').right).toBe(365)

  const opacity = () => getComputedStyle(around('你好', 'header > div')).opacity
  const { scroller } = currentPage.value!
  expect(opacity()).toBe('0')
  scroller!.scrollTop = 30
  // As useScrollFade reckons: 30 × 0.01 = 0.3. At 60 the page is past its bar, so the value is 1
  // and not 0.6.
  await expect.poll(opacity).toBe('0.3')
  scroller!.scrollTop = 60
  await expect.poll(opacity).toBe('1')
})

test.each([
  ['leaves taps to what lies below it', {}, false],
  ['takes the taps on its colour', { type: 'color' as const, color: '#fff' }, true],
])('a designed bar over the first block %s', async (_, navbar, takes) => {
  // The card is the first block of the page and so lies under the bar.
  const { screen } = await openShop('shop', '', { answers: shopWith({}, navbar, 'userCard') })
  const card = screen.getByRole('button', { name: '请先登录' })
  await expect.element(card).toBeVisible()
  const { x, y } = card.element().getBoundingClientRect()
  // elementFromPoint gives the topmost element that takes taps there. If it belongs to the card,
  // the bar has let the tap through.
  expect(!card.element().contains(document.elementFromPoint(x + 20, y + 10))).toBe(takes)
})

test('a designed page has its way back before its bar fades in', async () => {
  // Hides the imported page within this test. The bar has no items and is still faded out at the
  // top, so the way back can't come from the design.
  const page = { data: [], style: { navbar: { mode: 'inner', alwaysShow: 0, list: { app: [], mp: [] } } } }
  const { screen } = await openShop('shop', 'pages/index/user', {
    answers: { 'app.page': { error: 0, data: { name: '活动', diypage: { page } } } },
  })
  go('/pages/index/page', { id: 3 })
  const back = screen.getByRole('button', { name: '返回' })
  await expect.element(back).toBeVisible()
  await back.click()
  expect(currentPage.value!.entry.path).toBe('pages/index/user')
})

test('the user centre ends above what floats over it, and asks anew each time it is shown', async () => {
  // The page has to be longer than the screen.
  await page.viewport(375, 600)
  const { screen, sentTo } = await openShop('shop', 'pages/index/user', { stored: signedInAtShops })
  await expect.poll(() => currentPage.value!.seen).toBe(true)
  const last = screen.getByRole('button', { name: '系统设置' })
  await expect.element(last).toBeVisible()
  // The browser cuts this down to the furthest that the page can scroll.
  currentPage.value!.scroller!.scrollTop = 9999
  const menu = screen.getByRole('navigation', { name: '悬浮菜单' })
  expect(last.element().getBoundingClientRect().bottom).toBeLessThan(menu.element().getBoundingClientRect().top)
  // The window keeps its size after a test, so it is set back here.
  await page.viewport(375, 720)

  const before = sentTo('user.numData').length
  go('/pages/goods/list')
  // The list has to be on the screen first, so that the user centre is really left before it is
  // shown again.
  await expect.element(screen.getByText('明前龙井礼盒')).toBeVisible()
  pressBack()
  await expect.poll(() => sentTo('user.numData').length).toBe(before + 1)
})

// Runs after every test of the file, though only the one below changes the name.
afterEach(() => void ($platform.name = 'H5'))

test('WeChat learns what the page on top gives to be shared', async () => {
  $platform.name = 'WechatOfficialAccount'
  // Set up before the shop opens, so that the first call is recorded too. The real function still
  // runs.
  const told = vi.spyOn(weChatKit, 'updateShareInfo')
  await openShop('shop')
  await expect.poll(() => told.mock.lastCall?.[0].title).toBe('Zubo商城')
  go('/pages/goods/index', { id: 101 })
  await expect.poll(() => told.mock.lastCall?.[0].title).not.toBe('Zubo商城')
  // The page below isn't opened anew, yet its title has to be told again.
  pressBack()
  await expect.poll(() => told.mock.lastCall?.[0].title).toBe('Zubo商城')
})
