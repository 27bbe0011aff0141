/*
 * Draws gift animations from code and packs the one that a file name asks for. A sprite holds
 * shapes or a light, drawn around its own origin, and a function `at` that gives place, size, turn
 * and opacity for a moment between 0 and 1. Helpers such as glow, still, burst and sparkles make
 * these sprites, and each gift puts them together from back to front, so the order in the lists
 * decides what covers what. Turns are counted in whole turns, not in radians.
 */
import { dice } from './posters.ts'
import { arc, box, FPS, oval, pack, path, type Sprite } from './svga.ts'

const [WIDTH, HEIGHT] = [750, 1624]
/**
 * The point where gifts come to rest, at 375 across and about 682 down.
 */
const [MIDDLE, EYES] = [WIDTH / 2, HEIGHT * 0.42]
const range = (count: number) => [...Array(count).keys()]
/** How far the time is from one moment to another, gently. */
function from(start: number, end: number, time: number) {
  // Clamped, so the result stays 0 before the start and 1 after the end; the two must differ, or
  // this divides by zero. A quarter of the way gives 0.0625 * 2.5, about 0.16, for a slow
  // beginning.
  const part = Math.min(1, Math.max(0, (time - start) / (end - start)))
  return part * part * (3 - 2 * part)
}
/** There from the start to nearly the end. */
const stay = (time: number) => from(0, 0.1, time) * (1 - from(0.88, 1, time))
/** Comes up a little too large, and settles. */
const pop = (time: number) => 0.3 + 0.78 * from(0, 0.14, time) - 0.08 * from(0.14, 0.22, time)

/**
 * The light falls from 0.85 in the middle to nothing at the edge, where `far` is 1. Its size
 * swells and shrinks by 6%, six times over the whole animation.
 */
const glow = (colour: string, radius: number): Sprite => ({
  light: [colour, far => 0.85 * (1 - far) ** 1.5],
  at: time => ({ x: MIDDLE, y: EYES, size: radius * (1 + 0.06 * Math.sin(time * 12 * Math.PI)), alpha: stay(time) }),
})
/**
 * The sine gives twelve rays in a whole turn, and the factor 4 with the clamp sharpens their
 * sides. Turning by a twelfth brings each ray to where the next one was, so the end looks like the
 * beginning.
 */
const rays = (colour: string): Sprite => ({
  light: [colour, (far, turn) => 0.5 * (1 - far) * Math.min(1, Math.max(0, 0.5 + 4 * Math.sin(turn * 24 * Math.PI)))],
  at: time => ({ x: MIDDLE, y: EYES, size: 900, turn: time / 12, alpha: stay(time) }),
})

const star = (colour: string) => path(colour, 'M0 -20 Q3 -3 20 0 Q3 3 0 20 Q-3 3 -20 0 Q-3 -3 0 -20 Z')
/** Lights that come and go around what is given. */
function sparkles(count: number, colours: string[]): Sprite[] {
  const roll = dice('sparkles')
  return range(count).map(index => {
    // For rolls from 0 to 1 the start is at most 0.7, which leaves each light its full life of 0.3
    // before the end.
    const [turn, far, start, size] = [roll() * 2 * Math.PI, 200 + roll() * 260, roll() * 0.7, 0.6 + roll()]
    return {
      shapes: [star(colours[index % colours.length]!)],
      at(time) {
        const life = (time - start) / 0.3
        // The test keeps a light dark outside its life, where the sine alone would bring it back.
        // One that starts at 0.6 is brightest at 0.75, having risen by 20.
        const shine = life > 0 && life < 1 ? Math.sin(life * Math.PI) : 0
        return {
          x: MIDDLE + Math.cos(turn) * far * 0.8,
          y: EYES + Math.sin(turn) * far - life * 40,
          size: size * shine,
          turn: life / 8,
          alpha: shine,
        }
      },
    }
  })
}
/** A rocket of a firework that has burst. */
const burst = (x: number, y: number, start: number, colours: string[]): Sprite[] =>
  range(22).map(index => {
    const turn = (index / 22) * 2 * Math.PI
    // Every other spark flies further, which makes two rings of eleven.
    const far = index % 2 ? 210 : 130
    const colour = colours[index % colours.length]!
    return {
      shapes: [oval(`${colour}50`, 0, 0, 14), oval(colour, 0, 0, 7), path(`${colour}70`, 'M0 -5 L-60 0 L0 5 Z')],
      at(time) {
        // Clamped, so a spark rests at its start and at its end. A start later than 0.66 would cut
        // the burst short; the latest one used is 0.6.
        const life = Math.min(1, Math.max(0, (time - start) / 0.34))
        // Fast at first, then slowing: after half its life a spark has covered 0.875 of the way,
        // about 184 of 210. The fall added to y grows with the square of life, like gravity.
        // Opacity is 0 at both ends of life, so nothing shows before or after.
        const way = far * (1 - (1 - life) ** 3)
        return {
          x: x + Math.cos(turn) * way,
          y: y + Math.sin(turn) * way + 70 * life * life,
          turn: turn / 2 / Math.PI,
          size: 1.2 - 0.7 * life,
          alpha: Math.min(1, life * 8) - life ** 3,
        }
      },
    }
  })

