/*
 * Runs two programmes, takeaway and hotel, in which users apply for roles, pay deposits, keep
 * outlets and look at their earnings. Both come from the same function, called once for each kind,
 * so that each has its own roles, outlets and payments in memory, and its kind goes in front of
 * the route names, as in "POST takeaway.CheckLog/add". A role is applied for first; if it needs a
 * deposit, createOrder makes a ticket whose callback marks it as paid. Partners, shareholders and
 * earnings are fixed sample figures. Just the takeaway outlets are passed on to the stock.
 */
import type { Hono } from 'hono'
import { channelStock } from './channelStock.ts'
import { answer, done, paged, refused, needsLogin, yuan, type Answer } from './kit.ts'
import type { Payments } from './payments.ts'
import type { People, Person } from './people.ts'
import { picture } from './pictures.ts'

/**
 * These numbers are what requests send as type, and they are part of the keys in held. In
 * Shop/createOrder, however, type 2 means the upgrade of an outlet and not the merchant's role.
 */
const PIONEER = 1
const MERCHANT = 2
const DELIVERY_CENTRE = 3
const COMPANY = 4

/** What has to be paid before a role works, in yuan. */
const deposits: Record<number, number> = { [DELIVERY_CENTRE]: 20000, [COMPANY]: 100000 }

interface Outlet {
  id: number
  owner: number
  name: string
  mobile: string
  /** 1 approved, 2 under review, 3 failed; with supply 4 approved, 5 under review, 6 failed. */
  status: number
  /** 2 with supply. */
  type: number
  create_time: string
}

const today = '2026-12-30 09:00:00'
/**
 * The days match the seven values in chartOf by position, and the last one is the day of today;
 * change them together.
 */
const week = ['12.24', '12.25', '12.26', '12.27', '12.28', '12.29', '12.30']
const chartOf = (name: string, scale: number) => ({
  categories: week,
  series: { name, data: [3, 5, 4, 8, 6, 11, 9].map(value => value * scale) },
})

/** Name, phone number, when they joined, and what they turned over. */
const partners: [string, string, string, number][] = [
  ['顾南乔', '13957120418', '2026-12-22 14:20:11', 3286.5],
  ['陆一鸣', '13588036629', '2026-12-15 09:41:37', 12840],
  ['唐小棠', '18758193350', '2026-11-29 18:05:52', 865.9],
  ['程野', '13606512274', '2026-11-08 11:30:05', 0],
]
const shareholders = [
  { user_id: 2101, nickName: '沈知行' },
  { user_id: 2102, nickName: '江晚' },
]

/** The partners of a search by phone number, the newest first unless "asc" is asked for. */
function partnersFor({ mobile = '', order }: Record<string, string>) {
  // Id, type and inviter follow the place among the matches, not the person. A turnover of 0 gives
  // status and is_pay 0, and count_money is 3.2 times the turnover: 12840 becomes 41088.
  const found = partners
    .filter(([, number]) => number.includes(mobile))
    .map(([username, number, create_time, gmv], at) => ({
      id: at + 1,
      user: { avatarUrl: picture(username.slice(-1), 'face') },
      username,
      mobile: number,
      create_time,
      gmv: yuan(gmv),
      count_money: yuan(gmv * 3.2),
      status: gmv ? 1 : 0,
      is_pay: gmv ? 1 : 0,
      type: at % 2 ? 1 : 2,
      invite: shareholders[at % shareholders.length],
    }))
  // The partners are written down newest first, so ascending order is just the reverse. The ids
  // are given before that and run downwards then.
  return order === 'asc' ? found.toReversed() : found
}

