import { open } from '../../../host/navigate'
import { confirm, toast } from '../../../host/say'
import { _post, commitFor } from '../../shell/requests'
import type { SupplyGoods } from './goods'

/** What a refusal offers to do about it. */
const refusals = new Map([
  [-1, { confirm: '前往成为商家', lead: () => open('pages/reindex/my_doudian', { type: 1 }) }],
  [-2, { confirm: '完善商家资料', lead: () => open('pages/live/supply/supplychain', { type: 3 }) }],
])

/**
 * Puts goods into the user's selection from a supply chain; says whether it did. Who may not select is led to what they
 * lack.
 */
export async function addToSelection({ product_id }: SupplyGoods, type: SupplyGoods['type'] | string) {
  const answer = await commitFor<{ state: number }>(_post, 'product.ElectronicProduct/addCart', { product_id, type })
  if (!answer) return false
  const { state } = answer.data
  if (state === 1) {
    toast('成功加入选品车!')
    return true
  }
  const refusal = refusals.get(state)
  const question = { title: '提示', text: answer.msg, confirm: refusal?.confirm ?? '完善商家资料', cancel: '我再想想' }
  if (await confirm(question)) refusal?.lead()
  return false
}
