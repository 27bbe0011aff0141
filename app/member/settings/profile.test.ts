/*
 * Tests the settings page, where nickname, gender and avatar are changed and the account is
 * deleted. Every change is stored on its own but sends the whole record, so the tests look at what
 * else went along with the changed field. Several answers are functions: when one returns
 * undefined the test back end gives its usual answer, which lets a test hold back or alter a
 * single call. Promises that are kept open put the page into states that otherwise pass too
 * quickly to be seen.
 */
import { expect, test, vi } from 'vitest'
import { openApp, signedIn } from '../../../test/openApp'
import { useMessaging } from '../../shell/messaging/store'
import { kept } from '../../shell/session'

const path = 'pages/user/set/set'

test('a profile is changed field by field, the whole record going back each time', async () => {
  const { screen, sentTo } = await openApp(path, { stored: signedIn })
  await screen.getByText('昵称').click()
  await screen.getByPlaceholder('请输入').fill('小满在杭州')
  await screen.getByRole('button', { name: '确认' }).click()
  await expect.element(screen.getByRole('dialog', { name: '修改' })).not.toBeInTheDocument()
  await expect.poll(() => useMessaging().myInfo.nick).toBe('小满在杭州')
  // The cloud account is known again after a new start.
  await expect.poll(() => sentTo('cloud/account/save').at(-1)?.data).toHaveProperty('avatar_file')
  await screen.getByText('选择性别').first().click()
  await screen.getByRole('button', { name: '女' }).click()
  await expect.element(screen.getByRole('button', { name: '性别 女' })).toBeVisible()
  // Requests without a user_id go over the same route and are left out here.
  const saves = sentTo('user.user/updateInfo').filter(({ data }) => data.user_id)
  // The last change was the gender, 女 being '0', yet the new nickname and the untouched number are
  // in the record too.
  expect(saves.at(-1)!.data).toMatchObject({ nickName: '小满在杭州', gender: '0', mobile: '13800000001' })
})

test('a new avatar is stored as soon as it is chosen, and goes with what is changed next', async () => {
  // The first read of the profile gets the usual answer and sets this; later reads never end. The
  // avatar in the next saves can therefore only come from the upload itself, not from a fresh
  // profile.
  let isRead = false
  const { screen, sentTo } = await openApp(path, {
    stored: signedIn,
    // The profile is read again later than the user goes on.
    answers: { 'user.index/setting': () => (isRead ? new Promise(() => {}) : void (isRead = true)) },
  })
  // Without a window the browser cancels its file dialog at once.
  const dialog = vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(() => {})
  // Some phones don't tell that the first was closed without a choice.
  await screen.getByText('头像').click()
  await screen.getByText('头像').click()
  // The second press has to open the dialog again although the first one never reported an end.
  expect(dialog).toHaveBeenCalledTimes(2)
  await screen.getByLabelText('上传图片').upload(new File(['x'], 'me.png', { type: 'image/png' }))
  dialog.mockRestore()
  await expect.element(screen.getByText('修改成功')).toBeVisible()
  expect(sentTo('user.user/avatarUrl')[0]!.data.image).toBeTruthy()
  await expect.element(screen.getByLabelText('上传图片')).not.toBeInTheDocument()
  for (const name of ['女', '男']) {
    await screen.getByText('性别', { exact: true }).click()
    await screen.getByRole('button', { name }).click()
    await expect.element(screen.getByRole('button', { name: `性别 ${name}` })).toBeVisible()
  }
  const { image } = sentTo('user.user/avatarUrl')[0]!.data
  const saves = sentTo('user.user/updateInfo').filter(({ data }) => data.user_id)
  // Exactly two saves, 女 as '0' and then 男 as '1', and both carry the picture that was just
  // uploaded. A page that still held the old profile would put the old avatar back.
  expect(saves.map(({ data }) => data)).toMatchObject([
    { avatarUrl: image, gender: '0' },
    { avatarUrl: image, gender: '1' },
  ])
})

test('nothing is changed while another change is being stored, also once its loading sign has gone', async () => {
  // These are replaced by the resolvers of the two promises below, so the test decides when each
  // answer arrives. The read after the first change waits for read(), the save of 男 for store().
  let read = () => {}
  let store = () => {}
  const reading = new Promise<void>(resolve => (read = resolve))
  const storing = new Promise<void>(resolve => (store = resolve))
  const { screen, sentTo } = await openApp(path, {
    stored: signedIn,
    answers: {
      'user.index/setting': () => (sentTo('user.index/setting').length === 2 ? reading : undefined),
      'user.user/updateInfo': ({ data }) => (data.user_id && data.gender === '1' ? storing : undefined),
    },
  })
  // Each round waits until its save has been sent. After the loop the first change is stored and
  // its read is pending, while the second save is still open.
  for (const name of ['女', '男']) {
    await screen.getByText('性别', { exact: true }).click()
    await screen.getByRole('button', { name }).click()
    await expect
      .poll(() => sentTo('user.user/updateInfo').some(({ data }) => data.gender === (name === '男' ? '1' : '0')))
      .toBe(true)
  }
  // The answer about the change before takes the sign down.
  read()
  await expect.element(screen.getByText('加载中')).not.toBeInTheDocument()
  const row = screen.getByText('昵称').element()
  // The loading sign is gone but the second save isn't done. An inert ancestor keeps the row from
  // being clicked or focused until store() answers.
  expect(row.closest('[inert]')).not.toBeNull()
  store()
  await expect.poll(() => row.closest('[inert]')).toBeNull()
})

test('a refused save says why, and the next one is sent', async () => {
  const { screen, sentTo } = await openApp(path, {
    stored: signedIn,
    answers: { 'user.user/updateInfo': { code: 0, msg: '昵称含有敏感词' } },
  })
  await screen.getByText('昵称').click()
  // The button is pressed twice without opening the dialog anew: a refusal must leave it open and
  // must not block the next request. Counting to 2 matters, as the message of the first refusal
  // might still be showing.
  for (const count of [1, 2]) {
    await screen.getByRole('button', { name: '确认' }).click()
    await expect.poll(() => sentTo('user.user/updateInfo').length).toBe(count)
    await expect.element(screen.getByText('昵称含有敏感词')).toBeVisible()
  }
})

test('an account with money on it stays; an empty one is deleted, and nothing of it is left on the phone', async () => {
  // While false, the back end gives its usual refusal because of the money left; once true, it
  // answers with code 1.
  let settled = false
  const { screen } = await openApp(path, {
    stored: signedIn,
    answers: { 'user.user/LogOutUser': () => (settled ? { code: 1 } : undefined) },
  })
  await screen.getByText('注销账号').click()
  await expect.element(screen.getByText('· 余额¥6820.50、打赏收入和金币')).toBeVisible()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('您还有未提现的余额，暂时不能注销')).toBeVisible()
  settled = true
  // The question is still open after the refusal, so confirming again is enough. The 确定 after this
  // one answers another question, about logging out.
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('确定要退出登录吗？')).toBeVisible()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByRole('heading', { name: '手机号登录' })).toBeVisible()
  expect(kept.text('token')).toBe('')
})
