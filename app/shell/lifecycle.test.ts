/*
 * Starts the whole app with chosen stored values, phone and answers, and watches what
 * `useLifecycle` makes of them: links, referrer, old copies, the iOS review and updates. Much of
 * that work runs once the app is idle, behind timers and requests, so results are polled for.
 * Where nothing should happen, a fixed pause has to do. Further calls of `openApp` within a test
 * stand for further starts of the app.
 */
import { expect, test, vi } from 'vitest'
import { openWithText } from '../../host/launch'
import { currentPage, openPages } from '../../host/stack'
import { arrive } from '../../test/arrive'
import { openApp, signedIn } from '../../test/openApp'
import { keepReferrer } from './lifecycle'
import { kept } from './session'
import { useStore } from './store'
import { tabSet } from './tabs'

/** A link is looked for a moment after the app has come to the front. */
const sleep = (ms: number) => new Promise(done => setTimeout(done, ms))
const route = () => currentPage.value!.entry.path

test.each([
  ['zubo://open/pages/live/taskDetails?id=5', 'pages/live/taskDetails', { id: '5' }],
  ['zubo://open/pages/reindex/reindex', 'pages/reindex/reindex', {}],
  ['zubo://open/pages/remy/remy', 'pages/remy/remy', {}],
  ['zubo://open/pages/nowhere', 'pages/reindex/city', {}],
])('the link %s leads to %s', async (link, path, query) => {
  await openApp('pages/reindex/city', { stored: signedIn })
  // The start looks for a link too, 50 ms after it becomes idle. This pause lets that pass, and
  // the next one outlasts the wait for the link given here.
  await sleep(70)
  openWithText(link)
  await sleep(70)
  expect(route()).toBe(path)
  expect(currentPage.value!.query).toEqual(query)
})

// `pages_path` holds a page with its own query, encoded once more: '%3Fid%3D25%26shareId%3D6666'
// is '?id=25&shareId=6666'. Without it the values themselves go to the details page, and an
// outside address ends on the home page.
test.each([
  ['pages_path=pages%2Flive%2FtaskDetails%3Fid%3D25%26shareId%3D6666', 'pages/live/taskDetails', { id: '25', shareId: '6666' }],
  ['pages_path=pages%2FshoppingMall%2Frecommend', 'pages/shoppingMall/recommend', {}],
  ['job_id=7&img_url=%2Fa.jpg', 'pages/reindex/details', { job_id: '7', img_url: '/a.jpg' }],
  ['pages_path=https%3A%2F%2Fa.cn', 'pages/reindex/reindex', {}],
])('a shared link with %s opens %s', async (query, path, values) => {
  await openApp(`pages/urlscheme/urlscheme?${query}`, { stored: signedIn })
  await arrive(path, values)
})

test('a link with data opens nothing and leaves them for the page that waits in another window', async () => {
  // `followLink` closes the window after it has kept the data; the real call could close the one
  // the test runs in.
  const close = vi.spyOn(window, 'close').mockImplementation(() => {})
  await openApp('pages/reindex/city')
  openWithText('zubo://open/data?open_id=abc&state=1')
  await expect.poll(() => kept.value('schemesData')).toEqual({ open_id: 'abc', state: '1' })
  expect(route()).toBe('pages/reindex/city')
  expect(close).toHaveBeenCalledOnce()
})

test('the first referrer stays, and a number must be one', async () => {
  // The invitation's page is none of the app's.
  await openApp('pages/promotion/promotion?referee_id=5', { stored: {} })
  expect(kept.text('referee_id')).toBe('5')

  await openApp()
  // '0' isn't above zero, so nothing is kept and the place stays free for the 7 out of `scene`.
  // The 9 then comes too late.
  keepReferrer({ referee_id: '0' })
  expect(kept.text('referee_id')).toBe('')
  keepReferrer({ scene: 'uid=7&gid=3' })
  keepReferrer({ referee_id: '9' })
  expect(kept.text('referee_id')).toBe('7')
})

test('the copies that phones of old never threw away are gone once, and later ones stay', async () => {
  await openApp('pages/reindex/city', { stored: { ...signedIn, '7video_member': [1], my_share_code: 'a' } })
  expect([kept.text('7video_member'), kept.text('my_share_code')]).toEqual(['', 'a'])
  // The sweep runs only while `copies` is empty. By the restart it no longer is, so this copy
  // under the same name survives.
  kept.setCopy('7video_member', [1])
  await openApp('pages/reindex/city', { restarts: true })
  expect(kept.text('7video_member')).toBe('[1]')
})

