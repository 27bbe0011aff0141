import { inYuan } from '../../../ui/amount'
import type { Poster, TextLayer } from '../../../ui/poster'
import type { ShareInfo } from '../core/shareInfo'
import { cdn } from '../core/url'

interface Given extends Pick<ShareInfo, 'poster' | 'link'> {
  /** Of the poster in px. */
  width: number
  user: { nickname?: string; avatar?: string }
  backgrounds: { user_bg: string; goods_bg: string; groupon_bg: string }
}

/** A page loaded safely may not load pictures otherwise. */
const safe = (address = '') => (location.protocol === 'https:' ? address.replace(/^http:/, 'https:') : address)

/** What is drawn on the poster of each kind. */
export function posterOf({ poster, link, width, user, backgrounds }: Given): Poster {
  /** Places are parts of the width, those of texts name their upper edge. */
  const at = (x: number, y: number) => ({ x: x * width, y: y * width })
  const text = (x: number, y: number, words: string, style: Omit<TextLayer, 'x' | 'y' | 'text'>) => ({
    ...at(x, y),
    ...style,
    y: y * width + style.size * 0.88,
    text: words,
  })
  const picture = (x: number, y: number, address = '', part: number, radius?: number) => ({
    ...at(x, y),
    picture: safe(address),
    width: part * width,
    height: part * width,
    radius,
  })
  const background = { ...at(0, 0), picture: safe(cdn(backgrounds[`${poster.type}_bg`])), width }
  const { nickname = '', avatar } = user
  if (poster.type === 'user') {
    return {
      width,
      layers: [
        background,
        text(0.5, 0.4, nickname, { size: 14, colour: '#333', centred: true }),
        picture(0.4, 0.16, cdn(avatar), 0.2, 0.1 * width),
        { ...at(0.35, 0.84), qr: link, width: 0.3 * width },
      ],
    }
  }
  const price = inYuan(poster.price)
  const original = Number(poster.original_price) > 0 ? inYuan(poster.original_price) : ''
  /** Digits are a little more than half as wide as high. A long price moves on what stands behind it. */
  const behind = Math.max(0.3, 0.04 + (20 * (1 + 0.6 * price.length)) / width)
  return {
    width,
    layers: [
      background,
      text(0.22, 0.06, nickname, { size: 16, colour: '#333' }),
      picture(0.04, 0.04, cdn(avatar), 0.14, 0.07 * width),
      picture(0.03, 0.21, poster.image, 0.94, 10),
      text(0.04, 1.18, poster.title ?? '', { size: 14, colour: '#333', width: 0.91 * width, lines: 2, lineHeight: 19 }),
      text(0.04, 1.3, price, { size: 20, colour: '#ff0000' }),
      poster.type === 'groupon'
        ? text(behind, 1.32, '2人团', { size: 10, colour: '#ff0000' })
        : text(behind, 1.32, original, { size: 10, colour: '#999', struck: true }),
      { ...at(0.75, 1.3), qr: link, width: 0.2 * width },
    ],
  }
}
