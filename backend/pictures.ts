/*
 * Makes addresses of simple pictures and draws them as SVG when they are requested. Nothing is
 * stored: the kind, size and word in the address are all that the route needs to draw. The address
 * builder and the route pattern must therefore keep the same order of parts.
 */
import type { Hono } from 'hono'

/** Two colours and a shape for each kind of picture. */
const kinds = {
  face: ['#ffd9c7', '#ff8a5c'],
  food: ['#ffe9c9', '#f2994a'],
  shop: ['#dcecff', '#5b8def'],
  goods: ['#e6f5ea', '#4caf7a'],
  scene: ['#e9e3ff', '#8a6fe8'],
} as const

export type PictureKind = keyof typeof kinds

/** The address of a drawn picture that shows a word. */
export const picture = (word: string, kind: PictureKind = 'scene', size = '400x400') =>
  `/picture/${kind}/${size}/${encodeURIComponent(word)}.svg`

const escape = (text: string) => text.replace(/[<>&"]/g, sign => `&#${sign.charCodeAt(0)};`)

function draw(word: string, kind: PictureKind, width: number, height: number) {
  const [light, deep] = kinds[kind]
  // The extra letter in the divisor leaves a margin, and the height caps short words. At 400 by
  // 400, four letters get 80 and one gets about 167.
  const letter = Math.min(width / (word.length + 1), height / 2.4)
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">
<defs><linearGradient id="g" x2="1" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${deep}"/></linearGradient></defs>
<rect width="100%" height="100%" fill="url(#g)"/>
<circle cx="${width * 0.85}" cy="${height * 0.15}" r="${height * 0.35}" fill="#fff" opacity=".18"/>
<circle cx="${width * 0.1}" cy="${height * 0.95}" r="${height * 0.3}" fill="#fff" opacity=".14"/>
<text x="50%" y="50%" dy=".35em" text-anchor="middle" font-family="sans-serif" font-weight="600" font-size="${letter}" fill="#fff">${escape(word)}</text>
</svg>`
}

export function pictures(app: Hono) {
  const path = '/picture/:kind/:size/:file'
  app.on('GET', [path, `/shop-backend/:shop${path}`], ({ req, body }) => {
    const { kind = '', size = '', file = '' } = req.param() as Record<string, string>
    const [width = 400, height = 400] = size.split('x').map(Number)
    // A kind such as "sky" is drawn as a scene, since `draw` would find no colours to unpack for
    // it.
    const known = kind in kinds ? (kind as PictureKind) : 'scene'
    // The ending is cut off, or it would be drawn as part of the word.
    return body(draw(file.replace(/\.svg$/, ''), known, width, height), 200, {
      'content-type': 'image/svg+xml',
      'cache-control': 'max-age=3600',
      'access-control-allow-origin': '*',
    })
  })
}
