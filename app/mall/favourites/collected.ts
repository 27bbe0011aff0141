import { shareOfGoods } from '../share/share'

export interface CollectedGoods {
  product_id: number
  product_name: string
  /** The address of its picture. */
  cover: string
  collection_num: number
  /** Amounts are in yuan. */
  product_price: string
  commission: string
  shop_supplier_id: number
  shop_name: string
  qrcode?: string
  share_url?: string
  share_copywriting?: string | string[]
}

/** Collected goods come with their cover alone. */
export const shareOfCollected = ({ cover, shop_name, ...goods }: CollectedGoods) =>
  shareOfGoods({ ...goods, supplier: { name: shop_name }, cover_img: cover, slider_img: [{ id: 1, file_path: cover }] })
