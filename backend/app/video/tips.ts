import { done, refused } from '../../kit.ts'
import { enter } from '../../world/ledger.ts'
import { paymentPageOf } from '../../world/payments.ts'
import type { StoredVideo } from './videoSeeds.ts'
import type { World } from '../../world/world.ts'

/** Red packets for the authors of videos. */
export function tips({ answer, people, payments }: World, videos: StoredVideo[]) {
  const recorded = new Set<string>()
  answer('/cloud', {
    'POST wxpay': ({ me, data, context }) => {
      const fee = Number(data.totalFee)
      if (!(fee >= 0.01)) return refused('支付金额不能小于0.01元')
      const { number } = payments.add(me, fee, () => {})
      return done({ outTradeNo: number, prepared: paymentPageOf(context, { order_no: number }) })
    },
    'POST orderSet': ({ data: { outTradeNo = '', vdoc, dstitle = '' } }) => {
      const [order] = payments.find(outTradeNo) ?? []
      const video = videos.find(({ _id }) => _id === vdoc)
      if (order?.state !== 'paid' || !video) return done({ code: 0, msg: '还没有收到付款' })
      if (!recorded.has(outTradeNo)) {
        video.praise += Math.round(order.fee * 100)
        const author = people.withId(video.userInfo.Uid)
        if (author) enter(author, 'community', 'tip', order.fee, dstitle, { from: order.me })
      }
      recorded.add(outTradeNo)
      return done({ code: 1, msg: '打赏成功' })
    },
  })
}