/**
 * Colours for bursts need the form with six hex digits, because burst appends two more for the
 * opacity.
 */
const gold = ['#ffd76a', '#fff3c9', '#ffb84d']
const bright = ['#ffd76a', '#ff8ab5', '#8fd6ff', '#ffffff']

/**
 * `x` is the middle of the tower and `top` the upper edge of its wall, with y growing downwards.
 * The roof rises by 1.6 times the width: for a width of 76 and a top of -90 its tip is at about
 * -212. The right half of wall and roof is darker, as if lit from the left.
 */
const tower = (x: number, top: number, wide: number, high: number, wall: string, roof: string, shade: string) => [
  box(wall, x - wide / 2, top, wide, high),
  box('#7a3f8a28', x, top, wide / 2, high),
  box('#ffffff', x - wide / 2 - 8, top - 6, wide + 16, 16, 6),
  path(roof, `M${x - wide / 2 - 16} ${top - 4} Q${x - 10} ${top - wide * 0.7} ${x} ${top - wide * 1.6} L${x} ${top - 4} Z`),
  path(shade, `M${x + wide / 2 + 16} ${top - 4} Q${x + 10} ${top - wide * 0.7} ${x} ${top - wide * 1.6} L${x} ${top - 4} Z`),
  box('#ffd76a', x - 2, top - wide * 1.6 - 44, 4, 48),
  path('#ff5c8a', `M${x + 2} ${top - wide * 1.6 - 44} L${x + 40} ${top - wide * 1.6 - 32} L${x + 2} ${top - wide * 1.6 - 18} Z`),
  oval('#ffb84d', x, top + 52, 13, 20),
  oval('#fff0a8', x, top + 54, 9, 16),
]
/**
 * The pair of towers at the back comes first, then the tall one, the outer ones and the front
 * wall. Nine battlements, 41 apart, run from -178 to 177 and so fit the wall's 360. The clouds
 * come last to hide the lower edges, which end between 150 and 162.
 */
const castle = [
  ...tower(-118, -90, 76, 240, '#ffd9ea', '#8f6bf5', '#6a47d8'),
  ...tower(118, -90, 76, 240, '#ffd9ea', '#8f6bf5', '#6a47d8'),
  ...tower(0, -170, 116, 320, '#ffe8f2', '#ff7fb0', '#e0558c'),
  ...tower(-212, 0, 66, 160, '#ffe8f2', '#ff7fb0', '#e0558c'),
  ...tower(212, 0, 66, 160, '#ffe8f2', '#ff7fb0', '#e0558c'),
  ...range(9).map(at => box('#fff4f9', -178 + at * 41, 48, 27, 30, 4)),
  box('#fff4f9', -180, 66, 360, 96),
  box('#7a3f8a18', -180, 128, 360, 34),
  path('#ffb84d', 'M-50 162 L-50 110 C-50 40 50 40 50 110 L50 162 Z'),
  path('#8a4a2f', 'M-38 162 L-38 112 C-38 58 38 58 38 112 L38 162 Z'),
  box('#5f2f1c', -2, 72, 4, 90),
  ...[-124, 124].flatMap(x => [oval('#ffb84d', x, 112, 14, 18), oval('#fff0a8', x, 114, 10, 14)]),
  ...[-250, -170, -80, 20, 110, 190, 260].map((x, at) => oval('#ffffff', x, 184 + (at % 2) * 10, 84, 40)),
  ...[-200, -60, 70, 210].map(x => oval('#e9ddff', x, 210, 110, 26)),
]

