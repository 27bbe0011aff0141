/*
 * Draws map tiles as SVG on request, keeping nothing between requests. Below zoom 8 a tile shows
 * coarse outlines of land, from there on an invented town, and below zoom 12 cities are marked on
 * top. A tile's number times 256 is its top left corner in pixels of the whole world's map, and
 * whatever is drawn has that corner subtracted. Chance comes from `roll` alone, fed with places on
 * the town's grid and not on the tile, so that neighbouring tiles, drawn apart, still meet at
 * their edges.
 */
import type { World } from '../world/world.ts'
import { escape, svgOf } from './posters.ts'

/** Land around the country: longitudes and latitudes in turns, an outline a line. */
const shores = `
124.5 -10 123.5 -10 124 -9.5 127.5 -8.5
108.5 -7 111 -6.5 115.5 -8.5 108.5 -8 105.5 -7 106 -6
130.5 -3 131 -4 128 -3.5 128 -3
134 -1 134.5 -3 135.5 -3.5 138.5 -1.5 144.5 -4 147.5 -6 147 -7.5 150 -10 148 -10 144.5 -7.5 142.5 -9.5 139 -8 137.5 -8.5 138.5 -7.5 138 -5.5 133.5 -3.5 133 -4 132 -3 133.5 -2 132 -2 130.5 -1 132.5 -0.5
125 1.5 123.5 0 120 0 121 -1.5 123.5 -0.5 121.5 -2 123 -5.5 122 -5.5 122.5 -4.5 121.5 -4.5 121 -2.5 120.5 -3 120.5 -5.5 119.5 -5.5 119.5 -3.5 119 -3 120 0.5 121 1.5
128.5 1 128 -1 127.5 2
106 -6 104.5 -6 102.5 -4 95.5 5.5 97.5 5 104 0 103.5 -0.5 106 -3
118 2 119 1 118 1 116 -4 110 -3 109 -0.5 109.5 2 111 2 111.5 2.5 113 3 116.5 7 119 5.5 117.5 3
126.5 8.5 126.5 7 126 6.5 126 7.5 125.5 7 125.5 5.5 124 6 123.5 8 122 7 123.5 8.5 124 8 125.5 9 125.5 10
81 6 80.5 6 80 7 80 10 82 7.5
124 10.5 123 9 122.5 9.5 123 11 123.5 10.5 124 11
118.5 9.5 117 8.5 119.5 11.5 119.5 10.5
125.5 12 126 11 125 11.5 125 10 124.5 12.5
121.5 18.5 122 18.5 122.5 17 121.5 16 121.5 14.5 124 14 124 12.5 123 13.5 120.5 14 121 14.5 120 15 120 16.5 120.5 16 120.5 18.5
110.5 18.5 108.5 18.5 108.5 19.5 111 20
121 23 120.5 22 120 23.5 121.5 25.5
134.5 34 134 33 132.5 33 133 34
141 37 140.5 35 137 34.5 136 33.5 135 34.5 131 34 132 33 131.5 31.5 130 31.5 130.5 32.5 129.5 33.5 132.5 35.5 135.5 35.5 136.5 37.5 137.5 37 139.5 38 140.5 41 141.5 41.5 142 40
144 44 145.5 44.5 145.5 43.5 143 42 141.5 42.5 141 41.5 140 41.5 140 42.5 141.5 43.5 142 45.5
143.5 50.5 144.5 49 143 49.5 142.5 48 143.5 46 142.5 46.5 142 46 141.5 53.5 142.5 54.5
150 84 150 59.5 142 59 135 54.5 138 54 140 54 141.5 52 140 48.5 138 46.5 135 43.5 133.5 43 132.5 43.5 127.5 40 129.5 37 129 35 126.5 34.5 126 36.5 127 37 124.5 38 125.5 39.5 124.5 40 121 39 122 40.5 121.5 41 117.5 38.5 119.5 37 121 38 122.5 37.5 122.5 37 119 35 122 31.5 121.5 30.5 122 30 121.5 28 118.5 24.5 116 23 111 21.5 110.5 20.5 110 20.5 110 21.5 108.5 21.5 106 20 105.5 19 109 15.5 109.5 13.5 109 11.5 105 8.5 105 10 103.5 10.5 102.5 12 101 12.5 101 13.5 100 13.5 99 9 103 5.5 104 1.5 101.5 3 100 6.5 98.5 8.5 98.5 8 99 11.5 97 17 95.5 15.5 94 16 94.5 18 91.5 23 90.5 23 90.5 22 87 21.5 86.5 20 82 16.5 80.5 16 80 10.5 77.5 8 73.5 16 72.5 21.5 70.5 21 66.5 25.5 60 25.5 60 84
`
  .trim()
  .split('\n')
  .map(line => line.split(' ').map(Number))

