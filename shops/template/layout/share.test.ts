/*
 * Opens whole shops in a browser and shares from their pages as a user would: by link, by poster
 * and through the phone app. The tests press the buttons and then look at the screen, the page on
 * top, pageShare or localStorage. The last one calls posterOf directly and checks the numbers of
 * its layers. Stores and $platform are changed in place where a test needs another shop or device.
 */
import { expect, onTestFinished, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { $platform } from '../core/platform'
import { go } from '../core/router'
import { pageShare } from '../core/share'
import { useAppStore } from '../core/stores/app'
import { useModalStore } from '../core/stores/modal'
import { posterOf } from './posters'

const path = 'pages/goods/index?id=102'

test('a copied link opens the goods for somebody else and names who shared it', async () => {
  const { screen } = await openShop('shop', path, { stored: signedInAtShops })
  await screen.getByRole('button', { name: '分享' }).click()
  await screen.getByRole('button', { name: '复制链接' }).click()
  await expect.element(screen.getByText('复制成功')).toBeVisible()

  const { link } = pageShare.value!
  // What follows "#/" is the path without a leading slash, the form in which openShop is given its
  // page elsewhere too. Nothing is stored this time, so the link is opened by somebody who isn't
  // signed in.
  await openShop('shop', link.slice(link.indexOf('#/') + 2))
  // The page has its plain address again; who shared it is found in the log instead.
  await expect.poll(() => currentPage.value!.address).toBe('/pages/goods/index?id=102')
  expect(JSON.parse(localStorage.getItem('shopToken.shareLog')!)).toMatchObject({ shareId: '1001', query: { id: '102' } })
})

test('the shop decides on the ways of sharing, and a poster needs a user', async () => {
  const { screen } = await openShop('shop', path)
  await screen.getByRole('button', { name: '分享' }).click()
  const ways = screen.getByRole('navigation', { name: '分享' })
  // Anchored at both ends, so that one way more or another order fails.
  await expect.element(ways).toHaveTextContent(/^微信好友 *生成海报 *复制链接$/)
  // Changed while the popup is open, which has to follow without being opened anew.
  useAppStore().platform.share!.methods = ['poster']
  await expect.element(ways).toHaveTextContent(/^生成海报$/)
  await ways.getByRole('button', { name: '生成海报' }).click()
  // The login comes in place of the poster, since nobody is signed in here.
  await expect.element(screen.getByRole('dialog', { name: /登录/ })).toBeVisible()
  await expect.element(screen.getByRole('dialog', { name: '海报' })).not.toBeInTheDocument()
})

test('within the phone app, friends are reached by the phone, not by a menu that can’t share', async () => {
  const { inApp } = $platform
  // $platform is one object for the whole file. It is put back even if an expectation below fails.
  onTestFinished(() => void ($platform.inApp = inApp))
  // Has to be set before the shop is opened, so that the page finds it from the start.
  $platform.inApp = true
  const { screen } = await openShop('shop', path)
  await screen.getByRole('button', { name: '分享' }).click()
  await screen.getByRole('button', { name: '微信好友' }).click()
  await expect.element(screen.getByRole('button', { name: '发送' })).toBeVisible()
  await expect.element(screen.getByText('点击右上角')).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '取消分享' }).click()
})

test('the share popup that a page can’t show doesn’t open on the next one', async () => {
  const { screen } = await openShop('shop', 'pages/commission/goods', { stored: signedInAtShops })
  useModalStore().showShareModal()
  go('/pages/goods/index', { id: 102 })
  // Waits until the next page is there. Without this the popup could be missing just because
  // nothing has been drawn yet.
  await expect.element(screen.getByRole('button', { name: '立即购买' })).toBeVisible()
  await expect.element(screen.getByRole('navigation', { name: '分享' })).not.toBeInTheDocument()
})

test('a poster is drawn and kept by hand, and tells what two pay together', async () => {
  const { screen } = await openShop('pet', 'pages/goods/groupon?id=102&activity_id=42', { stored: signedInAtShops })
  await screen.getByRole('button', { name: '分享' }).click()
  await screen.getByRole('button', { name: '生成海报' }).click()
  await expect.element(screen.getByRole('img', { name: '海报' })).toBeVisible()
  await screen.getByRole('button', { name: '长按图片保存' }).click()
  await expect.element(screen.getByText('请长按图片保存')).toBeVisible()
  // For this type posterOf writes the words for a group of two where other goods have their former
  // price.
  expect(pageShare.value!.poster.type).toBe('groupon')
})

test.each([
  ['shop', '购物车', 'pages/index/cart'],
  ['pet', '首页', 'pages/index/home'],
] as const)('the quick menu of the %s leads to %s and closes', async (name, entry, target) => {
  const { screen } = await openShop(name, path)
  await screen.getByRole('button', { name: '更多' }).click()
  const menu = screen.getByRole('dialog', { name: '快捷菜单' })
  await menu.getByRole('button', { name: entry }).click()
  expect(currentPage.value!.entry.path).toBe(target)
  await expect.element(menu).not.toBeInTheDocument()
})

/**
 * The constant types keep "goods" from widening to a string, which posterOf wouldn't take. An
 * original price of "0.00" counts as none.
 */
const poster = { type: 'goods', title: '茶', image: '/tea.png', price: '9.90', original_price: '0.00' } as const
const backgrounds = { user_bg: 'user.png', goods_bg: 'goods.png', groupon_bg: 'groupon.png' }

test('the layout of a poster grows with the screen and leaves out a price that is none', async () => {
  await openShop('shop')
  const { layers } = posterOf({ poster, link: 'shop.example', width: 360, user: { nickname: '小满' }, backgrounds })
  // The QR code at 360 px: 0.75 × 360 = 270, 1.3 × 360 = 468 and 0.2 × 360 = 72.
  expect(layers).toContainEqual({ x: 270, y: 468, width: 72, qr: 'shop.example' })
  expect(layers).toContainEqual(expect.objectContaining({ x: 14.4, text: '¥9.90' }))
  // The struck layer stays in the list with an empty text; it isn't left out.
  expect(layers.filter(layer => 'text' in layer && layer.struck)).toEqual([expect.objectContaining({ text: '' })])
  const dear = { ...poster, price: '12999.00', original_price: '15999.00' }
  const [price, before] = posterOf({ poster: dear, link: '', width: 288, user: {}, backgrounds }).layers.filter(
    layer => 'text' in layer && layer.text.startsWith('¥'),
  )
  // At 288 px the least distance would be (0.3 − 0.04) × 288, about 75. Nine characters of price
  // take 20 × (1 + 0.6 × 9) = 128 px, so more than 100 shows that the second price was moved on.
  expect(before!.x - price!.x).toBeGreaterThan(100)
})
