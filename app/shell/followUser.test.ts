/*
 * Plays two tabs with one: the test writes what another tab would into `kept`, then lets this tab
 * notice by a storage event or by becoming visible. The order matters, since the handlers of
 * `followUser` read `kept` and must already find the new user there. A changed `user_id` begins
 * everything anew, whereas a changed `token` alone takes the tab back to the page that had asked
 * for the login.
 */
import { expect, test } from 'vitest'
import { keepPicked, pickedFile } from '../../host/pickedFiles'
import { confirm } from '../../host/say'
import { openPages } from '../../host/stack'
import { arrive } from '../../test/arrive'
import { openApp, signedIn } from '../../test/openApp'
import { login } from '../../test/signedIn'
import { useCloudAccount } from './cloud/account'
import { useMessaging } from './messaging/store'
import { openCashier } from './payOrder'
import { kept } from './session'

/** Changes what the phone keeps, as another tab would. */
function keepElsewhere(values: object) {
  for (const [name, value] of Object.entries(values)) kept.set(name, value)
}
const somebodyElse = {
  token: 'token-13800000002',
  user_id: 1002,
  curUserInfo: { ...signedIn.curUserInfo, user_id: 1002, mobile: '13800000002' },
  cloud_token: 'cloud-token-1002',
}
/**
 * Browsers send `storage` to the other tabs but not to the one that wrote, so the test has to send
 * it itself.
 */
const tellOf = (name: string) => dispatchEvent(new StorageEvent('storage', { key: `zubo:${name}` }))
const show = (state: DocumentVisibilityState) => {
  // The document inherits this as a read-only getter, which an own property covers. Without
  // `configurable` the second call, from 'hidden' to 'visible', would throw.
  Object.defineProperty(document, 'visibilityState', { value: state, configurable: true })
  document.dispatchEvent(new Event('visibilitychange'))
}

test.each([
  ['hears of it', () => keepElsewhere(somebodyElse), () => tellOf('user_id')],
  [
    'was frozen meanwhile',
    () => {
      show('hidden')
      keepElsewhere(somebodyElse)
    },
    () => show('visible'),
  ],
])('a tab that %s begins anew for who has signed in in another one, and keeps what is theirs', async (_, change, hear) => {
  const { screen } = await openApp('pages/user/set/set', { stored: signedIn })
  await expect.poll(() => useMessaging().myInfo.userID).toBe(login.mobile)
  await expect.element(screen.getByText('林小满')).toBeVisible()
  const { uid } = await useCloudAccount().known()
  const before = openPages().map(page => page.id)
  const [former, latest] = ['former.mp4', 'latest.mp4'].map(name => keepPicked(new File([], name)))
  // Not awaited yet: the question has to be open while the user changes. Nobody presses a button,
  // so only the change itself can settle it.
  const answer = confirm({ text: '确定要转出么' })
  change()
  hear()
  // Whoever sits there now isn't who was asked.
  expect(await answer).toBe(false)
  await expect.element(screen.getByText('周野')).toBeVisible()
  await expect.poll(() => useMessaging().myInfo.userID).toBe('13800000002')
  expect(openPages().filter(page => before.includes(page.id))).toEqual([])
  expect((await useCloudAccount().known()).uid).not.toBe(uid)
  // The phone keeps the last file alone, which is theirs.
  expect(await pickedFile(former!)).toBeUndefined()
  expect(await pickedFile(latest!)).toBeDefined()
  expect(kept.text('token')).toBe(somebodyElse.token)
})

test('nobody is left with a payment that another user has begun', async () => {
  await openApp('pages/user/set/set', { stored: signedIn })
  await expect.poll(() => useMessaging().myInfo.userID).toBe(login.mobile)
  openCashier({ order_id: '1', pay_price: '99.00' })
  await arrive('pages/order/member-payment')
  keepElsewhere(somebodyElse)
  tellOf('user_id')
  await arrive('pages/user/set/set')
  // The set page has come back as the top one of two, so the cashier is no longer in the stack.
  expect(openPages()).toHaveLength(2)
})

const GROUPS = 'pages_im/index/groups'

test('a tab that asks for the login goes on where it was once the same user has signed in again in another one', async () => {
  let hasEnded = true
  const { screen } = await openApp(GROUPS, {
    stored: signedIn,
    answers: { 'user.useropen/getUserSig': () => (hasEnded ? { code: -1, msg: '登录失效' } : undefined) },
  })
  const [, page] = openPages()
  await screen.getByRole('button', { name: '去登录' }).click()
  await arrive('pages/login/openlogin')
  hasEnded = false
  // That tab had come to the login from another page.
  keepElsewhere({ token: signedIn.token, currentPage: 'pages/set/set' })
  // Only `token` is told of, as the user is the same. Telling of `user_id` would renew the pages,
  // and the very `page` object that is looked for below would be gone.
  tellOf('token')
  await arrive(GROUPS)
  expect(openPages()).toContain(page)
  await expect.poll(() => useMessaging().state).toBe('ready')
})
