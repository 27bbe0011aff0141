/*
 * Answers requests for pictures with SVG that is drawn on the spot around a word. `picture` and
 * `poster` put kind, size and word into an address, and the last route takes the same three out
 * again. The app's own image files have no word in their address, so theirs is looked up by how
 * the file name begins. Both ways end in `draw`, which hands posters and covers to drawers of
 * their own and otherwise shows an icon that suits the word, the word itself, or both. Requests
 * for `.svga` files go to `animation` instead.
 */
import type { Hono } from 'hono'
import { encodeQR } from 'qr'
import { animation } from './animations.ts'
import { drawPoster, escape, svgOf } from './posters.ts'

/** Two colours for each kind of picture. */
const kinds = {
  food: ['#ffe9c9', '#f2994a'],
  shop: ['#dcecff', '#5b8def'],
  goods: ['#e6f5ea', '#4caf7a'],
  scene: ['#e9e3ff', '#8a6fe8'],
  icon: ['#ffffff', '#ff6633'],
} as const
/** Covers are of videos, posters of films and series; these draw their own colours. */
export type PictureKind = keyof typeof kinds | 'face' | 'cover' | 'poster'

/** Faces differ, so that people can be told apart at a glance. */
const faces = [
  ['#ffd9c7', '#ff8a5c'],
  ['#cfe3ff', '#5f93ea'],
  ['#d5f2df', '#4db37c'],
  ['#ffe7b8', '#eda53a'],
  ['#e6dcff', '#9478e6'],
  ['#ffd6e2', '#ea7596'],
  ['#c9eef0', '#3fa9b5'],
] as const
/**
 * Goes by the first character alone, so a name keeps its face wherever it appears: `A` is 65, and
 * 65 % 7 picks the third pair. An empty word gets the first one.
 */
const faceOf = (word: string) => faces[(word.codePointAt(0) ?? 0) % faces.length]!

/** The address of a drawn picture that shows a word. */
export const picture = (word: string, kind: PictureKind = 'scene', size = '400x400') =>
  `/picture/${kind}/${size}/${encodeURIComponent(word)}.svg`

/** The same of the poster of a film or a series. */
export const poster = (name: string, width = 360, height = 504) => picture(name, 'poster', `${width}x${height}`)

/** The address of a picture of a QR code. It can be read on any ground. */
export const qrPicture = (text: string) =>
  `data:image/svg+xml,${encodeURIComponent(encodeQR(text, 'svg').replace('<svg', '<svg style="background:#fff"'))}`

