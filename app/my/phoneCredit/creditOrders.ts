const states: Record<string, string> = { 0: '待支付', 1: '已支付', 2: '已到账', [-1]: '已取消', [-2]: '已退回' }
export const stateText = (status: number) => states[status] ?? '状态异常'

export interface StatusTab {
  name: string
  /** What the list is asked for. */
  value: string
}

/** Until the back end names them. */
export const firstTabs: StatusTab[] = [
  { name: '全部', value: 'all' },
  ...['0', '1', '2', '-1', '-2'].map(value => ({ name: states[value]!, value })),
]
