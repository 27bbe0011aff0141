/** Where goods to promote come from: 1 a partner's supply chain, 2 our own. */
export type SupplyChainType = 1 | 2
export const PARTNER = 1
export const OWN = 2

/** Goods that an influencer may promote, as lists show them. */
export interface SupplyGoods {
  product_id: number
  /** The job that pays for promoting them. */
  job_id: number | ''
  jobinfo?: { job_id: number | '' }
  title: string
  product_name: string
  image_url: string
  /** In yuan, as the back end writes it; so are the commission and what a sale is likely to earn. */
  product_price: string
  commission: string
  earn_money: string
  /** In percent. */
  commission_radio: number
  /** At Douyin. */
  link: string
  type: SupplyChainType
  /** 1: sold at Douyin, at Kuaishou. */
  is_dy: number
  is_ks: number
  /** 1: the user has selected them, or put them into their shop. */
  is_put_cart: number
  is_put_product: number
  is_publish_video: number
}

/** Texts that shops write run long. */
export const shortened = (title: string) => ([...title].length > 18 ? `${[...title].slice(0, 18).join('')}...` : title)
