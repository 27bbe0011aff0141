import { parseJson } from '../../../host/text'

/** What partners ask for: more goods, or to give some back. */
export const PURCHASE = 1
export const RETURN = 2
export type GoodsApplyType = typeof PURCHASE | typeof RETURN
export const typeNames: Record<GoodsApplyType, string> = { [PURCHASE]: '采购', [RETURN]: '退货' }
export const applicationLists: Record<GoodsApplyType, string> = {
  [PURCHASE]: 'pages/remy/delivery/purchase_list',
  [RETURN]: 'pages/remy/delivery/return_list',
}

interface Goods {
  name: string
  /** Describes them in a line. */
  title: string
  image: string
}

export interface StockGoods extends Goods {
  id: number
  /** How many the partner has. */
  stock: number
  /** How many the next application is about. */
  new_stock: number
}

/** What the next application is about, before it is sent. */
export interface StockSelection {
  /** The role that asks. */
  type: string
  /** 0 for all but merchants. */
  outlets_id: number
  outlets_name: string
  goods: StockGoods[]
  goods_type: GoodsApplyType
  stock_count: number
}

export interface GoodsApplyLine extends Goods {
  goods_id: number
  stock: number
}

export interface GoodsApplication {
  id: number
  num: string
  /** Of who asks. */
  name: string
  image: string
  mobile: string
  goods_type: GoodsApplyType
  status: number
  status_text: string
  stock_count: number
  create_time: number
  check_time?: number | string
  outlets_id: number
  outlets?: { name: string }
  /** Lists of lines as JSON texts: as they stand, as they were asked for, and as who decides last left them. */
  goods: string
  old_goods: string
  edit_goods: string
}

/** Awaits a decision. */
export const WAITING = 0
export const statusColours = ['var(--color-wait)', 'var(--color-good)', 'var(--color-bad)']

/** The applications that a partner sent, and those to decide on. */
export const SENT = 1
export const RECEIVED = 2

export function linesOf(text: string) {
  const lines = parseJson<GoodsApplyLine[]>(text)
  return Array.isArray(lines) ? lines : []
}

export const sentLines = (lines: { goods_id: number; stock: number }[]) =>
  JSON.stringify(lines.map(({ goods_id, stock }) => ({ goods_id, stock })))
