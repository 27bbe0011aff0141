/*
 * Checks the lottery from the timing of its highlight to the prize in the log, and the invitations
 * by which friends help. The friends are played by direct requests, by a frame or by another token
 * in `kept`, so the order of steps decides whose view is on screen. The last two tests lose an
 * answer and check that the app finds out what came of the request before it repeats it.
 */
import { expect, test, vi } from 'vitest'
import { open } from '../../../host/navigate'
import { back } from '../../../host/stack'
import { arrive } from '../../../test/arrive'
import { lost, openApp, signedIn } from '../../../test/openApp'
import { kept } from '../../shell/session'
import { ring, spinTo } from './lottery'

test.each([0, 7])('the highlight comes to rest on place %i of the ring, after thirteen seconds and a little', place => {
  const steps = spinTo(place)
  // Whole rounds leave no remainder, so the number of steps past the last round is the place
  // itself.
  expect(steps.length % ring.length).toBe(place)
  expect(steps.at(-1)).toBe(810)
  // Each place further costs one more step of 30 ms: place 0 takes 12,930 ms and place 7 takes
  // 12,930 + 210 = 13,140 ms.
  expect(steps.reduce((sum, ms) => sum + ms, 0)).toBe(12_930 + 30 * place)
})

test('a draw wins a red packet, which is in the log; without draws there is an invitation to share', async () => {
  const { screen, sentTo } = await openApp('pages/shop/activity', { stored: signedIn })
  const start = screen.getByRole('button', { name: /抽奖 \(/ })
  await expect.element(start).toHaveTextContent('(3次)')
  // Only timeouts are faked, so that the spin can be skipped while requests go on as usual.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  try {
    for (const left of [2, 1, 0]) {
      await start.click()
      // The count falls as soon as the draw is answered, while the highlight is still running. The
      // tap after it must therefore be turned away and not use up another draw.
      await expect.element(start).toHaveTextContent(`(${left}次)`)
      await start.click()
      await expect.element(screen.getByText('请等待本次抽奖结束')).toBeVisible()
      // Longer than the 13,140 ms that the way to place 7 takes.
      await vi.advanceTimersByTimeAsync(14_000)
      await screen.getByRole('button', { name: '收下' }).click()
      await vi.advanceTimersByTimeAsync(1000)
    }
  } finally {
    // Stands in `finally` so that a failed step doesn't leave the faked timers to the next tests.
    vi.useRealTimers()
  }
  expect(sentTo('user.Activity/draw')).toHaveLength(3)
  // No draws are left, so the same button now opens the invitation.
  await start.click()
  await screen.getByRole('button', { name: '立即分享' }).click()
  await screen.getByRole('button', { name: '微信好友' }).click()
  await expect.element(screen.getByText(/mall\/#\/pages\/shop\/activity\?share_code=ZB1001/)).toBeVisible()
  await screen.getByText('取消分享').click()
  await expect.element(screen.getByText('分享已取消')).toBeVisible()
  await screen.getByRole('button', { name: '抽奖记录' }).click()
  await expect.element(screen.getByText('+1.88')).toBeVisible()
  expect(screen.getByText(/^\+/).elements()).toHaveLength(3)

  // A friend signs in with this user as referee, which earns one more draw. Going back must read
  // the count anew, from 0 to 1.
  const friend = new URLSearchParams({ mobile: '13900000009', code: '123456', referee_id: '1001' })
  await fetch('/api/user.useropen/smslogin', { method: 'POST', body: friend })
  back()
  await expect.element(start).toHaveTextContent('(1次)')
})

test.each([
  ['pages/shoppingMall/recommend?invite_link=1001-2', 'pages/shop/helpDetail?id=2&link=1001-2'],
  ['pages/shop/activity?share_code=ZB1001', 'pages/shop/activity?share_code=ZB1001&referee_id=1001'],
])('the shared link to %s opens %s', async (shared, page) => {
  // A frame follows the link on its own, so the redirect doesn't carry the test's page away. Both
  // the path and the hash change: ZB1001, for example, gains referee_id=1001.
  const friend = document.createElement('iframe')
  friend.src = `/mall/#/${shared}`
  document.body.append(friend)
  await expect.poll(() => friend.contentWindow!.location.href).toBe(`${location.origin}/#/${page}`)
  friend.remove()
})

test('a friend helps by an invitation, once, and goes on to the activity', async () => {
  const { screen, sentTo } = await openApp('pages/shop/helpDetail?id=2', { stored: signedIn })
  await expect.element(screen.getByText('还没有好友助力~')).toBeVisible()
  // Users can't help their own invitation, so the button is missing.
  expect(screen.getByRole('button', { name: '立即助力' }).elements()).toHaveLength(0)

  // From here on the app acts for the friend; the link 1001-2 tells whose invitation it is.
  kept.set('token', 'token-13800000002')
  open('pages/shop/helpDetail', { id: 2, link: '1001-2' })
  const help = screen.getByRole('button', { name: '立即助力' })
  await help.click()
  await expect.element(screen.getByText('助力成功!')).toBeVisible()
  await help.click()
  await arrive('pages/shop/activity')
  // The second tap only led on to the activity and sent no further help.
  expect(sentTo('user.Activity/help')).toHaveLength(1)

  // Three are enough, and a fourth doesn't undo that.
  for (const friend of [3, 4, 5]) await fetch(`/api/user.Activity/help?link=1001-2&token=token-1380000000${friend}`)
  // Back to the user who invited, to see the helpers and the purchase they have unlocked.
  kept.set('token', signedIn.token)
  open('pages/shop/helpDetail', { id: 2 })
  await expect.element(screen.getByText('138****0002')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '立即购买' })).toBeVisible()
})

