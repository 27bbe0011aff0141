/*
 * Places a fixed list of orders through the same book that the order routes use, then moves each
 * one on to the state its seed names. Placing, cancelling and shipping go through the book, while
 * payment and completion are written straight onto the order. Dates count back from the present,
 * so each order's age follows from its place in the list.
 */
import type { Addresses } from '../member/addresses.ts'
import { firstStore } from '../mall/pickUpStores.ts'
import { DAY, daysAgo } from '../../world/clock.ts'
import { enter } from '../../world/ledger.ts'
import { shareOf, type Order } from '../../world/orders.ts'
import type { World } from '../../world/world.ts'

/**
 * The choice has to equal a sku's product_attr, which is '' for goods without a choice. What
 * stands in more is spread after the address at placing and wins over it.
 */
type Seed = [
  buyer: string,
  state: Order['state'],
  goods: Record<string, [choice: string, total_num: number]>,
  more?: Partial<Order>,
]

const xiaoman = '13800000001'
const guest = '13800000004'
const praised = (content: string) => ({ review: { content, stars: 5, at: daysAgo(2) } })
/** One a day, the oldest first, each at the shop that sells its goods. */
const seeds = (): Seed[] => [
  [xiaoman, 'completed', { 亚麻餐垫两件套: ['米白', 2] }, praised('布料厚实，洗过也不皱。')],
  [xiaoman, 'completed', { '茉莉花茶 罐装': ['100g', 1] }, praised('花香很自然，不是香精味。')],
  [xiaoman, 'completed', { 亚麻餐垫两件套: ['深灰', 1] }, praised('第二次买了，颜色耐脏。')],
  [xiaoman, 'completed', { '桂花乌龙茶 罐装': ['100g', 1] }, praised('冷泡一晚上，清甜。')],
  [xiaoman, 'cancelled', { 便携旅行茶具: ['', 1] }],
  [xiaoman, 'completed', { '烘焙体验课 单人券': ['', 1] }, { delivery: 'virtual' }],
  [xiaoman, 'completed', { '香薰蜡烛 白茶': ['大号 200g', 1] }],
  [xiaoman, 'completed', { '明前龙井 礼盒': ['250g', 1], 手冲咖啡壶: ['600ml', 1], 陶瓷马克杯: ['青釉', 2] }],
  [xiaoman, 'paid', { '手工皂 桂花': ['', 3] }, { delivery: 'pickup', store: firstStore }],
  [xiaoman, 'shipped', { 陈皮白茶饼: ['350g', 1] }],
  [xiaoman, 'paid', { 羊毛毡手作包: ['焦糖色', 1] }, { buyer_remark: '麻烦用礼品袋包装，谢谢' }],
  [guest, 'completed', { '全棉四件套 云灰': ['1.5m', 1] }],
  [guest, 'paid', { 藤编收纳篮: ['小号', 2] }],
  [guest, 'unpaid', { '香薰蜡烛 雪松': ['小号', 1] }],
  [xiaoman, 'unpaid', { '明前龙井 罐装': ['100g', 1], 陶瓷马克杯: ['月白', 1] }],
]

/** What the seeded people have bought. What still waits for a shop gives its owner a day to look after it. */
export function seedOrders({ people, book, goods }: World, addresses: Addresses) {
  const all = seeds()
  all.forEach(([buyer, state, wishes, more], at) => {
    const picks = Object.entries(wishes).map(([name, [choice, total_num]]) => {
      const item = goods.named(name)
      return { goods: item, sku: item.skus.find(({ product_attr }) => product_attr === choice)!, total_num }
    })
    const me = people.withMobile(buyer)!
    // With 15 seeds the first order is dated 15 days ago and the last one 1 day ago.
    const created = daysAgo(all.length - at)
    // The first pick alone decides the shop, so the goods of one seed must share a shop.
    const order = book.place(me, goods.shopOf(picks[0]!.goods), picks, { address: addresses(me)[0], ...more })
    // Unpaid orders leave before the date is moved back, so they keep the time that placing gave
    // them.
    if (state === 'unpaid') return
    order.created = created
    if (state === 'cancelled') return book.cancel(order, '商品暂时缺货，已为您取消')
    Object.assign(order.payment, { state: 'paid', fromBalance: order.payment.fee, paidBy: '余额' })
    const parcel = { express_id: 10001, express_no: `SF14${7_300_120 + at}` }
    if (state === 'completed') {
      // The dates follow from created: the oldest order, made 15 days ago, was shipped 14.5 and
      // received 14 days ago.
      Object.assign(order, { state, paid: created, shipped: created + DAY / 2, received: created + DAY })
      if (order.delivery !== 'virtual') order.parcel = parcel
      const { owner } = order.shop
      const income = shareOf(order.payment.fee)
      const more = { number: order.payment.number, at: created + DAY }
      enter(owner, 'income', 'sale', income, '商城订单收入', more)
      // Takes out exactly the income entered above, so a past sale leaves two entries that add up
      // to zero.
      enter(owner, 'income', 'withdrawal', -income, '提现到银行卡', more)
      return
    }
    // Work begins before shipping, and paid is written after it so that the seeded date stands.
    book.beginWork(order, DAY)
    order.paid = created
    if (state === 'shipped') book.ship(order, parcel)
  })
}
