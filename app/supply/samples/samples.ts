import { today } from '../../../ui/time'
import { config } from '../../shell/config'

export interface Metric {
  title: string
  /** An amount in yuan, or a count. */
  number: number
  /** Against the period before, in percent. */
  compare?: number
}

interface Period {
  name: string
  /** In days; none while the user names the range. */
  days?: number
  data: Metric[]
}

const titles = ['成交金额', '成交订单数', '成交人数', '商品访问数']
const metrics = (...figures: [number, number?][]): Metric[] =>
  figures.map(([number, compare], at) => ({ title: titles[at]!, number, compare }))

export const periods: Period[] = [
  { name: '近1日', days: 1, data: metrics([1268.35, -75.2], [42, -75.2], [39, -75.2], [1860, 100.2]) },
  { name: '近7日', days: 7, data: metrics([18_936.42, -75.2], [635, -75.2]) },
  { name: '近30日', days: 30, data: metrics([96_583.17, 125.2], [3120, 150.2], [2874, 175.2], [58_210, 200.2]) },
  { name: '自定义时间', data: metrics([52_310.66], [1735], [1602], [31_460]) },
]

const daily = [
  ...[140, 126, 118, 132, 109, 96, 88, 102, 115, 97, 84, 76, 91, 105, 99],
  ...[82, 73, 68, 86, 94, 79, 64, 58, 71, 66, 52, 47, 55, 41, 30],
]
/** The last thirty days; few of them are named. */
export const dailyChart = (name: string) => ({
  labels: daily.map((_, at) => {
    const back = daily.length - 1 - at
    return back % 5 && back !== 29 ? '' : today().subtract(back, 'day').format('M/D')
  }),
  lines: [{ name, data: daily }],
  max: 200,
})

export interface SampleGoods {
  id: number
  title: string
  img: string
  /** In yuan, after discounts; the commission is too. */
  money: number
  brokerage: number
  tag: string
  /** In percent. */
  ratio: number
  time: number
}

const now = Date.now()
export const goodsList: SampleGoods[] = [
  {
    id: 1,
    title: '手工牛轧糖 大颗花生不粘牙',
    img: `${config.imgUrl}sample-candy.png`,
    money: 16.9,
    tag: '零食',
    ratio: 25,
    brokerage: 4.22,
    time: now,
  },
  {
    id: 2,
    title: '桂花乌龙茶包 冷泡热泡都行',
    img: `${config.imgUrl}sample-tea.png`,
    money: 9.9,
    tag: '茶饮',
    ratio: 25,
    brokerage: 2.5,
    time: now,
  },
]

export const teams = ['探店先锋队', '好物研究社', '小镇种草机', '深夜食堂团', '周末去哪儿']
