/** What has become of a card at a task, as the back end counts it. */
export const LiveSignupStatus = {
  SIGNED: 0,
  CHOSEN: 1,
  DONE: 2,
  CASHING: 3,
  CASHED: 4,
  CANCELLED: 5,
  PASSED_OVER: 6,
} as const

interface Words {
  /** On the card itself; nothing while the money is on its way. */
  card?: string
  /** Among the user's own tasks. */
  own: string
  /** Of the latter. */
  colour: string
}

const words: Words[] = [
  { card: '已报名待反选', own: '已报名', colour: 'var(--color-info)' },
  { card: '反选成功', own: '已选中', colour: 'var(--color-good)' },
  { card: '完成', own: '待提现', colour: 'var(--color-wait)' },
  { own: '提现中', colour: 'var(--color-ink)' },
  { card: '提现完成', own: '已完成', colour: 'var(--color-ink)' },
  { card: '取消报名', own: '取消报名', colour: 'var(--color-muted)' },
  { card: '反选失败', own: '未被选中', colour: 'var(--color-bad)' },
]

/** -1 stands for a card that has nothing to do with the task. */
export const wordsOf = (status: number): Words => words[status] ?? { own: '状态异常', colour: 'var(--color-wait)' }
