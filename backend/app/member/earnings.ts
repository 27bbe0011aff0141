/*
 * Reports what a person has earned by tasks and by commission. Rewards are listed by the state of
 * their review, and commission is listed line by line or added up over a period. The figures are
 * derived from the ledger at the time of asking and nothing is written. Changes of the balance
 * come from the wallet, because the same route has to show them.
 */
import { dateOf, done, need, paged, timeOf, yuan } from '../../kit.ts'
import { picture } from '../../outside/pictures.ts'
import { moneyLine, type Wallet } from './wallet.ts'
import { DAY, now } from '../../world/clock.ts'
import { commissionedOrders, commissionLeft, commissionOf, rewardsOf, sumOf } from '../../world/ledger.ts'
import type { World } from '../../world/world.ts'

/** Rewards by their review: the tabs that list them, and the code of each. */
const reviews = {
  1: { state: 'pending', status: 0 },
  3: { state: 'settled', status: 1 },
  4: { state: 'void', status: 2 },
} as const
/** The same route lists what has changed the balance. */
const BALANCE = '2'

const HOUR = DAY / 24
/**
 * Adds up what buyers paid, whereas sumOf gives the commission on the same orders.
 */
const priceOf = (orders: ReturnType<typeof commissionedOrders>) => orders.reduce((sum, { price }) => sum + price, 0)

/** What influencers earn by tasks and by others' purchases. */
export function earnings({ answer }: World, wallet: Wallet) {
  /** Yesterday, today, and the last days, each from its first moment to its last. */
  const periodsUntil = (end: number) => {
    // The offset fixes midnight to UTC+8, whatever zone the server runs in. Only yesterday and
    // today start at midnight. At 15:00, the seven days reach back to 15:00 a week ago.
    const midnight = Date.parse(`${dateOf(end)}T00:00+08:00`)
    return [
      [midnight - DAY, midnight],
      [midnight, end],
      [end - 7 * DAY, end],
      [end - 30 * DAY, end],
    ]
  }

  answer('/api', {
    'POST user.user/myOrderList': ({ me, data }) => {
      // Must come before the lookup, as reviews has no entry for this tab.
      if (data.type === BALANCE) return done(wallet.lines(me, data))
      // The tab arrives as text, which is also how JavaScript keeps the object's number keys, so
      // the cast is for the compiler only.
      const { state, status } = reviews[data.type as unknown as keyof typeof reviews]
      // The id is the entry's place among all the person's entries, counted from 1, and not its
      // place in this list. The video's figures below are looked up by it, so entries must keep
      // their places.
      const rows = rewardsOf(me, state).map(entry => ({
        id: me.entries.indexOf(entry) + 1,
        status,
        image_url: picture(entry.text, 'food'),
        title: entry.text,
        platform: entry.platform === 'kuaishou' ? 'ks' : 'dy',
        create_time: timeOf(entry.at).slice(0, 16),
        money: yuan(entry.amount),
        actual_money: yuan(state === 'settled' ? entry.amount : 0),
        fail_reason: entry.memo ?? '',
      }))
      return done(paged(rows, data))
    },
    'POST user.user/myVideoInfo': ({ me, data }) => {
      const entry = need(me.entries[Number(data.id) - 1], '视频不存在')
      // Derived from the entry's age at 80 plays an hour, so it grows between requests. After 10
      // hours there are 800 plays, 16 shares, 64 likes and 8 comments.
      const play_num = Math.round(((now() - entry.at) / HOUR) * 80)
      const rate = (part: number) => Math.round(play_num * part)
      return done({ play_num, share_num: rate(0.02), like_num: rate(0.08), comment_num: rate(0.01) })
    },
    'GET user.user/commisionStatis': ({ me, data }) => {
      // Types count from 1, in the order in which periodsUntil lists the periods.
      const [from, to] = periodsUntil(now())[Number(data.type) - 1]!
      const paid = commissionedOrders(me).filter(({ at }) => at >= from! && at <= to!)
      // A part of paid, so an order belongs to the period of its own time, not to that of its
      // settlement.
      const settled = paid.filter(({ state }) => state === 'settled')
      const figures: [string, number | string][] = [
        ['有效订单数', settled.length],
        ['有效金额', yuan(priceOf(settled))],
        ['结算佣金', yuan(sumOf(settled))],
        ['付款订单数', paid.length],
        ['付款金额', yuan(priceOf(paid))],
        ['付款预估佣金', yuan(sumOf(paid))],
      ]
      // The total and the money left ignore the chosen period.
      return done({
        total: { total_income: yuan(sumOf(commissionOf(me))), withdraw_money: yuan(commissionLeft(me)) },
        statis: figures.map(([key, val]) => ({ key, val })),
      })
    },
    'GET user.user/myCommisionList': ({ me, data }) => {
      // Ids count down, so the first of five lines gets 5. The fixed title has to follow the
      // spread to replace the one from moneyLine.
      const lines = commissionOf(me).map((entry, at, all) => ({
        ...moneyLine(entry),
        id: all.length - at,
        scene_desc: { title: '推广佣金' },
      }))
      return done(paged(lines, data))
    },
  })
}
