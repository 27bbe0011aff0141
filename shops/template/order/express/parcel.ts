import type { ShopOrderItem } from '../order'

interface ParcelLog {
  /** What kind of news it is. */
  status: string
  status_text: string
  content: string
  change_date: string
}

/** A parcel of an order. The first of its logs tells how it is now. */
export interface ShopParcel {
  id: number
  status_text: string
  express_name: string
  express_no: string
  logs?: ParcelLog[]
  items?: ShopOrderItem[]
}