/** What is drawn, in its colour, for the words that stand for it. Other words are written out. */
const things = {
  Hand: ['#e58ba8', '护手霜'],
  Leaf: ['#4caf7a', '龙井', '茶叶', '绿茶'],
  Coffee: ['#c08552', '茶', '乌龙', '咖啡', '马克杯', '早餐'],
  Nut: ['#b5793a', '坚果'],
  Candy: ['#e56b8c', '糖'],
  Cookie: ['#dd9a3c', '零食', '芝士', '甜品'],
  BedDouble: ['#7f8fe0', '四件套', '客栈', '民宿', '小院', '住宿', '大床', '抱枕'],
  Lamp: ['#d9a521', '家居', '收纳', '夜灯'],
  Flame: ['#ee6c4d', '蜡烛', '火锅', '椒麻', '爆款'],
  SoapDispenserDroplet: ['#3fa7b5', '个护', '洁面', '皂'],
  Soup: ['#e07a3f', '牛肉面', '面馆'],
  Beef: ['#d95d5d', '牛肉', '羊肉'],
  CookingPot: ['#e0903f', '小笼', '小吃', '美食'],
  Drumstick: ['#c98a3c', '炸鸡', '冻干'],
  CupSoda: ['#efa72e', '杨枝甘露', '奶茶'],
  Cat: ['#e59a5b', '猫粮', '萌宠'],
  Dog: ['#6fa8dc', '狗粮', '背带'],
  Fish: ['#4a9fc7', '罐', '海鲜'],
  Bone: ['#b59a7a', '磨牙', '主粮'],
  PawPrint: ['#5fb59a', '猫砂', '用品'],
  GlassWater: ['#58a6d6', '饮水'],
  TicketPercent: ['#f2552c', '领券'],
  ShoppingBag: ['#8a6fe8', '全部商品', '手作包'],
  Croissant: ['#d99a4e', '烘焙', '体验课'],
  Flower2: ['#4fa89b', '瑜伽', '鲜花'],
  Scissors: ['#c274b4', '美发'],
  ToyBrick: ['#e8824a', '亲子乐园'],
  Camera: ['#5b8def', '照相馆', '摄影'],
  Footprints: ['#93a055', '足道'],
  Crown: ['#f2994a', '达人榜'],
  Package: ['#4caf7a', '源头好货'],
  Radio: ['#ee6c8a', '看直播', '直播带货'],
  MessageCircle: ['#07c160', '微信'],
  ScanLine: ['#1677ff', '支付宝'],
  Wallet: ['#f28c28', '余额'],
  CalendarCheck: ['#12a15f', '签到'],
  HandCoins: ['#f0930a', '分销'],
  MapPin: ['#2f80ed', '地址'],
  Gift: ['#e5322d', '红包', '双十一'],
  Headset: ['#7c5cf0', '客服'],
  Truck: ['#2f80ed', '直销'],
  Award: ['#e0a03a', '品牌'],
  Tags: ['#f2784b', '团购优选'],
  Store: ['#7c5cf0', '抖店'],
  Shirt: ['#5b7fc7', '围巾', '整理', '穿搭'],
  Utensils: ['#9a8f5a', '餐垫'],
  Sparkles: ['#3fa7b5', '保洁'],
  Fan: ['#58a6d6', '空调'],
  CarFront: ['#3a8fd0', '自助洗车', '跑车'],
  Rocket: ['#7c5cf0', '火箭'],
  Castle: ['#e0a03a', '城堡'],
  Coins: ['#f0930a', '金币', '积分'],
  Users: ['#e8564f', '拼团'],
  Zap: ['#ee6c4d', '秒杀'],
  CircleQuestionMark: ['#3fa7b5', '常见问题'],
  Settings: ['#7a869a', '系统设置'],
  Guitar: ['#c9752f', '吉他'],
  Bike: ['#2fa37c', '骑行'],
  Clapperboard: ['#6a5ae0', '剪辑'],
  TentTree: ['#4f9a5b', '露营'],
  Sprout: ['#6aa84f', '园艺'],
  Wrench: ['#5a7694', '汽修'],
  MicVocal: ['#d8527c', '唱歌'],
  Spool: ['#b9683c', '手工DIY'],
  Speaker: ['#5b8def', '音箱'],
} satisfies Record<string, string[]>

/**
 * The first entry with a matching word wins, so the order of `things` matters: 牛肉面 becomes `Soup`
 * only because that stands before `Beef`, whose 牛肉 matches too. Gives undefined if nothing fits,
 * as for an empty text.
 */
const thingOf = (text: string) =>
  (Object.keys(things) as (keyof typeof things)[]).find(thing => things[thing].some(word => text.includes(word)))

/** Loaded with the first picture that needs them: there are many. */
async function drawIcon(thing: keyof typeof things, look: { x: number; y: number; size: number } & Record<string, unknown>) {
  // The modules stay loaded after the first `import()`, so later calls hardly wait. The keys of
  // `things` have to be names that the icon library exports.
  const [icons, { renderToString }, { h }] = await Promise.all([
    import('@lucide/vue'),
    import('vue/server-renderer'),
    import('vue'),
  ])
  // Callers give the middle of the icon, but an SVG element is placed by its top left corner. The
  // new `x` and `y` must follow the spread to replace the ones in `look`.
  return renderToString(h(icons[thing], { ...look, x: look.x - look.size / 2, y: look.y - look.size / 2 }))
}

/** In a light of its own: icons have open lines, which can't be filled. */
async function drawThing(thing: keyof typeof things, x: number, y: number, size: number) {
  // The first entry of a thing is its colour; the words follow it.
  const [color] = things[thing]
  // The id must differ from the `g` that `draw` uses, as both gradients end up in one picture. The
  // light comes first and the icon last, so that the icon lies on top.
  return `<radialGradient id="w"><stop offset=".5" stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
<circle cx="${x}" cy="${y}" r="${size * 0.72}" fill="url(#w)"/>
<ellipse cx="${x}" cy="${y + size * 0.56}" rx="${size * 0.42}" ry="${size * 0.05}" fill="${color}" opacity=".25"/>
${await drawIcon(thing, { x, y, size, color, 'stroke-width': 1.1 })}`
}

/** A small mark on its colour, to stand beside a word. */
const drawMark = async (thing: keyof typeof things, size: number) =>
  `${svgOf(size, size)}
<rect width="100%" height="100%" rx="${size / 4}" fill="${things[thing][0]}"/>
${await drawIcon(thing, { x: size / 2, y: size / 2, size: size * 0.66, color: '#fff' })}
</svg>`

/**
 * `y` is the middle of the letters: text stands on its baseline, and `dy` moves that down by about
 * half the height of a letter. The word can come from an address, so it is escaped before it goes
 * into the markup.
 */
