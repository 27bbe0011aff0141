import dayjs from 'dayjs'
import { yuan } from '../kit.ts'
import { time } from './kit.ts'
import type { Member } from './members.ts'
import type { InvoiceTitle } from './service.ts'
import type { createWallets } from './wallet.ts'

/** How long an order waits for its payment. */
const PATIENCE = 30 * 60_000

interface Shown {
  status: string
  text: string
  desc: string
  btns: string[]
}
const shown = (status: string, text: string, desc: string, ...btns: string[]): Shown => ({ status, text, desc, btns })

/** What is said of an order, and what its buyer can do. */
const states = {
  unpaid: shown('unpaid', '待付款', '超时未付款，订单会自动关闭', 'cancel', 'pay'),
  groupon_ing: shown('paid', '拼团中', '邀请好友参团，成团后发货', 'groupon'),
  nosend: shown('paid', '待发货', '商家正在准备，请耐心等待', 'apply_refund'),
  noget: shown('paid', '待收货', '包裹已发出，请留意查收', 'express', 'confirm'),
  nocomment: shown('paid', '待评价', '说说您的使用感受吧', 'express', 'comment'),
  completed: shown('completed', '已完成', '感谢您的支持，欢迎再来', 'express'),
  refund_agree: shown('paid', '已退款', '钱款已退回您的余额'),
  cancel: shown('closed', '已取消', '您取消了这笔订单'),
  closed: shown('closed', '交易关闭', '超时未付款，订单已关闭'),
}
export type OrderState = keyof typeof states

/** The same where no parcel is sent. */
const withoutParcel: Partial<Record<OrderState, Partial<Shown>>> = {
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
}

export interface NewOrder {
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
  /** Puts back what the order holds. Called once, when it ends without a purchase. */
  giveBack?: () => void
  /** What becomes of it once it is paid, if it isn't simply sent. */
  whenPaid?: (order: Order) => OrderState | void
}

const payments: Record<string, string> = { money: '余额支付', alipay: '支付宝支付', wechat: '微信支付', offline: '货到付款', score: '积分支付' }

export interface Order extends NewOrder {
  id: number
  order_sn: string
  me: Member
  state: OrderState
  pay_fee: number
  created: number
  paid?: { at: number; payment: string }
  groupon_id?: number
}

/** Orders of one shop, whatever was bought: each area that sells something adds its own. A mark begins their numbers. */
export function createOrderBook({ move }: ReturnType<typeof createWallets>, mark = '') {
  const orders: Order[] = []

  function end(order: Order, state: 'cancel' | 'closed' | 'refund_agree') {
    order.state = state
    order.giveBack?.()
  }

  /** As they stand now. */
  function all() {
    for (const order of orders) {
      if (order.state === 'unpaid' && order.created + PATIENCE < Date.now()) end(order, 'closed')
    }
    return orders
  }

  return {
    add(me: Member, order: NewOrder): Order {
      const { goods_amount, dispatch_amount = 0, total_discount_fee = 0 } = order
      const id = orders.length + 1
      const added: Order = {
        ...order,
        id,
        order_sn: `${mark}${dayjs().format('YYYYMMDDHHmmss')}${String(id).padStart(4, '0')}`,
        me,
        state: 'unpaid',
        pay_fee: goods_amount + dispatch_amount - total_discount_fee,
        created: Date.now(),
      }
      orders.unshift(added)
      return added
    },
    /** The newest first. */
    of: (me: Member) => all().filter(order => order.me === me),
    /** By number or id. */
    find: (name = '') => all().find(({ id, order_sn }) => name === order_sn || name === String(id)),

    /** Says why it can't be paid, and nothing when it is. */
    pay(order: Order, payment: string) {
      if (order.state !== 'unpaid') return states[order.state].status === 'closed' ? '订单已关闭' : '订单已支付'
      if (payment === 'money') {
        if (order.me.money < order.pay_fee) return '余额不足'
        move(order.me, 'money', -order.pay_fee, '订单支付', order.order_sn)
      }
      order.paid = { at: Date.now(), payment }
      order.state = order.whenPaid?.(order) ?? 'nosend'
      return ''
    },
    cancel: (order: Order) => end(order, 'cancel'),
    refund(order: Order) {
      if (order.paid?.payment !== 'offline') move(order.me, 'money', order.pay_fee, '订单退款', order.order_sn)
      end(order, 'refund_agree')
    },
  }
}

const itemButtons: Partial<Record<OrderState, string[]>> = {
  noget: ['aftersale'],
  nocomment: ['comment', 'aftersale'],
  completed: ['aftersale', 'buy_again'],
}
const claimButton = ({ aftersale }: OrderLine) =>
  !aftersale ? 'aftersale' : aftersale.status < 0 ? 're_aftersale' : 'aftersale_info'

/** An order as its buyer gets it. */
export function shownOrder({ state, created, paid, ...order }: Order) {
  const isParcel = order.items.some(({ dispatch_type }) => dispatch_type === 'express')
  const { status, text, desc, btns } = { ...states[state], ...(!isParcel && withoutParcel[state]) }
  const refund_fee = state === 'refund_agree' ? order.pay_fee : 0
  const paysLater = paid?.payment === 'offline'
  return {
    ...order,
    me: undefined,
    status: paysLater && status === 'paid' ? 'pending' : status,
    status_code: state,
    status_text: text,
    status_desc: desc,
    btns: [...btns, ...(order.groupon_id && state !== 'groupon_ing' ? ['groupon'] : []), ...(order.invoice ? ['invoice'] : [])],
    qrcode: order.type === 'set_meal' && status !== 'unpaid' && status !== 'closed' ? `MEAL-${order.order_sn}` : '',
    is_verification: Number(['nocomment', 'completed'].includes(state)),
    activity_type: order.groupon_id ? 'groupon' : null,
    goods_amount: yuan(order.goods_amount),
    dispatch_amount: yuan(order.dispatch_amount ?? 0),
    total_discount_fee: yuan(order.total_discount_fee ?? 0),
    pay_fee: yuan(order.pay_fee),
    score_amount: order.score_amount ?? 0,
    create_time: time(created),
    paid_time: paid && !paysLater ? time(paid.at) : '',
    pay_mode: paysLater ? 'offline' : 'online',
    pay_types_text: paid ? [payments[paid.payment] ?? paid.payment] : [],
    ext: { expired_time: state === 'unpaid' ? Math.floor((created + PATIENCE) / 1000) : 0, offline_status: 'enable', groupon_id: order.groupon_id },
    items: order.items.map((line, at) => ({
      ...line,
      aftersale: undefined,
      id: order.id * 10 + at,
      order_id: order.id,
      dispatch_status: Number(['noget', 'nocomment', 'completed'].includes(state)),
      status_text: '',
      refund_fee: yuan(at ? 0 : refund_fee),
      btns: (itemButtons[state] ?? []).map(button => (button === 'aftersale' ? claimButton(line) : button)),
      ext: { aftersale_id: line.aftersale?.id },
    })),
  }
}
