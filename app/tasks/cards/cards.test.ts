/*
 * Fills in the form for a platform account the way a user does, and checks which messages come up,
 * what is sent and what leaving the form asks. The steps follow the order in which the form
 * complains: first the screenshot, then the consent, then the fields together.
 */
import { expect, test } from 'vitest'
import { openApp, signedIn } from '../../../test/openApp'

const picture = new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], 'card.svg', { type: 'image/svg+xml' })

test('a platform account is told with its screenshot, and every field says what it lacks', async () => {
  const { screen, sentTo } = await openApp('pages/live/live/addLiveTaskCard', { stored: signedIn })
  const send = screen.getByRole('button', { name: '提交' })
  await send.click()
  await expect.element(screen.getByText('请先上传截图')).toBeVisible()
  await screen.getByLabelText('上传图片').upload(picture)
  await expect.element(screen.getByRole('button', { name: '查看图片' })).toBeVisible()
  await send.click()
  await expect.element(screen.getByText('请先同意页尾的《达人入驻须知》')).toBeVisible()
  await screen.getByText('我已阅读').click()

  await screen.getByPlaceholder('请输入抖音名').fill('爱探店的小林同学在杭州每天吃喝')
  await screen.getByPlaceholder('请输入抖音ID').fill('linlin88')
  await screen.getByRole('button', { name: '请选择您的性别' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await screen.getByPlaceholder('请输入联系人电话').fill('12345')
  await send.click()
  await expect.element(screen.getByText('手机号码不正确')).toBeVisible()
  await expect.element(screen.getByText('请选择平台团购等级')).toBeVisible()
  // None of the three attempts so far may have reached the back end; the phone number 12345 is
  // stopped in the form.
  expect(sentTo('plus.live.Task/addCard')).toEqual([])

  await screen.getByRole('button', { name: '请选择平台带货等级' }).click()
  await screen.getByText('Lv1', { exact: true }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await screen.getByPlaceholder('请输入联系人电话').fill('13800000001')
  await screen.getByPlaceholder('请输入联系人微信号').fill('lin-wx')
  await send.click()
  await expect.element(screen.getByText('名片添加成功')).toBeVisible()
  // The platform was never picked here, and 男 is what the picker stood on when it was confirmed.
  // Lv1 goes out as the bare number, in text.
  expect(sentTo('plus.live.Task/addCard')[0]!.data).toMatchObject({ platform: 'douyin', sex: '男', level: '1' })
})

test('who goes back from a form is asked first', async () => {
  const { screen } = await openApp('pages/live/live/addLiveTaskCard?task_type=3', { stored: signedIn })
  // With task_type=3 the form opens with a notice, which is closed before anything else is tapped.
  await screen.getByRole('button', { name: '我已知晓' }).click()
  const leave = screen.getByRole('button', { name: '返回' })
  await leave.click()
  await screen.getByRole('button', { name: '取消' }).click()
  await expect.element(screen.getByPlaceholder('请输入抖音名')).toBeVisible()
  await leave.click()
  await screen.getByRole('button', { name: '确定' }).click()
  // The form was the first page opened, so leaving it ends on the home page.
  await expect.element(screen.getByRole('main', { name: '首页' })).toBeVisible()
})
