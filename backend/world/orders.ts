import type { Payments, PayOrder } from './payments.ts'
import type { Refund } from './afterSales.ts'
import { after, DAY, delays, now } from './clock.ts'
import type { Pick } from './goods.ts'
import { cents, come, enter, enterCommission, type Entry } from './ledger.ts'
import type { People, Person } from './people.ts'
import type { Shop } from './shops.ts'

export interface OrderLine extends Pick {
  order_product_id: number
  refund?: Refund
}

export interface Parcel {
  express_id: number
  express_no: string
}

/** What comes off the price of an order's goods, in yuan. */
interface Discounts {
  coupon_money: number
  coupon_money_sys: number
  points_money: number
}

/** Where parcels of the mall go. */
export interface DeliveryAddress {
  address_id: number
  name: string
  phone: string
  is_default: boolean
  detail: string
  province_id: number
  city_id: number
  region_id: number
  /** The names of the three levels. */
  region: { province: string; city: string; region: string }
}

export interface PickUpStore {
  store_id: number
  store_name: string
  phone: string
  region: DeliveryAddress['region']
  address: string
  at: [longitude: number, latitude: number]
}

/** An order of one shop. */
export interface Order {
  order_id: number
  me: Person
  shop: Shop
  lines: OrderLine[]
  delivery: 'express' | 'pickup' | 'virtual'
  /** Nothing where nothing is sent. */
  address?: DeliveryAddress
  /** Where it waits when the buyer picks it up. */
  store?: PickUpStore
  discounts: Discounts
  buyer_remark: string
  /** "cancelling" has been paid: its buyer asks the shop to take it back. */
  state: 'unpaid' | 'paid' | 'cancelling' | 'shipped' | 'completed' | 'cancelled'
  payment: PayOrder
  /** When what happened. */
  created: number
  paid?: number
  shipped?: number
  received?: number
  parcel?: Parcel
  review?: { content: string; stars: number; at: number }
  /** What the shop said as it cancelled the order or refused to. */
  cancel_remark: string
  /** What the order brings others, and points to its buyer: pending until the goods are received. */
  gains: Entry[]
  /** Puts back what the buyer gave besides money. Called once, when the order ends without a purchase. */
  giveBack?: () => void
}

/** How long an order waits for its payment, and a parcel for somebody to say that it came. */
export const PATIENCE = DAY
export const TO_RECEIVE = 10 * DAY
/** The shop's part of what is paid; the platform keeps the rest. */
export const shareOf = (fee: number) => cents(fee * 0.95)
/** So many yuan bring a point. */
const YUAN_A_POINT = 10

/** Spreads an amount over parts by their weights, to the cent; the last takes the rest. */
export function spread(amount: number, weights: number[]) {
  const all = weights.reduce((sum, weight) => sum + weight, 0)
  let left = Math.round(amount * 100)
  const whole = left
  return weights.map((weight, at) => {
    const part = at === weights.length - 1 ? left : Math.floor((whole * weight) / all)
    left -= part
    return part / 100
  })
}

export const priceOf = (picks: Pick[]) =>
  cents(picks.reduce((sum, { sku, total_num }) => sum + Number(sku.product_price) * total_num, 0))
/** What was paid for a line of an order. */
export const paidFor = ({ lines, payment }: Order, line: OrderLine) =>
  spread(
    payment.fee,
    lines.map(one => priceOf([one])),
  )[lines.indexOf(line)]!
/** What was paid for an order and hasn't gone back. */
export const keptFor = ({ lines, payment }: Order) =>
  cents(lines.reduce((rest, { refund }) => rest - (refund?.refunded ?? 0), payment.fee))
export const pointsFor = (fee: number) => Math.floor(fee / YUAN_A_POINT)

/** All orders of the mall. A shop that nobody plays looks after them by itself. */
export function createOrderBook(people: People, payments: Payments) {
  /** The newest first. */
  const orders: Order[] = []
  let lastLine = 0

  /** An order that waits for its payment, and holds its goods. */
  function place(me: Person, shop: Shop, picks: Pick[], more: Partial<Order> = {}) {
    const { discounts = { coupon_money: 0, coupon_money_sys: 0, points_money: 0 } } = more
    const { coupon_money, coupon_money_sys, points_money } = discounts
    const fee = cents(priceOf(picks) - coupon_money - coupon_money_sys - points_money)
    const order: Order = {
      order_id: orders.length + 1,
      me,
      shop,
      lines: picks.map(pick => ({ ...pick, order_product_id: ++lastLine })),
      delivery: 'express',
      discounts,
      buyer_remark: '',
      state: 'unpaid',
      created: now(),
      cancel_remark: '',
      gains: [],
      payment: payments.add(me, fee, () => beginWork(order)),
      ...more,
    }
    for (const { sku, total_num } of picks) sku.stock_num -= total_num
    after(PATIENCE, () => order.state === 'unpaid' && cancel(order))
    orders.unshift(order)
    return order
  }

  /** It is paid: the shop has to do something for it, which takes one that nobody plays so long. */
  function beginWork(order: Order, wait = delays.handling) {
    const { me, shop, lines, payment, delivery } = order
    const { fee, number } = payment
    Object.assign(order, { state: 'paid', paid: now() })
    for (const { goods, total_num } of lines) goods.product_sales += total_num
    const pending = { state: 'pending', number } as const
    order.gains = [
      enter(shop.owner, 'income', 'sale', shareOf(fee), '商城订单收入', pending),
      enter(me, 'points', 'prize', pointsFor(fee), '购物奖励', pending),
      ...enterCommission(me, fee, '好友下单返佣', pending),
    ]
    if (delivery === 'virtual') complete(order)
    // Somebody fetches it; until then it can still be cancelled.
    else if (delivery === 'pickup') after(5 * wait, () => order.state === 'paid' && complete(order))
    else after(wait, () => look(order))
  }

  /** What a shop does that nobody plays. */
  function look(order: Order) {
    if (people.isPlayed(order.shop.owner)) return
    if (order.state === 'cancelling') cancel(order)
    else if (order.state === 'paid') ship(order, { express_id: 10001, express_no: `SF14${7_300_120 + order.order_id}` })
  }

  function ship(order: Order, parcel: Parcel) {
    Object.assign(order, { state: 'shipped', shipped: now(), parcel })
    after(TO_RECEIVE, () => order.state === 'shipped' && complete(order))
  }

  /** The buyer has the goods. */
  function complete(order: Order) {
    order.received = now()
    order.shipped ??= order.received
    order.state = 'completed'
    order.gains.forEach(come)
  }

  function cancel(order: Order, cancel_remark = '') {
    if (order.paid) payments.payBack(order.payment)
    order.payment.state = 'closed'
    for (const { goods, sku, total_num } of order.lines) {
      sku.stock_num += total_num
      if (order.paid) goods.product_sales -= total_num
    }
    for (const gain of order.gains) gain.state = 'void'
    order.giveBack?.()
    Object.assign(order, { state: 'cancelled', cancel_remark })
  }

  return {
    all: orders,
    boughtBy: (me: Person) => orders.filter(order => order.me === me),
    soldBy: (me: Person) => orders.filter(({ shop }) => shop.owner === me),
    place,
    beginWork,
    ship,
    complete,
    cancel,
    /** The buyer wants the money back for what isn't shipped yet. */
    askToCancel(order: Order) {
      order.state = 'cancelling'
      after(delays.handling, () => look(order))
    },
    refuseToCancel: (order: Order, cancel_remark: string) => Object.assign(order, { state: 'paid', cancel_remark }),
  }
}

export type OrderBook = ReturnType<typeof createOrderBook>
