import { done, refused, type Call } from '../../kit.ts'
import { paymentPage } from '../../outside/paymentPage.ts'
import { PAYMENT_PAGE, paymentPageOf } from '../../world/payments.ts'
import { picture } from '../../outside/pictures.ts'
import { paymentAddress } from '../../shops/pay.ts'
import type { World } from '../../world/world.ts'

/** What the takeaway shop lists its orders under, and a top-up, which no balance pays. */
const TAKEAWAY = '7'
const TOP_UP = '14'

const icon = (name: string) => picture(name, 'icon', '80x80').slice(1)
const ALIPAY = 4
const outside = [
  { pay_id: 3, title: '微信支付', image: icon('微信') },
  { pay_id: ALIPAY, title: '支付宝支付', image: icon('支付宝') },
]

/** Tells how an order can be paid, and takes payments from the balance. */
export function payService({ answer, app, payments }: World) {
  for (const page of [PAYMENT_PAGE, '/api/pay/aggregate'])
    paymentPage(app, page, ({ order_no, out_trade_no = order_no, use_balance, pay_type, useType }) => {
      const orders = payments.find(out_trade_no)
      if (!orders) return
      const { fee, deduction } = payments.sumOf(orders)
      const fromBalance = use_balance === '1' ? deduction : 0
      const outside = pay_type === '30' || useType === 'alipay_lite' ? '支付宝' : '微信'
      return { fee: fee - fromBalance, pay: () => payments.settle(orders, fromBalance, outside) }
    })

  const payFromBalance = ({ me, data }: Call) => {
    const number = data.order_id || data.order_no || data.out_trade_no
    const orders = payments.find(number)
    if (orders?.[0]!.me !== me) return refused('订单不存在')
    const fault = payments.payFromBalance(orders, data.pay_password)
    return fault ? refused(fault) : done({ order_id: number }, '支付成功')
  }
  const sellers = ['order.order', 'tcoin.gcoin', 'supplier.Apply', 'supplier.leader', 'user.vip', 'plus.chatgpt.Chatgpt', 'yrApi']

  answer('/api', {
    'GET pay/index': ({ data: { type, order_no = '', price }, context }) => {
      // A link may name any sum beside an order.
      const orders = payments.find(order_no)
      if (orders && payments.sumOf(orders).fee !== Number(price)) return done([])
      if (type !== TAKEAWAY) return done([...(type === TOP_UP ? [] : [{ title: '余额', image: icon('余额') }]), ...outside])
      const addressFor = (payment: string) => paymentAddress(context, 'takeaway', { order_sn: order_no, payment })
      return done([
        { title: '余额支付', image: `/${icon('余额')}`, url: 'ye' },
        { title: '微信支付', image: `/${icon('微信')}`, url: addressFor('wechat') },
        { title: '支付宝支付', image: `/${icon('支付宝')}`, url: addressFor('alipay') },
      ])
    },
    'GET pay/payLink': ({ data: { order_no = '', pay_id }, context }) =>
      done(paymentPageOf(context, { order_no, pay_type: Number(pay_id) === ALIPAY ? '30' : '20' })),
    ...Object.fromEntries(sellers.map(seller => [`POST ${seller}/balancePay`, payFromBalance])),
  })
}
