import { open } from '../../../host/navigate'
import type { GoodsSku } from '../buying/cart'
import { centsOf, yuanOf } from '../buying/money'
import type { GoodsToShare } from '../share/share'

/** Goods as the mall's lists show them. Amounts are in yuan. */
export interface MallGoods extends GoodsToShare {
  product_id: number
  product_image: string
  product_price: string
  /** What they cost before; 0 or empty where that is not told. */
  line_price: string
}

export const openGoods = (id: number) => open('pages/shoppingMall/shopDetail', { id })
export const openStore = (id: number | string) => open('pages/shoppingMall/store', { id })

/** How much less goods cost now, in yuan; empty unless their price fell. */
export function cutOf({ line_price, product_price }: MallGoods) {
  const cents = centsOf(line_price) - centsOf(product_price)
  return cents > 0 ? yuanOf(cents) : ''
}

interface Author {
  avatarUrl: string
  nickName: string
}

export interface GoodsComment {
  comment_id: number
  /** Comes as the one with the goods and as the other in a list. */
  user?: Author
  users?: Author
  /** Up to five stars. */
  server_score: number
  content: string
  image?: { file_path: string }[]
}

export interface GoodsDetail extends MallGoods {
  selling_point: string
  image: { file_path: string }[]
  video?: { file_path: string }
  poster?: { file_path: string }
  /** What the store guarantees. */
  server: { name: string }[]
  supplier: MallGoods['supplier'] & StoreSummary
  comment_data_count: number
  commentData: GoodsComment[]
  /** HTML that the store has written. */
  content: string
  product_sku: GoodsSku
  is_collect: number
  /** 1 for what needs no delivery. */
  is_virtual: number
}

interface StoreSummary {
  shop_supplier_id: number
  logos: string
  /** Out of five, as texts. */
  server_score: string
  describe_score: string
  express_score: string
  score: string
  fav_count: number
  product_total: number
  /** 0 while the user doesn't follow it. */
  isFollow: number
}
