/*
 * Lists the membership grades with what each would cost this person now, and creates the payments
 * for them. An upgrade costs the difference between the two grades' prices. Joining is left to the
 * callback given to the payment, so creating an order changes no grade by itself.
 */
import { asked, done, refused, yuan } from '../../kit.ts'
import { picture } from '../../outside/pictures.ts'
import { DAY, now } from '../../world/clock.ts'
import { gradeOf, join, untilOf } from '../../world/memberships.ts'
import type { Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

/** Sold on a page of its own, which doesn't ask who holds it. */
const MERCHANT_GRADE = '14'
/**
 * Places matter: a grade's id is its index plus one, and prices rise with the ids.
 */
const grades = [
  { grade_id: 1, name: '体验会员', price: 0, rules: ['每天可接3个任务', '任务收益次日到账'] },
  { grade_id: 2, name: '小Zubo会员', price: 365, rules: ['每天可接10个任务', '自购与分享享返佣', '专属客服答疑'] },
  { grade_id: 3, name: '大Zubo会员', price: 1980, rules: ['任务数量不限', '团队收益加成10%', '优先参与品牌探店活动'] },
  { grade_id: 4, name: '城市合伙人', price: 98_000, rules: ['独享城市运营权', '享全城订单分润', '总部驻场培训与物料支持'] },
]

/** Yearly memberships of who earns with the app. */
export function vipGrades({ answer, payments }: World) {
  // Counts on gradeOf returning at least 1.
  const ownOf = (me: Person) => grades[gradeOf(me) - 1]!
  answer('/api', {
    'GET vip.vip/index': ({ me }) => {
      const own = ownOf(me)
      // Part of a day counts as a whole one, and a grade without an end shows 0 days. For a holder
      // of grade 2 at 365, now_money is 1615 for grade 3, 365 for the own grade and 0 for the free
      // one.
      return done({
        grade_id: own.grade_id,
        day: Math.ceil(((untilOf(me, `grade${own.grade_id}`) ?? now()) - now()) / DAY),
        list: grades.map(({ grade_id, name, price }) => ({
          grade_id,
          vip_file_url: picture(name, 'scene', '700x420'),
          pay_money: yuan(price),
          original_price: yuan(price * 1.5),
          now_money: yuan(price && Math.max(price - own.price, own.grade_id === grade_id ? price : 0)),
        })),
        array: Object.fromEntries(grades.map(({ rules }, at) => [at, rules.map(txt => ({ txt }))])),
      })
    },
    'GET user.vip/createOrder': ({ me, data }) => {
      // Handled first because this id isn't in grades and would be refused below.
      if (data.grade_id === MERCHANT_GRADE)
        return done({ order_no: payments.add(me, 2980, () => join(me, 'svip'), { mark: 'VIP' }).number })
      const grade = asked(grades, 'grade_id', data)
      // Only a higher grade passes, which keeps the difference below above zero.
      if (!grade || grade.grade_id <= gradeOf(me)) return refused('请选择要开通的等级')
      const price = grade.price - ownOf(me).price
      return done({ order_no: payments.add(me, price, () => join(me, `grade${grade.grade_id}`), { mark: 'VIP' }).number })
    },
  })
}
