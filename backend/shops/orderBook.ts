import { inSeconds, stampOf, yuan } from '../kit.ts'
import { after, delays, now } from '../world/clock.ts'
import { cents, enter as move, held } from '../world/ledger.ts'
import { time } from './kit.ts'
import type { Member } from './members.ts'
import type { InvoiceTitle } from './records.ts'

/** How long an order waits for its payment. */
const PATIENCE = 30 * 60_000

/** What is said of an order, and what its buyer can do. */
const states = {
  unpaid: { status: 'unpaid', text: '待付款', desc: '超时未付款，订单会自动关闭', btns: ['cancel', 'pay'] },
  groupon_ing: { status: 'paid', text: '拼团中', desc: '邀请好友参团，成团后发货', btns: ['groupon'] },
  nosend: { status: 'paid', text: '待发货', desc: '商家正在准备，请耐心等待', btns: ['apply_refund'] },
  noget: { status: 'paid', text: '待收货', desc: '包裹已发出，请留意查收', btns: ['express', 'confirm'] },
  nocomment: { status: 'paid', text: '待评价', desc: '说说您的使用感受吧', btns: ['express', 'comment'] },
  completed: { status: 'completed', text: '已完成', desc: '感谢您的支持，欢迎再来', btns: ['express'] },
  refund_agree: { status: 'paid', text: '已退款', desc: '已按原支付方式退回', btns: [] },
  cancel: { status: 'closed', text: '已取消', desc: '订单已取消，没有扣款', btns: [] },
  closed: { status: 'closed', text: '交易关闭', desc: '超时未付款，订单已关闭', btns: [] },
}
type OrderState = keyof typeof states

const isReceived = (state: OrderState) => state === 'nocomment' || state === 'completed'
/** Whether its buyer holds something for it: goods to come, a code, tickets. */
const isHeld = (state: OrderState) => isReceived(state) || state === 'nosend' || state === 'noget'
const isOver = (state: OrderState) => state === 'cancel' || state === 'closed' || state === 'refund_agree'

/** The same where no parcel is sent. */
const withoutParcel: Partial<Record<OrderState, { text?: string; desc?: string; btns?: string[] }>> = {
  nosend: { text: '待使用', desc: '请在有效期内使用' },
  nocomment: { btns: ['comment'] },
  completed: { btns: [] },
}

export interface OrderLine {
  goods_id: number
  goods_title: string
  goods_image: string
  goods_price: string
  goods_num: number
  goods_sku_text: string
  dispatch_type: string
  dispatch_type_text: string
  /** The newest claim on it; below 0 it was taken back. */
  aftersale?: { id: number; status: number }
  /** What was paid back for it. */
  refund?: number
}

/** Its buyer waits for an answer to a claim. */
export const isClaimed = ({ aftersale }: OrderLine) => aftersale?.status === 0

interface NewOrder {
  type: string
  /** A line may tell more of its goods, such as the seats of a show. */
  items: OrderLine[]
  /** Amounts in yuan; what is left out is nothing. */
  goods_amount: number
  dispatch_amount?: number
  total_discount_fee?: number
  /** What it costs in points, which are taken at once. */
  score_amount?: number
  address?: object
  invoice?: { id: number; title: InvoiceTitle }
  /** When a show begins for which it holds the tickets. */
  begins?: number
  /** Puts back what the order holds. Called once, when it ends without a purchase. */
  giveBack?: (order: Order) => void
  /** What becomes of it once it is paid, if it isn't simply sent. */
  whenPaid?: (order: Order) => OrderState | void
}

const payments: Record<string, string> = {
  money: '余额支付',
  alipay: '支付宝支付',
  wechat: '微信支付',
  offline: '货到付款',
  score: '积分支付',
}
/** Money that came from outside goes back there, all other into the balance. */
const sources: Record<string, string> = { alipay: '支付宝', wechat: '微信' }

export interface Order extends NewOrder {
  id: number
  order_sn: string
  me: Member
  state: OrderState
  /** When it came into each of its states. */
  since: { unpaid: number } & Partial<Record<OrderState, number>>
  pay_fee: number
  paid?: { at: number; payment: string }
  groupon_id?: number
  /** Who earns with it: the buyer themselves, who brought them, and who brought those. */
  agents: (Member | undefined)[]
}

