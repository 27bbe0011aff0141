import type { SupplyChainType } from '../goods/goods'

/** Goods to promote, as their own page shows them. */
export interface SupplyGoodsDetail {
  product: {
    product_name: string
    product_price: string
    commission: string
    /** In percent. */
    commission_radio: number
    type: SupplyChainType
    /** Where they are offered at Douyin and at Kuaishou; empty where they are not. */
    link: string
    kuaishou_link: string
    product_image: string
    image: { file_path: string }[]
    /** HTML. */
    content: string
  }
  /** The user has published a video for them. */
  is_publish_video: number
}
