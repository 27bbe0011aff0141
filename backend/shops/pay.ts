import type { Context, Hono } from 'hono'
import { ok, refused, type Answers, type Shop } from './kit.ts'
import { yuan } from './skus.ts'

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

const page = (content: string) => `<!doctype html>
<html lang="zh-CN">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width" />
  <title>支付</title>
  <style>
    body { margin: 0; padding: 96px 24px; color: #222; font: 15px/1.5 sans-serif; text-align: center }
    strong { display: block; margin: 8px 0 48px; font-size: 36px }
    button, a { display: block; width: 100%; max-width: 320px; margin: 12px auto; border: 0; border-radius: 24px;
      font: inherit; line-height: 48px; text-decoration: none }
    button { background: #1677ff; color: #fff }
    a { color: #666 }
  </style>
  ${content}
</html>`

/** Stands in for the payment pages of WeChat, Alipay and others. */
export function paymentPage(app: Hono, { name, orders }: Shop) {
  const path = `/shop-backend/${name}/pay`

  /** The buyer goes back to a page of this server or stays. */
  function returnAddress({ req }: Context) {
    const address = req.query('redirect_url') ?? ''
    return address.startsWith(`${new URL(req.url).origin}/`) ? address : undefined
  }

  app.get(path, context => {
    const order = orders.find(context.req.query('order_sn'))
    if (!order) return context.html(page('<p>订单不存在</p>'), 404)
    const back = returnAddress(context)
    const cancel = back ? `<a href="${back.replaceAll('"', '%22')}">取消支付</a>` : ''
    return context.html(page(`<p>开发环境收银台</p><strong>¥${yuan(order.pay_fee)}</strong>
  <form method="post"><button>确认支付</button></form>${cancel}`))
  })
  app.post(path, context => {
    const order = orders.find(context.req.query('order_sn'))
    const failure = order ? orders.pay(order, context.req.query('payment') ?? '') : '订单不存在'
    const back = returnAddress(context)
    return back ? context.redirect(back, 303) : context.html(page(`<p>${failure || '支付成功，请返回 App 查看订单'}</p>`))
  })
}
