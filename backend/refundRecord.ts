import dayjs from 'dayjs'
import { yuan } from './kit.ts'
import { courierName, shownLine, type MallOrder, type OrderLine } from './orderBook.ts'

/** 10 goods come back for money, 20 for other goods, 30 only money goes back. */
export type RefundType = 10 | 20 | 30

interface Parcel {
  express_id: number
  express_no: string
}

interface ReturnAddress {
  address_id: number
  name: string
  phone: string
  detail: string
}

/** An after-sale case over one line of an order. */
export interface Refund {
  order_refund_id: number
  order: MallOrder
  line: OrderLine
  type: RefundType
  apply_desc: string
  image: { file_path: string }[]
  created: number
  /** How the shop answered. */
  verdict?: 'agreed' | 'refused'
  refuse_desc: string
  /** Where the goods go back to. */
  address?: ReturnAddress
  /** The goods on their way back, and what the shop sent for them. */
  returned?: Parcel
  replacement?: Parcel
  /** In yuan, once paid back. */
  refunded?: number
  /** The platform looks at it. */
  isDisputed: boolean
}

const typeTexts = { 10: '退货退款', 20: '换货', 30: '仅退款' }
const codes = { agreed: 10, refused: 20 }

function stateText({ verdict, type, returned, replacement, refunded, isDisputed }: Refund) {
  if (refunded !== undefined) return '已退款'
  if (isDisputed) return '平台介入处理中'
  if (!verdict) return '等待商家审核'
  if (verdict === 'refused') return '商家已拒绝'
  if (replacement) return '换货商品已寄出'
  return returned ? '已寄回，等待商家收货' : `同意${typeTexts[type]}，请寄回商品`
}

export const isOver = ({ refunded, replacement, verdict, isDisputed }: Refund) =>
  refunded !== undefined || !!replacement || (verdict === 'refused' && !isDisputed)

const coded = (value: number, text = '') => ({ value, text })
const courier = (parcel?: Parcel) => (parcel ? { express_name: courierName(parcel.express_id) } : null)

/** The record as both sides get it. */
export function shownRefund(refund: Refund) {
  const { line, type, verdict, returned, replacement, refunded } = refund
  const status = refunded !== undefined ? 20 : verdict === 'refused' ? 10 : 0
  return {
    order_refund_id: refund.order_refund_id,
    shop_supplier_id: refund.order.shop.shop_supplier_id,
    create_time: dayjs(refund.created).format('YYYY-MM-DD HH:mm:ss'),
    state_text: stateText(refund),
    type: coded(type, typeTexts[type]),
    status: coded(status),
    is_agree: coded(verdict ? codes[verdict] : 0),
    plate_status: coded(refund.isDisputed ? 10 : 0),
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
    express: courier(returned),
    send_express_no: replacement?.express_no ?? '',
    sendexpress: courier(replacement),
    orderproduct: { ...shownLine(line), total_pay_price: yuan(line.price * line.total_num), is_agent: 0 },
  }
}

export type { ReturnAddress }
