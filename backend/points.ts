/*
 * Keeps a list of moves for each person and sums it whenever the balance is asked for, so no
 * separate total can drift from it. Spending puts a negative move at the front, which the next sum
 * takes in.
 */
import { timeOf } from './kit.ts'
import { perPerson, type People, type Person } from './people.ts'

interface PointsMove {
  value: number
  describe: string
  create_time: string
}

const seeds = Array.from({ length: 46 }, (_, at): PointsMove => ({
  value: at % 7 === 5 ? -200 : [10, 50, 20][at % 3]!,
  describe: at % 7 === 5 ? '兑换优惠券' : ['每日签到', '完成探店任务', '分享商品'][at % 3]!,
  create_time: `2026-12-${String(29 - (at >> 1)).padStart(2, '0')} 09:${String(10 + at)}`,
}))
/**
 * The 46 moves above add up to -150, so the balance starts at 860.
 */
const first: PointsMove = { value: 1010, describe: '新人礼包', create_time: '2026-12-01 09:00' }

/** The points that people have earned and spent, the latest first. */
export function createPoints(people: People) {
  const log = perPerson((me: Person) => (me === people.withMobile('13800000001') ? [...seeds, first] : []))
  return {
    log,
    of: (me: Person) => log(me).reduce((sum, { value }) => sum + value, 0),
    spend: (me: Person, count: number, describe: string) =>
      log(me).unshift({ value: -count, describe, create_time: timeOf(new Date()).slice(0, 16) }),
  }
}

export type Points = ReturnType<typeof createPoints>
