import dayjs from 'dayjs'
import type { Addresses, DeliveryAddress } from './addresses.ts'
import { yuan } from './kit.ts'
import type { Payments, PayOrder } from './payments.ts'
import type { People, Person } from './people.ts'
import { firstStore, type PickUpStore } from './pickUpStores.ts'
import { picture } from './pictures.ts'
import type { Refund } from './refundRecord.ts'

/** A shop of the mall. Its owner looks after its orders. */
export interface MallShop {
  shop_supplier_id: number
  name: string
  owner: Person
}

export interface OrderLine {
  order_product_id: number
  product_name: string
  /** What was chosen of the goods; empty where there is nothing to choose. */
  product_attr: string
  /** Of one piece, in yuan. */
  price: number
  total_num: number
  refund?: Refund
}

interface Parcel {
  express_id: number
  express_no: string
  /** How many stations it has passed. */
  stations: number
}

/** What comes off the price of an order's goods, in yuan. */
export interface Discounts {
  coupon_money: number
  coupon_money_sys: number
  points_money: number
}

type Delivery = 'express' | 'pickup' | 'virtual'

/** An order of one shop. */
export interface MallOrder {
  order_id: number
  me: Person
  shop: MallShop
  lines: OrderLine[]
  delivery: Delivery
  address: DeliveryAddress
  /** Where it waits when the buyer picks it up. */
  store: PickUpStore
  discounts: Discounts
  buyer_remark: string
  state: 'open' | 'cancelling' | 'cancelled' | 'completed'
  payment: PayOrder
  /** When what happened, in milliseconds. */
  created: number
  paid?: number
  shipped?: number
  received?: number
  parcel?: Parcel
  isCommented: boolean
  /** What the shop said as it cancelled the order or refused to. */
  cancel_remark: string
}

/** How long an order waits for its payment, in hours. */
const PATIENCE = 24

const courierNames =
  '顺丰速运 邮政快递包裹 圆通速递 申通快递 韵达快递 百世快递 中通快递 极兔速递 EMS 京东物流 邮政标准快递 德邦快递 顺丰快运'
export const couriers = courierNames
  .split(' ')
  .map((express_name, at) => ({ express_id: 10001 + at, express_name }))
export const courierName = (id: number) => couriers.find(({ express_id }) => express_id === id)?.express_name ?? ''

/** What a parcel tells on its way, the last station first. */
const stations = [
  { status: '签收', context: '快件已签收，签收人：本人。感谢使用，期待再次为您服务' },
  { status: '派送中', context: '【杭州萧山营业部】快递员正在派送，请保持电话畅通' },
  { status: '运输中', context: '快件已到达【杭州转运中心】，准备发往下一站' },
  { status: '已揽收', context: '商家已发货，快递员已揽收' },
]
/** It goes on by a station each time somebody asks. */
export function track(parcel: Parcel, shipped: number) {
  parcel.stations = Math.min(parcel.stations + 1, stations.length)
  return stations.slice(-parcel.stations).map((station, at) => ({
    ...station,
    time: dayjs(shipped)
      .add((parcel.stations - at) * 7, 'hour')
      .format('YYYY-MM-DD HH:mm:ss'),
  }))
}

const goodsPrice = (lines: OrderLine[]) => lines.reduce((sum, { price, total_num }) => sum + price * total_num, 0)
const feeOf = (lines: OrderLine[], { coupon_money, coupon_money_sys, points_money }: Discounts) =>
  Number(yuan(goodsPrice(lines) - coupon_money - coupon_money_sys - points_money))

const pair = (value: number, text: string) => ({ value, text })
const deliveries = { express: pair(10, '快递配送'), pickup: pair(20, '上门自提'), virtual: pair(30, '无需物流') }
const states = {
  open: pair(10, '进行中'),
  cancelling: pair(21, '待取消'),
  cancelled: pair(20, '已取消'),
  completed: pair(30, '已完成'),
}

function stateText({ state, paid, shipped }: MallOrder) {
  if (state === 'cancelling') return '取消申请中'
  if (state !== 'open') return states[state].text
  if (!paid) return '待付款'
  return shipped ? '已发货，待收货' : '已付款，待发货'
}

const seconds = (time?: number) => (time ? Math.floor(time / 1000) : '')

