import { expect, test, vi } from 'vitest'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { photo } from '../../../test/photo'
import { go } from '../core/router'

test('who leaves while a photo is made ready sends nothing of it, and hears nothing', async () => {
  const { toBlob } = HTMLCanvasElement.prototype
  let draw: (() => void) | undefined
  const drawing = vi.spyOn(HTMLCanvasElement.prototype, 'toBlob').mockImplementation(function (this: HTMLCanvasElement, ...args) {
    draw = () => toBlob.apply(this, args)
  })
  const { screen, sentTo } = await openShop('shop', 'pages/index/user', { stored: signedInAtShops })
  go('/pages/public/feedback')
  await screen.getByLabelText('上传图片').upload(await photo('a.jpg'))
  await expect.poll(() => draw).toBeDefined()
  await screen.getByRole('button', { name: '返回' }).click()
  await expect.element(screen.getByText('上传中...')).not.toBeInTheDocument()
  draw!()
  await new Promise(resolve => setTimeout(resolve, 200))
  expect(sentTo('file/api/upload')).toEqual([])
  await expect.element(screen.getByText('请求超时')).not.toBeInTheDocument()
  drawing.mockRestore()
})
