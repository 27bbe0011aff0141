/*
 * Answers what members ask about an order once it exists: where its parcel is, what a ticket says,
 * how a claim stands and what the invoice shows. A claim is one `Case` object, reachable both from
 * the member's list and from the order line, so a change of its status shows in both places.
 * Applying for one also schedules `answer`, which settles it later unless it was cancelled
 * meanwhile. Parcels keep no state: their progress is worked out from the clock at each request.
 */
import { need, stampOf, yuan } from '../kit.ts'
import { picture } from '../outside/pictures.ts'
import { escape } from '../outside/posters.ts'
import { after, delays, now } from '../world/clock.ts'
import { listed, needId, ok, refused, time, withId, type Answers, type Shop } from './kit.ts'
import { perPerson } from '../world/people.ts'
import { costOf, refundFor, refundPlace, shownOrder, type Order, type OrderLine } from './orderBook.ts'

interface Case {
  id: number
  order: Order
  /**
   * The order's own line, not a copy: the refund that `answer` has booked is read back from it.
   */
  line: OrderLine
  /** 0 applied, 2 done, -2 cancelled. */
  status: number
  type: string
  reason: string
  content: string
  created: number
  logs: { log_type_text: string; content: string; images: string[]; create_time: string }[]
}

const types: Record<string, string> = { refund: '仅退款', return: '退/换货', other: '其他' }
/**
 * By status as text. The third entry is the tab that `order.aftersale.list` filters by.
 */
const states: Record<string, [text: string, desc: string, tab: string]> = {
  '0': ['申请中', '等待商家处理', 'nooper'],
  '2': ['已完成', '售后已完成', 'completed'],
  '-2': ['已取消', '您取消了申请', 'refuse'],
}

/** The way of a parcel, a station after the other. */
const stations = [
  ['collect', '已揽收', '【杭州市】快件已由顺和速运揽收'],
  ['transport', '运输中', '【杭州市】快件离开杭州转运中心，发往下一站'],
  ['transport', '运输中', '【杭州市】快件到达西湖营业点'],
  ['delivery', '派送中', '【杭州市】快递员正在派送，请保持电话畅通'],
  ['signfor', '已签收', '【杭州市】快件已签收，感谢使用顺和速运'],
]

