import dayjs from 'dayjs'
import { picture } from '../pictures.ts'
import { seeded } from '../people.ts'
import { listed, ok, refused, time, type Answers, type Shop } from './kit.ts'
import { perMember, type Member } from './members.ts'
import { shownOrder, type Order, type OrderLine } from './orderBook.ts'

const HOUR = 3_600_000

interface Case {
  id: number
  line: OrderLine
  /** 0 applied, 1 under way, 2 done, -2 cancelled. */
  status: number
  type: string
  reason: string
  content: string
  created: number
  logs: { log_type_text: string; content: string; images: string[]; create_time: string }[]
}

const types: Record<string, string> = { refund: '仅退款', return: '退/换货', other: '其他' }
const states: Record<string, [text: string, desc: string, tab: string]> = {
  '0': ['申请中', '等待商家处理', 'nooper'],
  '1': ['处理中', '商家正在处理', 'ing'],
  '2': ['已完成', '售后已完成', 'completed'],
  '-2': ['已取消', '您取消了申请', 'refuse'],
}

/** What follows an order: parcels, delivered words, after-sale cases and invoices. */
export function service({ name, members, orders }: Shop): Answers {
  const cases = perMember((): Case[] => [])
  const find = (me: Member, id?: string) => {
    const order = orders.find(id)
    return order?.me === me ? order : undefined
  }

  function claim(me: Member, line: OrderLine, said: Pick<Case, 'type' | 'reason' | 'content'> & { images: string[] }, at = Date.now()) {
    const added: Case = {
      id: cases(me).length + 1,
      line,
      status: 0,
      ...said,
      created: at,
      logs: [{ log_type_text: '买家申请售后', content: `${said.reason}<br>${said.content}`, images: said.images, create_time: time(at) }],
    }
    cases(me).unshift(added)
    line.aftersale = added
    return added
  }

  // The first order of the first person came damaged, and was put right.
  const buyer = members.withAccount(seeded[0]!.mobile)!
  const first = orders.of(buyer).at(-1)!
  const settled = claim(
    buyer,
    first.items[0]!,
    { type: 'refund', reason: '质量问题', content: '外盒压坏了，送不了人。', images: [picture('外盒', 'scene'), picture('压痕', 'scene')] },
    Date.now() - 20 * HOUR,
  )
  settled.status = 2
  settled.logs.unshift({ log_type_text: '退款完成', content: '已退回 20 元到您的余额，抱歉给您添麻烦了。', images: [], create_time: time(Date.now() - 16 * HOUR) })

  const shown = ({ id, line, status, type, reason, content, created, logs }: Case) => {
    const [text, desc] = states[status]!
    return {
      id,
      aftersale_sn: `A${dayjs(created).format('YYYYMMDDHHmm')}${id}`,
      aftersale_status: status,
      aftersale_status_text: text,
      aftersale_status_desc: desc,
      type_text: types[type],
      reason,
      content,
      refund_fee: status === 2 ? '20.00' : '0.00',
      goods_title: line.goods_title,
      goods_image: line.goods_image,
      goods_price: line.goods_price,
      goods_sku_text: line.goods_sku_text,
      goods_num: line.goods_num,
      create_time: time(created),
      update_time: logs[0]!.create_time,
      btns: status === 0 ? ['cancel'] : status === -2 ? ['delete'] : [],
      logs,
    }
  }
  const caseOf = (me: Member, id?: string) => cases(me).find(one => one.id === Number(id))

  function parcel({ id, state, items, paid, created }: Order) {
    const sent = (paid?.at ?? created) + 5 * HOUR
    const events: [string, string, string][] = [
      ['collect', '已揽收', '【杭州市】快件已由顺和速运揽收'],
      ['transport', '运输中', '【杭州市】快件离开杭州转运中心，发往下一站'],
      ['transport', '运输中', '【杭州市】快件到达西湖营业点'],
      ['delivery', '派送中', '【杭州市】快递员正在派送，请保持电话畅通'],
      ['signfor', '已签收', '【杭州市】快件已签收，感谢使用顺和速运'],
    ]
    const logs = events
      .slice(0, state === 'noget' ? 4 : 5)
      .map(([status, status_text, content], at) => ({ status, status_text, content, change_date: time(sent + at * 4 * HOUR) }))
      .reverse()
    return {
      id: id * 10,
      status_text: logs[0]!.status_text,
      express_name: '顺和速运',
      express_no: `SH${String(id).padStart(4, '0')}20268831`,
      logs,
      items: items.map((line, at) => ({ ...line, id: id * 10 + at, aftersale: undefined })),
    }
  }

  return {
    /** All parcels of an order, or one of them where the order is named beside it. */
    'order.express': ({ me, data }) => {
      const order = find(me, data.order_id || data.id)
      if (!order?.paid || order.state === 'nosend') return refused('包裹还没有发出')
      return ok(data.order_id ? parcel(order) : [parcel(order)])
    },
    'order.itemDetail': ({ me, data }) => {
      const order = find(me, data.id)
      const item = order && shownOrder(order).items.find(({ id }) => id === Number(data.item_id))
      if (!item) return refused('订单不存在')
      const dispatch_content = [
        { title: '券码', content: `8263 5512 ${String(item.id).padStart(4, '0')}` },
        { title: '有效期', content: '购买后90天内' },
      ]
      return ok({ ...item, ext: { dispatch_content_type: 'params', dispatch_content } })
    },

    'order.aftersale.apply': ({ me, data }) => {
      const { type = '', reason = '', mobile, content = '', order_id, order_item_id } = data
      const order = find(me, String(order_id))
      const line = order?.items[Number(order_item_id) - order.id * 10]
      if (!line) return refused('订单不存在')
      if (!types[type]) return refused('请选择售后类型')
      if (!reason) return refused('请选择申请原因')
      if (!mobile) return refused('请输入联系方式')
      claim(me, line, { type, reason, content, images: data.images as unknown as string[] })
      return ok(null, '申请成功')
    },
    'order.aftersale.list': ({ me, data }) =>
      listed(cases(me).filter(({ status }) => data.type === 'all' || states[status]![2] === data.type).map(shown), data),
    'order.aftersale.detail': ({ me, data }) => {
      const one = caseOf(me, data.id)
      return one ? ok(shown(one)) : refused('售后单不存在')
    },
    'order.aftersale.cancel': ({ me, data }) => {
      const one = caseOf(me, data.id)
      if (one?.status !== 0) return refused('申请已在处理，不能取消')
      one.status = -2
      one.logs.unshift({ log_type_text: '买家取消申请', content: '', images: [], create_time: time(Date.now()) })
      return ok(null, '已取消')
    },
    'order.aftersale.delete': ({ me, data }) => {
      const one = caseOf(me, data.id)
      if (!one) return refused('售后单不存在')
      cases(me).splice(cases(me).indexOf(one), 1)
      return ok(null, '删除成功')
    },

    'order.invoice': ({ me, data }) => {
      const order = find(me, data.id)
      if (!order?.invoice) return refused('发票不存在')
      const { status, status_text, order_sn, create_time, items, pay_fee } = shownOrder(order)
      const state = status === 'unpaid' ? 'unpaid' : order.state === 'completed' ? 'finish' : 'waiting'
      const { type, name: title, tax_no } = order.invoice.title
      return ok({
        status: state,
        status_text: { unpaid: '待付款', waiting: '等待开票', finish: '已开票' }[state],
        amount: pay_fee,
        invoice_amount: pay_fee,
        type,
        type_text: type === 'company' ? '企/事业单位' : '个人',
        name: title,
        tax_no,
        create_time,
        finish_time: time(order.created + 30 * HOUR),
        download_urls: [picture('电子发票', name === 'takeaway' ? 'food' : 'shop', '750x500')],
        order_items: items,
        order: { status_text, order_sn, create_time },
      })
    },
  }
}

