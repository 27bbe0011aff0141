/*
 * Sends requests to the merchant back office from within the opened app and checks what comes of
 * them: which steps run, which page is open afterwards and what the user reads. Each request first
 * needs a merchant session, which one login gives to several requests. `cash` calls `$SRequest`
 * itself and notes its steps in order, while `ask` and `askQuietly` go through `officeGet`, which
 * also leads to the login.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../host/stack'
import { openApp, signedIn } from '../../test/openApp'
import { $SRequest, officeGet } from './merchant'
import { ask, askQuietly } from './requests'
import { kept } from './session'

/**
 * `fail` may get no body, as when the connection is lost, hence the `?.` there alone.
 */
const cash = (steps: string[]) =>
  $SRequest(
    'get',
    'cash.cash/index',
    {},
    body => steps.push(`success ${body.code}`),
    body => steps.push(`fail ${body?.code}`),
    () => steps.push('complete'),
  )

const answering = (code: unknown) => ({ 'supplier/cash.cash/index': { code, msg: '', data: null } })

test('requests share one merchant login until it is nearly eight hours old', async () => {
  const { sentTo } = await openApp('pages/reindex/city', { stored: signedIn, answers: answering('1') })
  const steps: string[] = []
  // Both start before a login has come back, so they have to wait for the same one. The second
  // finds no valid `cookieTime` yet.
  await Promise.all([cash(steps), cash(steps)])
  expect(steps).toEqual(['success 1', 'complete', 'success 1', 'complete'])
  expect(document.cookie).toContain(`supplier=${signedIn.token}`)
  // Else any web site could act in the merchant's name.
  expect(await cookieStore.get('supplier')).toMatchObject({ sameSite: 'strict' })
  // A picture in a chat still brings it, but no header of the app.
  expect(await (await fetch('/index.php/supplier/task.task/tags')).json()).toMatchObject({ code: -1 })
  await cash(steps)
  expect(sentTo('user.passport/supplierLogin')).toHaveLength(1)
  // The lifetime is 28,740,000 ms, or 7 hours 59 minutes. One millisecond more makes the session
  // too old, so the next request logs in again.
  kept.set('cookieTime', Date.now() - 28_740_001)
  await cash(steps)
  expect(sentTo('user.passport/supplierLogin')).toHaveLength(2)
})

// Both codes run `fail` and then `complete`. Only -1, which `merchant.ts` lists as an ending, also
// costs the user the token and opens the login; 0 is a plain refusal.
test.each([
  [0, ['fail 0', 'complete'], 'pages/reindex/city', signedIn.token],
  [-1, ['fail -1', 'complete'], 'pages/login/openlogin', ''],
])('code %i of the back office', async (code, expected, page, token) => {
  await openApp('pages/reindex/city', { stored: signedIn, answers: answering(code) })
  const steps: string[] = []
  await cash(steps)
  expect(steps).toEqual(expected)
  expect(currentPage.value!.entry.path).toBe(page)
  expect(kept.text('token')).toBe(token)
})

test('without a session nothing is sent and no step runs; who asks gets to the login', async () => {
  const { sentTo } = await openApp('pages/reindex/city')
  const steps: string[] = []
  await cash(steps)
  expect(steps).toEqual([])
  // Has to be checked before `ask`: `$SRequest` alone just returns, and it is `officeGet` that
  // calls `doLogin`.
  expect(currentPage.value!.entry.path).toBe('pages/reindex/city')
  expect(await ask(officeGet, 'cash.cash/index')).toBeUndefined()
  expect(currentPage.value!.entry.path).toBe('pages/login/openlogin')
  expect(sentTo('supplier/cash.cash/index')).toEqual([])
})

test.each([
  ['its reason', { code: 0, msg: '店铺已打烊' }, '店铺已打烊'],
  ['a lost connection', () => Promise.reject(new TypeError()), '网络异常，请稍后重试'],
])('who asks the back office reads %s', async (_, answer, message) => {
  const { screen } = await openApp('pages/reindex/city', {
    stored: signedIn,
    answers: { 'supplier/cash.cash/index': answer },
  })
  expect(await ask(officeGet, 'cash.cash/index')).toBeUndefined()
  await expect.element(screen.getByText(message)).toBeVisible()
})

test('who has no shop reads it only where they ask for what is in one', async () => {
  const refused = { 'user.passport/supplierLogin': { code: 0, msg: '您还不是商家', data: null } }
  const { screen } = await openApp('pages/reindex/city', { stored: signedIn, answers: refused })
  const words = screen.getByText('您还不是商家')
  // The quiet request goes first, as words left over from the loud one would spoil the check. The
  // refused login sets no `cookieTime`, so the second request tries to log in anew and is refused
  // again.
  expect(await askQuietly(officeGet, 'cash.cash/index')).toBeUndefined()
  expect(words.elements()).toEqual([])
  expect(await ask(officeGet, 'cash.cash/index')).toBeUndefined()
  await expect.element(words).toBeVisible()
})