/** What follows an order: parcels, delivered words, after-sale cases and invoices. */
export function service({ name, orders }: Shop): Answers {
  /** The newest first. */
  const cases = perPerson((): Case[] => [])
  // Counts for all members together and never goes down, so a deleted case doesn't free its id for
  // another.
  let claims = 0

  // Entries go in at the front, and `shown` relies on that: it takes the time of the first as the
  // last update. A case therefore needs one entry before it is shown.
  const write = (one: Case, log_type_text: string, content = '', images: string[] = []) =>
    one.logs.unshift({ log_type_text, content, images, create_time: time(now()) })

  /** The shop gives way, unless the buyer has. */
  function answer(one: Case) {
    const { order, line, status, type } = one
    // The scheduled call comes even after a cancellation, so the status has to be looked at now
    // and not when the case was opened.
    if (status) return
    one.status = 2
    if (type === 'other') return write(one, '商家已处理', '问题已为您处理，抱歉给您添麻烦了。')
    // Has to come before the text below is put together, which reads `line.refund`.
    orders.refundLine(order, line)
    const money = line.refund ? `${yuan(line.refund)} 元到您的${refundPlace(order)}` : ''
    const points = order.score_amount ? `${order.score_amount} 积分` : ''
    write(one, '退款完成', `已退回 ${[money, points].filter(Boolean).join('和 ') || '0 元'}，抱歉给您添麻烦了。`)
  }

  const shown = ({ id, order, line, status, type, reason, content, created, logs }: Case) => {
    const [text, desc] = states[status]!
    // Cancelled cases and those of type `other` show a refund of 0. The rest show the refund
    // booked on the line, or what `refundFor` expects as long as there is none.
    const goesBack = status >= 0 && type !== 'other'
    // The line's fields come first so that the case's own `id` replaces the line's. `aftersale` is
    // blanked because it points back to this case, and such a circle can't be written as JSON.
    return {
      ...{ ...line, aftersale: undefined, refund: undefined },
      id,
      aftersale_sn: `A${stampOf(created)}${id}`,
      aftersale_status: status,
      aftersale_status_text: text,
      aftersale_status_desc: desc,
      type_text: types[type],
      reason,
      content,
      refund_fee: yuan(goesBack ? (line.refund ?? refundFor(order, line)) : 0),
      refund_score: goesBack ? order.score_amount : 0,
      score_amount: order.score_amount,
      create_time: time(created),
      update_time: logs[0]!.create_time,
      btns: status === 0 ? ['cancel'] : status === -2 ? ['delete'] : [],
      logs,
    }
  }

  function parcel(order: Order, sent: number) {
    // Station `at` is reached `at` handling delays after dispatch. With two and a half delays
    // gone, the first three stations are listed, the latest on top.
    const logs = stations
      .map(([status, status_text, content], at) => ({ status, status_text, content, at: sent + at * delays.handling }))
      .filter(({ at }) => at <= now())
      .map(({ at, ...log }) => ({ ...log, change_date: time(at) }))
      .reverse()
    // `logs[0]` exists as long as `sent` isn't in the future, since the first station is reached
    // at that very moment.
    return {
      id: order.id * 10,
      status_text: logs[0]!.status_text,
      express_name: '顺和速运',
      express_no: `SH8831${String(order.id).padStart(8, '0')}`,
      logs,
      items: shownOrder(order).items,
    }
  }

  return {
    /** All parcels of an order, or one of them where the order is named beside it. */
    'order.express': ({ me, data }) => {
      const order = orders.find(me, data.order_id || data.id)
      // Covers an unknown order too. The time in `since.noget` is where the parcel's way starts.
      if (!order?.since.noget) return refused('包裹还没有发出')
      const only = parcel(order, order.since.noget)
      return ok(data.order_id ? only : [only])
    },
    'order.itemDetail': ({ me, data }) => {
      const order = orders.find(me, data.id)
      const item = order && withId(shownOrder(order).items, data.item_id)
      if (!item?.dispatch_status) return refused('商品还没有发货')
      const dispatch_content = [
        { title: '券码', content: `8263 5512 ${String(item.id).padStart(4, '0')}` },
        { title: '有效期', content: '购买后90天内' },
      ]
      return ok({ ...item, ext: { dispatch_content_type: 'params', dispatch_content } })
    },

    'order.aftersale.apply': ({ me, data }) => {
      const { type = '', reason = '', mobile, content = '', order_id, order_item_id } = data
      const order = need(orders.find(me, order_id), '订单不存在')
      // The place among the shown items is used as an index into `order.items`, so both lists have
      // to keep the same order. An id that isn't found gives -1, hence no line, and `need`
      // refuses.
      const at = shownOrder(order).items.findIndex(({ id }) => id === Number(order_item_id))
      const line = need(order.items[at], '订单不存在')
      // Whether a claim is possible is decided by the buttons of the shown item, so this route and
      // the page follow one rule.
      if (!shownOrder(order).items[at]!.btns.some(button => button.endsWith('aftersale'))) return refused('该商品已申请售后')
      if (!types[type]) return refused('请选择售后类型')
      if (!reason) return refused('请选择申请原因')
      if (!mobile) return refused('请输入联系方式')
      const one: Case = { id: ++claims, order, line, status: 0, type, reason, content, created: now(), logs: [] }
      // The log entry is markup, joined by `<br>`, so both texts are escaped for it. The case
      // itself keeps them as typed.
      write(one, '买家申请售后', `${escape(reason)}<br>${escape(content)}`, data.images as unknown as string[])
      cases(me).unshift(one)
      // Ties the case to the order line, from where other code can tell that the line is claimed.
      line.aftersale = one
      after(delays.handling, () => answer(one))
      return ok(null, '申请成功')
    },
    'order.aftersale.list': ({ me, data }) => {
      const wanted = cases(me).filter(({ status }) => data.type === 'all' || states[status]![2] === data.type)
      return listed(wanted, data, shown)
    },
    'order.aftersale.detail': ({ me, data }) => ok(shown(needId(cases(me), data.id, '售后单不存在'))),
    'order.aftersale.cancel': ({ me, data }) => {
      const one = withId(cases(me), data.id)
      // An unknown case ends here as well, as its status is undefined and not 0.
      if (one?.status !== 0) return refused('申请已在处理，不能取消')
      // Any status but 0 makes the scheduled `answer` return without refunding.
      one.status = -2
      write(one, '买家取消申请')
      return ok(null, '已取消')
    },
    'order.aftersale.delete': ({ me, data }) => {
      const one = needId(cases(me), data.id, '售后单不存在')
      // Takes the case off the member's list only; the order line keeps its reference.
      cases(me).splice(cases(me).indexOf(one), 1)
      return ok(null, '删除成功')
    },

    'order.invoice': ({ me, data }) => {
      const found = need(orders.find(me, data.id), '发票不存在')
      const order = shownOrder(found)
      const { since, status, status_text, order_sn, create_time, items } = order
      const { type, name: title, tax_no } = need(order.invoice, '发票不存在').title
      // Being unpaid is looked at first; after that, only a completed order has its invoice
      // issued.
      const state = status === 'unpaid' ? 'unpaid' : since.completed ? 'finish' : 'waiting'
      const amount = yuan(costOf(found))
      return ok({
        status: state,
        status_text: { unpaid: '待付款', waiting: '等待开票', finish: '已开票' }[state],
        amount,
        invoice_amount: amount,
        type,
        type_text: type === 'company' ? '企/事业单位' : '个人',
        name: title,
        tax_no,
        create_time,
        finish_time: since.completed ? time(since.completed) : '',
        download_urls: [picture('电子发票', name === 'takeaway' ? 'food' : 'shop', '750x500')],
        order_items: items,
        order: { status_text, order_sn, create_time },
      })
    },
  }
}
