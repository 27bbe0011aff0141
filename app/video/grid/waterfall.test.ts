/*
 * Checks `waterfall` by one case: column 1 ends at 50, 90 and 150, and the last gap is dropped.
 */
import { expect, test } from 'vitest'
import { waterfall } from './waterfall'

test('the next picture goes under the shortest column', () => {
  const { places, height } = waterfall([100, 40, 30, 50], 2, 10)
  expect(places.map(({ column, top }) => [column, top])).toEqual([
    [0, 0],
    [1, 0],
    [1, 50],
    [1, 90],
  ])
  expect(height).toBe(140)
})