/** The record as both sides get it. */
export function shownOrder(order: MallOrder) {
  const { lines, delivery, store, discounts, shop, payment, parcel, created, paid, shipped, received } = order
  const sum = yuan(goodsPrice(lines))
  const waits = order.state === 'open' && !paid
  return {
    order_id: order.order_id,
    order_no: `M${payment.number}`,
    out_trade_no: payment.number,
    order_source: 10,
    order_source_text: '商城订单',
    assemble_status: 0,
    state_text: stateText(order),
    order_status: states[order.state],
    pay_status: paid ? pair(20, '已付款') : pair(10, '待付款'),
    pay_type: paid ? pair(10, '在线支付') : pair(0, '未支付'),
    delivery_type: deliveries[delivery],
    delivery_status: shipped ? pair(20, '已发货') : pair(10, '待发货'),
    receipt_status: received ? pair(20, '已收货') : pair(10, '待收货'),
    is_comment: Number(order.isCommented),
    isAllowRefund: !!received,
    refund: caseOf(lines.find(line => line.refund)),
    create_time: dayjs(created).format('YYYY-MM-DD HH:mm:ss'),
    pay_time: seconds(paid),
    delivery_time: seconds(shipped),
    received_time: seconds(received ?? (shipped && dayjs(shipped).add(10, 'day').valueOf())),
    pay_end_time: waits ? `${PATIENCE - dayjs().diff(created, 'hour')}小时` : '',
    total_num: lines.reduce((total, { total_num }) => total + total_num, 0),
    total_price: sum,
    express_price: '0.00',
    product_reduce_money: '0.00',
    points_money: yuan(discounts.points_money),
    coupon_money: yuan(discounts.coupon_money),
    coupon_money_sys: yuan(discounts.coupon_money_sys),
    fullreduce_money: '0.00',
    pay_price: yuan(payment.fee),
    buyer_remark: order.buyer_remark,
    cancel_remark: order.cancel_remark,
    virtual_content: delivery === 'virtual' ? '兑换码 ZB8K-26F1-90QX，有效期至 2027-06-30' : '',
    address: delivery === 'express' ? order.address : null,
    extractStore: delivery === 'pickup' ? store : null,
    express: parcel ? { express_name: courierName(parcel.express_id) } : null,
    express_no: parcel?.express_no ?? '',
    supplier: {
      shop_supplier_id: shop.shop_supplier_id,
      name: shop.name,
      logo: { file_path: picture(shop.name.slice(0, 1), 'shop') },
      user_id: shop.owner.user_id,
      supplier_user_id: shop.owner.user_id,
    },
    product: lines.map(shownLine),
  }
}

/** What an order tells of an after-sale case: that there is one, and which. */
const caseOf = (line?: OrderLine) => (line?.refund ? { order_refund_id: line.refund.order_refund_id } : null)

export const shownLine = (line: OrderLine) => ({
  order_product_id: line.order_product_id,
  product_name: line.product_name,
  image: { file_path: picture(line.product_name, 'goods') },
  spec_type: line.product_attr ? 20 : 10,
  product_attr: line.product_attr,
  product_price: yuan(line.price),
  total_num: line.total_num,
  total_price: yuan(line.price * line.total_num),
  is_user_grade: 0,
  grade_product_price: yuan(line.price),
  refund: caseOf(line),
  bill_source_id: 0,
})

/** What somebody puts into an order: name, choice, price of one, pieces. */
export type Wish = [product_name: string, product_attr: string, price: number, total_num: number]

/** All orders of the mall, the newest first. */
export function createOrderBook(people: People, payments: Payments, addresses: Addresses) {
  const shops: MallShop[] = [
    { shop_supplier_id: 3001, name: '小满生活馆', owner: people.withMobile('13800000001')! },
    { shop_supplier_id: 3002, name: '野渡茶舍', owner: people.withMobile('13800000002')! },
    { shop_supplier_id: 3003, name: '知夏手作', owner: people.withMobile('13800000003')! },
  ]
  const orders: MallOrder[] = []
  let lastLine = 0

  /** An order that waits for its payment. */
  function place(me: Person, shop: MallShop, wishes: Wish[], more: Partial<MallOrder> = {}) {
    const lines = wishes.map(([product_name, product_attr, price, total_num]) => ({
      order_product_id: ++lastLine,
      product_name,
      product_attr,
      price,
      total_num,
    }))
    const { discounts = { coupon_money: 0, coupon_money_sys: 0, points_money: 0 } } = more
    const order: MallOrder = {
      order_id: orders.length + 1,
      me,
      shop,
      lines,
      delivery: 'express',
      address: addresses(me)[0]!,
      store: firstStore,
      discounts,
      buyer_remark: '',
      state: 'open',
      created: Date.now(),
      isCommented: false,
      cancel_remark: '',
      ...more,
      payment: payments.add(me, feeOf(lines, discounts), () => {
        order.paid = Date.now()
        if (order.delivery === 'virtual') complete(order)
      }),
    }
    orders.unshift(order)
    return order
  }

  /** The buyer has the goods. */
  function complete(order: MallOrder) {
    order.received = Date.now()
    order.shipped ??= order.received
    order.state = 'completed'
  }

  function cancel(order: MallOrder, remark = '') {
    if (order.paid) payments.give(order.me, order.payment.fee, '退款')
    order.payment.state = 'closed'
    Object.assign(order, { state: 'cancelled', cancel_remark: remark })
  }

  /** Orders whose time to be paid is over close by themselves. */
  function current() {
    const waited = Date.now() - PATIENCE * 3_600_000
    for (const order of orders) if (order.state === 'open' && !order.paid && order.created < waited) cancel(order)
    return orders
  }

  return {
    shops,
    place,
    complete,
    cancel,
    all: current,
    boughtBy: (me: Person) => current().filter(order => order.me === me),
  }
}

export type OrderBook = ReturnType<typeof createOrderBook>
