export type ShareWay = 'forward' | 'poster' | 'link'

/** An opened share code, as the back end keeps it. */
export interface ShareLog {
  spm: string
  shareId: string | number
  page: string
  query: Record<string, string>
  platform: string
  from: string
}

export interface Poster {
  type: 'user' | 'goods' | 'groupon'
  title?: string
  image?: string
  price?: string
  original_price?: string
  /** The kind of card that gave it, if one did. */
  column?: string
}

export interface ShareInfo {
  title: string
  desc: string
  image: string
  /** The page inside the shop, and the web address. Both carry the share code. */
  path: string
  link: string
  /** The share code. */
  query: string
  poster: Poster
}