/** What each of these earns. */
const rates = [0.05, 0.08, 0.03]
export const commissionOn = ({ goods_price, goods_num }: Pick<OrderLine, 'goods_price' | 'goods_num'>, level = 1) =>
  cents(Number(goods_price) * goods_num * rates[level]!)

const isParcel = ({ items }: Order) => items.some(({ dispatch_type }) => dispatch_type === 'express')
/** It is on its way to its buyer, or waits to be used. */
export const isToCome = (order: Order) => order.state === 'noget' || (order.state === 'nosend' && !isParcel(order))

/** What others do next, and how long they take. */
function nextOf(order: Order): [wait: number, state: OrderState] | undefined {
  if (order.state === 'unpaid') return [PATIENCE, 'closed']
  if (order.state !== 'nosend') return
  if (order.begins) return [order.begins - now(), 'completed']
  return isParcel(order) ? [delays.handling, 'noget'] : [delays.visit, 'nocomment']
}

/** Cash is handed over with the goods. */
export const isPaid = ({ paid, since }: Order) => !!paid && (paid.payment !== 'offline' || !!(since.nocomment ?? since.completed))
/** What it costs without what was paid back. */
export const costOf = ({ items, pay_fee }: Order) => cents(items.reduce((rest, { refund = 0 }) => rest - refund, pay_fee))
/** What was paid and hasn't gone back. */
const keptFor = (order: Order) => (isPaid(order) ? costOf(order) : 0)
export const spentOn = (orders: Order[]) => orders.reduce((sum, order) => sum + keptFor(order), 0)

export const refundPlace = ({ paid }: Order) => sources[paid!.payment] ?? '余额'
/** What goes back for a line: its share of what was paid, and for the last one all that is left. */
export function refundFor(order: Order, line: OrderLine) {
  const { pay_fee, goods_amount, items } = order
  const isLast = items.every(other => other === line || other.refund !== undefined)
  const share = isLast ? 1 : (Number(line.goods_price) * line.goods_num) / goods_amount
  return cents(Math.min(keptFor(order), pay_fee * share))
}

/** Orders of one shop, whatever was bought: each area that sells something adds its own. A mark begins their numbers. */
export function createOrderBook(mark = '') {
  /** The newest first. */
  const orders: Order[] = []
  /** The lines whose commission has counted. */
  const earned = new Set<OrderLine>()

  function earn({ agents, me }: Order, line: OrderLine, sign: 1 | -1) {
    earned.add(line)
    for (const [level, agent] of agents.entries()) {
      if (agent)
        move(agent, 'commission', 'commission', sign * commissionOn(line, level), sign > 0 ? '分销佣金' : '佣金扣除', {
          memo: `${me.nickname}下单`,
        })
    }
  }

  function enter(order: Order, state: OrderState) {
    order.state = state
    order.since[state] = now()
    if (isOver(state)) order.giveBack?.(order)
    if (isReceived(state)) {
      for (const line of order.items) if (line.refund === undefined && !earned.has(line)) earn(order, line, 1)
    }
    const next = nextOf(order)
    if (next) after(next[0], () => order.state === state && enter(order, next[1]))
  }

  function payBack({ me, order_sn, paid }: Order, line: OrderLine, amount: number) {
    line.refund = amount
    if (amount && !sources[paid!.payment]) move(me, 'balance', 'refund', amount, '订单退款', { memo: order_sn })
  }

  return {
    all: orders,
    hasEarned: (line: OrderLine) => earned.has(line),
    add(me: Member, order: NewOrder): Order {
      const { goods_amount, dispatch_amount = 0, total_discount_fee = 0 } = order
      const id = orders.length + 1
      const added: Order = {
        ...order,
        id,
        order_sn: `${mark}${stampOf(now())}${String(id).padStart(4, '0')}`,
        me,
        state: 'unpaid',
        since: { unpaid: now() },
        pay_fee: cents(goods_amount + dispatch_amount - total_discount_fee),
        agents: [me, me.parent, me.parent?.parent].map(one => (one?.isAgent ? one : undefined)),
      }
      orders.unshift(added)
      enter(added, 'unpaid')
      return added
    },
    of: (me: Member) => orders.filter(order => order.me === me),
    /** By number or id. */
    find: (me: Member, name?: string | number) =>
      orders.find(order => order.me === me && [order.order_sn, String(order.id)].includes(String(name))),
    enter,

    /** Says why it can't be paid, and nothing when it is. */
    pay(order: Order, payment: string) {
      if (order.state !== 'unpaid') return states[order.state].status === 'closed' ? '订单已关闭' : '订单已支付'
      if (payment === 'money') {
        if (held(order.me, 'balance') < order.pay_fee) return '余额不足'
        move(order.me, 'balance', 'purchase', -order.pay_fee, '订单支付', { memo: order.order_sn })
      }
      order.paid = { at: now(), payment }
      enter(order, order.whenPaid?.(order) ?? 'nosend')
      return ''
    },
    refund(order: Order) {
      if (!isPaid(order)) return enter(order, 'cancel')
      payBack(order, order.items[0]!, keptFor(order))
      enter(order, 'refund_agree')
    },
    refundLine(order: Order, line: OrderLine) {
      const { me, score_amount } = order
      payBack(order, line, refundFor(order, line))
      if (score_amount) move(me, 'points', 'refund', score_amount, '积分退回', { memo: line.goods_title })
      if (earned.has(line)) earn(order, line, -1)
      // It was a purchase all the same: nothing is put back.
      if (order.items.every(({ refund }) => refund !== undefined)) order.state = 'refund_agree'
    },
  }
}

