/*
 * Turns orders, their lines and after-sale cases into the records that buyers and sellers get, and
 * reads parcels from forms. These functions only read the orders and cases, so states and times
 * are derived anew on each call; a parcel's track, too, follows from the time since it was
 * shipped. An order includes its lines, and a case includes its line and the order's payment type.
 * Orders refer to a case only by its id, which keeps the two from nesting endlessly.
 */
import { asked, dateOf, inSeconds, need, timeOf, yuan } from '../../kit.ts'
import { isOver, type Refund } from '../../world/afterSales.ts'
import { DAY, delays, now } from '../../world/clock.ts'
import { logoOf } from '../../world/goods.ts'
import { paidFor, PATIENCE, priceOf, TO_RECEIVE, type Order, type OrderLine, type Parcel } from '../../world/orders.ts'

/* Orders and after-sale cases in the form in which both sides get them. */

const courierNames =
  '顺丰速运 邮政快递包裹 圆通速递 申通快递 韵达快递 百世快递 中通快递 极兔速递 EMS 京东物流 邮政标准快递 德邦快递 顺丰快运'
/**
 * Ids follow the position in the list, 顺丰速运 being 10001. Parcels keep the id, so a new courier
 * belongs at the end; inserting one earlier would rename those of existing parcels.
 */
export const couriers = courierNames.split(' ').map((express_name, at) => ({ express_id: 10001 + at, express_name }))
/** What a form sends of a parcel. */
export function parcelIn(id = '', express_no = ''): Parcel {
  // A blank number cuts the lookup short with an empty string, so need refuses it with the same
  // message as an unknown courier.
  const { express_id } = need(
    express_no.trim() && asked(couriers, 'express_id', { express_id: id }),
    '请选择物流公司并填写物流单号',
  )
  return { express_id, express_no }
}
/**
 * Without a parcel the id is undefined and matches none, so the answer is null.
 */
export const courierOf = (parcel?: Parcel) => couriers.find(({ express_id }) => express_id === parcel?.express_id) ?? null

/** What a parcel tells on its way, the last station first. */
const stations = [
  { status: '签收', context: '快件已签收，签收人：本人。感谢使用，期待再次为您服务' },
  { status: '派送中', context: '【杭州萧山营业部】快递员正在派送，请保持电话畅通' },
  { status: '运输中', context: '快件已到达【杭州转运中心】，准备发往下一站' },
  { status: '已揽收', context: '商家已发货，快递员已揽收' },
]
/** Where it is now: it goes on by a station at a time. */
export const track = (shipped: number) =>
  stations.slice(-1 - Math.floor((now() - shipped) / delays.handling)).map((station, at, passed) => ({
    ...station,
    time: timeOf(shipped + (passed.length - 1 - at) * delays.handling),
  }))

/**
 * Codes go out as a pair of value and text; the text is empty where only the value matters.
 */
const coded = (value: number, text = '') => ({ value, text })
const deliveries = { express: coded(10, '快递配送'), pickup: coded(20, '上门自提'), virtual: coded(30, '无需物流') }
const open = coded(10, '进行中')
/** What is said of an order, its code, and the tab of both sides' lists that shows it. */
const states: Record<Order['state'], { text: string; status: ReturnType<typeof coded>; tab?: string }> = {
  unpaid: { text: '待付款', status: open, tab: 'payment' },
  paid: { text: '已付款，待发货', status: open, tab: 'delivery' },
  cancelling: { text: '取消申请中', status: coded(21, '待取消'), tab: 'delivery' },
  shipped: { text: '已发货，待收货', status: open, tab: 'received' },
  completed: { text: '已完成', status: coded(30, '已完成'), tab: 'comment' },
  cancelled: { text: '已取消', status: coded(20, '已取消') },
}
/** Those that a tab shows; one that isn't known shows all. */
export function inTab(orders: Order[], tab = '') {
  // A name that no state has, the empty string included, turns the filter off. Cancelled orders
  // have no tab and show only then.
  const isKnown = Object.values(states).some(state => state.tab === tab)
  // Reviewed or fully refunded orders leave their tab but stay in the unfiltered list. The counts
  // on the user's page use this function too, so they agree with the tabs.
  return orders.filter(order => !isKnown || (states[order.state].tab === tab && !isSettled(order)))
}

/** All that was paid for it went back to its buyer. */
const isRefunded = (order: Order) => order.lines.every(line => line.refund?.refunded === paidFor(order, line))
/** Nobody is asked for a review again, nor for one of what they gave back. */
export const isSettled = (order: Order) => !!order.review || isRefunded(order)

/**
 * A time that isn't set becomes an empty string and not a date in 1970.
 */
const seconds = (time?: number) => (time ? inSeconds(time) : '')

/**
 * Uses caseOf, a const declared further down, so it can't be called while this module is still
 * loading. The refund field names only the first line with a case; each line in product tells its
 * own.
 */
