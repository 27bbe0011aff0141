import dayjs from 'dayjs'
import { ok, refused, type Answers, type Shop } from './kit.ts'
import { perMember } from './members.ts'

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

const DATE = 'YYYY-MM-DD'

/** Points for those who come every day. */
export function calendar({ wallets }: Shop): Answers {
  // Everybody came on some of the last days, and missed one.
  const signed = perMember(() => new Set([1, 2, 4, 5, 8].map(ago => dayjs().subtract(ago, 'day').format(DATE))))

  function streak(days: Set<string>) {
    let day = dayjs()
    if (!days.has(day.format(DATE))) day = day.subtract(1, 'day')
    let count = 0
    while (days.has(day.subtract(count, 'day').format(DATE))) count++
    return count
  }

  return {
    'activity.signList': ({ me, data: { month } }) => {
      const today = dayjs().format(DATE)
      const oldest = dayjs().subtract(rules.replenish_limit, 'day').format(DATE)
      const first = dayjs(month ? `${month}-01` : undefined).startOf('month')
      const days = Array.from({ length: first.daysInMonth() }, (_, at) => {
        const date = first.add(at, 'day')
        const text = date.format(DATE)
        const is_sign = signed(me).has(text)
        return {
          day: at + 1,
          date: text,
          week: date.day(),
          is_sign: Number(is_sign),
          is_replenish: Number(!is_sign && text < today && text >= oldest),
          current: text === today ? 'today' : '',
        }
      })
      return ok({ days, continue_days: streak(signed(me)), rules })
    },
    'activity.signAdd': ({ me }) => {
      const today = dayjs().format(DATE)
      if (signed(me).has(today)) return refused('今天已经签到过了')
      signed(me).add(today)
      const score = rules.everyday + rules.inc_num * (Math.min(streak(signed(me)), rules.until_day) - 1)
      wallets.move(me, 'score', score, '每日签到')
      return ok({ score })
    },
    'activity.replenish': ({ me, data: { date = '' } }) => {
      if (me.score < rules.replenish_num) return refused('积分不足')
      signed(me).add(date)
      wallets.move(me, 'score', -rules.replenish_num, '补签', date)
      return ok(null, '补签成功')
    },
  }
}
