/** What the back end's designs are made of. */

export interface PageBackground {
  color?: string
  src?: string
}

/** Lengths are px. */
export interface BlockStyle {
  background?: { type: 'color' | 'image'; bgColor?: string; bgImage?: string }
  marginTop?: number
  marginBottom?: number
  marginLeft?: number
  marginRight?: number
  borderRadiusTop?: number
  borderRadiusBottom?: number
  padding?: number
  height?: number
}

export interface DiyBlock {
  type: string
  data?: Record<string, unknown>
  style?: BlockStyle
}

/** An item of a designed navigation bar; it stands on a grid of eight columns. */
export interface NavbarItem {
  type: 'text' | 'image' | 'search'
  width: number
  left: number
  borderRadius?: number
  text?: string
  textColor?: string
  src?: string
  url?: string
  placeholder?: string
}

export interface NavbarStyle {
  /** "normal" stands above the content, "inner" lies over its top. */
  mode?: 'normal' | 'inner'
  /** 0 lets an inner bar fade in as the page scrolls. */
  alwaysShow?: number
  type?: 'color' | 'image'
  color?: string
  src?: string
  /** `mp` is for containers with a capsule. */
  list?: { app: NavbarItem[]; mp: NavbarItem[] }
}
