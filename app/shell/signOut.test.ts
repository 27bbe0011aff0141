/*
 * Runs the app against stubbed answers to check both ends of a login: what a log-out must wipe,
 * and what a first login writes to the cloud account. Both tests open the settings page with a
 * stored user and log in before they check anything, since the account record and conversations
 * are shared state.
 */
import { expect, test } from 'vitest'
import { openApp, signedIn } from '../../test/openApp'
import { useCloudAccount } from './cloud/account'
import { $eventLogin } from './eventsSession'
import { login, updateAvatar } from './externalLogin'
import { openMerchantSession } from './merchant'
import { useConversations } from './messaging/conversations'
import { kept, token } from './session'
import { signOut } from './signOut'
import { $theatreLogin } from './theatreSession'

test('after a log-out nothing of the user is left on the phone', async () => {
  const { sentTo } = await openApp('pages/set/set', { stored: signedIn })
  await login(token(), signedIn.curUserInfo.avatarUrl)
  await expect.poll(() => useConversations().allConversation.length).toBeGreaterThan(0)
  // The app's own keys start with `zubo:`, so this bare one shows that the log-out clears the
  // whole origin.
  localStorage.setItem('token', 'of a shop')
  document.cookie = 'supplier=13800000001; path=/'

  // Their answers come too late.
  const late = [login(token(), ''), openMerchantSession(), $eventLogin().catch(() => {}), $theatreLogin()]
  signOut()
  await Promise.all(late)
  // One from the first login and one from the late one, so a request really was under way at the
  // log-out.
  expect(sentTo('user.Useropen/getImUserinfo')).toHaveLength(2)
  // `signOut` spares `pushToken`; this holds because none is stored here.
  expect({ ...localStorage }).toEqual({})
  expect(document.cookie).toBe('')
  expect(useConversations().allConversation).toEqual([])
  expect(useCloudAccount().record).toEqual({})
})

test("a new cloud account gets the user's picture and first allowances, and a new picture changes nothing else", async () => {
  const { sentTo } = await openApp('pages/set/set', {
    stored: signedIn,
    answers: {
      'user.Useropen/getImUserinfo': {
        code: 1,
        data: { newToken: 'cloud-token-1001', is_reg: 1, uid: 'cloud-1001', mobile: 13800000001 },
      },
    },
  })
  const account = useCloudAccount()
  await login(token(), signedIn.curUserInfo.avatarUrl)
  expect(account.record).toMatchObject({ number: 20, isvip: 0, mobile: '13800000001' })
  const first = account.record.avatar_file!.url
  expect((await fetch(first)).headers.get('content-type')).toContain('image/')

  await account.save({ isvip: 1, number: 3 })
  await updateAvatar({ uid: 'cloud-1001' }, '/picture/face/200x200/new.svg')
  // Values unlike the first 0 and 20 would expose a picture update that wrote the allowances
  // again.
  expect(account.record).toMatchObject({ isvip: 1, number: 3 })
  expect(account.record.avatar_file!.url).not.toBe(first)

  await updateAvatar({ uid: 'cloud-1001' }, '/no-picture')
  await updateAvatar({ uid: 'of a former user' }, '/picture/face/200x200/new.svg')
  // Counted from the login on: new account, explicit save, new picture. The last two calls add
  // none.
  expect(sentTo('cloud/account/save')).toHaveLength(3)
  expect(kept.text('cloud_token')).toBe('cloud-token-1001')
})
