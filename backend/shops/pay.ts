import type { Context, Hono } from 'hono'
import { paymentPage } from '../paymentPage.ts'
import { ok, refused, type Answers, type Shop } from './kit.ts'

/** Where an order is paid outside the shop; a caller adds `redirect_url`, the address to return to. */
export const paymentAddress = ({ req }: Context, shop: string, query: { order_sn: string; payment: string }) =>
  new URL(`/shop-backend/${shop}/pay?${new URLSearchParams(query)}`, req.url).href

/** What the shop needs to have an order paid in one of its ways. */
export const pay = ({ name, orders }: Shop): Answers => ({
  'pay.prepay': ({ me, data, context }) => {
    const { order_sn = '', payment = '' } = data
    const order = orders.find(order_sn)
    if (order?.me !== me) return refused('订单不存在')
    if (payment === 'money' || payment === 'offline') {
      const failure = orders.pay(order, payment)
      return failure ? refused(failure) : ok({ pay_data: null })
    }
    const address = paymentAddress(context, name, { order_sn, payment })
    return ok({ pay_data: payment === 'wechat' ? { h5_url: address } : `${address}&redirect_url=` })
  },
})

/** Stands in for the payment pages of WeChat, Alipay and others. */
export const payOutside = (app: Hono, { name, orders }: Shop) =>
  paymentPage(app, `/shop-backend/${name}/pay`, ({ order_sn, payment = '' }) => {
    const order = orders.find(order_sn)
    return order && { fee: order.pay_fee, pay: () => orders.pay(order, payment) }
  })