const itemButtons: Partial<Record<OrderState, string[]>> = {
  noget: ['aftersale'],
  nocomment: ['comment', 'aftersale'],
  completed: ['aftersale', 'buy_again'],
  refund_agree: ['aftersale'],
}
function claimButton(order: Order, aftersale: OrderLine['aftersale']) {
  if (aftersale) return aftersale.status < 0 ? 're_aftersale' : 'aftersale_info'
  // Who has yet to pay at the door would be asked for the whole sum there all the same.
  return order.state === 'refund_agree' || !isPaid(order) ? [] : 'aftersale'
}

/** An order as its buyer gets it. */
export function shownOrder(order: Order) {
  const { id, state, since, paid, pay_fee, groupon_id } = order
  const { status, text, desc, btns } = { ...states[state], ...(!isParcel(order) && withoutParcel[state]) }
  /** Nobody takes tickets for a show back. */
  const isFinal = order.begins && state !== 'unpaid'
  const paysLater = paid?.payment === 'offline'
  /** What was given back before its invoice was written gets none. */
  const invoice = isOver(state) && !since.completed ? undefined : order.invoice
  return {
    ...order,
    me: undefined,
    agents: undefined,
    invoice,
    status: status === 'paid' && !isPaid(order) ? 'pending' : status,
    status_code: state,
    status_text: text,
    status_desc: desc,
    btns: [
      ...(isFinal ? [] : btns),
      ...(groupon_id && state !== 'groupon_ing' ? ['groupon'] : []),
      ...(invoice ? ['invoice'] : []),
    ],
    qrcode: order.type === 'set_meal' && isHeld(state) ? `MEAL-${order.order_sn}` : '',
    is_verification: Number(isReceived(state)),
    activity_type: groupon_id ? 'groupon' : null,
    goods_amount: yuan(order.goods_amount),
    dispatch_amount: yuan(order.dispatch_amount ?? 0),
    total_discount_fee: yuan(order.total_discount_fee ?? 0),
    pay_fee: yuan(pay_fee),
    score_amount: order.score_amount ?? 0,
    create_time: time(since.unpaid),
    paid_time: paid && !paysLater ? time(paid.at) : '',
    pay_mode: paysLater ? 'offline' : 'online',
    pay_types_text: paid ? [payments[paid.payment] ?? paid.payment] : [],
    ext: {
      expired_time: state === 'unpaid' ? inSeconds(since.unpaid + PATIENCE) : 0,
      offline_status: 'enable',
      groupon_id,
    },
    items: order.items.map(({ aftersale, refund = 0, ...line }, at) => ({
      ...line,
      id: id * 10 + at,
      order_id: id,
      // Codes come at once.
      dispatch_status: Number(isHeld(state) && (state !== 'nosend' || line.dispatch_type === 'autosend')),
      status_text: '',
      refund_fee: yuan(refund),
      btns: ((!isFinal && itemButtons[state]) || []).flatMap(button =>
        button === 'aftersale' ? claimButton(order, aftersale) : button,
      ),
      ext: { aftersale_id: aftersale?.id },
    })),
  }
}