const rocket = [
  path('#e8384f', 'M-62 60 C-130 90 -136 150 -128 204 L-52 150 Z'),
  path('#b81f3a', 'M62 60 C130 90 136 150 128 204 L52 150 Z'),
  path('#ffffff', 'M0 -250 C-90 -170 -96 40 -56 168 L56 168 C96 40 90 -170 0 -250 Z'),
  path('#8a9cc840', 'M0 -250 C90 -170 96 40 56 168 L12 168 C44 40 40 -170 0 -250 Z'),
  path('#e8384f', 'M0 -250 C-44 -212 -66 -160 -73 -112 L73 -112 C66 -160 44 -212 0 -250 Z'),
  path('#b81f3a', 'M0 -250 C44 -212 66 -160 73 -112 L34 -112 C34 -160 22 -212 0 -250 Z'),
  oval('#ffd76a', 0, -38, 46),
  oval('#2f6fd6', 0, -38, 35),
  path('#8fd6ff', 'M-26 -40 C-24 -62 -4 -68 10 -62 C-6 -54 -16 -44 -18 -24 C-24 -28 -26 -34 -26 -40 Z'),
  box('#ffd76a', -62, 112, 124, 14),
  box('#5a6688', -44, 166, 88, 22, 8),
]
/**
 * Hangs down from y 0, so that a change of size makes it longer without loosening it from the
 * rocket.
 */
const flame = [
  path('#ff7a2f', 'M-46 0 C-60 90 -20 130 0 230 C20 130 60 90 46 0 Z'),
  path('#ffd04d', 'M-30 0 C-38 60 -12 90 0 156 C12 90 38 60 30 0 Z'),
  path('#ffffff', 'M-15 0 C-18 34 -6 50 0 88 C6 50 18 34 15 0 Z'),
]

const wheel = (x: number) => [
  oval('#1a1d2b', x, 62, 48),
  oval('#c9d2e6', x, 62, 30),
  oval('#5a6688', x, 62, 22),
  oval('#ffd76a', x, 62, 9),
]
/**
 * The beam is twelve faint shapes, each reaching 26 further than the one before. Near the lamp all
 * of them overlap, and far out only the last is left, so the light fades with distance.
 */
const car = [
  oval('#00000050', 0, 112, 300, 16),
  ...range(12).map(at =>
    path('#ffe9a00e', `M268 14 L${320 + at * 26} ${10 - at * 5} L${320 + at * 26} ${50 + at * 7} L268 44 Z`),
  ),
  path(
    '#e5203f',
    'M-284 58 L-290 -6 C-286 -26 -250 -34 -210 -38 C-150 -96 -90 -112 -10 -112 C60 -112 100 -78 140 -40 C210 -34 270 -16 286 22 L284 58 Q280 72 260 72 L-262 72 Q-282 72 -284 58 Z',
  ),
  path('#ff6b7f', 'M-284 -10 C-200 -26 100 -30 280 14 C200 -2 -120 -8 -286 12 Z'),
  path('#25304f', 'M-170 -40 C-120 -84 -80 -96 -24 -96 L-24 -40 Z'),
  path('#25304f', 'M-10 -96 C44 -96 78 -70 108 -40 L-10 -40 Z'),
  path('#8fd6ff90', 'M-100 -44 L-62 -92 L-36 -95 L-74 -44 Z'),
  path('#8fd6ff90', 'M20 -44 L34 -92 L52 -86 L44 -44 Z'),
  box('#a51030', -150, 46, 300, 26, 8),
  path('#a51030', 'M-300 -70 L-220 -62 L-226 -50 L-300 -52 Z'),
  box('#a51030', -262, -58, 14, 34),
  path('#fff6d0', 'M232 0 L274 14 L268 28 L238 20 Z'),
  box('#ffb84d', -290, 2, 26, 12, 4),
  ...wheel(-176),
  ...wheel(172),
]

/**
 * The handle comes before the body, which covers its ends; the coffee lies inside the rim, 134
 * against 150 wide to each side.
 */
const cup = [
  oval('#00000040', 0, 196, 230, 24),
  oval('#f4dcc0', 0, 172, 220, 34),
  oval('#ffffff', 0, 164, 212, 30),
  oval('#e8d4c0', 0, 160, 120, 14),
  path('#ffffff', 'M120 -40 C240 -70 250 90 96 92 L104 62 C200 60 196 -26 126 -8 Z'),
  path('#ffffff', 'M-150 -70 C-150 90 -90 158 0 158 C90 158 150 90 150 -70 Z'),
  path('#d9b89a50', 'M150 -70 C150 90 90 158 0 158 C60 130 96 60 96 -70 Z'),
  oval('#fff7ee', 0, -70, 150, 44),
  oval('#8a4f2b', 0, -66, 134, 35),
  path('#ffe6c4', 'M0 -38 C-40 -54 -62 -66 -48 -82 C-34 -94 -10 -90 0 -76 C10 -90 34 -94 48 -82 C62 -66 40 -54 0 -38 Z'),
  path('#ff8ab5', 'M0 84 C-50 50 -50 10 -22 8 C-8 8 0 20 0 28 C0 20 8 8 22 8 C50 10 50 50 0 84 Z'),
]
const steam = [path('#ffffff90', 'M0 0 C-40 -40 30 -70 -4 -130 C56 -76 -8 -44 0 0 Z')]

