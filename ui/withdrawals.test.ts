/*
 * Takes sums off one balance of 100 by tries that are confirmed, refused or left unanswered;
 * `sent` tells which really went out.
 */
import { expect, test } from 'vitest'
import { withdrawalsFrom } from './withdrawals'

test('a sum is taken once though nobody confirmed it, another one is sent, and a refused one is never called done', async () => {
  let balance = 100
  let reads = true
  const sent: number[] = []
  const withdraw = withdrawalsFrom(() => Promise.resolve(reads ? balance : undefined))
  /** Takes a sum, and has the balance unreadable until the next try where no answer comes. */
  const take = (sum: number, answer?: boolean) => {
    reads = true
    return withdraw(sum, () => {
      sent.push(sum)
      if (answer !== false) balance -= sum
      reads = answer !== undefined
      return Promise.resolve(answer)
    })
  }
  expect(await take(10)).toBeUndefined()
  expect(await take(20, true)).toBe(true)
  expect(await take(30)).toBeUndefined()
  // The lost try read 70 before it and 40 is read now: just 30 is gone, so nothing is sent.
  expect(await take(30, true)).toBe(true)
  expect(await take(15, false)).toBe(false)
  // The refusal cleared the try, so this drop of 15 isn't taken for it.
  balance -= 15
  expect(await take(15, true)).toBe(true)
  expect(sent).toEqual([10, 20, 30, 15, 15])
})
