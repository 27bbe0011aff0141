/** The price of one choice of specifications. */
export interface ShopSkuPrice {
  id: number
  goods_id: number
  /** Ids of the chosen options, one for each group, joined by ",". */
  goods_sku_ids: string
  goods_sku_text: string[]
  price: string
  original_price: string | null
  stock: number
  image: string
}

export interface ShopGoods {
  id: number
  title: string
  subtitle: string
  image: string
  /** One price, or the lowest and the highest. */
  price: string[]
  /** "0.00" when there is none. */
  original_price: string
  sales: number
  sales_show_type: string
  stock: number
  stock_show_type: string
  promos: { id: number; title: string; type_text: string; texts: string[] }[]
}