export function shownOrder(order: Order) {
  // Before receipt, received_time is the expected time, shipped plus TO_RECEIVE, so receipt_status
  // is what tells whether the goods arrived. pay_end_time rounds up: with 90 minutes left it says
  // 2小时. order_no is the payment's number with an M in front, and the supplier's cancel route
  // searches by that form.
  const { lines, state, delivery, store, discounts, shop, payment, parcel, created, paid, shipped, received } = order
  return {
    order_id: order.order_id,
    order_no: `M${payment.number}`,
    out_trade_no: payment.number,
    order_source: 10,
    order_source_text: '商城订单',
    assemble_status: 0,
    state_text: isRefunded(order) ? '已退款' : states[state].text,
    order_status: states[state].status,
    pay_status: paid ? coded(20, '已付款') : coded(10, '待付款'),
    pay_type: paid ? coded(10, payment.paidBy) : coded(0, '未支付'),
    delivery_type: deliveries[delivery],
    delivery_status: shipped ? coded(20, '已发货') : coded(10, '待发货'),
    receipt_status: received ? coded(20, '已收货') : coded(10, '待收货'),
    is_comment: Number(!!order.review),
    isAllowRefund: !!received,
    refund: caseOf(lines.find(line => line.refund)),
    create_time: timeOf(created),
    pay_time: seconds(paid),
    delivery_time: seconds(shipped),
    received_time: seconds(received ?? (shipped && shipped + TO_RECEIVE)),
    pay_end_time: state === 'unpaid' ? `${Math.ceil((created + PATIENCE - now()) / 3_600_000)}小时` : '',
    total_num: lines.reduce((total, { total_num }) => total + total_num, 0),
    total_price: yuan(priceOf(lines)),
    express_price: '0.00',
    product_reduce_money: '0.00',
    points_money: yuan(discounts.points_money),
    coupon_money: yuan(discounts.coupon_money),
    coupon_money_sys: yuan(discounts.coupon_money_sys),
    fullreduce_money: '0.00',
    pay_price: yuan(payment.fee),
    buyer_remark: order.buyer_remark,
    cancel_remark: order.cancel_remark,
    virtual_content:
      delivery === 'virtual' ? `兑换码 ZB8K-${payment.number.slice(-4)}-90QX，有效期至 ${dateOf(created + 180 * DAY)}` : '',
    address: delivery === 'express' ? (order.address ?? null) : null,
    extractStore: (delivery === 'pickup' && store) || null,
    express: courierOf(parcel),
    express_no: parcel?.express_no ?? '',
    supplier: {
      shop_supplier_id: shop.shop_supplier_id,
      name: shop.name,
      logo: { file_path: logoOf(shop) },
      user_id: shop.owner.user_id,
      supplier_user_id: shop.owner.user_id,
    },
    product: lines.map(line => shownLine(order, line)),
  }
}

/** What an order tells of an after-sale case: that there is one, and which. */
const caseOf = (line?: OrderLine) => (line?.refund ? { order_refund_id: line.refund.order_refund_id } : null)

/**
 * total_price comes from the line alone, while total_pay_price needs the order to work out what
 * was paid for the line. The latter is the amount that a refund has to equal for the line to count
 * as refunded.
 */
export function shownLine(order: Order, line: OrderLine) {
  const { goods, sku, total_num, order_product_id } = line
  return {
    order_product_id,
    product_name: goods.product_name,
    image: { file_path: goods.product_image },
    spec_type: goods.spec_type,
    product_attr: sku.product_attr,
    product_price: sku.product_price,
    total_num,
    total_price: yuan(priceOf([line])),
    total_pay_price: yuan(paidFor(order, line)),
    is_user_grade: 0,
    grade_product_price: sku.product_price,
    refund: caseOf(line),
    bill_source_id: 0,
  }
}

/**
 * Keyed by the numeric type of a case; both the state text and the type field read it.
 */
const typeTexts = { 10: '退货退款', 20: '换货', 30: '仅退款' }
/**
 * A case without a verdict is sent as 0, so neither code may be 0.
 */
const codes = { agreed: 10, refused: 20 }

/**
 * The order of the tests matters, as a case keeps its earlier facts: a refunded one still has its
 * verdict, and a disputed refusal must show the dispute. refunded is compared with undefined so
 * that an amount of 0 counts as done. An agreed case of type 10 with nothing sent back yet reads
 * 同意退货退款，请寄回商品.
 */
function caseText({ verdict, type, returned, replacement, refunded, isDisputed }: Refund) {
  if (refunded !== undefined) return '已退款'
  if (isDisputed) return '平台介入处理中'
  if (!verdict) return '等待商家审核'
  if (verdict === 'refused') return '商家已拒绝'
  if (replacement) return '换货商品已寄出'
  return returned ? '已寄回，等待商家收货' : `同意${typeTexts[type]}，请寄回商品`
}

/**
 * The receipt of a returned parcel is inferred: it counts as received once a refund or a
 * replacement followed. plate_status is 0 without a dispute, 10 during one and 20 when the case is
 * over.
 */
export function shownRefund(refund: Refund) {
  const { order, line, type, verdict, returned, replacement, refunded } = refund
  // Taken from the shown order so that both records name the payment type alike.
  const { pay_type } = shownOrder(order)
  // A refund is tested first, so a case that was refused and refunded after all gives 20 and not
  // 10.
  const status = refunded !== undefined ? 20 : verdict === 'refused' ? 10 : 0
  return {
    order_refund_id: refund.order_refund_id,
    shop_supplier_id: order.shop.shop_supplier_id,
    create_time: timeOf(refund.created),
    state_text: caseText(refund),
    type: coded(type, typeTexts[type]),
    status: coded(status),
    is_agree: coded(verdict ? codes[verdict] : 0),
    plate_status: coded(!refund.isDisputed ? 0 : isOver(refund) ? 20 : 10),
    is_user_send: Number(!!returned),
    is_receipt: Number(!!returned && (refunded !== undefined || !!replacement)),
    is_plate_send: Number(!!replacement),
    apply_desc: refund.apply_desc,
    image: refund.image,
    refund_money: yuan(refunded ?? 0),
    refuse_desc: refund.refuse_desc,
    plate_desc: '',
    address: refund.address ?? null,
    express_no: returned?.express_no ?? '',
    express: courierOf(returned),
    send_express_no: replacement?.express_no ?? '',
    sendexpress: courierOf(replacement),
    orderproduct: { ...shownLine(order, line), is_agent: 0 },
    orderM: { pay_type },
  }
}