export interface InvoiceTitle {
  id: number
  type: string
  name: string
  mobile: string
  tax_no: string
}

/** Whom each member has invoices made out to. */
export const createTitles = () =>
  perMember((member): InvoiceTitle[] =>
    seeded.some(({ mobile }) => mobile === member.mobile)
      ? [
          { id: 1, type: 'person', name: member.nickname, mobile: member.mobile, tax_no: '' },
          { id: 2, type: 'company', name: '杭州小满文化传媒有限公司', mobile: member.mobile, tax_no: '91330106MA2KXYZ12B' },
        ]
      : [],
  )

export function titles({ titles: books }: Shop): Answers {
  const find = (me: Member, id?: string) => books(me).find(title => title.id === Number(id))
  return {
    'user.invoice.list': ({ me }) => ok(books(me)),
    'user.invoice.detail': ({ me, data }) => {
      const title = find(me, data.id)
      return title ? ok(title) : refused('发票抬头不存在')
    },
    'user.invoice.create': ({ me, data }) => {
      const title = { ...data, id: Math.max(0, ...books(me).map(({ id }) => id)) + 1 } as unknown as InvoiceTitle
      books(me).push(title)
      return ok(title, '保存成功')
    },
    'user.invoice.update': ({ me, data }) => {
      const title = find(me, data.id)
      return title ? ok(Object.assign(title, data, { id: title.id }), '保存成功') : refused('发票抬头不存在')
    },
    'user.invoice.delete': ({ me, data }) => {
      const title = find(me, data.id)
      if (!title) return refused('发票抬头不存在')
      books(me).splice(books(me).indexOf(title), 1)
      return ok(null, '删除成功')
    },
  }
}
