import type { Context, Hono } from 'hono'
import { paymentPage } from '../outside/paymentPage.ts'
import { ok, refused, type Answers, type Shop } from './kit.ts'

/** Where an order is paid outside the shop; a caller adds `redirect_url`, the address to return to. */
export const paymentAddress = ({ req }: Context, shop: string, query: { order_sn: string; payment: string }) =>
  new URL(`/shop-backend/${shop}/pay?${new URLSearchParams(query)}`, req.url).href

/** Whether it buys goods or tops a balance up. */
const find = ({ orders, recharges }: Shop, wanted?: string) =>
  [...orders.all, ...recharges.all].find(({ order_sn }) => order_sn === wanted)

/** What the shop needs to have an order paid in one of its ways. */
export const pay = (shop: Shop): Answers => ({
  'pay.prepay': ({ me, data, context }) => {
    const { name, orders } = shop
    const { order_sn = '', payment = '' } = data
    const order = find(shop, order_sn)
    if (order?.me !== me) return refused('订单不存在')
    if (payment === 'money' || payment === 'offline') {
      const failure = orders.pay(order, payment)
      return failure ? refused(failure) : ok({ pay_data: null })
    }
    const address = paymentAddress(context, name, { order_sn, payment })
    if (payment !== 'wechat') return ok({ pay_data: `${address}&redirect_url=` })
    // WeChat's browser takes the payment itself, for the order that the package names.
    const isInWeChat = /micromessenger/i.test(context.req.header('user-agent') ?? '')
    const signed = { timeStamp: '0', nonceStr: '', package: `prepay_id=${address}`, signType: 'RSA', paySign: '' }
    return ok({ pay_data: isInWeChat ? signed : { h5_url: address } })
  },
})

/** Stands in for the payment pages of WeChat, Alipay and others. */
export const payOutside = (app: Hono, shop: Shop) =>
  paymentPage(app, `/shop-backend/${shop.name}/pay`, ({ order_sn, payment = '' }) => {
    const order = find(shop, order_sn)
    return order && { fee: order.pay_fee, pay: () => shop.orders.pay(order, payment) }
  })