const write = (word: string, x: number, y: number, size: number) =>
  `<text x="${x}" y="${y}" dy=".35em" text-anchor="middle" font-family="sans-serif" font-weight="600" font-size="${size}" fill="#fff">${escape(word)}</text>`

/** What a video is about, large in its colour, with lights around it. */
async function drawCover(word: string, width: number, height: number) {
  const thing = thingOf(word) ?? 'Clapperboard'
  const [colour] = things[thing]
  const [x, y, size] = [width / 2, height * 0.46, Math.min(width, height) * 0.5]
  // Left, top and radius as parts of the picture. The radius goes by the width alone, so lights
  // stay round: at 400 wide the first has a radius of 40.
  const lights = [
    [0.16, 0.2, 0.1],
    [0.84, 0.3, 0.06],
    [0.74, 0.8, 0.16],
    [0.22, 0.86, 0.07],
    [0.9, 0.64, 0.04],
  ].map(([left, top, r]) => `<circle cx="${width * left!}" cy="${height * top!}" r="${width * r!}" fill="#fff" opacity=".12"/>`)
  // Painted from back to front: the colour, a sheen from light to dark across it, the glow behind
  // the icon, the lights, the shadow and then the icon, whose fill is translucent to let the glow
  // through.
  return `${svgOf(width, height)}
<defs><linearGradient id="g" x2=".6" y2="1"><stop stop-color="#fff" stop-opacity=".5"/><stop offset=".45" stop-color="#fff" stop-opacity=".08"/><stop offset="1" stop-color="#14102a" stop-opacity=".5"/></linearGradient>
<radialGradient id="l"><stop stop-color="#fff" stop-opacity=".5"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient></defs>
<rect width="100%" height="100%" fill="${colour}"/><rect width="100%" height="100%" fill="url(#g)"/>
<circle cx="${x}" cy="${y}" r="${size}" fill="url(#l)"/>${lights.join('')}
<ellipse cx="${x}" cy="${y + size * 0.62}" rx="${size * 0.42}" ry="${size * 0.05}" fill="#14102a" opacity=".25"/>
${await drawIcon(thing, { x, y, size, color: '#fff', fill: '#ffffff38', 'stroke-width': 1.1 })}
</svg>`
}

/**
 * Sizes are in pixels. Each early return is a complete SVG, and so is what the rest puts together.
 */
async function draw(word: string, kind: PictureKind, width: number, height: number) {
  if (kind === 'poster') return drawPoster(word, width, height)
  if (kind === 'cover') return drawCover(word, width, height)
  // Faces skip the search, or somebody whose name contains a word such as 糖 would be shown as
  // candy.
  const thing = kind === 'face' ? undefined : thingOf(word)
  // A mark is square, so the height is ignored. An icon without a thing goes on below and gets its
  // word written out.
  if (thing && kind === 'icon') return drawMark(thing, width)
  // A banner of 750x300 is wide, as 750 is over 450; one of 400x300 is neither wide nor tall and
  // has room for the thing or the word, not both.
  const isWide = width > height * 1.5
  const isTall = height >= width * 1.5
  /** Has room for the word beside the thing. */
  const isPoster = isWide || isTall
  const colours = kind === 'face' ? faceOf(word) : kinds[kind]
  // With a thing, its own colour replaces those of the kind. The `b0` added to the six digits is
  // an alpha value, which makes the lighter end a paler shade of the same colour.
  const [light, deep] = thing ? [isPoster ? `${things[thing][0]}b0` : '#fff', things[thing][0]] : colours
  // Beside a thing in a wide picture, the word is centred further left, since the thing takes the
  // right.
  const centre = thing && isWide ? width * 0.36 : width / 2
  // The word gets twice the distance from its centre to the left edge, shared among its letters
  // and one more for the margin. 金币兑好礼 on 750x300 has its centre at 270, so 540 / 6 gives 90,
  // below the limit of 125 set by the height. The extra letter also prevents a division by zero
  // for an empty word.
  const letter = Math.min((centre * 2) / (word.length + (isTall ? 2 : 1)), height / 2.4)
  const size = Math.min(width, height) * 0.5
  // Parts that aren't wanted come out as false or undefined and are filtered out before joining.
  const content = [
    (!thing || isPoster) && write(word, centre, thing && isTall ? height * 0.2 : height / 2, letter),
    thing && (await drawThing(thing, isWide ? width * 0.8 : centre, height * (isTall ? 0.6 : 0.47), size)),
  ]
  // The white ground lies under the gradient because that can be translucent, by its alpha or by
  // the lower opacity behind a lone thing.
  return `${svgOf(width, height)}
<defs><linearGradient id="g" x2="1" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${deep}"/></linearGradient></defs>
<rect width="100%" height="100%" fill="#fff"/><rect width="100%" height="100%" fill="url(#g)" opacity="${thing && !isPoster ? 0.45 : 1}"/>
<circle cx="${width * 0.85}" cy="${height * 0.15}" r="${height * 0.35}" fill="#fff" opacity=".18"/>
<circle cx="${width * 0.1}" cy="${height * 0.95}" r="${height * 0.3}" fill="#fff" opacity=".14"/>
${content.filter(Boolean).join('')}
</svg>`
}

