import type { Article } from '../articles/ArticleRow.vue'
import type { Coupon } from '../coupons/coupon'

/** Sends on where the operator wants it to. */
interface Linked {
  image_url: string
  text: string
  link_url: string
}

interface DiyGoods {
  product_id: number
  product_name: string
  product_image: string
  product_price: string
  line_price: string
  /** How many buy it together. */
  assemble_num?: number
}

interface Store {
  store_id: number
  store_name: string
  logo: string
  address: string
  phone: string
}

/** What the blocks of a page hold, by their kind; the last ones have only a look. */
interface Contents {
  imageSingle: Linked[]
  window: Linked[]
  article: Article[]
  special: Article[]
  navBar: Linked[]
  product: DiyGoods[]
  assembleProduct: DiyGoods[]
  coupon: Coupon[]
  store: Store[]
  notice: null
  title: null
  richText: null
  blank: null
  guide: null
}

interface DiyStyle {
  /** What a notice, a title or a rich text says. */
  text?: string
  link_url?: string
  background?: string
  /** Of a line or a title. */
  color?: string
  /** In pixels. */
  height?: number
  paddingTop?: number
  /** Tiles in a row. */
  columns?: number
  /** Articles: 10 with their pictures, 20 as titles alone. */
  display?: number
}

/** A block of a page that the back office composes. */
export interface DiyItem<Kind extends keyof Contents = keyof Contents> {
  type: Kind
  data: Contents[Kind]
  style: DiyStyle
}
