import { confirm } from '../../../../host/say'
import { $api, commit } from '../../core/api'

/** A claim on a line of an order. */
export interface ShopAftersale {
  id: number
  aftersale_sn: string
  /** 0 applied, 1 under way, 2 done; below 0 it ended otherwise. */
  aftersale_status: number
  aftersale_status_text: string
  aftersale_status_desc: string
  type_text: string
  reason: string
  content: string
  refund_fee: string
  /** The points that go back with it, and those that the goods cost. */
  refund_score?: number
  score_amount?: number
  goods_title: string
  goods_image: string
  goods_price: string
  goods_sku_text: string
  goods_num: number
  create_time: string
  update_time: string
  btns?: ('cancel' | 'delete')[]
  logs: { log_type_text: string; content: string; images?: string[]; create_time: string }[]
}

const questions = { cancel: '确定要取消此申请吗？', delete: '确定要删除吗？' }

/** Cancels or deletes a case once the user has confirmed. Whether it is done. */
export const change = async (id: number, way: 'cancel' | 'delete') =>
  (await confirm({ title: '提示', text: questions[way] })) && commit($api.order.aftersale[way](id))
