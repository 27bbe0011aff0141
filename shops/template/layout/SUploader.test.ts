/*
 * Checks that leaving the feedback page while a photo is still being prepared cancels its upload
 * without a message.
 */
import { expect, test } from 'vitest'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { holdPhoto, photo } from '../../../test/photo'
import { go } from '../core/router'

test('who leaves while a photo is made ready sends nothing of it, and hears nothing', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/index/user', { stored: signedInAtShops })
  go('/pages/public/feedback')
  const file = await photo('a.jpg')
  const held = holdPhoto()
  await screen.getByLabelText('上传图片').upload(file)
  const letGo = await held()
  await screen.getByRole('button', { name: '返回' }).click()
  await expect.element(screen.getByText('上传中...')).not.toBeInTheDocument()
  letGo()
  // That nothing is sent can't be polled for, so the test waits a while after letting the photo go
  // and then looks.
  await new Promise(resolve => setTimeout(resolve, 200))
  expect(sentTo('file/api/upload')).toEqual([])
  await expect.element(screen.getByText('请求超时')).not.toBeInTheDocument()
})
