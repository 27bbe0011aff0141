/** A seat as the supplier tells of it. */
export interface FilmSeat {
  /** Its place in the hall. */
  rowNo: string
  columnNo: string
  seatId: string
  /** What stands on the ticket. */
  seatNo: string
  /** Yuan. */
  price: string
  /** "LK" is sold, anything else free. */
  status: string
}

/** The hall from above, the row at the screen first. A place without a seat is an aisle. */
export type SeatArray = (FilmSeat | undefined)[][]

export const isSold = ({ status }: FilmSeat) => status === 'LK'

/** An empty column stands at each side. */
export function buildSeatArray(seats: FilmSeat[]): SeatArray {
  if (!seats.length) return []
  const rows = seats.map(({ rowNo }) => parseInt(rowNo, 10))
  const columns = seats.map(({ columnNo }) => parseInt(columnNo, 10))
  const [firstRow, firstColumn] = [Math.min(...rows), Math.min(...columns)]
  const width = Math.max(...columns) - firstColumn + 3
  const hall: SeatArray = Array.from({ length: Math.max(...rows) - firstRow + 1 }, () => Array(width).fill(undefined))
  seats.forEach((seat, at) => (hall[rows[at]! - firstRow]![columns[at]! - firstColumn + 1] = seat))
  return hall
}

/** Seats side by side, best behind the middle of the hall, else before it. */
export function smartChoose(hall: SeatArray, count: number) {
  const start = Math.floor((hall.length - 1) / 2) + 1
  return searchSeatByDirection(hall.slice(start), count) ?? searchSeatByDirection(hall.slice(0, start).reverse(), count)
}

/** The free seats that lie nearest to the middle of their row; of equally good ones those of the first row. */
function searchSeatByDirection(rows: SeatArray, count: number) {
  let best: FilmSeat[] | undefined
  let least = Infinity
  for (const row of rows) {
    for (let from = 0; from + count <= row.length; from++) {
      const offset = Math.abs(Math.floor(row.length / 2) - Math.floor(from + count / 2))
      const seats = row.slice(from, from + count).filter(seat => seat && !isSold(seat)) as FilmSeat[]
      if (seats.length < count || offset >= least) continue
      best = seats
      least = offset
    }
  }
  return best
}
