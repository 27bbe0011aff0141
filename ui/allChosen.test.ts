/*
 * Reads the mark for a chosen list and a list of ids; the order of the two doesn't matter.
 */
import { expect, test } from 'vitest'
import { ref } from 'vue'
import { allChosen } from './allChosen'

test.each([
  [[], [], false],
  [[1], [1, 2], false],
  [[2, 1], [1, 2], true],
])('with %j chosen of %j the mark for all is on: %s', (chosen, ids, on) =>
  expect(allChosen(ref<number[]>(chosen), () => ids).value).toBe(on),
)