/** The first ones can be seen from farther away. */
const cities =
  `北京 116.4 39.9,上海 121.5 31.2,广州 113.3 23.1,成都 104.1 30.7,西安 108.9 34.3,武汉 114.3 30.6,乌鲁木齐 87.6 43.8,拉萨 91.1 29.7,
哈尔滨 126.6 45.8,昆明 102.7 25,兰州 103.8 36.1,沈阳 123.4 41.8,呼和浩特 111.7 40.8,台北 121.5 25,海口 110.3 20,济南 117 36.7,
重庆 106.5 29.6,长沙 113 28.2,福州 119.3 26.1,西宁 101.8 36.6,南宁 108.4 22.8,杭州 120.2 30.25,郑州 113.6 34.8,长春 125.3 43.9,
贵阳 106.7 26.6,南京 118.8 32.1,银川 106.2 38.5,太原 112.5 37.9,南昌 115.9 28.7,合肥 117.3 31.8,天津 117.2 39.1,石家庄 114.5 38,
青岛 120.4 36.1,大连 121.6 38.9,厦门 118.1 24.5,温州 120.7 28,宁波 121.5 29.9,深圳 114.1 22.6,香港 114.2 22.3,澳门 113.5 22.2`
    .split(/,\s*/)
    .map(line => {
      // The split above swallows the line break after a comma, so a name that starts a line comes
      // out without one.
      const [name = '', longitude, latitude] = line.split(' ')
      return { name, longitude: Number(longitude), latitude: Number(latitude) }
    })

const streets =
  '市心路 金城路 通惠路 人民路 育才路 江南大道 滨盛路 建设路 文化路 学院路 湖滨路 时代大道 博学路 工人路 晨晖路 青年路'.split(' ')
const parks = '湘湖公园 滨江公园 儿童公园 樱花公园 青山公园 市民公园'.split(' ')

/**
 * A tile's side in pixels. The whole world is one tile at zoom 0 and doubles its sides with each
 * zoom.
 */
const SIZE = 256
/** Where a place lies on the map of the whole world at a zoom. */
const across = (longitude: number, zoom: number) => ((longitude + 180) / 360) * SIZE * 2 ** zoom
/**
 * The Mercator projection, counted downwards from the north: at zoom 0 the equator lies at 128. It
 * runs to infinity at the poles, so latitudes must stay clear of 90.
 */
const down = (latitude: number, zoom: number) =>
  (0.5 - Math.asinh(Math.tan((latitude * Math.PI) / 180)) / 2 / Math.PI) * SIZE * 2 ** zoom

/** A number between 0 and 1 that is always the same for a place. */
function roll(...place: number[]) {
  // `Math.imul` and the shifts keep to 32 bits, so large products lose no precision. The order of
  // the parts counts: (1, 2) and (2, 1) give different numbers.
  let state = 7
  for (const part of place) {
    state = Math.imul(state ^ part, 0x85ebca6b)
    state = Math.imul(state ^ (state >>> 13), 0xc2b2ae35)
    state ^= state >>> 16
  }
  // The state may be negative by now; `>>> 0` reads it as unsigned, which keeps the result from 0
  // up to, but not including, 1.
  return (state >>> 0) / 2 ** 32
}
/**
 * As `roll` stays below 1, the index stays inside the list, provided that the list isn't empty.
 */
