/*
 * Checks how a comment's age is put into words, and how comments are written and listed in the
 * running app. The tests of writing share comment(), which opens the feed, sends one comment and
 * decides only the first answer. They then look at three things together: the text in the field,
 * the comment in the list and the number of requests.
 */
import { expect, test, vi } from 'vitest'
import { relaunch } from '../../../host/stack'
import { arrive } from '../../../test/arrive'
import { lost, openApp, signedIn, type Start } from '../../../test/openApp'
import { signIn } from '../../../test/signIn'
import { getDateDiff } from './comments'

/**
 * Noon on 20 May 2026 in local time, as months count from 0.
 */
const now = new Date(2026, 4, 20, 12).getTime()

const SECOND = 1000
const DAY = 86_400 * SECOND

// The rows stand at the edges: 29 days are still 4 whole weeks, 120 days are 4 months of 30, and
// one day more gives the date. The third row is in seconds, the others in milliseconds, and both
// have to be understood.
test.each([
  [now + SECOND, '不久前'],
  [now - 59 * SECOND, '刚刚'],
  [(now - 7200 * SECOND) / SECOND, '2小时前'],
  [now - 7 * DAY, '1周前'],
  [now - 29 * DAY, '4周前'],
  [now - 120 * DAY, '4月前'],
  [now - 121 * DAY, '2026年01月19日'],
  [0, '刚刚'],
])('what was written at %d was written %s', (time, text) => {
  // Only Date is faked; real timers go on running.
  vi.useFakeTimers({ now, toFake: ['Date'] })
  expect(getDateDiff(time)).toBe(text)
  vi.useRealTimers()
})

const FEED = 'pages/vdplay/indexapp'

/** Writes a comment on the first video, whose first answer is this one. */
async function comment(answer: object) {
  let isFirst = true
  const answers: Start['answers'] = {
    'cloud/userdbset'() {
      // From the second request on nothing is given here, so a repeated comment isn't met by the
      // same failure.
      const given = isFirst ? answer : undefined
      isFirst = false
      return given
    },
  }
  const { screen, sentTo } = await openApp(FEED, { stored: signedIn, answers })
  await screen.getByRole('button', { name: '评论' }).first().click()
  const field = screen.getByRole('textbox', { name: '评论内容' })
  await field.fill('周末一起去')
  const send = () => screen.getByRole('button', { name: '发送' }).click()
  await send()
  return {
    screen,
    field,
    send,
    sent: () => sentTo('cloud/userdbset'),
    written: screen.getByRole('listitem').filter({ hasText: '周末一起去' }),
  }
}

test('a comment whose answer was lost stands there once, and who sends it again is asked', async () => {
  const { screen, field, send, sent, written } = await comment(lost)
  await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
  await expect.element(field).toHaveValue('周末一起去')
  await expect.element(written).toBeVisible()
  await send()
  await expect.element(screen.getByText(/要再提交一次吗/)).toBeVisible()
  // The comment whose answer was lost is already listed, and trying again must not add a second.
  expect(written.length).toBe(1)
  await screen.getByRole('button', { name: '取消' }).click()
  await expect.element(field).toHaveValue('周末一起去')

  // Also who has left the video meanwhile.
  relaunch(FEED)
  await screen.getByRole('button', { name: '评论' }).first().click()
  await expect.element(written).toBeVisible()
  await field.fill('周末一起去')
  await send()
  await expect.element(screen.getByText(/要再提交一次吗/)).toBeVisible()
  // Both later attempts stopped at the question, so only the first was ever sent.
  expect(sent()).toHaveLength(1)
})

test('a comment written with an ended login is kept through the login and sent once', async () => {
  const { screen, field, send, sent, written } = await comment({ code: -1, msg: '登录失效' })
  await expect.element(screen.getByText('登录失效')).toBeVisible()
  await signIn(screen)
  await arrive(FEED)
  await expect.element(field).toHaveValue('周末一起去')
  await send()
  await expect.element(screen.getByText('评论成功')).toBeVisible()
  await expect.element(written).toBeVisible()
  // One request was refused for the ended login, the other went out when the user pressed send
  // again.
  expect(sent()).toHaveLength(2)
})

test('of many comments only those near the view are drawn', async () => {
  const data = Array.from({ length: 1500 }, (_, at) => ({
    _id: `${at}`,
    user_id: at,
    create_time: now,
    comment_content: `第${at}条`,
  }))
  const { screen } = await openApp(FEED, { stored: signedIn, answers: { 'cloud/collection/qx_vdcomment': { code: 1, data } } })
  await screen.getByRole('button', { name: '评论' }).first().click()
  // Counting starts at 0, so this is the last of the 1500.
  await expect.element(screen.getByRole('list').getByText('第1499条')).toBeVisible()
  expect(screen.getByRole('listitem').elements().length).toBeLessThan(100)
})
