/** A text that the back office can word anew. */
interface Word {
  value: string
}
export interface AgentWords {
  index: {
    words: Record<'referee' | 'money' | 'freeze_money' | 'total_money' | 'cash' | 'not_agent' | 'apply_now', Word>
  }
  cash_list: { title: Word }
  order: { title: Word }
  team: { title: Word; words: Record<Level, Word> }
  qrcode: { title: Word }
}

/** How far away those are whose orders pay a distributor. */
export const levels = ['first', 'second', 'third'] as const
export type Level = (typeof levels)[number]
export type MemberCounts = Record<`${Level}_num`, number>
