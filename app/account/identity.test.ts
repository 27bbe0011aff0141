/*
 * Checks the page on which a signed-in user picks between merchant and influencer. Confirming as a
 * merchant asks the back end for a merchant session, and only a granted one may change the
 * identity, the time of the cookie and the page. Confirming as an influencer gets a notice and
 * sends no such request.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../host/stack'
import { openApp, signedIn, type Start } from '../../test/openApp'
import { kept } from '../shell/session'

const PAGE = 'pages/check_identity/check_identity'
const login = 'user.passport/supplierLogin'

test('a merchant gets a session and the merchant tabs', async () => {
  const { screen } = await openApp(PAGE, { stored: signedIn })
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/pages/my/my')
  expect(kept.text('identity')).toBe('商家')
  expect(document.cookie).toContain(`supplier=${signedIn.token}`)
  // The time is kept as a number of milliseconds, so under 10,000 means that this very login set
  // it.
  expect(Date.now() - kept.value<number>('cookieTime')!).toBeLessThan(10_000)
  await expect.element(screen.getByRole('button', { name: '资产' })).toBeVisible()
})

test.each([
  ['a refusal', { code: 0, msg: '您还不是商家' }, '您还不是商家'],
  ['an unknown code', { code: 7, msg: '店铺审核中', data: ['supplier=x'] }, '店铺审核中'],
])('%s changes nothing', async (_, answer, message) => {
  const { screen } = await openApp(PAGE, { stored: signedIn, answers: { [login]: answer } })
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText(message)).toBeVisible()
  // With a refusal the identity is still 达人, no cookie time is kept and the page stays open.
  expect([kept.text('identity'), kept.text('cookieTime'), currentPage.value!.entry.path]).toEqual(['达人', '', PAGE])
})

test.each<[string, Start, number]>([
  ['an iPhone without the pay switch', { phone: 'iPhone', answers: { 'settings/openPayStatus': { data: false } } }, 1],
  ['an iPhone with the pay switch', { phone: 'iPhone' }, 2],
  ['an Android', {}, 2],
])('%s offers influencers a choice of as many as there are', async (_, start, count) => {
  const { screen, sentTo } = await openApp(PAGE, { ...start, stored: signedIn })
  // The switch is asked for on every phone here, but its answer takes a choice away only on the
  // iPhone.
  await expect.poll(() => sentTo('settings/openPayStatus').length).toBe(1)
  // Polled, since the choices may change once the answer is in.
  await expect.poll(() => screen.getByRole('radio').elements().length).toBe(count)
  await screen.getByText('达人').click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('暂未开通')).toBeVisible()
  expect(sentTo(login)).toEqual([])
})
