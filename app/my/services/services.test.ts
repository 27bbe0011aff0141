/*
 * Checks the service pages: the switch that puts an agent online, the authorisation of an account
 * by a code, and the form for a live room. Each test opens its page by path, and what the back end
 * answers is either its usual answer or one given in answers.
 */
import { expect, test } from 'vitest'
import { lost, openApp, signedIn } from '../../../test/openApp'

test('an agent goes online and off; a change that fails is taken back, one without an answer shows as it is', async () => {
  // pop() takes these from the end: first the refusal, then undefined, which leaves the usual
  // answer in place, and lost at the end.
  const answers = [lost, undefined, { code: 0, msg: '系统繁忙' }]
  const { screen, sentTo } = await openApp('pages/remy/service?val=0', {
    stored: signedIn,
    answers: { 'user.user/changeCustomerStatus': () => answers.pop() },
  })
  const online = screen.getByRole('switch')
  await online.click()
  await expect.element(screen.getByText('修改失败')).toBeVisible()
  await expect.element(online).not.toBeChecked()
  await online.click()
  await expect.element(screen.getByText('修改成功')).toBeVisible()
  await expect.element(online).toBeChecked()
  expect(sentTo('user.user/changeCustomerStatus').at(-1)!.data.state).toBe('1')
  await online.click()
  await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
  // The switch was on and now shows off: the change was carried out though its answer got lost, so
  // going back to the old state would be wrong.
  await expect.element(online).not.toBeChecked()
})

test('who is no agent cannot become one', async () => {
  // The token stands after the spread and so replaces that of signedIn.
  const { screen } = await openApp('pages/remy/service?val=0', { stored: { ...signedIn, token: 'token-13800000004' } })
  await screen.getByRole('switch').click()
  await expect.element(screen.getByText('修改失败')).toBeVisible()
})

test('an account is authorised by a code that Douyin scans', async () => {
  const { screen, sentTo } = await openApp('pages/remy/administration/index', { stored: signedIn })
  await screen.getByRole('button', { name: '同意授权托管账号' }).click()
  await expect.element(screen.getByRole('img', { name: '二维码' })).toBeVisible()
  // Douyin sends the user there.
  const redirect_uri = `${location.origin}/index.php/api/test.DouyinToken/index`
  expect(sentTo('user.useropen/inviteMyByDouYinQrcode')[0]!.data).toMatchObject({ redirect_uri })
  await screen.getByRole('button', { name: '保存到本地' }).click()
  await expect.element(screen.getByText('保存成功')).toBeVisible()
  await expect.element(screen.getByRole('dialog')).not.toBeInTheDocument()
})

test('a live room is told by its shared link', async () => {
  const { screen } = await openApp('pages/remy/live', { stored: signedIn })
  const fault = screen.getByText('直播间链接格式不正确')
  // Seventeen letters, one too many, but this is reported only on submitting.
  await screen.getByPlaceholder('请输入抖音昵称').fill('小满小满小满小满小满小满小满小满小')
  await screen.getByPlaceholder('请输入抖音账号').fill('xiaoman')
  await screen.getByPlaceholder('请输入直播间分享链接').fill('https://v.douyin.com/abcdef/')
  await expect.element(fault).toBeVisible()
  // Six letters after the slash were refused above; seven pass, even with words behind the link.
  await screen.getByPlaceholder('请输入直播间分享链接').fill('https://v.douyin.com/abcdefg/ 复制打开')
  await expect.element(fault).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '确认修改' }).click()
  await expect.element(screen.getByText('昵称长度应该在1~16位之间')).toBeVisible()
})
