import type { PayableOrder } from '../order/order'

/** A way that money takes. */
export interface PayWay {
  value: string
  title: string
  /** A name of Vant's icon font, or a picture's address. */
  icon: string
  colour?: string
  disabled?: boolean
}

/** A row of the cashier. */
export interface PayMethod extends PayWay {
  /** It is paid on this page of somebody else's. */
  address?: string
}

const methods: PayMethod[] = [
  { value: 'wechat', title: '微信支付', icon: 'wechat-pay', colour: '#07c160' },
  { value: 'alipay', title: '支付宝支付', icon: 'alipay', colour: '#1677ff' },
  { value: 'money', title: '余额支付', icon: 'balance-pay', colour: '#ff9500' },
  { value: 'apple', title: 'Apple Pay', icon: 'paid', colour: '#222222' },
  { value: 'offline', title: '货到付款', icon: 'cash-on-deliver', colour: '#ff6633' },
]

/** How an order can be paid, of the ways that the shop allows. Some goods rule paying on delivery out. */
export const payMethods = (allowed: string[] = [], { ext }: PayableOrder) =>
  methods
    .filter(({ value }) => allowed.includes(value) && !(value === 'offline' && ext?.offline_status === 'none'))
    .map(method => ({ ...method, disabled: method.value === 'offline' && ext?.offline_status === 'disabled' }))

/** What the buyer is asked before the back end takes the payment at once. */
export const questions: Record<string, string | undefined> = {
  money: '确定要支付吗?',
  offline: '确定要下单吗?',
}
