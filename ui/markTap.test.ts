/*
 * Taps a mark faster than its storing answers, or loses the answer, and compares what the row
 * shows with what the back end holds. The first test covers back ends that are told the state, the
 * second those that turn it over.
 */
import { expect, test } from 'vitest'
import { markTap } from './markTap'

const shown = { isOn: (row: { on: boolean }) => row.on, show: (row: { on: boolean }, on: boolean) => (row.on = on) }

// Two taps with both requests done send on, then off. If the second fails, the mark stays on.
// Three taps want what the first has stored, so one request is enough.
test.each([
  { taps: 1, answers: [true], sent: [true], ends: true },
  { taps: 1, answers: [false], sent: [true], ends: false },
  { taps: 2, answers: [true, true], sent: [true, false], ends: false },
  { taps: 2, answers: [true, false], sent: [true, false], ends: true },
  { taps: 2, answers: [false], sent: [true], ends: false },
  { taps: 3, answers: [true], sent: [true], ends: true },
] as const)('$taps quick taps, answered $answers, leave the mark as it is stored', async ({ taps, answers, sent, ends }) => {
  const row = { on: false }
  const asked: boolean[] = []
  let stored = false
  const tap = markTap({
    ...shown,
    async set(_, on) {
      // `push` gives the new length, so the first request takes the first answer.
      const done = answers[asked.push(on) - 1]!
      await Promise.resolve()
      if (done) stored = on
      return done
    },
  })
  // All taps start before any answer comes, so the later ones just change what is wanted.
  await Promise.all(Array.from({ length: taps }, () => tap(row)))
  expect(asked).toEqual(sent)
  expect([row.on, stored]).toEqual([ends, ends])
})

// Once reading works, a change that was done is found on and needs no turn, while one that never
// arrived is turned now. The last tap adds one turn to both.
test.each([
  { name: 'was done', isDone: true, turns: 1 },
  { name: 'never arrived', isDone: false, turns: 2 },
])('after a lost answer the next tap reads how the mark stands: the change $name', async ({ isDone, turns }) => {
  const row = { on: false }
  let stored = false
  let answers = false
  const asked: string[] = []
  const tap = markTap({
    ...shown,
    async turn() {
      asked.push('turn')
      // The mark may turn over although the answer is lost.
      if (answers || isDone) stored = !stored
      return answers || undefined
    },
    async read() {
      asked.push('read')
      return answers ? stored : undefined
    },
  })
  await tap(row)
  expect(row.on).toBe(false)
  // Nothing is sent while that can't be told.
  await tap(row)
  expect([row.on, asked]).toEqual([false, ['turn', 'read']])
  answers = true
  await tap(row)
  expect([row.on, stored]).toEqual([true, true])
  await tap(row)
  expect([row.on, stored]).toEqual([false, false])
  expect(asked.slice(2)).toEqual(['read', ...Array.from({ length: turns }, () => 'turn')])
})
