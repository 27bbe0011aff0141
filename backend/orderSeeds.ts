/*
 * Fills the order book with sample orders between three shop owners who also buy from each other.
 * Each seed is placed through the book like any order, then moved back in time and carried on step
 * by step until its stage is reached, where the function returns. Seeds run from the oldest on,
 * because place puts each new order at the front.
 */
import type { MallOrder, OrderBook, Wish } from './orderBook.ts'

/** How far an order came. */
type Stage = 'open' | 'paid' | 'shipped' | 'completed' | 'cancelled'
type Seed = [buyer: Shop, shop: Shop, stage: Stage, wishes: Wish[], more?: Partial<MallOrder>]
/** Each shop is run by somebody who also buys. */
type Shop = 'home' | 'tea' | 'craft'

const praised = { isCommented: true }
/** One a day, the oldest first. */
const seeds: Seed[] = [
  ['home', 'craft', 'completed', [['亚麻餐垫两件套', '米白', 39.9, 2]], praised],
  ['home', 'tea', 'completed', [['茉莉花茶 罐装', '100g', 58, 1]], praised],
  ['home', 'craft', 'completed', [['亚麻餐垫两件套', '深灰', 39.9, 1]], praised],
  ['home', 'tea', 'completed', [['桂花乌龙茶 罐装', '100g', 62, 1]], praised],
  ['home', 'tea', 'cancelled', [['便携旅行茶具', '', 168, 1]]],
  ['home', 'craft', 'completed', [['烘焙体验课 单人券', '', 128, 1]], { delivery: 'virtual' }],
  ['home', 'craft', 'completed', [['香薰蜡烛 白茶', '大号 200g', 89, 1]]],
  [
    'home',
    'tea',
    'completed',
    [
      ['明前龙井 礼盒', '250g', 298, 1],
      ['手冲咖啡壶', '600ml', 159, 1],
      ['陶瓷马克杯', '青釉', 45, 2],
    ],
  ],
  ['home', 'craft', 'paid', [['手工皂 桂花', '', 32, 3]], { delivery: 'pickup' }],
  ['home', 'tea', 'shipped', [['陈皮白茶饼', '350g', 218, 1]]],
  ['home', 'craft', 'paid', [['羊毛毡手作包', '焦糖色', 239, 1]], { buyer_remark: '麻烦用礼品袋包装，谢谢' }],
  ['tea', 'home', 'completed', [['全棉四件套 云灰', '1.8m', 399, 1]]],
  ['tea', 'home', 'paid', [['藤编收纳篮', '中号', 69, 2]]],
  ['tea', 'home', 'open', [['香薰蜡烛 雪松', '小号', 59, 1]]],
  [
    'home',
    'tea',
    'open',
    [
      ['明前龙井 罐装', '100g', 128, 1],
      ['陶瓷马克杯', '月白', 45, 1],
    ],
  ],
]

const DAY = 86_400_000

/** What the seeded people have bought of each other. */
export function seedOrders({ shops, place, complete, cancel }: OrderBook) {
  // Relies on the order of the shops in createOrderBook; swapping them there would swap buyers and
  // sellers here.
  const [home, tea, craft] = shops
  const shop = { home: home!, tea: tea!, craft: craft! }

  seeds.forEach(([buyer, seller, stage, wishes, more], at) => {
    const order = place(shop[buyer].owner, shop[seller], wishes, more)
    // An open order keeps the present as its creation time, or it would soon be closed as unpaid.
    if (stage === 'open') return
    // With 15 seeds the first lies 15 days back and the one at index 12 lies 3 days back.
    order.created -= (seeds.length - at) * DAY
    if (stage === 'cancelled') return cancel(order, '商品暂时缺货，已为您取消')
    // Set by hand, since the callback given to payments would stamp the present time on the order.
    order.payment.state = 'paid'
    order.paid = order.created + 120_000
    if (stage === 'paid') return
    order.shipped = order.created + DAY / 2
    // track adds one and caps the number at its four stations, so Infinity shows the whole way and
    // 0 starts with the first station.
    order.parcel = { express_id: 10001, express_no: `SF14${7_300_120 + at}`, stations: stage === 'completed' ? Infinity : 0 }
    if (stage === 'completed') complete(order)
  })
}
