/*
 * Tests the list of influencers and the form behind it: adding, changing, searching, and reading
 * one whose data first fails to come. The list must show each change upon return, without being
 * reopened.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openApp, signedIn } from '../../../test/openApp'

test('influencers are added and changed, and the list shows them as they are now', async () => {
  const { screen, sentTo } = await openApp('pages/reindex/master', { stored: signedIn })
  await screen.getByRole('button', { name: '添加达人' }).click()
  await screen.getByRole('button', { name: '保存' }).click()
  await expect.element(screen.getByText('请填写抖音昵称')).toBeVisible()
  // The empty form does go out to the back end, and the page stays open so that the name can be
  // filled in.
  expect(sentTo('user.master/add')[0]!.data).toMatchObject({ nick_name: '', tiktok_id: '', tiktok_uid: '' })
  await screen.getByPlaceholder('请填写达人在抖音的昵称').fill('橙子遛娃')
  await screen.getByRole('button', { name: '保存' }).click()

  await screen.getByRole('button', { name: '橙子遛娃' }).click()
  await expect.element(screen.getByPlaceholder('请填写达人在抖音的昵称')).toHaveValue('橙子遛娃')
  await screen.getByPlaceholder('请填写达人在抖音的账号').fill('chengzi')
  await screen.getByRole('button', { name: '修改' }).click()
  await expect.element(screen.getByText('抖音号:chengzi')).toBeVisible()
  expect(currentPage.value!.entry.path).toBe('pages/reindex/master')
  await screen.getByRole('searchbox').fill('没有这个人')
  await expect.element(screen.getByText('没有找到相关达人')).toBeVisible()
})

test('an influencer who cannot be read is not overwritten with nothing', async () => {
  // The single refusal is used up by the first request; after that `shift` gives undefined and the
  // simulated back end answers.
  const refusals = [{ code: 0, msg: '系统繁忙' }]
  const { screen } = await openApp('pages/reindex/talent_information?master_id=1', {
    stored: signedIn,
    answers: { 'user.master/info': () => refusals.shift() },
  })
  // A retry stands in for the form, so blank fields cannot be saved over the real data.
  await screen.getByRole('button', { name: '点击重试' }).click()
  await expect.element(screen.getByPlaceholder('请填写达人在抖音的昵称')).toHaveValue('小鱼探店')
})
