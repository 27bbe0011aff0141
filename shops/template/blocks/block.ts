import type { BlockStyle } from '../core/template'

/** What the settings of several blocks are made of. */

export interface BlockText {
  text: string
  color?: string
}

export interface MenuItem {
  src: string
  url: string
  title?: BlockText
  tip?: BlockText
}

const px = (length = 0) => `${length}px`

/** Four lengths from the top clockwise, or one for all sides. */
const lengths = (...all: (number | undefined)[]) => all.map(px).join(' ')

export const spaceAround = ({ marginTop, marginRight, marginBottom, marginLeft, padding }: BlockStyle = {}) => ({
  margin: lengths(marginTop, marginRight, marginBottom, marginLeft),
  padding: px(padding),
})

/** Corners of one size above and another below. */
export const corners = (above?: number, below?: number) => ({ borderRadius: lengths(above, above, below, below) })
