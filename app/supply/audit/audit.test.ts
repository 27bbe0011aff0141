/*
 * Drives the list of platforms and the Kuaishou form behind it through the browser. The first test
 * fills the form step by step, sending too early on the way, and follows the account back to the
 * list; the second starts from given states of both platforms and checks which row leads on.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openApp, signedIn } from '../../../test/openApp'

const picture = new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], 'account.svg', { type: 'image/svg+xml' })

test('an account is handed in from the list of platforms, which then shows it under review', async () => {
  const { screen, sentTo } = await openApp('pages/live/supply/expertReviewList', { stored: signedIn })
  const row = (name: string) => screen.getByRole('button', { name })
  await row('快手').click()
  const send = screen.getByRole('button', { name: '提交' })
  await send.click()
  await expect.element(screen.getByText('请上传快手主页截图')).toBeVisible()
  // Waiting for each preview fixes the order of the uploads: the first becomes `/uploads/1` and is
  // expected as `home_image`, the second `/uploads/2` as `account_image`.
  for (const at of [0, 1]) {
    await screen.getByLabelText('上传图片').first().upload(picture)
    await expect.element(screen.getByRole('button', { name: '查看图片' }).nth(at)).toBeVisible()
  }
  await screen.getByPlaceholder('请输入快手绑定手机号').fill('13800000001')
  await screen.getByPlaceholder('请输入快手id').fill('ks-lin')
  // One field is still empty here, so the form has to name it and send nothing.
  await send.click()
  await expect.element(screen.getByText('请输入快手号')).toBeVisible()
  expect(sentTo('task.goodsTask/submit')).toEqual([])

  await screen.getByPlaceholder('请输入快手号').fill('88001')
  await send.click()
  await screen.getByRole('button', { name: '我已知晓' }).click()
  await expect.element(screen.getByText('待审核')).toBeVisible()
  expect(sentTo('task.goodsTask/submit')[0]!.data).toMatchObject({
    platform: 'ks',
    mobile: '13800000001',
    platform_id: 'ks-lin',
    platform_number: '88001',
    home_image: '/uploads/1',
    account_image: '/uploads/2',
  })
})

test('a rejected account says why and can be handed in again, an approved one not', async () => {
  const { screen } = await openApp('pages/live/supply/expertReviewList', {
    stored: signedIn,
    answers: {
      'task.GoodsTask/list': { code: 1, data: { dy: { status: 1 }, ks: { status: 2, reason: '截图看不清' } } },
    },
  })
  await expect.element(screen.getByText('驳回理由:截图看不清')).toBeVisible()
  // The row of the approved account is no way into its form: the path stays that of the list.
  await screen.getByText('已审核').click()
  expect(currentPage.value!.entry.path).toBe('pages/live/supply/expertReviewList')
  await screen.getByText('填写信息').click()
  expect(currentPage.value!.entry.path).toBe('pages/live/supply/addTaskCardKs')
})