const pick = <T>(from: T[], ...place: number[]) => from[Math.floor(roll(...place) * from.length)]!

type Point = [x: number, y: number]
/**
 * Leaves the line open. Callers that want an area add the closing `z` themselves.
 */
const path = (points: Point[]) => `M${points.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join('L')}`
const write = (text: string, [x, y]: Point, look: string) =>
  `<text x="${x.toFixed(1)}" y="${y.toFixed(1)}" ${look}>${escape(text)}</text>`

/** From far away: land and sea. */
function drawCountry(zoom: number, left: number, top: number) {
  const land = shores.map(line => {
    // Each even index starts a pair with the number after it; odd ones give an empty list, which
    // `flatMap` drops.
    const corners = line.flatMap((_, i) => (i % 2 ? [] : [[line[i]!, line[i + 1]!] as Point]))
    return path(corners.map(([longitude, latitude]) => [across(longitude, zoom) - left, down(latitude, zoom) - top])) + 'z'
  })
  return `<rect width="100%" height="100%" fill="#b9d9ee"/>
<path d="${land.join('')}" fill="#f3f1ec" stroke="#f3f1ec" stroke-width="${zoom}"/>`
}

function markCities(zoom: number, left: number, top: number) {
  // Zoom 4 shows the first 16, and from zoom 7 on the whole list fits, so the order of `cities` is
  // their rank.
  return cities
    .slice(0, zoom ** 2)
    .map(({ name, longitude, latitude }) => {
      // Cities aren't filtered by tile. One outside gets coordinates beyond the picture, and a
      // name that crosses an edge is drawn in both tiles.
      const [x, y] = [across(longitude, zoom) - left, down(latitude, zoom) - top]
      return `<circle cx="${x}" cy="${y}" r="2.5" fill="#fff" stroke="#8d8a96" stroke-width="1.5"/>
${write(name, [x, y - 10], `font-size="${zoom < 8 ? 12 : 15}" fill="#3d3b46"`)}`
    })
    .join('')
}

/** A block at the nearest zooms, in pixels of zoom 16. */
const BLOCK = 64
/** Rivers lie so far apart and are so wide. */
const RIVERS = 5200
const RIVER = 120

/** Bends what would be straight, from near and from far alike. */
const bend = (x: number, y: number) =>
  [600, 2500, 10_000, 42_000].reduce(
    (sum, wave, i) => sum + wave * 0.018 * Math.sin(x / wave + i) * Math.cos(y / wave + 2 * i),
    0,
  ) * 2
const riverAt = (x: number, n: number) => (n + 0.1) * RIVERS + 700 * Math.sin(x / 2600 + n) + 160 * Math.sin(x / 700)
const isWet = (x: number, y: number) => {
  // Undoes the offset in `riverAt` to find the nearest river. Checking one is enough: a river
  // swings at most 860 from its middle line, far less than half of the 5200 between two.
  const n = Math.round(y / RIVERS - 0.1)
  // Half the width would be 0.5; the rest is a margin along the bank.
  return Math.abs(y - riverAt(x, n)) < RIVER * 0.6
}

