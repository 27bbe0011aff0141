/*
 * Checks how seats are laid out as a hall and which ones are recommended, with halls drawn as
 * strings in which a bar ends a row.
 */
import { expect, test } from 'vitest'
import { buildSeatArray, smartChoose, type FilmSeat } from './hall'

/** A hall from above: "o" is free, "x" sold, "?" has a status that nobody knows. */
const hallOf = (plan: string, firstRow = 1) =>
  buildSeatArray(
    plan.split('|').flatMap((row, at) =>
      [...row].flatMap((sign, column): FilmSeat[] => {
        // A blank gives no seat but still counts as a column, which makes it an aisle.
        if (sign === ' ') return []
        const rowNo = String(firstRow + at).padStart(2, '0')
        const columnNo = String(column + 1)
        // XX counts as free, since only LK is sold.
        const status = { o: 'N', x: 'LK' }[sign] ?? 'XX'
        return [{ rowNo, columnNo, status, seatId: `${rowNo}-${columnNo}`, seatNo: `${columnNo}座`, price: '30' }]
      }),
    ),
  )

test('a hall keeps its aisles and has an empty column at each side', () => {
  const hall = hallOf('oo x||o', 7)
  // Columns 1 to 4 give a width of 4 - 1 + 3 = 6. Row 8 has no seats but keeps its place.
  expect(hall.map(row => row.map(seat => seat?.seatId))).toEqual([
    [undefined, '07-1', '07-2', undefined, '07-4', undefined],
    Array(6).fill(undefined),
    [undefined, '09-1', undefined, undefined, undefined, undefined],
  ])
  expect(buildSeatArray([])).toEqual([])
})

const free = 'oooooooooo'
const rows = (count: number, row = free) => Array<string>(count).fill(row).join('|')

// With ten rows the search starts at index 5, row 06. Rows are 12 wide, so the middle is 6, and
// the pair from index 5 hits it: seats 5 and 6.
test.each([
  ['behind the middle of ten rows', rows(10), 2, ['06-5', '06-6']],
  ['behind the middle of nine rows', rows(9), 3, ['06-5', '06-6', '06-7']],
  ['in a row further back when it lies nearer to the middle', `${rows(3)}|oooxxxxooo|oooooxoooo`, 2, ['05-4', '05-5']],
  ['before the middle when the back is sold, in the nearest row', `${rows(3)}|${rows(2, 'xxxxxxxxxx')}`, 1, ['03-6']],
  ['not across an aisle', 'oo oo ooo', 3, ['01-7', '01-8', '01-9']],
  ['in a hall of one row', free, 4, ['01-4', '01-5', '01-6', '01-7']],
  ['on seats of an unknown status', 'x??x', 2, ['01-2', '01-3']],
  ['nowhere', 'ox ox', 2, undefined],
])('seats are recommended %s', (_, plan, count, ids) => {
  expect(smartChoose(hallOf(plan), count)?.map(({ seatId }) => seatId)).toEqual(ids)
})
