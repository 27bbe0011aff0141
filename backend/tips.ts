/*
 * Takes a tip for a video in two steps: wxpay opens a payment, and orderSet credits the author
 * once that payment is paid. The order number links the two, and a set of recorded numbers makes
 * repeated calls harmless.
 */
import type { Hono } from 'hono'
import type { CommunityMoney } from './communityMoney.ts'
import { answer, done, refused } from './kit.ts'
import { paymentPageOf, type Payments } from './payments.ts'
import type { People } from './people.ts'
import type { StoredVideo } from './videos.ts'

/** Red packets for the authors of videos. */
export function tips(app: Hono, people: People, payments: Payments, videos: StoredVideo[], money: CommunityMoney) {
  const recorded = new Set<string>()
  answer(app, '/cloud', people, {
    'POST wxpay': ({ me, data, context }) => {
      const fee = Number(data.totalFee)
      if (!(fee >= 0.01)) return refused('支付金额不能小于0.01元')
      // The callback is empty because crediting waits for orderSet, which knows the video.
      const { number } = payments.add(me, fee, () => {})
      return done({ outTradeNo: number, prepared: paymentPageOf(context, { order_no: number }) })
    },
    'POST orderSet': ({ data: { outTradeNo = '', vdoc } }) => {
      const [order] = payments.find(outTradeNo) ?? []
      const video = videos.find(({ _id }) => _id === vdoc)
      if (order?.state !== 'paid' || !video) return done({ code: 0, msg: '还没有收到付款' })
      // A repeated call still reports success but adds nothing.
      if (!recorded.has(outTradeNo)) {
        // Rounding is needed: 0.29 * 100 gives 28.999999999999996, which has to become 29 fen.
        const fen = Math.round(order.fee * 100)
        video.praise += fen
        money.tip(order.me, video.userInfo.Uid, video.vdInfo.vdtitle, fen)
      }
      recorded.add(outTradeNo)
      return done({ code: 1, msg: '打赏成功' })
    },
  })
}
