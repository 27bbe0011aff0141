import type { Hono } from 'hono'
import { answer, done } from './kit.ts'
import type { People } from './people.ts'
import { picture } from './pictures.ts'
import { paymentAddress } from './shops/pay.ts'

/** What the pay service lists orders of the takeaway shop under. */
const TAKEAWAY = '7'

/** Tells how an order can be paid. */
export const payService = (app: Hono, people: People) =>
  answer(app, '/api', people, {
    'GET pay/index': ({ data: { type, order_no = '' }, context }) => {
      if (type !== TAKEAWAY) return done([])
      const url = paymentAddress(context, 'takeaway', { order_sn: order_no, payment: 'alipay' })
      return done([
        { title: '余额支付', image: picture('余', 'food', '80x80'), url: 'ye' },
        { title: '支付宝支付', image: picture('支', 'shop', '80x80'), url },
      ])
    },
  })
