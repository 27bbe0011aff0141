/*
 * Lets people put money into their balance, either a sum of their own or a plan with a gift on
 * top. Both routes create a payment whose callback enters the money in the ledger, so nothing is
 * credited before it is paid.
 */
import { done, refused } from '../../kit.ts'
import { payRoutes, type PayOrder } from '../../world/payments.ts'
import { enter } from '../../world/ledger.ts'
import type { World } from '../../world/world.ts'

const plans = [
  { plan_id: 1, money: '50', give_money: '0' },
  { plan_id: 2, money: '100', give_money: '5' },
  { plan_id: 3, money: '200', give_money: '15' },
  { plan_id: 4, money: '500', give_money: '50' },
  { plan_id: 5, money: '1000', give_money: '120' },
]
const LEAST = 1

/** Money that people put into their balance. */
export function topUp({ answer, payments }: World) {
  // Fixes the sum to credit when the order is made; it may exceed the sum paid.
  const worth =
    (money: number) =>
    ({ me, number }: PayOrder) =>
      void enter(me, 'balance', 'topUp', money, '余额充值', { number })
  answer('/api', {
    'POST balance.plan/createOrder': ({ me, data }) => {
      const money = Number(data.pay_price)
      return money > 0 ? done(payments.ticket(me, money, worth(money), { isTopUp: true })) : refused('充值金额有误')
    },
    'GET balance.plan/index': () =>
      done({
        list: plans,
        settings: {
          is_plan: 1,
          min_money: LEAST.toFixed(2),
          describe: '1. 充值成功后即时到账，赠送金额一并计入余额。\n2. 余额可用于商城购物、会员开通等站内消费。',
        },
      }),
    'POST balance.plan/submit': ({ me, data: { plan_id, user_money } }) => {
      const plan = plans.find(known => known.plan_id === Number(plan_id))
      const money = Number(plan?.money ?? user_money)
      // Written as a negation so that NaN, from a missing or unreadable sum, is refused too.
      if (!(money >= LEAST)) return refused(`最低充值${LEAST}元`)
      // Plan 2 charges 100 and credits 105.
      const all = money + Number(plan?.give_money ?? 0)
      return done({ order_id: payments.add(me, money, worth(all), { isTopUp: true }).number })
    },
    ...payRoutes(payments, 'balance.plan/pay'),
  })
}
