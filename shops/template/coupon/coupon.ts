import type { ShopGoods } from '../goods/goods'

export interface ShopCoupon {
  id: number
  name: string
  amount_text: string
  amount: string
  /** "reduce" takes an amount off, anything else is a rate. */
  type: string
  type_text: string
  description: string
  /** How many are left. */
  stock: number
  /** What the user can do with it, and the back end's words for that. */
  get_status: string
  get_status_text: string
  get_start_time?: string
  get_end_time?: string
  use_start_time?: string
  use_end_time?: string
  use_scope: 'all_use' | 'goods' | 'disabled_goods' | 'category'
  use_scope_text: string
  /** The goods or the categories of its scope. */
  items_value?: ShopGoods[] | { id: number; name: string }[]
}
