/** What the phone itself can pay with, by the codes of the main back end. */
export const phonePayments = [
  { value: 20, title: '微信支付', icon: 'wechat-pay', colour: '#07c160' },
  { value: 30, title: '支付宝支付', icon: 'alipay', colour: '#1677ff' },
]
