/*
 * Keeps the days on which each member has signed in and pays points for them through the ledger.
 * Days are held as date texts in a set per member; the streak, the missed days and the month's
 * sheet are all worked out from that set. Signing in earns points, while filling in a missed day
 * costs some and can join two streaks.
 */
import dayjs from 'dayjs'
import { dateOf } from '../kit.ts'
import { daysAgo } from '../world/clock.ts'
import { enter, held } from '../world/ledger.ts'
import { ok, refused, type Answers } from './kit.ts'
import { perPerson } from '../world/people.ts'

const rules = {
  everyday: 10,
  is_inc: '1',
  inc_num: 2,
  until_day: 7,
  discounts: [
    { full: 7, value: 30 },
    { full: 30, value: 200 },
  ],
  is_replenish: '1',
  replenish_limit: 7,
  replenish_days: 3,
  replenish_num: 20,
}

/** Points for those who come every day. */
export function calendar(): Answers {
  const signed = perPerson(() => new Set<string>())
  const daysBack = (days: number) => dateOf(daysAgo(days))

  function streak(days: Set<string>) {
    // A day that isn't signed yet doesn't break the streak; counting then starts from yesterday.
    // With yesterday and the day before signed, last is 1, first stops at 3 and the streak is 2.
    const last = days.has(daysBack(0)) ? 0 : 1
    let first = last
    while (days.has(daysBack(first))) first++
    return first - last
  }

  // Dates written as YYYY-MM-DD sort like the days they name, so texts can be compared. An empty
  // date falls below the limit and is never a missed day.
  const isMissed = (days: Set<string>, date: string) =>
    !days.has(date) && date < daysBack(0) && date >= daysBack(rules.replenish_limit)

  return {
    'activity.signList': ({ me, data: { month } }) => {
      const today = daysBack(0)
      const first = dayjs(month || today).startOf('month')
      const days = Array.from({ length: first.daysInMonth() }, (_, at) => {
        const date = first.add(at, 'day')
        const text = date.format('YYYY-MM-DD')
        const is_sign = signed(me).has(text)
        return {
          day: at + 1,
          date: text,
          week: date.day(),
          is_sign: Number(is_sign),
          is_replenish: Number(isMissed(signed(me), text)),
          current: text === today ? 'today' : '',
        }
      })
      return ok({ days, continue_days: streak(signed(me)), rules })
    },
    'activity.signAdd': ({ me }) => {
      const today = daysBack(0)
      if (signed(me).has(today)) return refused('今天已经签到过了')
      // Today has to be in the set before the streak is counted, so that days is at least 1 below.
      signed(me).add(today)
      const days = streak(signed(me))
      const bonus = rules.discounts.find(({ full }) => full === days)?.value ?? 0
      // Day 1 gives 10, and day 7 gives 10 + 2 * 6 + 30 = 52. Day 8 falls back to 22, as the daily
      // rise stops at seven and the bonus needs an exact match.
      const score = rules.everyday + rules.inc_num * (Math.min(days, rules.until_day) - 1) + bonus
      enter(me, 'points', 'prize', score, '每日签到')
      return ok({ score })
    },
    'activity.replenish': ({ me, data: { date = '' } }) => {
      if (!isMissed(signed(me), date)) return refused('这一天不能补签')
      if (held(me, 'points') < rules.replenish_num) return refused('积分不足')
      signed(me).add(date)
      enter(me, 'points', 'purchase', -rules.replenish_num, '补签', { memo: date })
      return ok(null, '补签成功')
    },
  }
}
