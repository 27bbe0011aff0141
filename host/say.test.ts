/*
 * Follows one run of toasts in real time through the place of the standing message and the queue
 * behind it.
 */
import { expect, test } from 'vitest'
import { said, takeBack, toast } from './say'

test('each message can be read; of many that come at once, the first two and the latest; who taps hears at once', async () => {
  const text = () => said.message?.text
  toast('取消成功')
  toast('支付成功')
  toast('定位失败')
  toast('没有取到数据')
  toast('取消成功')
  expect(text()).toBe('取消成功')
  await expect.poll(text, { timeout: 2000 }).toBe('支付成功')

  document.body.click()
  toast('已收藏')
  expect(text()).toBe('已收藏')
  await expect.poll(text, { timeout: 2000 }).toBe('没有取到数据')
  toast('加载失败')
  takeBack()
  // Outlasts the 1000 ms after which a message still waiting would have followed.
  await new Promise(done => setTimeout(done, 1100))
  expect(text()).toBeUndefined()
})