test('a friend whose help got no answer reads what came of it, and never of their own invitation instead', async () => {
  // Loses the first answer only; the repeated request is answered as usual.
  const answers = [lost]
  const { screen } = await openApp('pages/shop/helpDetail?id=2&link=1001-2', {
    stored: { ...signedIn, token: 'token-13800000002' },
    answers: { 'user.Activity/help': () => answers.pop() },
  })
  await expect.element(screen.getByText('我的助力记录')).toBeVisible()
  await screen.getByRole('button', { name: '立即助力' }).click()
  await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
  await screen.getByRole('button', { name: '立即助力' }).click()
  await screen.getByRole('button', { name: '再次提交' }).click()
  // The first request had counted, so the repeated one is refused. The message has to tell that
  // refusal as a likely success.
  await expect.element(screen.getByText('刚才可能已经成功：您已经助力过了')).toBeVisible()
  // The button exists only on somebody else's invitation, so it shows that the page hasn't
  // switched to the user's own.
  await expect.element(screen.getByRole('button', { name: '立即助力' })).toBeVisible()
})

test.each([true, false])('a prize whose answer got lost is in the log; the draws left could be read: %s', async isRead => {
  // Taken from the end: the first draw loses its answer, the second is told that no draws are
  // left.
  const draws = [{ code: 0, msg: '您暂无抽奖次数' }, lost]
  let hasDrawn = false
  // The list fails only after the draw, so the page itself can still load its count and start.
  const { screen } = await openApp('pages/shop/activity', {
    stored: signedIn,
    answers: {
      'user.Activity/draw': () => ((hasDrawn = true), draws.pop()),
      'user.Activity/list': () => (hasDrawn && !isRead ? new Response('', { status: 504 }) : undefined),
    },
  })
  const start = screen.getByRole('button', { name: /抽奖 \(/ })
  await start.click()
  // If the draws left can be read, the app learns from them that the draw counted and goes to the
  // log by itself. If not, it has to ask before it draws again.
  if (!isRead) {
    await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
    const again = screen.getByRole('button', { name: '再次提交' })
    // A tap counts once it has been looked for what came of the last one.
    await expect.poll(() => again.query() ?? (start.element() as HTMLElement).click()).toBeTruthy()
    await again.click()
    await expect.element(screen.getByText('刚才可能已经成功：您暂无抽奖次数')).toBeVisible()
  }
  await arrive('pages/shop/jackpotLog')
  await expect.element(screen.getByText(/^\+/)).toBeVisible()
  // The other case has used up both answers by now, so only this one can go on to a further draw.
  if (!isRead) return
  // The next one is another.
  history.back()
  await start.click()
  // The exact text rules out the words about an earlier success: this refusal belongs to a new
  // draw, and the lost one is settled.
  await expect.element(screen.getByText('您暂无抽奖次数', { exact: true })).toBeVisible()
})
