import type { GoodsSku } from '../../buying/cart'
import type { GoodsDiscount } from '../../coupons/discount'

interface Picture {
  file_path: string
}

/** Goods as the page of a shop's goods reads them. Amounts are in yuan. */
export interface ShopGoods {
  product_id: number
  product_name: string
  selling_point: string
  product_sales: number
  product_price: string
  line_price: string
  product_stock: number
  /** So many may be bought at once; 0 sets no limit. */
  limit_num: number
  image: Picture[]
  /** 0 without a video. */
  video_id: number
  video?: Picture
  poster?: Picture
  /** The form that is sold where none was chosen. */
  product_sku: GoodsSku
  /** 20: there are options to choose from. */
  spec_type: number
  server: { name: string }[]
  comment_data_count: number
  commentData?: { user: { avatarUrl: string; nickName: string }; create_time: string; content: string }[]
  /** 1: described by pictures. */
  is_picture: number
  content: string
  contentImage: Picture[]
  is_virtual: number
  isfollow: number
  supplier: {
    shop_supplier_id: number
    name: string
    logos: string
    category_name: string
    product_sales: number
    server_score: string
    /** 20: run by the mall itself. */
    store_type: number
    user_id: number
  }
}

/** The options of goods, and what each way to choose costs. */
export interface GoodsSpec {
  spec_attr: { group_name: string; spec_items: { item_id: number; spec_value: string }[] }[]
  spec_list: {
    /** The chosen options' ids in the order of the groups, joined by "_". */
    spec_sku_id: string
    spec_form: Pick<GoodsSku, 'product_price' | 'line_price' | 'stock_num'> & {
      /** 0 without a picture of its own. */
      image_id: number
      image_path: string
    }
  }[]
}

export interface GoodsAnswer {
  detail: ShopGoods
  /** Means something only for goods with options. */
  specData?: GoodsSpec
  service_open: number
  /** What customer service goes by; the shop's own contacts where it is absent. */
  mp_service?: { service_type: number }
  cart_total_num: number
  show_discount: boolean | number
  discount: GoodsDiscount
}

/** The row of the page that tells what was chosen, or the groups that still are open. */
export function choiceText(groups: GoodsSpec['spec_attr'], chosen: number[]) {
  const open = groups.filter((_, at) => !chosen[at])
  if (open.length) return open.map(({ group_name }) => group_name).join(' / ')
  const names = groups.map(({ spec_items }, at) => spec_items.find(({ item_id }) => item_id === chosen[at])?.spec_value)
  return `已选：${names.join(' / ')}`
}
