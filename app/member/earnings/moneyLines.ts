export interface MoneyLine {
  avatarUrl: string
  describe: string
  scene: number
  scene_desc: { title: string }
  /** In yuan. */
  money: string
  create_time: string
}

/** The scene of what went out. */
const EXPENSE = 20

/** Both are lists of the same lines; channel income brings its own sign. */
export const sources = {
  balance: {
    route: 'user.user/myOrderList',
    textOf: (line: MoneyLine) => line.describe,
    amountOf: (line: MoneyLine) => `${line.scene === EXPENSE ? '-' : '+'}${line.money}`,
  },
  channel: {
    route: 'user.user/myPreOrderList',
    textOf: (line: MoneyLine) => line.scene_desc.title,
    amountOf: (line: MoneyLine) => String(line.money),
  },
}
