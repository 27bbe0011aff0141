import type { SentTime } from '../../../../ui/time'
import type { GoodsWithOptions } from '../../goods/detail/detail'

/** Buyers who buy the goods of an activity together. */
export interface GrouponTeam {
  id: number
  /** How many it takes, and how many there are. */
  num: number
  current_num: number
  /** "finish_fictitious" was filled up by the shop. */
  status: 'ing' | 'finish' | 'finish_fictitious' | 'invalid'
  status_text: string
  activity_status: string
  expire_time: SentTime
  /** The user's own part. */
  my?: { order_id: number; order: { order_sn: string } }
  groupon_logs: { id: number; avatar: string; is_leader: number }[]
  /** A `richtext_id` above 0 leads to the rules. Nothing once the activity is gone. */
  activity?: { id: number; richtext_id: number; richtext_title: string }
  goods?: GoodsWithOptions & { activity?: { id: number } }
}
