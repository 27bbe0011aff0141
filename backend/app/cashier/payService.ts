/*
 * Offers the ways to pay an order and settles it by one of them. pay/index lists the ways,
 * pay/payLink leads to the outside payment page, and that page or a balancePay call settles the
 * order through the shared payments store, where orders are found by number.
 */
import { asked, done, need, refused, type Call } from '../../kit.ts'
import { paymentPage } from '../../outside/paymentPage.ts'
import { outsidePayments, PAYMENT_PAGE, paymentPageOf } from '../../world/payments.ts'
import { picture } from '../../outside/pictures.ts'
import { paymentAddress } from '../../shops/pay.ts'
import type { World } from '../../world/world.ts'

/** What the takeaway shop lists its orders under, and a top-up, which no balance pays. */
const TAKEAWAY = '7'
const TOP_UP = '14'

/**
 * Drops the first character of the picture's path; the takeaway list below puts a slash in front
 * again.
 */
const icon = (name: string) => picture(name, 'icon', '80x80').slice(1)
const outside = outsidePayments.map(({ name, pay_id }) => ({ pay_id, title: `${name}支付`, image: icon(name) }))

/** Tells how an order can be paid, and takes payments from the balance. */
export function payService({ answer, app, payments }: World) {
  for (const page of [PAYMENT_PAGE, '/api/pay/aggregate'])
    paymentPage(app, page, ({ order_no, out_trade_no = order_no, use_balance, pay_type, useType }) => {
      const orders = payments.find(out_trade_no)
      if (!orders) return
      const { fee, deduction } = payments.sumOf(orders)
      // With a fee of 100 and a deduction of 30, asking for the balance leaves 70 to pay on the
      // page and settles 30 from the balance.
      const fromBalance = use_balance === '1' ? deduction : 0
      const way = outsidePayments.find(known => known.pay_type === pay_type || known.useType === useType)
      return { fee: fee - fromBalance, pay: () => payments.settle(orders, fromBalance, way?.name) }
    })

  const payFromBalance = ({ me, data }: Call) => {
    const number = data.order_id || data.order_no || data.out_trade_no
    const orders = payments.find(number)
    // An unknown number and somebody else's order get the same refusal.
    if (orders?.[0]!.me !== me) return refused('订单不存在')
    const fault = payments.payFromBalance(orders, data.pay_password)
    return fault ? refused(fault) : done({ order_id: number }, '支付成功')
  }
  // Their balancePay routes share one handler, so an order is paid alike wherever it came from.
  const sellers = ['order.order', 'tcoin.gcoin', 'supplier.Apply', 'supplier.leader', 'user.vip', 'plus.chatgpt.Chatgpt', 'yrApi']

  answer('/api', {
    'GET pay/index': ({ data: { type, order_no = '', price }, context }) => {
      // A link may name any sum beside an order.
      const orders = payments.find(order_no)
      // A price that differs from the order's fee gets no ways to pay. Without a known order the
      // price is not compared.
      if (orders && payments.sumOf(orders).fee !== Number(price)) return done([])
      if (type !== TAKEAWAY) return done([...(type === TOP_UP ? [] : [{ title: '余额', image: icon('余额') }]), ...outside])
      const addressFor = (payment: string) => paymentAddress(context, 'takeaway', { order_sn: order_no, payment })
      return done([
        { title: '余额支付', image: `/${icon('余额')}`, url: 'ye' },
        { title: '微信支付', image: `/${icon('微信')}`, url: addressFor('wechat') },
        { title: '支付宝支付', image: `/${icon('支付宝')}`, url: addressFor('alipay') },
      ])
    },
    'GET pay/payLink': ({ data, context }) => {
      const { pay_type } = need(asked(outsidePayments, 'pay_id', data), '支付方式不存在')
      return done(paymentPageOf(context, { order_no: data.order_no ?? '', pay_type }))
    },
    ...Object.fromEntries(sellers.map(seller => [`POST ${seller}/balancePay`, payFromBalance])),
  })
}
