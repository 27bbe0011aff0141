import { open } from '../../../host/navigate'

/** Goods of the mall's shops in lists. */
export interface ListedGoods {
  product_id: number
  product_image: string
  product_name: string
  /** Amounts are in yuan. */
  product_price: string
  line_price: string
  product_sales: number
}

export const openSearch = () => open('pages/product/search/search')
export const openShopGoods = (product_id: number | string) => open('pages/product/detail/detail', { product_id })
