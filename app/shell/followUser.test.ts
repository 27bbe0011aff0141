import { expect, test } from 'vitest'
import { openPages } from '../../host/stack'
import { openApp, signedIn } from '../../test/openApp'
import { login } from '../../test/signedIn'
import { useMessaging } from './messaging/store'
import { kept } from './session'

/** Signs somebody else in, as another tab would. */
function signInElsewhere() {
  const values = { ...signedIn, token: 'token-13800000002', user_id: 1002 }
  for (const [name, value] of Object.entries(values)) kept.set(name, value)
  kept.set('curUserInfo', { ...signedIn.curUserInfo, user_id: 1002, mobile: '13800000002' })
}
const show = (state: DocumentVisibilityState) => {
  Object.defineProperty(document, 'visibilityState', { value: state, configurable: true })
  document.dispatchEvent(new Event('visibilitychange'))
}

test.each([
  ['hears of it', () => signInElsewhere(), () => dispatchEvent(new StorageEvent('storage', { key: 'zubo:user_id' }))],
  [
    'was frozen meanwhile',
    () => {
      show('hidden')
      signInElsewhere()
    },
    () => show('visible'),
  ],
])('a tab that %s begins anew for who has signed in in another one, and keeps what is theirs', async (_, change, hear) => {
  await openApp('pages/user/wallet', { stored: signedIn })
  await expect.poll(() => useMessaging().myInfo.userID).toBe(login.mobile)
  const before = openPages().map(page => page.id)
  change()
  hear()
  await expect.poll(() => useMessaging().myInfo.userID).toBe('13800000002')
  expect(openPages().filter(page => before.includes(page.id))).toEqual([])
  expect(kept.text('token')).toBe('token-13800000002')
})
