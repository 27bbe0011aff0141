/** Where pictures lie that are equally wide: each goes under the column that ends first. */
export function waterfall(heights: number[], columns: number, gap: number) {
  const ends = Array<number>(columns).fill(0)
  const places = heights.map(height => {
    const column = ends.indexOf(Math.min(...ends))
    const top = ends[column]!
    ends[column] = top + height + gap
    return { column, top, height }
  })
  return { places, height: Math.max(0, Math.max(...ends) - gap) }
}
