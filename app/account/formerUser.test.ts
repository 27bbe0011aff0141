/*
 * Checks that nothing of a user outlives their session, whether it ends by a log-out, by a login
 * that has expired or by another user's login. Two requests are held back while the session ends
 * and answered only afterwards, so each case also covers a reply that arrives for somebody who has
 * gone.
 */
import { expect, test } from 'vitest'
import { open } from '../../host/navigate'
import { back, openPages } from '../../host/stack'
import { openApp, signedIn } from '../../test/openApp'
import { login } from '../shell/externalLogin'
import { unanswered } from '../../ui/changes'
import { _get, ask } from '../shell/requests'
import { currentUser, kept } from '../shell/session'
import { signOut } from '../shell/signOut'
import { loadUserInfo } from '../shell/userInfo'
import { openSession } from './login/openSession'

/**
 * What belongs to the user. A log-out and another user's login must clear it, while an expired
 * login leaves it in place.
 */
const own = {
  address: { address_id: 1 },
  my_share_code: 'S7',
  search_list: ['茶'],
  searchHistoryList: ['探店'],
  schemesData: { open_id: 'at-douyin' },
  'album/7/holiday.mp4': { skill: [] },
}
const ofThePhone = { ticket_invite_code: 'T7', deviceId: 'D7' }
const next = { ...signedIn.curUserInfo, token: 'of the next', user_id: 1002, nickName: '周野' }

test.each([
  { after: 'a log-out', leave: signOut, stays: {} },
  { after: 'an expired login', leave: () => ask(_get, 'user.ended/login').then(back), stays: { ...own, ...ofThePhone } },
  { after: "another user's login", leave: () => openSession(next, 'profile'), stays: ofThePhone, user: next },
])('after $after nothing of the former user shows, is sent or is counted', async ({ leave, stays, user }) => {
  // Each held request puts its release in here; calling that lets the reply through.
  const late: (() => void)[] = []
  const answerLate = (data: object) => () => new Promise(resolve => late.push(() => resolve({ code: 1, data })))
  await openApp('pages/set/set', {
    stored: { ...signedIn, ...own, ...ofThePhone, pushToken: 'P7' },
    answers: {
      'user.ended/login': { code: -1 },
      'user.user/userInfo': answerLate({ ...signedIn.curUserInfo, profile: { code: 'M7' } }),
      'user.Useropen/getImUserinfo': answerLate({ newToken: 'C7' }),
    },
  })
  open('pages/set/gywm/gywm')
  const beneath = openPages().at(-2)
  const asked = Promise.all([loadUserInfo(), login(signedIn.token, '')])
  await unanswered.add('withdrawal')
  // Both requests must be under way before the session ends, or nothing would come late.
  await expect.poll(() => late.length).toBe(2)

  await leave()
  for (const answer of late) answer()
  await asked
  expect(currentUser()).toEqual(user && expect.objectContaining({ user_id: user.user_id }))
  expect(kept.text('cloud_token')).not.toBe('C7')
  expect(openPages()).not.toContain(beneath)
  // The names come in the order of own, then ofThePhone, and stays is spread in that same order,
  // so the lists compare directly.
  const left = Object.keys({ ...own, ...ofThePhone }).filter(name => kept.text(name))
  expect(left).toEqual(Object.keys(stays))
  // The next user's login has the back end send them the phone's notifications.
  expect(kept.text('pushToken')).toBe('P7')
  // Whoever it was is still asked before they send that again.
  expect(await unanswered.has('withdrawal')).toBe(true)
})
