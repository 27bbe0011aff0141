/*
 * Checks that the commission log shows two identical entries twice instead of merging them, and
 * that the same 12.60 reads +12.60 for scene 10 but -12.60 for scene 20.
 */
import { expect, test } from 'vitest'
import { openApp, signedIn } from '../../test/openApp'

test('the log holds every amount, however alike, and tells what was taken off', async () => {
  const earned = { avatarUrl: '', nickName: '小鱼探店', money: '12.60', scene: 10, create_time: '2026-12-28 00:00:00' }
  const { screen } = await openApp('pages/reindex/commissionDetail', {
    stored: signedIn,
    answers: { 'user.team/detail': { code: 1, data: [earned, earned, { ...earned, scene: 20 }] } },
  })
  await expect.element(screen.getByText('-12.60')).toBeVisible()
  expect(screen.getByText('+12.60').elements()).toHaveLength(2)
})
