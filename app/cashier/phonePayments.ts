import type { PayMethod } from './PayMethods.vue'

interface PhonePayment extends PayMethod {
  /** What the main back end calls it. */
  value: number
  /** What the outside page calls it that takes several kinds of payment. */
  useType: string
}

/** What the phone itself can pay with. */
export const phonePayments: PhonePayment[] = [
  { value: 20, useType: 'wx_lot', title: '微信支付', icon: 'wechat-pay', colour: '#07c160' },
  { value: 30, useType: 'alipay_lite', title: '支付宝支付', icon: 'alipay', colour: '#1677ff' },
]