/** A town that goes on for ever: each fourth street is a wider one, so that it looks like one from any height. */
function drawTown(zoom: number, left: number, top: number) {
  const scale = 2 ** (zoom - 16)
  // How many of the smallest blocks go into one drawn block, as a power of 4 that keeps it at
  // least 32 pixels wide. At zoom 14 a block would have 16 pixels, so the step is 4 and it gets
  // 64. Powers of 4 make each line of a coarse grid a fourth line of the next finer one, so
  // streets stay put when zooming.
  const step = 4 ** Math.max(0, Math.ceil(Math.log(32 / (BLOCK * scale)) / Math.log(4)))
  /** As wide as a block is on the screen. */
  const block = BLOCK * step * scale
  const bent = (x: number, y: number): Point => [x + bend(x, y), y + bend(y + 9000, x)]
  const corner = (i: number, j: number) => {
    const [x, y] = bent(i * step * BLOCK, j * step * BLOCK)
    // Small streets don't lie as evenly as wide ones.
    const stray = (at: number, axis: number) => (at % 4 ? (roll(i, j, step, axis) - 0.5) * 0.3 * BLOCK * step : 0)
    return [x + stray(i, 1), y + stray(j, 2)] as Point
  }
  const onTile = ([x, y]: Point): Point => [x * scale - left, y * scale - top]

  const areas: string[] = []
  const houses: string[] = []
  const names: string[] = []
  const lines: [narrow: string[], wide: string[], main: string[]] = [[], [], []]
  const count = Math.ceil(SIZE / block) + 6
  const [x, y] = [left / scale, top / scale]
  // The corner of the tile has to be traced back to the grid before bending. Subtracting the bend
  // once is only roughly its inverse; starting 3 blocks early, with 6 more in `count`, makes up
  // for the error.
  const [firstColumn, firstRow] = bent(x, y).map((there, k) => Math.floor((2 * [x, y][k]! - there) / BLOCK / step) - 3) as Point
  for (let i = firstColumn; i < firstColumn + count; i++) {
    for (let j = firstRow; j < firstRow + count; j++) {
      const [a, b, c, d] = [corner(i, j), corner(i + 1, j), corner(i + 1, j + 1), corner(i, j + 1)]
      // Maps a place in the unit square onto the crooked block: (0, 0) is `a`, (1, 0) is `b` and
      // (1, 1) is `c`.
      const within = (u: number, v: number): Point =>
        onTile([0, 1].map(k => (a[k]! * (1 - u) + b[k]! * u) * (1 - v) + (d[k]! * (1 - u) + c[k]! * u) * v) as Point)
      // Halving the indices gives two by two blocks the same roll, so a park covers four blocks.
      const isPark = roll(i >> 1, j >> 1, step) < 0.09
      if (isPark) areas.push(path([a, b, c, d].map(onTile)) + 'z')
      // Only the park's top left block, with both indices even, writes the name, at the corner
      // where the four meet.
      if (isPark && zoom > 14 && !(i & 1) && !(j & 1) && !isWet(...c)) {
        names.push(write(pick(parks, i, j), within(1, 1), 'fill="#4c8a55"'))
      }

      if (!isPark && zoom > 15 && !isWet(...a) && !isWet(...c)) {
        const [columns, rows] = [2 + Math.floor(roll(i, j, 3) * 2), 2 + Math.floor(roll(i, j, 4) * 2)]
        for (let n = 0; n < columns * rows; n++) {
          if (roll(i, j, n, 5) < 0.2) continue
          // With 3 columns and 2 rows, house 4 is in column 1 and row 1 and starts at about (0.39,
          // 0.52). The 0.14 keeps houses off the street.
          const [u, v] = [0.14 + ((n % columns) / columns) * 0.76, 0.14 + (Math.floor(n / columns) / rows) * 0.76]
          // At most 0.65 of a column's share, while columns lie 0.76 apart, so houses don't
          // overlap.
          const [wide, high] = [(0.4 + 0.25 * roll(i, j, n, 6)) / columns, (0.35 + 0.25 * roll(i, j, n, 7)) / rows]
          houses.push(path([within(u, v), within(u + wide, v), within(u + wide, v + high), within(u, v + high)]) + 'z')
        }
      }

      // A block draws just its top and left sides. The other two belong to its neighbours and
      // would be drawn twice.
      for (const [at, end, along] of [
        [j, b, i],
        [i, d, j],
      ] as const) {
        const rank = at % 4 ? 0 : at % 16 ? 1 : 2
        const [from, to] = [onTile(a), onTile(end)]
        // Wide streets run on through parks and over rivers, while small ones stop there, and now
        // and then elsewhere.
        const ends = rank ? false : isPark || isWet(...a) || isWet(...end) || roll(i, j, step, at === j ? 8 : 9) < 0.16
        if (!ends) lines[rank].push(path([from, to]))
        // Both spacings come to 256 pixels at zooms 12 and 13: 4 blocks of 64 or 8 of 32. The
        // remainder 2 keeps names away from crossings with wide streets.
        if (rank && zoom > 11 && along % (block < 64 ? 8 : 4) === 2) {
          const isUpright = end === d
          const middle: Point = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2]
          const turn = (Math.atan2(to[1] - from[1], to[0] - from[0]) * 180) / Math.PI
          const look = isUpright ? 'writing-mode="vertical-rl"' : `transform="rotate(${turn.toFixed(1)} ${middle.join(' ')})"`
          // `at * step` is the line's number on the finest grid, so a street keeps its name along
          // its length and at each zoom.
          names.push(write(pick(streets, at * step, isUpright ? 1 : 2), middle, look))
        }
      }
    }
  }

  const rivers: string[] = []
  for (let n = Math.floor(top / scale / RIVERS) - 1; n <= (top + SIZE) / scale / RIVERS + 1; n++) {
    // Reaches 32 pixels past both sides, which hides the round ends. The points lie on multiples
    // of 16, so the next tile bends the river at the same ones.
    const points = Array.from({ length: 21 }, (_, i) => left - 32 + i * 16)
    rivers.push(path(points.map(x => onTile([x / scale, riverAt(x / scale, n)]))))
  }
  const street = (d: string[], colour: string, width: number) =>
    `<path d="${d.join('')}" stroke="${colour}" stroke-width="${width.toFixed(1)}"/>`
  const [narrow, wide, main] = [0.07, 0.13, 0.17].map(part => Math.min(block, 128) * part) as [number, number, number]
  // Later shapes cover earlier ones. Streets come after rivers and so bridge them, and the darker
  // edges of all wide streets come before any of their fillings, which leaves crossings open.
  return `<rect width="100%" height="100%" fill="#f3f1ec"/>
<path d="${areas.join('')}" fill="#cfe8cb"/><path d="${houses.join('')}" fill="#e7e3da" stroke="#dbd6ca" stroke-width=".7"/>
<g fill="none" stroke-linecap="round" stroke-linejoin="round">
${zoom > 9 ? street(rivers, '#b2d6ee', Math.max(3, RIVER * scale)) : ''}
${street(lines[0], '#fff', narrow)}
${street(lines[1], '#dcd8ce', wide + 1.4)}${street(lines[2], '#e9c27c', main + 1.4)}
${street(lines[1], '#fff', wide)}${street(lines[2], '#fde3ac', main)}</g>
${names.join('')}`
}

/** A map's tiles, of a land and of towns that are nobody's. */
export const mapTiles = ({ app }: World) =>
  app.get('/map/:zoom/:x/:y', ({ req, body }) => {
    // `parseFloat` stops at the first character that isn't part of a number, so a last part such
    // as `5.png` counts as 5.
    const [zoom, x, y] = [req.param('zoom'), req.param('x'), req.param('y')].map(parseFloat) as [number, number, number]
    const draw = zoom < 8 ? drawCountry : drawTown
    const content = `${svgOf(SIZE, SIZE)}
<g font-family="sans-serif" font-size="11" fill="#6a6774" text-anchor="middle" dominant-baseline="central" stroke-linejoin="round">
<style>text { paint-order: stroke; stroke: #fff; stroke-width: 3px }</style>${draw(zoom, x * SIZE, y * SIZE)}${zoom < 12 ? markCities(zoom, x * SIZE, y * SIZE) : ''}</g></svg>`
    return body(content, 200, {
      'content-type': 'image/svg+xml',
      'cache-control': 'max-age=3600',
      'access-control-allow-origin': '*',
    })
  })