// Review needs both answers: the pay switch on and a code other than 0. With code 1 and pay on
// that is true; with code 1 and pay off it is false.
test.each([
  ['approved, pay on', 0, true, false],
  ['in review, pay on', 1, true, true],
  ['in review, pay off', 1, false, false],
])('an iPhone build %s', async (_, code, pay, inReview) => {
  await openApp('', {
    phone: 'iPhone',
    answers: {
      'settings/openPayStatus': { code: 1, data: pay },
      'settings/checkIosUpdate': { code },
    },
  })
  // Until the answers come an iPhone counts as in review, so nothing is shown too early that a
  // review shouldn't see.
  expect(useStore().isIosShow).toBe(true)
  await expect.poll(() => kept.value('ios_config')).toBe(pay)
  await expect.poll(() => useStore().isIosShow).toBe(inReview)
})

/**
 * One above the 273 of `edition.code`, so it counts as newer.
 */
const newer = { edition_number: '274', package_type: 0, edition_silence: 0, edition_url: 'https://a.cn/z.apk', describe: '' }

test('an iPhone out of review is sent to the store, an Android sees the update page after a while', async () => {
  const answers = { 'settings/checkAppUpdate': { code: 1, data: newer }, 'settings/checkIosUpdate': { code: 0 } }
  const { screen } = await openApp('pages/reindex/city', { phone: 'iPhone', answers })
  await expect.element(screen.getByText('App有新版本更新，请前往APPstore进行升级更新！！！')).toBeVisible()
  await screen.getByRole('button', { name: '取消' }).click()

  const { sentTo } = await openApp('pages/reindex/city', { answers })
  expect(route()).toBe('pages/reindex/city')
  // Who comes back to the app meanwhile sees one page all the same.
  document.dispatchEvent(new Event('visibilitychange'))
  await expect.poll(() => sentTo('settings/checkAppUpdate').length).toBe(2)
  await expect.element(screen.getByRole('heading', { name: '发现新版本' })).toBeVisible()
  await sleep(500)
  // Home, city and one update page. Both checks found the update, and a second page would make
  // four; the pause gives it time to appear.
  expect(openPages()).toHaveLength(3)
})

test('no link makes up an update', async () => {
  // The address carries a whole update with a text of its own, yet the page shows none of it and
  // leads home.
  const obj = encodeURIComponent(JSON.stringify({ ...newer, describe: '立即领取红包' }))
  const { screen } = await openApp(`pages/update/update?obj=${obj}`)
  await arrive('pages/reindex/reindex')
  expect(screen.getByText('立即领取红包').query()).toBeNull()
})

test('an edition is newer by its number, not by its text', async () => {
  // As texts '99' is greater than '273', because '9' comes after '2'; as numbers 99 is less than
  // 273, so no dialog may appear.
  const older = { code: 1, data: { ...newer, edition_number: '99' } }
  const answers = { 'settings/checkAppUpdate': older, 'settings/checkIosUpdate': { code: 0 } }
  const { screen, sentTo } = await openApp('pages/reindex/city', { phone: 'iPhone', answers })
  await expect.poll(() => sentTo('settings/checkAppUpdate').length).toBe(1)
  await sleep(100)
  expect(screen.getByRole('dialog').query()).toBeNull()
})

test('a merchant starts on the shop, unless the address names a page', async () => {
  await openApp('', { stored: { ...signedIn, identity: '商家' } })
  expect(route()).toBe('pages/pages/index/index')
  await openApp('pages/reindex/reindex', { stored: { ...signedIn, identity: '商家' } })
  expect(route()).toBe('pages/reindex/reindex')
})

// Only an influencer on iOS in review loses tab 2. Merchants have a set of their own, and Android
// keeps all five even when the review flag is true.
test.each([
  ['商家', 'ios', true, [5, 6, 7, 8]],
  ['达人', 'ios', true, [0, 1, 3, 4]],
  ['达人', 'ios', false, [0, 1, 2, 3, 4]],
  ['', 'android', true, [0, 1, 2, 3, 4]],
] as const)('tabs of "%s" on %s, in review: %s', (who, system, inReview, tabs) => {
  expect(tabSet(who, system, inReview)).toEqual(tabs)
})
