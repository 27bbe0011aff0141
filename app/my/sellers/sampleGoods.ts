/**
 * Builds three sample goods from a list of titles, numbered from 1 and with equal figures.
 */
export interface SampleGoods {
  id: number
  title: string
  /** What was sold, in yuan. */
  gmv: number
  stock: number
  sales: number
}

const goods = ['每日坚果混合装', '原味芝士小饼干', '明前龙井茶叶礼盒送礼自饮两相宜']

export const sampleGoods: SampleGoods[] = goods.map((title, at) => ({
  id: at + 1,
  title,
  gmv: 10_000,
  stock: 199,
  sales: 101,
}))