/** One of the two programmes, in which users take on roles and run them. */
function programme(app: Hono, people: People, payments: Payments, kind: 'takeaway' | 'hotel') {
  const merchant = people.withMobile('13800000001')!
  // Name, status and type of the outlets that the merchant starts with, chosen to show different
  // states of review.
  const seeds: [string, number, number][] =
    kind === 'takeaway'
      ? [
          ['小满生活馆（文三路店）', 1, 1],
          ['小满生活馆（滨江店）', 4, 2],
          ['小满生活馆（西溪店）', 5, 1],
          ['小满轻食', 3, 1],
        ]
      : [
          ['小满民宿（龙井店）', 1, 1],
          ['小满客栈', 4, 2],
        ]
  const outlets: Outlet[] = []
  // Ids count from 1 within one programme, so takeaway and hotel both have an outlet 1. They stay
  // unique because outlets are added but not removed.
  const addOutlet = (owner: Person, name: string, status: number, type = 1, create_time = today) =>
    outlets.push({ id: outlets.length + 1, owner: owner.user_id, name, mobile: owner.mobile, status, type, create_time })
  for (const [name, status, type] of seeds) addOutlet(merchant, name, status, type, '2026-10-12 10:00:00')

  /** Whose role it is, and whether nothing is left to pay for it. */
  const held = new Map<string, { paid: boolean }>()
  // The role may be a number from the code or text from a request; Number makes both the same key,
  // so that 2 and "2" for user 7 give "7/2".
  const keyOf = ({ user_id }: Person, role: unknown) => `${user_id}/${Number(role)}`
  // The delivery centre is left out, so the merchant can still apply for it and go through its
  // deposit.
  for (const role of [PIONEER, MERCHANT, COMPANY]) held.set(keyOf(merchant, role), { paid: true })

  const paid: { owner: number; create_time: string; title: string; price: string }[] = []
  const outletsOf = ({ user_id }: Person) => outlets.filter(({ owner }) => owner === user_id)
  // Leaves out outlets that are under review or failed. Those with status 4 to 6 stay, since these
  // concern the supply of an outlet that is already running.
  const openOutlets = (me: Person) =>
    outletsOf(me)
      .filter(({ status }) => status !== 2 && status !== 3)
      .map(({ id, name }) => ({ id, name }))

  const roleRecord =
    (record: (call: Parameters<Answer>[0]) => object, role?: number): Answer =>
    call => {
      // A route that is bound to a role ignores the type that was sent; the others take the role
      // from it.
      const mine = held.get(keyOf(call.me, role ?? call.data.type))
      if (!mine) return refused('您还没有开通该身份')
      const { mobile, nickName } = call.me
      // The fields of the record come last and so win over the common ones.
      return done({ mobile, username: nickName, is_pay: mine.paid ? 1 : 0, status: 1, grade: 1, ...record(call) })
    }
  // The scale multiplies every figure alike. The 9 of today_money is the last value of the chart,
  // so both show the same amount for today: 27 at scale 3.
  const earnings = (name: string, scale: number) => ({
    count_cash: yuan(86.4 * scale),
    count_income: yuan(1286.5 * scale),
    count_profit: yuan(402.8 * scale),
    today_money: yuan(9 * scale),
    gmvList: chartOf(name, scale),
  })

  answer(
    app,
    '/api',
    people,
    Object.fromEntries(
      Object.entries<Answer>({
        'POST CheckLog/getStatus': ({ me, data }) => {
          const role = held.get(keyOf(me, data.type))
          // 0 means that the role is not held, 1 that it is held and paid, 4 that its deposit is
          // still owed.
          return done(!role ? 0 : role.paid ? 1 : 4)
        },
        'POST CheckLog/getStatusLists': ({ me }) => {
          // The first four answers below are true while the role is not held; the status fields
          // say the opposite, with 1 for a role that is held.
          const state = (role: number) => held.get(keyOf(me, role))
          return done({
            salesman: !state(PIONEER),
            delivery: !state(DELIVERY_CENTRE),
            company: !state(COMPANY),
            shop: !state(MERCHANT),
            status_company: state(COMPANY) ? 1 : 0,
            is_pay_company: state(COMPANY)?.paid ? 1 : 0,
            status_delivery: state(DELIVERY_CENTRE) ? 1 : 0,
            is_pay_delivery: state(DELIVERY_CENTRE)?.paid ? 1 : 0,
          })
        },
        'POST CheckLog/add': ({ me, data }) => {
          const key = keyOf(me, data.type)
          if (held.has(key)) return refused('您已申请过该身份')
          // A role without a deposit counts as paid at once. The delivery centre, with 20000 yuan,
          // starts unpaid and waits for createOrder.
          held.set(key, { paid: !deposits[Number(data.type)] })
          // A new merchant gets a first outlet, approved at once, unlike those from Outlets/add,
          // which start under review.
          if (Number(data.type) === MERCHANT) addOutlet(me, data.name ?? '', 1)
          return done(null, '提交成功')
        },
        'POST CheckLog/makeQrcode': ({ me, data: { type, where } }) =>
          done(`llqv://${kind}_invitecode/type/${type}/${me.user_id}/${where}`),

        'POST Shop/createOrder': ({ me, data: { type, id } }) => {
          const record = (title: string, fee: number) =>
            paid.unshift({ owner: me.user_id, create_time: today, title, price: yuan(fee) })
          // The upgrade to supply, for one's own outlets alone. An unknown id fails the same check
          // as an outlet that has supply already or is not plainly approved.
          if (type === '2') {
            const outlet = outletsOf(me).find(outlet => outlet.id === Number(id))
            if (outlet?.type !== 1 || outlet.status !== 1) return refused('该店铺暂不能升级')
            return done(
              payments.ticket(me, 5000, () => {
                // Handed to the ticket as a callback: asking for the ticket changes neither the
                // outlet nor the list of payments. Status 5 puts the upgrade under review, and
                // type stays 1.
                outlet.status = 5
                record('升级保证金', 5000)
              }),
            )
          }
          const role = held.get(keyOf(me, type))
          const fee = deposits[Number(type)]
          // Covers a role not applied for, one already paid and one without a deposit, so a
          // deposit cannot be asked for twice after it is paid.
          if (!role || role.paid || !fee) return refused('没有需要支付的保证金')
          return done(
            payments.ticket(me, fee, () => {
              role.paid = true
              record('入驻保证金', fee)
            }),
          )
        },
        'POST Order/lists': ({ me, data }) =>
          done(
            paged(
              paid.filter(({ owner }) => owner === me.user_id),
              data,
            ),
          ),

        'POST Outlets/lists': ({ me, data }) =>
          done(
            paged<object>(
              data.type === '3'
                ? partnersFor(data)
                : outletsOf(me).map(outlet => ({
                    ...outlet,
                    user: { avatarUrl: picture(outlet.name.slice(0, 2), 'shop') },
                  })),
              data,
            ),
          ),
        'POST Outlets/add': ({ me, data }) => {
          if (!data.name) return refused('请填写名称')
          addOutlet(me, data.name, 2)
          return done(null, '添加成功')
        },

        'POST Company/getMyDetail': roleRecord(() => ({
          name: '杭州小满商贸',
          count_money: '68420.00',
          stock: 326,
          today_money: '1890.00',
          gmvList: chartOf('营业额', 210),
        })),
        'POST Salesman/getMydetail': roleRecord(
          ({ data: { flag } }) => ({
            company: { name: '杭州小满商贸' },
            ...(flag === '2' ? earnings('团队收益', 3) : earnings('订单收益', 1)),
          }),
          PIONEER,
        ),
        'POST shop/getMydetail': roleRecord(({ me, data: { outlets_id } }) => {
          const list = openOutlets(me)
          const of = Number(outlets_id)
          // With an outlet chosen the scale is its id plus 1, so outlet 2 gives 3. Without one, or
          // with 0 or something that is no number, it is 10, for all outlets together.
          return { ...earnings('店铺收益', of ? of + 1 : 10), list, outlets_list: list }
        }, MERCHANT),

        'GET Company/getShareholderLists': () => done(shareholders),
        'POST Company/getCompanyLists': ({ data }) => done(paged(partnersFor(data), data)),
        'POST Salesman/getTeamLists': ({ data }) => done(paged(partnersFor(data).slice(data.type === '2' ? 0 : 2), data)),
        'POST Salesman/getMylists': ({ data }) => done(paged(partnersFor(data), data)),
        'POST Salesman/lists': ({ data }) =>
          done(
            paged(
              partnersFor(data).filter(({ invite }) => !data.user_id || invite?.user_id === Number(data.user_id)),
              data,
            ),
          ),
        'POST SalesmanMoney/lists': ({ data }) =>
          done(
            paged(
              [
                { create_time: '2026-12-29 20:14:06', type: '商家订单佣金', money: '12.60' },
                { create_time: '2026-12-28 12:33:41', type: '商家订单佣金', money: '8.25' },
                { create_time: '2026-12-26 16:02:19', type: '邀请商家入驻奖励', money: '200.00' },
              ],
              data,
            ),
          ),
      }).map(([name, reply]) => [name.replace(' ', ` ${kind}.`), needsLogin(reply)]),
    ),
  )
  // Searches the outlets of all owners and gives undefined for an unknown id.
  return { outletWith: (id: number) => outlets.find(outlet => outlet.id === id) }
}

export function channel(app: Hono, people: People, payments: Payments) {
  const { outletWith } = programme(app, people, payments, 'takeaway')
  channelStock(app, people, outletWith)
  programme(app, people, payments, 'hotel')
}