/** What the app's own pictures tell, by how their names begin. */
const appPictures: Record<string, string> = {
  znwu: '暂无数据',
  'sample-candy': '牛轧糖',
  'sample-tea': '茶叶',
  'sample-package': '火锅',
  'lessons-cutting': '剪辑入门',
  'lessons-live': '直播话术',
  'lessons-course': '剪辑课程',
  'video-mix-1': '一键成片',
  'video-mix-2': '智能混剪',
  'video-mix-3': '爆款模板',
  'channel-tier-1': '区县渠道商',
  'channel-tier-2': '市级渠道商',
  'channel-tier-3': '省级渠道商',
  hairband: '发箍',
  'audit-dy-id': '抖音号在这里',
  'audit-dy-number': '抖音UID在这里',
  'audit-dy-home': '抖音主页',
  'audit-dy-mobile': '抖音绑定手机号',
  'audit-ks-id': '快手id在这里',
  'audit-ks-number': '快手号在这里',
  'audit-ks-home': '快手主页',
  'audit-ks-mobile': '快手绑定手机号',
  'groupbuy-download-1': '安卓下载',
  'groupbuy-download-2': '苹果下载',
  'groupbuy-qualification': '营业执照',
  'store-share': '好店推荐',
  'store-banner': '好店好物',
  'mall-2980': '2980招商',
  fengjing: '民宿',
  'image-shop': '美食',
  img28: '海鲜',
  img29: '美食',
  'coin-banner': '金币兑好礼',
  'coin-gift-1': '马克杯',
  'coin-gift-2': '音箱',
  xianhua: '鲜花',
  paoche: '跑车',
  kafei: '咖啡',
  huojian: '火箭',
  chengbao: '城堡',
}
/**
 * The first beginning that fits wins, so a longer name would have to stand before a shorter one
 * that it starts with. A file such as `sample-tea.png` gives 茶叶; an unknown one gives an empty
 * word and thus a picture of plain colours.
 */
const wordOf = (file: string) => Object.entries(appPictures).find(([start]) => file.startsWith(start))?.[1] ?? ''

/** Banners are wide, and what a store's poster shows is square. */
const sizeOf = (file: string) =>
  (/banner|2980/.test(file) ? [750, 300] : file.startsWith('store-share') ? [400, 400] : [400, 300]) as [number, number]

export function pictures(app: Hono) {
  const headers = { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=3600', 'access-control-allow-origin': '*' }
  // Whatever the file's ending, the answer is SVG, and the content type says so.
  app.on('GET', ['/image/llqv/:file', '/image/common/:file', '/images/:file'], async ({ req, body }) => {
    const file = req.param('file')
    return body(await draw(wordOf(file), 'scene', ...sizeOf(file)), 200, headers)
  })
  // Needs a route of its own, because `:file` above matches a single part of the path and so
  // doesn't reach into `svga/`.
  app.get('/image/llqv/svga/:file', async ({ req, body }) => {
    const file = req.param('file')
    // The content type has to come after the spread, or the one for SVG would win.
    if (file.endsWith('.svga'))
      return body(await animation(file), 200, { ...headers, 'content-type': 'application/octet-stream' })
    return body(await draw(wordOf(file), 'icon', 120, 120), 200, headers)
  })
  const path = '/picture/:kind/:size/:file'
  // The same pictures are served below two prefixes as well, so an address from `picture` also
  // works with one of them in front.
  app.on('GET', [path, `/images${path}`, `/shop-backend/:shop${path}`], async ({ req, body }) => {
    const { kind = '', size = '', file = '' } = req.param() as Record<string, string>
    // `360x504` gives 360 and 504. The defaults only step in for a part that is absent, so `200`
    // alone means 200 by 400.
    const [width = 400, height = 400] = size.split('x').map(Number)
    // Takes off the ending that `picture` added, which leaves the word. The kind is merely cast,
    // not checked, so it has to be one that `draw` knows.
    return body(await draw(file.replace(/\.svg$/, ''), kind as PictureKind, width, height), 200, headers)
  })
}
