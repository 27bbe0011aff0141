/** How many rows a sample ranking shows under another tab: 1 to 6. */
export const sampleCount = () => Math.round(1 + 5 * Math.random())

/** A team's sales over a day. */
export const teamSales = {
  labels: ['18:00', '22:00', '02:00', '06:00', '10:00', '14:00', '18:00'],
  lines: [
    { name: '每天', data: [7390, 8900, 4002, 2300, 1580, 980, 3293] },
    { name: '每小时', data: [739, 800, 452, 30, 85, 222, 136] },
  ],
  max: 9000,
}

const doudian = (data: number[]) => ({ name: '抖店', colour: '#1890FF', data })
const mall = (data: number[]) => ({ name: '商城', colour: '#F9782C', data })
const hours = (count: number) => Array.from({ length: count }, (_, hour) => `${String(hour).padStart(2, '0')}:00`)
const threeTimes = (data: number[]) => [...data, ...data, ...data].slice(0, 17)

/** Sales at Douyin and in the mall, at first and by period; what has none keeps the chart as it is. */
export const gmv = {
  now: {
    labels: hours(17),
    lines: [doudian(threeTimes([100, 107, 125, 137, 44, 20])), mall(threeTimes([170, 140, 165, 100, 144, 68]))],
  },
  昨日: { labels: hours(5), lines: [doudian([100, 107, 125, 137]), mall([170, 140, 165, 100])] },
  '7天': {
    labels: ['周一', '周二', '周三', '周四', '周五', '周六', '周天'],
    lines: [doudian([35, 8, 25, 37, 4, 20]), mall([70, 40, 65, 100, 44, 68])],
  },
}
