/*
 * Plays back ends that answer, refuse or fall silent, and checks what the senders make of it. The
 * first test counts the questions asked before a change is sent again; the others let an order
 * list or a balance show whether an unanswered change was done after all.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { watch } from 'vue'
import { said } from '../host/say'
import { emptyPhone } from '../test/phone'
import { placingFrom, sendOnce, withdrawalsFrom } from './changes'
import type { Outcome } from './outcome'

// Every case of the first test sends under the same mark, so one left over would have the next
// case asked.
beforeEach(emptyPhone)

// A refusal forgets the change only at the first try. After a lost answer it leaves the mark, as
// the first try may have been done.
test.each<[tries: string, outcomes: (Outcome | 'none yet')[], isAsked: boolean, hasNetwork?: boolean]>([
  ['was done', [true], false],
  ['was refused', [false], false],
  ['got no answer', [undefined], true],
  ['got no answer without a network', [undefined], false, false],
  ['is under way, perhaps in an app that has ended', ['none yet'], true],
  ['got no answer, then was refused', [undefined, false], true],
  ['got no answer, then was done', [undefined, true], false],
])('whether somebody is asked before they send again what %s', async (_, outcomes, isAsked, hasNetwork = true) => {
  // While this reads false, the mark isn't stored before sending, so there is nothing to ask about
  // later.
  const network = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(hasNetwork)
  const asked = vi.fn()
  // Says yes to each question, as a send that has to ask would otherwise wait for good.
  const stop = watch(
    () => said.questions[0],
    question => {
      if (question) asked()
      question?.answer(true)
    },
  )
  /** Sends it with another password each time, until it has ended or is under way for good. */
  const send = (outcome: Outcome | 'none yet') =>
    new Promise<unknown>(resolve => {
      // The mark leaves passwords out, so a new one each time still counts as the same change.
      const sent = [1001, 'user/changePassword', { oldPassword: Math.random() }]
      // For "none yet" the answer stays open for good. The test goes on once this is called, by
      // when the mark has been stored.
      const answer = () => (outcome === 'none yet' ? new Promise<never>(() => resolve('sent')) : Promise.resolve(outcome))
      void sendOnce(sent, answer).then(resolve)
    })
  for (const outcome of outcomes) await send(outcome)
  // Questions from the earlier tries don't count, only those of the last one.
  asked.mockClear()
  await send(true)
  expect(asked).toHaveBeenCalledTimes(Number(isAsked))
  stop()
  network.mockRestore()
})

/**
 * What the sender hears, and what really happened at the back end.
 */
type Sending = { outcome: Outcome; isDone: boolean }
const done: Sending = { outcome: true, isDone: true }
const refused: Sending = { outcome: false, isDone: false }
const answerLost: Sending = { outcome: undefined, isDone: true }
const orderLost: Sending = { outcome: undefined, isDone: false }

// `reads` tells for each look at the list whether it succeeds, `goes` how many of the newest
// orders vanish while sending.
test.each<Sending & { ends: string; found?: string; reads?: boolean[]; goes?: number }>([
  { ends: 'done', ...done },
  { ends: 'refused', ...refused },
  { ends: 'with nothing', ...orderLost },
  { ends: 'with nothing, while the newest one goes', ...orderLost, goes: 1 },
  { ends: 'with nothing, while all others go', ...orderLost, goes: 2 },
  { ends: 'with a lost answer', ...answerLost, found: 'A2' },
  { ends: 'with a lost answer, and no second look', ...answerLost, reads: [true, false] },
  { ends: 'done though the list could not be read', ...done, reads: [false] },
])('an order that ends $ends is sent once, at once', async ({ outcome, isDone, found, reads = [], goes = 0 }) => {
  const orders = ['A1', 'A0']
  const looks = [...reads]
  const leadOn = vi.fn()
  // Gives a copy, as the list read before sending must not change along with `orders`.
  const place = placingFrom(() => Promise.resolve((looks.shift() ?? true) ? [...orders] : undefined))
  const send = vi.fn(() => {
    // With one gone, A0 comes first but was there before. With two gone, the list is empty.
    // Neither passes for a new order.
    orders.splice(0, goes)
    if (isDone) orders.unshift('A2')
    return Promise.resolve(outcome)
  })
  expect(await place(send, leadOn)).toBe(found ? true : outcome)
  expect(send).toHaveBeenCalledTimes(1)
  expect(leadOn.mock.calls).toEqual(found ? [[found]] : [])
})

// From 100, a sum of 10 leaves 90 and is recognised. With 5 more gone the difference is 15, which
// proves nothing. A refusal stands, even where the balance fell by just that sum.
test.each<Sending & { sum?: number; other?: number; is: Outcome }>([
  { ...answerLost, is: true },
  // What costs nothing leaves no trace.
  { ...answerLost, sum: 0, is: undefined },
  { ...answerLost, other: 5, is: undefined },
  { ...orderLost, is: undefined },
  { ...refused, other: 10, is: false },
])('what came of a sum shows in the balance: %j', async ({ outcome, isDone, sum = 10, other = 0, is }) => {
  let balance = 100
  const withdraw = withdrawalsFrom(() => Promise.resolve(balance))
  const answer = await withdraw(sum, () => {
    balance -= (isDone ? sum : 0) + other
    return Promise.resolve(outcome)
  })
  expect(answer).toBe(is)
})
