/*
 * Takes a tip in two calls: wxpay creates the order and its payment page, and orderSet, once that
 * is paid, credits the video and its author.
 */
import { done, refused } from '../../kit.ts'
import { enter } from '../../world/ledger.ts'
import { paymentPageOf, type PayOrder } from '../../world/payments.ts'
import type { StoredVideo } from './videoSeeds.ts'
import type { World } from '../../world/world.ts'

/** Red packets for the authors of videos. */
export function tips({ answer, people, payments }: World, videos: StoredVideo[]) {
  const tips = new Map<string, PayOrder>()
  const recorded = new Set<PayOrder>()
  answer('/cloud', {
    'POST wxpay': ({ me, data, context }) => {
      const fee = Number(data.totalFee)
      // Negated so that a fee that is no number is refused too.
      if (!(fee >= 0.01)) return refused('支付金额不能小于0.01元')
      const order = payments.add(me, fee, () => {})
      tips.set(order.number, order)
      return done({ outTradeNo: order.number, payment: paymentPageOf(context, { order_no: order.number }) })
    },
    'POST orderSet': ({ me, data: { outTradeNo = '', vdoc, dstitle = '' } }) => {
      const order = tips.get(outTradeNo)
      const video = videos.find(({ _id }) => _id === vdoc)
      if (order?.me !== me || order.state !== 'paid' || !video) return done({ code: 0, msg: '还没有收到付款' })
      // An order counts once; repeating the call still answers with success but credits nothing
      // more.
      if (!recorded.has(order)) {
        // One praise per hundredth of a yuan: 2.5 yuan add 250. Rounding removes the fractions
        // that the multiplication can leave.
        video.praise += Math.round(order.fee * 100)
        const author = people.withId(video.userInfo.Uid)
        if (author) enter(author, 'community', 'tip', order.fee, dstitle, { from: me })
      }
      recorded.add(order)
      return done({ code: 1, msg: '打赏成功' })
    },
  })
}