/**
 * Needs three colours, from dark to light. Six petals stand about 60 degrees apart, 1.047 being a
 * third of pi, and alternate between the two darker ones.
 */
const rose = (x: number, y: number, size: number, [deep, mid, light]: string[]) => [
  ...range(6).map(at =>
    oval(at % 2 ? deep! : mid!, x + Math.cos(at * 1.047) * size * 0.5, y + Math.sin(at * 1.047) * size * 0.5, size * 0.62),
  ),
  oval(mid!, x, y, size * 0.66),
  path(
    light!,
    `M${x - size * 0.4} ${y} C${x - size * 0.3} ${y - size * 0.6} ${x + size * 0.4} ${y - size * 0.5} ${x + size * 0.36} ${y} C${x + size * 0.2} ${y - size * 0.3} ${x - size * 0.2} ${y - size * 0.3} ${x - size * 0.4} ${y} Z`,
  ),
  oval(deep!, x, y + size * 0.06, size * 0.2),
]
const red = ['#d81f4a', '#ee4468', '#ff8fa6']
const pink = ['#f06a9b', '#ff94ba', '#ffd0e0']
const cream = ['#f5c27a', '#ffdfa6', '#fff6e0']
/**
 * Back paper, flowers, front paper and ribbon follow each other, so that the flowers seem to stick
 * in the wrapping.
 */
const bouquet = [
  ...[-150, -90, 90, 150].map(x =>
    path('#3f9a63', `M${x * 0.3} 60 Q${x * 1.5} -40 ${x * 1.3} -190 Q${x * 0.5} -100 ${x * 0.3} 60 Z`),
  ),
  path('#ffe3ee', 'M-190 -40 L0 270 L190 -40 Q0 60 -190 -40 Z'),
  ...rose(-110, -80, 66, pink),
  ...rose(110, -80, 66, pink),
  ...rose(0, -150, 70, cream),
  ...rose(-62, -140, 54, red),
  ...rose(66, -142, 54, red),
  ...rose(0, -50, 80, red),
  ...rose(-130, -20, 48, cream),
  ...rose(130, -20, 48, cream),
  path('#ffc1d8', 'M-196 -30 Q-60 40 30 50 L0 270 Z'),
  path('#ff9dc0', 'M196 -30 Q60 40 -30 50 L0 270 Z'),
  path('#e8384f', 'M0 160 C-80 100 -110 190 0 168 C110 190 80 100 0 160 Z'),
  path('#c2203c', 'M-6 166 L-44 250 L-16 240 L2 172 L20 240 L48 250 L8 166 Z'),
]
const petal = path('#ff8fa6', 'M0 -16 C18 -10 16 14 0 18 C-16 14 -18 -10 0 -16 Z')

const still = (shapes: Uint8Array[], sway = 0): Sprite => ({
  shapes,
  // A sway of 0.012 turns is about 4 degrees to each side, swung twice over the animation.
  at: time => ({ x: MIDDLE, y: EYES, size: pop(time), turn: sway * Math.sin(time * 4 * Math.PI), alpha: stay(time) }),
})

/** The rocket waits in the middle for a moment, the car too. */
const rise = (time: number) => HEIGHT * 1.2 - (HEIGHT * 1.2 - EYES) * from(0, 0.35, time) - (EYES + 500) * from(0.6, 0.95, time)
/**
 * From -420 to the middle by 0.35, and from 0.62 on by another 1050 to 1425, where the whole car
 * is past the right edge.
 */
const drive = (time: number) => -420 + (MIDDLE + 420) * from(0, 0.35, time) + (WIDTH + 300) * from(0.62, 0.95, time)

/**
 * Keys are file names without their ending. The values are functions, so a gift's moving sprites
 * are put together only when it is asked for.
 */
