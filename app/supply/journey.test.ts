import { expect, test } from 'vitest'
import { delays, pass } from '../../backend/world/clock'
import { openApp, signedIn } from '../../test/openApp'

const picture = new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], 'account.svg', { type: 'image/svg+xml' })

test('an influencer finds goods, has an account reviewed and publishes the goods’ video with it', async () => {
  const { screen } = await openApp('pages/live/supply/productSupply', { stored: signedIn })
  const tap = (name: string) => screen.getByRole('button', { name, exact: true }).click()
  const publish = async () => {
    await tap('发布视频')
    await screen.getByRole('radio', { name: '快手' }).click()
    await tap('我已知晓，去发布')
  }
  await screen.getByRole('article').filter({ hasText: '桂花乌龙茶包' }).getByRole('button', { name: '发布视频' }).click()
  await publish()

  await expect.element(screen.getByText('需要成为电商达人才可以参与任务')).toBeVisible()
  for (const at of [0, 1]) {
    await screen.getByLabelText('上传图片').first().upload(picture)
    await expect.element(screen.getByRole('button', { name: '查看图片' }).nth(at)).toBeVisible()
  }
  for (const field of ['快手绑定手机号', '快手id', '快手号'])
    await screen.getByPlaceholder(`请输入${field}`, { exact: true }).fill('13800000001')
  await tap('提交')
  await tap('我已知晓')
  pass(delays.review)

  await publish()
  await expect.element(screen.getByText('发布成功，由于快手平台有延迟')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '已发布视频' })).toBeDisabled()
  await tap('返回')
  await expect.element(screen.getByRole('article').filter({ hasText: '桂花乌龙茶包' })).toBeVisible()
})
