/** A reward for a task that is still to be credited. Amounts are in yuan. */
export interface PreIncomeOrder {
  id: number
  /** 0 waits, 1 passed, 2 rejected. */
  status: number
  image_url: string
  title: string
  /** "ks" for Kuaishou, anything else for Douyin. */
  platform: string
  create_time: string
  money: string
  actual_money: string
  fail_reason?: string
}

const states = ['待审核', '审核通过', '审核拒绝']
export const stateText = ({ status }: PreIncomeOrder) => states[status] ?? '未知'
