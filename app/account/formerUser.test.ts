import { expect, test } from 'vitest'
import { open } from '../../host/navigate'
import { back, openPages } from '../../host/stack'
import { openApp, signedIn } from '../../test/openApp'
import { _get, ask } from '../shell/requests'
import { currentUser, kept } from '../shell/session'
import { signOut } from '../shell/signOut'
import { loadUserInfo } from '../shell/userInfo'
import { openSession } from './login/openSession'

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
  const late: (() => void)[] = []
  await openApp('pages/set/set', {
    stored: { ...signedIn, ...own, ...ofThePhone, pushToken: 'P7' },
    answers: {
      'user.ended/login': { code: -1 },
      'user.user/userInfo': () =>
        new Promise(resolve => late.push(() => resolve({ code: 1, data: { ...signedIn.curUserInfo, profile: { code: 'M7' } } }))),
    },
  })
  open('pages/set/gywm/gywm')
  const beneath = openPages().at(-2)
  const asked = loadUserInfo()
  await expect.poll(() => late.length).toBe(1)

  await leave()
  late[0]!()
  await asked
  expect(currentUser()).toEqual(user && expect.objectContaining({ user_id: user.user_id }))
  expect(openPages()).not.toContain(beneath)
  const left = Object.keys({ ...own, ...ofThePhone }).filter(name => kept.text(name))
  expect(left).toEqual(Object.keys(stays))
  // The next user's login has the back end send them the phone's notifications.
  expect(kept.text('pushToken')).toBe('P7')
})
