/*
 * Runs the user store in an opened shop and checks what becomes of pages, kept values and late
 * answers when the member changes. Another tab is imitated by writing localStorage and dispatching
 * storage events by hand, since a browser doesn't send them to the tab that made the change. Page
 * ids show whether pages were kept or begun anew.
 */
import { expect, test } from 'vitest'
import { openPages } from '../../../../host/stack'
import { openShop, signedInAtShops } from '../../../../test/openShop'
import { useModalStore } from './modal'
import { useUserStore } from './user'

/** Changes what the phone keeps, as another tab would. */
function elsewhere(values: Record<string, string>) {
  // Both keys go first, so one missing from `values` counts as removed: `elsewhere({})` is a
  // sign-out.
  localStorage.removeItem('shopToken')
  localStorage.removeItem('shopToken.member')
  for (const [key, value] of Object.entries(values)) localStorage.setItem(key, value)
  for (const key of ['shopToken', 'shopToken.member']) dispatchEvent(new StorageEvent('storage', { key }))
}
const ofSomebodyElse = {
  shopToken: 'shop-1002',
  'shopToken.member': '1002',
  'shopToken.searchHistory': '["坚果"]',
  'shopToken.socketSessionId': 'theirs',
}

test('a tab begins anew for the member who signed in, or out, in another one; a renewed token changes nothing', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/user/info', { stored: signedInAtShops })
  const user = useUserStore()
  await expect.element(screen.getByPlaceholder('设置昵称')).toHaveValue('林小满')
  const shown = () => openPages().map(page => page.id)
  const before = shown()
  const again = { shopToken: 'shop-1001', 'shopToken.member': '1001' }
  elsewhere(again)
  // Nothing is expected to change, so there is no condition to poll for; the pause gives an
  // unwanted renewal time to show.
  await new Promise(resolve => setTimeout(resolve, 300))
  expect(shown()).toEqual(before)

  // Who has to sign in again may do so there.
  user.end()
  // A token without its member leaves `follow` waiting. Once 1001 is told, it equals the owner, so
  // the popup closes and the pages stay.
  elsewhere({ shopToken: 'shop-1001' })
  await new Promise(resolve => setTimeout(resolve, 300))
  elsewhere(again)
  await expect.poll(() => [user.isLogin, useModalStore().auth]).toEqual([true, ''])
  expect(shown()).toEqual(before)

  elsewhere(ofSomebodyElse)
  await expect.element(screen.getByPlaceholder('设置昵称')).toHaveValue('周野')
  expect(shown().filter(id => before.includes(id))).toEqual([])
  expect({ ...localStorage }).toMatchObject(ofSomebodyElse)

  // Nobody has told this tab yet who has signed in.
  localStorage.setItem('shopToken', 'shop-1001')
  // No event is dispatched here, so the tab still takes 1002 for the owner while the token is that
  // of 1001. Saving has to find this out before anything is sent.
  localStorage.removeItem('shopToken.member')
  await screen.getByPlaceholder('设置昵称').fill('小野')
  await screen.getByRole('button', { name: '保存' }).click()
  await expect.element(screen.getByText('登录账号已切换，内容没有提交')).toBeVisible()
  await expect.element(screen.getByPlaceholder('设置昵称')).toHaveValue('林小满')
  expect(sentTo('user.update')).toEqual([])

  elsewhere({})
  await expect.poll(() => [user.isLogin, user.userInfo.id]).toEqual([false, undefined])
  await expect.element(screen.getByPlaceholder('设置昵称')).not.toBeInTheDocument()
})

test('who signs in on a phone that was another member’s finds none of their search words', async () => {
  // The empty token means signed out, yet member 1002 and their search words remain. The profile
  // then answers 1001, which matches neither the kept member nor the owner, so the words are
  // removed.
  await openShop('shop', 'pages/index/search', { stored: { ...ofSomebodyElse, shopToken: '' } })
  useUserStore().setToken('shop-1001')
  await expect.poll(() => localStorage.getItem('shopToken.member')).toBe('1001')
  expect(localStorage.getItem('shopToken.searchHistory')).toBeNull()
})

test('a late answer about the member before tells nothing of the present one', async () => {
  const waiting: (() => void)[] = []
  // Holds back only answers to the first member's token; requests with 1002's go through.
  const late = ({ headers }: { headers: Headers }) =>
    headers.get('authorization') === 'shop-1001' ? new Promise<void>(resolve => waiting.push(resolve)) : undefined
  await openShop('shop', '', { stored: signedInAtShops, answers: { 'user.profile': late, 'commission.agent': late } })
  const user = useUserStore()
  // Both calls note the session number before `logout` raises it, so their answers no longer match
  // when released.
  const before = [user.getInfo(), user.getAgentInfo()]
  void user.logout(true)
  user.setToken('shop-1002')
  await expect.poll(() => user.userInfo.nickname).toBe('周野')
  for (const answer of waiting) answer()
  await Promise.all(before)
  expect([user.userInfo.nickname, user.agentInfo]).toEqual(['周野', {}])
})
