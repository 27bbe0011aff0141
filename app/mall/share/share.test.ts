/*
 * Tests sharing twice over: once through the goods page in the browser, once by calling
 * `shareOfGoods` with made-up goods. The browser test is a single sequence in which each step
 * builds on the selection and panel that the one before left, so its steps can't be reordered.
 */
import { expect, test, vi } from 'vitest'
import { codeOn } from '../../../test/codeOn'
import { openApp, signedIn } from '../../../test/openApp'
import { shareOfGoods } from './share'

const picture = (id: number) => ({ id, file_path: `/picture/goods/400x400/${id}.svg` })
/**
 * Twelve pictures, more than the eight a share takes, so that the cut shows.
 */
const goods = {
  product_name: '龙井',
  supplier: { name: '茶舍' },
  slider_img: Array.from({ length: 12 }, (_, at) => picture(at)),
  cover_img: '/cover.png',
  qrcode: '/code.png',
}

test('goods are shared with their poster, which leads to them', async () => {
  const { screen } = await openApp('pages/shoppingMall/shopDetail?id=6012', { stored: signedIn })
  await screen.getByRole('button', { name: '分享' }).click()
  expect(await codeOn(screen.getByAltText('海报'))).toBe('https://www.example.com/mall/goods/6012')

  await screen.getByRole('button', { name: '微信' }).click()
  await screen.getByText('发送').click()
  await expect.element(screen.getByText('分享成功')).toBeVisible()

  await screen.getByRole('tab', { name: '产品图片' }).click()
  const poster = screen.getByRole('checkbox').first()
  await expect.element(poster).toBeChecked()
  // Unticking the poster leaves nothing selected, which is what the refusal below needs.
  await poster.click()
  await screen.getByRole('button', { name: '批量存图' }).click()
  await expect.element(screen.getByText('请先选择图片')).toBeVisible()
  const saved: number[] = []
  // Saving clicks a link, so the replaced click downloads nothing and notes the time instead. The
  // two times must lie over 150 ms apart: the pictures are saved one after another, not at once.
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => void saved.push(Date.now()))
  for (const at of [1, 2]) await screen.getByRole('checkbox').nth(at).click()
  await screen.getByRole('button', { name: '批量存图' }).click()
  await expect.element(screen.getByText('保存成功')).toBeVisible()
  expect(saved[1]! - saved[0]!).toBeGreaterThan(150)
})

test('a share has the first eight pictures, and words of its own where the goods bring none', () => {
  expect(shareOfGoods(goods)).toMatchObject({ copy: '@茶舍:龙井', pictures: { length: 8 } })
  // With a single text to draw from, the random choice has one possible result.
  expect(shareOfGoods({ ...goods, share_copywriting: ['好茶'] })!.copy).toBe('好茶')
  expect(shareOfGoods({ ...goods, qrcode: '' })).toBeUndefined()
})
