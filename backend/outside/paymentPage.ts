import type { Context, Hono } from 'hono'
import { yuan } from '../kit.ts'
import { outsidePage } from './outsidePage.ts'

interface Payable {
  fee: number
  /** Says why it can't be paid. */
  pay: () => string | undefined
}

/** Stands in for the payment pages of WeChat, Alipay and others, at a path whose query names the order. */
export function paymentPage(app: Hono, path: string, find: (query: Record<string, string>) => Payable | undefined) {
  /** The buyer goes back to a page of this server or stays. */
  function returnAddress({ req }: Context) {
    const address = req.query('redirect_url') ?? ''
    return address.startsWith(`${new URL(req.url).origin}/`) ? address : undefined
  }

  app.get(path, context => {
    const order = find(context.req.query())
    if (!order) return context.html(outsidePage('支付', '<p>订单不存在</p>'), 404)
    const back = returnAddress(context)
    const cancel = back ? `<a href="${back.replaceAll('"', '%22')}">取消支付</a>` : ''
    return context.html(
      outsidePage(
        '支付',
        `<p>开发环境收银台</p><strong>¥${yuan(order.fee)}</strong>
  <form method="post"><button>确认支付</button></form>${cancel}`,
      ),
    )
  })
  app.post(path, context => {
    const order = find(context.req.query())
    const failure = order ? order.pay() : '订单不存在'
    const back = returnAddress(context)
    return back
      ? context.redirect(back, 303)
      : context.html(outsidePage('支付', `<p>${failure || '支付成功，请返回 App 查看订单'}</p>`))
  })
}