const gifts: Record<string, () => Sprite[]> = {
  xianhua: () => [
    glow('#ff9dc0', 380),
    still(bouquet, 0.012),
    ...range(14).map((index): Sprite => {
      // Remainders scatter the petals without chance, the same way each time: index 5 starts at x
      // 115 and time 0.35.
      const [x, start] = [(index * 173) % WIDTH, (index * 0.37) % 0.5]
      return {
        shapes: [petal],
        // A petal is hidden until its start, as it would otherwise show above its place, already
        // falling.
        at: time => ({
          x: x + 40 * Math.sin(time * 9 + index),
          y: 150 + (time - start) * 1700,
          turn: time * 1.5 + index / 7,
          alpha: time > start ? stay(time) : 0,
        }),
      }
    }),
    ...sparkles(10, ['#ffffff', '#ffd0e0']),
  ],
  paoche: () => [
    ...range(9).map((index): Sprite => ({
      shapes: [box('#ffffff70', 0, 0, 260, 5, 2)],
      // Stripes run left and jump back after 1200. At their furthest, x near -450, a stripe of 260
      // is out of view, and it comes back beyond the right edge, so the jump isn't seen.
      at: time => ({ x: WIDTH - ((time * 5200 + index * 331) % 1200), y: EYES - 190 + index * 44, alpha: stay(time) * 0.8 }),
    })),
    { shapes: car, at: time => ({ x: drive(time), y: EYES + 3 * Math.sin(time * 90), size: 1.05 }) },
    ...sparkles(14, gold),
  ],
  kafei: () => [
    glow('#ffc58a', 400),
    still(cup),
    ...range(3).map((index): Sprite => ({
      shapes: steam,
      // Each puff rises three times, a third of a round apart from the others. The sine makes it
      // invisible at both ends of a round, which hides the jump back down.
      at(time) {
        const life = (time * 3 + index / 3) % 1
        return {
          x: MIDDLE - 60 + index * 60,
          y: EYES - 90 - life * 120,
          size: 0.8 + life * 0.5,
          alpha: stay(time) * Math.sin(life * Math.PI),
        }
      },
    })),
    ...sparkles(14, gold),
  ],
  // rise ends at -500. The flame reaches about 446 below the rocket's middle at its longest, so it
  // leaves the picture too. The bursts begin at 0.36, just after the rocket has arrived.
  huojian: () => [
    { ...glow('#6f8cff', 420), at: time => ({ x: MIDDLE, y: rise(time) }) },
    {
      shapes: flame,
      // 184 lies just above the lower edge of the nozzle at 188, and the rocket is drawn later, so
      // it covers the flame's upper end.
      at: time => ({ x: MIDDLE, y: rise(time) + 184, size: 1 + 0.14 * Math.sin(time * 130) }),
    },
    { shapes: rocket, at: time => ({ x: MIDDLE + 3 * Math.sin(time * 110), y: rise(time) }) },
    ...burst(190, 380, 0.36, bright),
    ...burst(570, 480, 0.48, gold),
    ...sparkles(24, bright),
  ],
  // Bursts listed before the castle light up behind it, the later ones in front. Their starts are
  // spread from 0.16 to 0.6, so that one follows another.
  chengbao: () => [
    glow('#7a5cf0', 560),
    rays('#ffe7a0'),
    ...burst(150, 330, 0.16, bright),
    ...burst(610, 270, 0.28, gold),
    still(castle),
    ...burst(375, 190, 0.4, ['#ff8ab5', '#ffffff', '#ffd76a']),
    ...burst(120, 560, 0.52, gold),
    ...burst(640, 600, 0.6, bright),
    ...sparkles(34, [...gold, '#ffffff']),
  ],
}

/** What turns around an author's picture. */
const ring = () =>
  pack(240, 240, 60, [
    { shapes: [arc('#ff4f8b', 82, 5, 150), arc('#ffb84d', 94, 3, 90)], at: time => ({ x: 120, y: 120, turn: time }) },
    { shapes: [arc('#ffd76a', 82, 5, 150)], at: time => ({ x: 120, y: 120, turn: time + 0.5 }) },
    { shapes: [oval('#ffffff', 94, 0, 5)], at: time => ({ x: 120, y: 120, turn: time + 0.3 }) },
  ])

/** The animation of a gift by its file's name. */
export function animation(file: string) {
  // A name that isn't among the gifts gives no function, and the ring is packed instead.
  const draw = gifts[file.replace('.svga', '')]
  return draw ? pack(WIDTH, HEIGHT, 3 * FPS, draw()) : ring()
}
