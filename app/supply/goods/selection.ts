import { open } from '../../../host/navigate'
import { confirm, toast } from '../../../host/say'
import { _get, _post, commit } from '../../shell/requests'
import type { SupplyGoods } from './goods'

/** Goods that the user has selected, to put them into their shop. */
export interface SelectionCartItem {
  product_id: number
  product_image: string
  product_name: string
  product_price: string
  commission: string
  commission_radio: number
  /** At Douyin and at Kuaishou. */
  link: string
  kuaishou_link: string
}

/** The question for a page of what the user has selected from a supply chain. */
export const selectionOf = (type: SupplyGoods['type'] | string | undefined, page = 1) =>
  [_get, 'product.ElectronicProduct/getList', { page, list_rows: 15, type }] as const

/** What a refusal offers to do about it. */
const refusals = new Map([
  [-1, { confirm: '前往成为商家', lead: () => open('pages/reindex/my_doudian', { type: 1 }) }],
  [-2, { confirm: '完善商家资料', lead: () => open('pages/live/supply/supplychain', { type: 3 }) }],
])

/** The second of two quick taps adds nothing. */
const adding = new Set<number>()

/**
 * Puts goods into the user's selection from a supply chain; says whether it did. Who may not select is led to what they
 * lack.
 */
export async function addToSelection({ product_id }: SupplyGoods, type: SupplyGoods['type'] | string) {
  if (adding.has(product_id)) return false
  adding.add(product_id)
  const answer = await commit<{ state: number }>(_post, 'product.ElectronicProduct/addCart', { product_id, type })
  adding.delete(product_id)
  if (!answer) return false
  const state = answer.data?.state ?? 0
  if (state === 1) {
    toast('成功加入选品车!')
    return true
  }
  const refusal = refusals.get(state)
  const question = { title: '提示', text: answer.msg, confirm: refusal?.confirm ?? '完善商家资料', cancel: '我再想想' }
  if (await confirm(question)) refusal?.lead()
  return false
}
