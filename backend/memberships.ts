import type { Hono } from 'hono'
import { answer, done, paged, refused } from './kit.ts'
import type { Payments } from './payments.ts'
import type { People, Person } from './people.ts'
import { picture } from './pictures.ts'

/** Yearly, by their numbers: two kinds of suppliers, who runs shops for merchants, and who sells on. */
const prices = [1980, 1980, 2980, 98000]
const UNTIL = '2027-12-30'

const commission = Array.from({ length: 14 }, (_, at) => {
  const nickName = ['小鱼探店', '南巷咖啡', '阿May吃杭州', '云朵烘焙坊'][at % 4]!
  return {
    nickName,
    avatarUrl: picture(nickName[0]!, 'face'),
    money: (36.5 + ((at * 23) % 60)).toFixed(2),
    scene: at % 5 === 3 ? 20 : 10,
    create_time: `2026-12-${String(28 - at).padStart(2, '0')} 18:20:00`,
  }
})

/** Memberships around goods and shops, with what their members tell of their business. */
export function memberships(app: Hono, people: People, payments: Payments) {
  const members = new Map<string, object | null>()
  const leaders = new Set<string>()
  const key = (me: Person, type = '') => `${me.user_id}/${type}`
  answer(app, '/api', people, {
    'GET supplier.Apply/isPay': ({ me, data: { type } }) =>
      done(members.has(key(me, type)) ? { is_pay: 1, end_time: UNTIL } : { is_pay: 0, end_time: '' }),
    'GET supplier.Apply/detail': ({ me, data: { type } }) => done({ detail: members.get(key(me, type)) ?? null }),
    'GET supplier.Apply/getPaySetting': () =>
      done({ pay_type: prices.map((money, at) => ({ pay_id: 11 + at, money })) }),
    'POST supplier.Apply/createOrder': ({ me, data }) => {
      const type = Number(data.pay_id) - 10
      const price = prices[type - 1]
      if (!price) return refused('请选择要开通的会员')
      return done(payments.ticket(me, price, () => members.set(key(me, String(type)), null), 'SU'))
    },

    'GET team.team/getUserTeamStatus': ({ me }) => {
      const [fyra, qvjx] = ['1', '2'].map(type => Number(leaders.has(key(me, type))))
      return done({ fyra, fyra_title: fyra ? UNTIL : '', qvjx, qvjx_title: qvjx ? UNTIL : '' })
    },
    'POST supplier.leader/createOrder': ({ me, data: { type } }) =>
      done(payments.ticket(me, 999, () => leaders.add(key(me, type)), 'DSDZ')),
    'GET team.team/index': ({ data }) => done(paged([], data)),
    'POST user.team/detail': ({ data: { page = '1', list_rows = '10' } }) =>
      done(paged(commission, { page, rows: list_rows }).data),
  })
}
