interface State {
  text: string
  /** What the list of enrolments calls it, where that differs. */
  listed?: string
  /** What is stamped over an order that has come to an end, or that somebody looks at. */
  stamp?: string
  /** It can still be given up. */
  cancels?: true
}

/** What became of an enrolment: up to 3 for visits to shops, from 11 on for cut videos. */
const states: Record<number, State> = {
  0: { text: '待审核', listed: '取消任务', cancels: true },
  1: { text: '合作中' },
  2: { text: '已完成', stamp: '已完成' },
  3: { text: '审核中', stamp: '审核中' },
  [-1]: { text: '报名取消', stamp: '已取消' },
  [-2]: { text: '报名失败', stamp: '已失败' },
  [-3]: { text: '合作失败', stamp: '已失败' },
  11: { text: '审核中', listed: '取消任务', cancels: true },
  12: { text: '上传视频', listed: '同意接单' },
  [-12]: { text: '拒绝接单', stamp: '已取消' },
  13: { text: '复审中', stamp: '审核中' },
  14: { text: '等待发布' },
  15: { text: '发布完成' },
  16: { text: '已完成', stamp: '已完成' },
  [-13]: { text: '审核拒绝', stamp: '已拒绝' },
}

export const stateOf = (status = NaN): State => states[status] ?? { text: '状态异常' }
