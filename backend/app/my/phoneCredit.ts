/*
 * Sells phone credit: it lists packages for an amount, takes an order and shows past ones.
 * Packages aren't stored; an id holds both the amount and the offer, and withId rebuilds the
 * package from it. Orders sit in one array, newest first, and the payment callback moves them on.
 */
import { done, inSeconds, isMobile, paged, refused, yuan } from '../../kit.ts'
import { after, daysAgo, delays } from '../../world/clock.ts'
import type { World } from '../../world/world.ts'

/**
 * Matched on the first digits; a number that fits neither pattern falls back to 移动. So 13012345678
 * gives 联通, 18912345678 gives 电信 and 13900000007 gives 移动.
 */
const carriers: [RegExp, string][] = [
  [/^1(3[0-2]|5[56]|8[56])/, '联通'],
  [/^1(33|53|8[019])/, '电信'],
]
const carrierOf = (mobile: string) => carriers.find(([starts]) => starts.test(mobile))?.[1] ?? '移动'

/** What an amount buys: name, share of the price, details. */
const offers: [name: string, rate: number, details: string[]][] = [
  ['快充', 0.998, ['1 至 10 分钟到账', '到账金额与面值相同，月底高峰期可能延迟']],
  ['慢充特惠', 0.95, ['72 小时内到账']],
  ['流量加赠', 1, ['1 至 10 分钟到账', '加赠 1GB 全国流量，当月有效']],
]

/**
 * The values are text, while orders hold numbers, so the list route converts before it compares.
 */
const states = [
  ['all', '全部'],
  ['0', '待支付'],
  ['1', '已支付'],
  ['2', '已到账'],
  ['-1', '已取消'],
  ['-2', '已退回'],
]

export function phoneCredit({ answer, people, payments }: World) {
  // Seeded newest first, the order that unshift keeps up: the first is 5 days old, the second 31.
  // Title and price use the same at % 3, which keeps an amount with its price.
  const orders = [2, 2, -2, 2, -1, 2, 2, 2, 2, 2, 2, 2].map((status, at) => ({
    owner: people.regular,
    status,
    title: `${[50, 100, 200][at % 3]}元快充`,
    mobile: at % 4 ? '13800000001' : '13900000007',
    createTime: inSeconds(daysAgo(at * 26 + 5)),
    price: yuan([49.9, 99.8, 199.6][at % 3]!),
  }))

  // The last digit of an id is the offer's position, so 100 gives 1000, 1001 and 1002, priced
  // 99.8, 95 and 100. This holds for up to ten offers.
  const packages = (money: number) =>
    offers.map(([name, rate, details], at) => ({
      id: money * 10 + at,
      name: `${money}元${name}`,
      price: money * rate,
      details: [`售价 ${yuan(money * rate)} 元`, ...details],
    }))
  // Reverses that: 1001 gives the amount 100 and then the second offer. An id such as 1007, whose
  // last digit has no offer, finds nothing.
  const withId = (id = '') => packages(Math.floor(Number(id) / 10)).find(offer => offer.id === Number(id))

  answer('/api', {
    'GET yrApi/index': ({ data: { mobile = '', money } }) => {
      if (!isMobile(mobile)) return refused('手机号码不正确')
      const list = packages(Number(money)).map(({ id, name, details }) => ({ id, name, details: JSON.stringify(details) }))
      return done({ info: { province: '浙江', company: carrierOf(mobile) }, list })
    },
    'GET yrApi/createOrder': ({ me, data: { mobile = '', product_id } }) => {
      // The price comes from the rebuilt package and not from the request. It is formatted first
      // and charged from that text, so the list and the payment show the same amount.
      const offer = withId(product_id)
      if (!offer || !isMobile(mobile)) return refused('套餐已下架，请重新选择')
      const price = yuan(offer.price)
      const order = { owner: me, status: 0, title: offer.name, mobile, createTime: inSeconds(), price }
      orders.unshift(order)
      return done(
        payments.ticket(me, Number(price), () => {
          // This is the object already in the list, so the list shows the change: 0 until paid,
          // then 1, and 2 after the handling delay.
          order.status = 1
          after(delays.handling, () => (order.status = 2))
        }),
      )
    },
    'GET yrApi/orderList': ({ me, data: { status = 'all', ...page } }) => {
      // 'all' is among the accepted values for each order, so it matches whatever state the order
      // is in.
      const found = orders.filter(({ owner, status: own }) => owner === me && ['all', String(own)].includes(status))
      return done({ statusList: states.map(([value, name]) => ({ name, value })), list: paged(found, page) })
    },
  })
}
