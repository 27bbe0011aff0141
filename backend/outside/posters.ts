/** Numbers between 0 and 1 that are always the same for a title. */
export function dice(name: string) {
  // Each letter shifts the sum by a factor of 31, so order counts as well as content. "A" gives 7
  // * 31 + 65 = 282. The remainder keeps products small enough to be exact.
  let state = [...name].reduce((sum, letter) => (sum * 31 + letter.codePointAt(0)!) % 2_147_483_647, 7)
  // Each call moves the state on, so results depend on how many calls came before. From 282 the
  // first is 13612422 / 2147483647, about 0.006.
  return () => (state = (state * 48_271) % 2_147_483_647) / 2_147_483_647
}

/**
 * Draws from x = 0 to `width`, with y growing downwards and `ground` as the horizon. Shapes
 * without a fill take the colour of the group around them.
 */
type Draw = (width: number, ground: number, roll: () => number) => string
const range = (count: number) => [...Array(count).keys()]

/**
 * `wide` is half the span: 0.7 + 0.6 + 0.7 makes twice `wide`, centred on `x`. The tall wall runs
 * on below the picture's edge.
 */
const roof = (x: number, y: number, wide: number) =>
  `<path d="M${x - wide} ${y}q${wide * 0.55} ${-wide * 0.08} ${wide * 0.7} ${-wide * 0.34}h${wide * 0.6}q${wide * 0.15} ${wide * 0.26} ${wide * 0.7} ${wide * 0.34}z"/><rect x="${x - wide * 0.62}" y="${y}" width="${wide * 1.24}" height="900"/>`

/**
 * With ground 400 and high 100, tops lie between y 365 and 300.
 */
const ridge = (width: number, ground: number, high: number, roll: () => number) => {
  // It ends as high as it begins, so that another may follow.
  const heights = range(6).map(() => ground - high * (0.35 + 0.65 * roll()))
  // Seven points use six heights: point 6 wraps round to height 0.
  const tops = range(7).map(at => `L${(width / 6) * at} ${heights[at % 6]}`)
  return `<path d="M0 ${ground + 400}${tops.join('')}L${width} ${ground + 400}z" stroke-linejoin="round"/>`
}

/**
 * Index 0 is the middle hall, larger and raised; at width 400 it stands 64 higher and spans x 92
 * to 308.
 */
const palace: Draw = (width, ground, roll) =>
  [0.5, 0.08, 0.94]
    .map((x, at) => roof(width * x, ground - (at ? 0 : width * 0.16) + roll() * 12, width * (at ? 0.2 : 0.27)))
    .join('')

const city: Draw = (width, ground, roll) =>
  range(9)
    .map(at => {
      const high = width * (0.12 + roll() * 0.42)
      const wide = width / 9
      // A number is drawn for each row, lit or not, so every house uses up six.
      const lights = range(5).map(row =>
        roll() > 0.45
          ? `<rect x="${at * wide + wide * (0.2 + 0.35 * (row % 2))}" y="${ground - high + 12 + row * 15}" width="${wide * 0.2}" height="6" fill="#ffd98a" opacity=".75"/>`
          : '',
      )
      return `<rect x="${at * wide}" y="${ground - high}" width="${wide + 1}" height="${high + 400}"/>${lights.join('')}`
    })
    .join('')

/**
 * The waves come after the tower and hide its foot, each 26 lower and more opaque than the last.
 */
const sea: Draw = (width, ground, roll) =>
  `<path d="M${width * 0.68} ${ground}l8 ${-width * 0.36}h14l8 ${width * 0.36}z"/><circle cx="${width * 0.68 + 15}" cy="${ground - width * 0.39}" r="10" fill="#ffe9a8"/>${range(
    4,
  )
    .map(
      at =>
        `<path d="M0 ${ground + at * 26}q${width * 0.25} ${-10 - roll() * 14} ${width * 0.5} 0t${width * 0.5} 0v400H0z" opacity="${0.55 + at * 0.15}"/>`,
    )
    .join('')}`

const hills: Draw = (width, ground, roll) =>
  `<g opacity=".55">${ridge(width, ground - 34, width * 0.3, roll)}</g>${ridge(width, ground + 14, width * 0.22, roll)}`

