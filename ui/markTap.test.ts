import { expect, test } from 'vitest'
import { markTap } from './markTap'

test.each([
  { taps: 1, answers: [true], sent: [true], ends: true },
  { taps: 1, answers: [false], sent: [true], ends: false },
  { taps: 2, answers: [true, true], sent: [true, false], ends: false },
  { taps: 2, answers: [true, false], sent: [true, false], ends: true },
  { taps: 2, answers: [false], sent: [true], ends: false },
  { taps: 3, answers: [true], sent: [true], ends: true },
])('$taps quick taps, answered $answers, leave the mark as it is stored', async ({ taps, answers, sent, ends }) => {
  const row = { on: false }
  const asked: boolean[] = []
  let stored = false
  const tap = markTap<typeof row>({
    isOn: ({ on }) => on,
    flip: row => (row.on = !row.on),
    async store(_, on) {
      const done = answers[asked.push(on) - 1]!
      await Promise.resolve()
      if (done) stored = on
      return done
    },
  })
  await Promise.all(Array.from({ length: taps }, () => tap(row)))
  expect(asked).toEqual(sent)
  expect([row.on, stored]).toEqual([ends, ends])
})
