/** The price of one choice among the options. */
export interface ShopSkuPrice {
  id: number
  goods_id: number
  /** Ids of the chosen options, one for each group, joined by ",". */
  goods_sku_ids: string
  goods_sku_text: string[]
  price: string
  /** What it costs in the activity that the goods is offered in. */
  groupon_price?: string
  /** What it costs in points, beside the price. */
  score?: number
  original_price?: string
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
  /** What it costs in points, beside the price. */
  score?: number
  sales: number
  /** The same as the shop wants it read. */
  show_sales?: number
  sales_show_type: string
  stock: number
  stock_show_type: string
  promos: { id: number; title: string; type_text: string; texts: string[] }[]
}

export const isSoldOut = ({ stock }: { stock: number }) => !(stock > 0)

/**
 * The sizes of a goods card: "xs" and "lg" have the picture beside the texts, the others above them;
 * "md" shows the whole picture.
 */
export type CardSize = 'xs' | 'sm' | 'md' | 'lg' | 'sl'

type CardPart = 'title' | 'subtitle' | 'price' | 'original_price' | 'sales' | 'stock' | 'score_price'

/** Which parts of a card show, and in which colour. */
export type GoodsFields = { [Part in CardPart]?: { show: boolean | number; color?: string } }

/** A picture in the corner of a card. */
export interface TagStyle {
  show: boolean | number
  src: string
}