/** Words of a title, the night sky that they call for with its light, and what stands before it. */
const scenes: [RegExp, sky: [dark: string, deep: string, light: string], Draw][] = [
  [/长安|掌柜|凤|宫/, ['#3d1620', '#c0523a', '#ffd9a0'], palace],
  [/海|渔|船/, ['#0d3142', '#3f98a8', '#fff1cf'], sea],
  [/雾|午夜|电梯|旧/, ['#17171f', '#4b4f68', '#dfe4f5'], city],
  [/甜|心动/, ['#4a1838', '#d06a8c', '#ffe1d6'], hills],
  [/院|球|外婆|山/, ['#1c2b25', '#5b8a68', '#f8e9b8'], hills],
  [/^/, ['#10203f', '#3f63a8', '#ffe3b0'], city],
]

/** Long titles stand in two lines. */
function lines(name: string) {
  if (name.length <= 5) return [name]
  // Rounding up gives the first line the odd letter (7 becomes 4 and 3), so `drawPoster` can size
  // both lines by the first.
  const middle = Math.ceil(name.length / 2)
  return [name.slice(0, middle), name.slice(middle)]
}

/** Begins a picture of this size. */
export const svgOf = (width: number, height: number) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">`
export const escape = (text: string) => text.replace(/[<>&"]/g, sign => `&#${sign.charCodeAt(0)};`)

export function drawPoster(name: string, width: number, height: number) {
  // The first match wins, so the order of `scenes` matters. The last pattern matches any title,
  // which is why the result can't be missing.
  const [, [dark, deep, light], drawGround] = scenes.find(([pattern]) => pattern.test(name))!
  // The ground and then the moon draw from this one sequence; swapping them would change the
  // posters.
  const roll = dice(name)
  const isWide = width > height
  const ground = height * (isWide ? 0.8 : 0.62)
  /** A wide picture shows the scene several times side by side. */
  const part = isWide ? height * 1.1 : width
  // Copies are laid from the right edge leftwards, and the last may stick out on the left. At 1000
  // by 400 a part is 440 wide, and three start at 560, 120 and -320.
  const parts = range(Math.ceil(width / part)).map(
    at => `<g transform="translate(${width - part * (at + 1)})">${drawGround(part, ground, roll)}</g>`,
  )
  const title = isWide ? [name] : lines(name)
  const letter = isWide
    ? Math.min(height * 0.19, (width * 0.5) / name.length)
    : Math.min(width * 0.17, (width * 0.86) / title[0]!.length)
  const text = title.map((line, at) => {
    // Tall titles are stacked up from the bottom: the last line sits 0.75 letters above the edge,
    // the one before it 1.18 letters higher.
    const y = isWide ? height * 0.5 : height - letter * (0.75 + (title.length - 1 - at) * 1.18)
    return `<text x="${isWide ? width * 0.06 : width / 2}" y="${y}" text-anchor="${isWide ? 'start' : 'middle'}" font-family="Noto Serif CJK SC, Songti SC, serif" font-weight="700" font-size="${letter}" letter-spacing="2" fill="#fff">${escape(line)}</text>`
  })
  const moon = {
    x: isWide ? width * 0.74 : width * (0.3 + roll() * 0.4),
    y: height * (isWide ? 0.36 : 0.25),
    r: Math.min(width, height) * 0.17,
  }
  // Later layers cover earlier ones: the ground can hide the moon, and the shade darkens the
  // ground behind the title, on the left when wide and at the bottom when tall.
  return `${svgOf(width, height)}
<defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="${dark}"/><stop offset=".72" stop-color="${deep}"/></linearGradient>
<linearGradient id="shade" ${isWide ? 'x1="1" x2="0"' : 'x2="0" y2="1"'}><stop offset=".45" stop-color="${dark}" stop-opacity="0"/><stop offset=".9" stop-color="${dark}"/></linearGradient>
<radialGradient id="glow"><stop stop-color="${light}" stop-opacity=".55"/><stop offset="1" stop-color="${light}" stop-opacity="0"/></radialGradient></defs>
<rect width="100%" height="100%" fill="url(#sky)"/>
<circle cx="${moon.x}" cy="${moon.y}" r="${moon.r * 2.6}" fill="url(#glow)"/><circle cx="${moon.x}" cy="${moon.y}" r="${moon.r}" fill="${light}" opacity=".92"/>
<g fill="${dark}">${parts.join('')}</g>
<rect width="100%" height="100%" fill="url(#shade)"/>
${text.join('')}
</svg>`
}
