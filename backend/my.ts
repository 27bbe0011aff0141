/*
 * Answers what a user's own page asks for: the profile with its balances and order counts, the
 * people of customer service, and a few small forms. The counts use the same tab rules as the
 * buyers' order list, so both agree. The map of agents is the one state kept here, in memory, with
 * the person objects themselves as keys; userInfo, getCustomerService and changeCustomerStatus
 * share it.
 */
import type { Hono } from 'hono'
import { encodeQR } from 'qr'
import { answer, done, refused, yuan } from './kit.ts'
import type { Merchants } from './merchant.ts'
import type { MerchantShops } from './merchantShops.ts'
import type { OrderBook } from './orderBook.ts'
import { inTab } from './orders.ts'
import { SMS_CODE, type People, type Person } from './people.ts'

/** The user's own page, and those who answer customers. */
export function my(app: Hono, people: People, book: OrderBook, merchants: Merchants, shops: MerchantShops) {
  /** 1 while they are online. */
  const agents = new Map<Person, number>([
    [people.withMobile('13800000001')!, 0],
    [people.withMobile('13800000002')!, 1],
    [people.withMobile('13800000003')!, 0],
  ])

  answer(app, '/api', people, {
    'GET user.user/userInfo': ({ me }) => {
      // boughtBy first closes orders that waited too long for payment, so one left unpaid for 25
      // hours no longer counts under `wait`.
      const bought = book.boughtBy(me)
      // After-sale cases hang on lines, not on orders: two open cases in one order count as two
      // under `refund`.
      const lines = bought.flatMap(({ lines }) => lines)
      const { background, info, credentials } = shops(me)
      // With a balance of 0 the && passes that 0 on, so the two other sums are zero as well
      // instead of 186 and 9260.
      return done({
        ...people.signIn(me),
        gender: 0,
        balance: yuan(me.balance),
        pre_income: yuan(me.balance && 186),
        recorded_balance: yuan(me.balance && 9260),
        profile: { code: `ZB${me.user_id}`, shop_backgroup: background },
        level: { level_1: 2, level_2: 1, level_3: 0, level_4: 0 },
        order_num: {
          wait: bought.filter(inTab.payment!).length,
          delivery: bought.filter(inTab.delivery!).length,
          received: bought.filter(inTab.received!).length,
          refund: lines.filter(({ refund }) => refund && !refund.refunded && refund.verdict !== 'refused').length,
        },
        is_customer_service: agents.has(me) ? 1 : 0,
        customer_service_status: agents.get(me) ?? 0,
        is_bind_shop: Number(!!info),
        is_bind_credentials: Number(!!credentials),
        is_bind_bank: Number(!!merchants(me).account),
      })
    },
    'POST user.user/teachInfo': () => done({ mp_image: '/api/tutor/code', mobile: '400-800-2026' }),
    'GET tutor/code': ({ context }) =>
      context.body(encodeQR('https://www.example.com/tutor', 'svg'), 200, { 'content-type': 'image/svg+xml' }),
    'POST user.user/getCustomerService': ({ me }) =>
      done(
        [...agents]
          .filter(([agent]) => agent !== me)
          .map(([agent, state]) => ({
            user: { nickName: agent.nickName, mobile: agent.mobile, uni_id: people.cloudIdOf(agent) },
            state,
          })),
      ),
    'POST user.user/changeCustomerStatus': ({ me, data }) => {
      // The next userInfo or getCustomerService reads the new state from the same map.
      agents.set(me, Number(data.state))
      return done()
    },
    'GET supper.supper/add': ({ data }) => {
      if (data.code && data.code !== SMS_CODE) return refused('验证码错误')
      return done(['资深达人', '自媒体专家', '企业家', 'MCN机构'].map((cate_name, at) => ({ cate_id: at + 1, cate_name })))
    },
    'POST user.partner/add': () => done(null, '提交成功'),
    'POST user.useropen/inviteMyByDouYinQrcode': ({ me }) =>
      done({ url: `https://open.example.com/douyin/authorise?state=${me.user_id}` }),
  })
}
