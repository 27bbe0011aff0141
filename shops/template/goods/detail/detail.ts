import type { SentTime } from '../../../../ui/time'
import type { ShopGoods, ShopSkuPrice } from '../goods'

/** Options that exclude each other, such as the colours of a goods. */
interface SkuGroup {
  id: number
  name: string
  children?: { id: number; name: string }[]
}

interface GoodsActivity {
  id: number
  /** One of the `types` of `offers`. */
  type: string
  type_text: string
}

/** The seckill or groupon that a goods is offered in. */
interface Offer {
  id: number
  end_time: SentTime
  /** "ing" while it is under way. */
  status: string
  status_text: string
}

/** A goods with the options to choose among. */
export interface GoodsWithOptions extends ShopGoods {
  skus?: SkuGroup[]
  sku_prices?: ShopSkuPrice[]
}

/** What the page of a goods shows, beside what cards show. */
export interface GoodsDetail extends GoodsWithOptions {
  images: string[]
  service?: { id: number; image: string; name: string; description: string }[]
  params?: { title: string; content: string }[]
  /** HTML of the shop. */
  content: string
  activities?: GoodsActivity[]
  /** Set when it was asked for as a part of an activity. */
  activity_type?: string
  activity?: Offer
  /** Where a set meal is served; the first counts. */
  store?: { store_name: string; address: string; latitude: string; longitude: string }[]
  /** 1 when the user has marked the goods. */
  favorite: number
}

/** What a user has chosen to buy, and how many. */
export interface SkuChoice extends ShopSkuPrice {
  goods_num: number
}

export interface GoodsComment {
  id: number
  user_avatar: string
  user_nickname: string
  /** Stars, up to 5. */
  level: number
  content: string
  images?: string[]
  /** Set when the shop has answered. */
  reply_time?: string
  reply_content: string
}
