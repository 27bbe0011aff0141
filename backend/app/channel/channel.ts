/*
 * Runs two partner programmes, takeaway and hotel, in which people apply for roles, pay deposits,
 * open outlets and see whom they invited and what they earned. Each call of programme has its own
 * partners, outlets, stocks and payment records in memory, so a role in one says nothing about the
 * other. Routes find the caller's role through inRole and shape figures from it. Payments and
 * reviews change the stored records later, by callback, and the lists read those same objects.
 */
import { channelStock, countOf, createStocks } from './channelStock.ts'
import { dateOf, done, need, needsLogin, paged, refused, timeOf, yuan, type Answer } from '../../kit.ts'
import { picture } from '../../outside/pictures.ts'
import { after, daysAgo, delays, now } from '../../world/clock.ts'
import { sumOf } from '../../world/ledger.ts'
import type { Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

const PIONEER = 1
const MERCHANT = 2
const DELIVERY_CENTRE = 3
const COMPANY = 4

/** What has to be paid before a role works, in yuan. */
const deposits: Record<number, number> = { [DELIVERY_CENTRE]: 20000, [COMPANY]: 100000 }

interface Outlet {
  /**
   * Counts from 1 within one programme, so both programmes have an outlet 1.
   */
  id: number
  me: Person
  name: string
  mobile: string
  user: { avatarUrl: string }
  /** 1 approved, 2 under review, 3 failed; with supply 4 approved, 5 under review, 6 failed. */
  status: number
  /** 2 with supply. */
  type: number
}

/** A week until today. */
const chartOf = (name: string, valueOn: (day: string, at: number) => number) => {
  // Index 0 is six days ago and index 6 is today, so the series runs from old to new.
  const days = Array.from({ length: 7 }, (_, at) => dateOf(daysAgo(6 - at)))
  // Cuts the year off and turns 05-03 into 05.03. valueOn gets the full day and its index.
  return { categories: days.map(day => day.slice(5).replace('-', '.')), series: { name, data: days.map(valueOn) } }
}
/**
 * Goes by the index alone and has one figure for each of the seven days of chartOf. Today's is 9
 * times the scale: a scale of 210 ends at 1890, the same as today_money in Company/getMyDetail, so
 * the two must be changed together.
 */
const turnover = (scale: number) => (_: string, at: number) => [3, 5, 4, 8, 6, 11, 9][at]! * scale

/** Somebody in a role of a programme. */
interface Partner {
  role: number
  /** As they applied. */
  username: string
  mobile: string
  joined: number
  /** Nothing is left to pay for it. */
  paid: boolean
  /** Who they are, unless they are only told of. */
  me?: Person
  inviter?: Person
  /** What they turned over. */
  gmv?: number
  /** A merchant has supply of their own. */
  isSupplied?: boolean
  /** Whom of a company partner a pioneer belongs to. */
  shareholder?: (typeof shareholders)[number]
}

const shareholders = [
  { user_id: 2101, nickName: '沈知行' },
  { user_id: 2102, nickName: '江晚' },
]
/** Whom the seeded merchant brought in, by days since. */
const told: (Pick<Partner, 'role' | 'username' | 'mobile' | 'gmv' | 'isSupplied' | 'shareholder'> & { days: number })[] = [
  { role: MERCHANT, username: '顾南乔', mobile: '13957120418', days: 8, gmv: 3286.5, isSupplied: true },
  { role: MERCHANT, username: '陆一鸣', mobile: '13588036629', days: 15, gmv: 12840 },
  { role: PIONEER, username: '唐小棠', mobile: '18758193350', days: 31, gmv: 865.9, shareholder: shareholders[0] },
  { role: PIONEER, username: '叶知秋', mobile: '13735518206', days: 44, gmv: 1420, shareholder: shareholders[1] },
  { role: COMPANY, username: '程野', mobile: '13606512274', days: 52 },
]

/** What the seeded merchant has earned as a pioneer, by days since: by their own orders, and by those of their team. */
const pioneered = [
  { days: 0.02, type: '商家订单佣金', amount: 9.4 },
  { days: 1.13, type: '商家订单佣金', amount: 12.6 },
  { days: 1.4, type: '团队订单佣金', amount: 6.3, isOfTeam: true },
  { days: 2.26, type: '商家订单佣金', amount: 8.25 },
  { days: 4.05, type: '邀请商家入驻奖励', amount: 50 },
  { days: 5.31, type: '团队订单佣金', amount: 15.8, isOfTeam: true },
]

/** One of the two programmes, in which users take on roles and run them. */
function programme({ answer, people, payments }: World, kind: 'takeaway' | 'hotel') {
  const merchant = people.regular
  const stockOf = createStocks()
  const outlets: Outlet[] = []
  function addOutlet(me: Person, name: string, status: number, type = 1) {
    const user = { avatarUrl: picture(name.slice(0, 2), 'shop') }
    // The id comes from the length, which stays unique because outlets are never taken off the
    // list.
    const outlet = { id: outlets.length + 1, me, name, mobile: me.mobile, user, status, type }
    outlets.push(outlet)
    return outlet
  }
  // Each pair is status and type. An outlet that waits for its upgrade, 5, still has type 1; the
  // type becomes 2 along with status 4.
  const branches = { 文三路: [1, 1], 滨江: [4, 2], 西溪: [5, 1], 湖滨: [3, 1] }
  for (const [branch, [status, type]] of Object.entries(branches))
    addOutlet(merchant, `小满${kind === 'takeaway' ? '生活馆' : '民宿'}（${branch}店）`, status!, type)

  // These have no account behind them, so inRole cannot find them; they appear just in the
  // merchant's lists. Whoever has no turnover counts as unpaid, as 程野 does.
  const partners: Partner[] = told.map(({ days, ...partner }) => ({
    ...partner,
    joined: daysAgo(days),
    paid: !!partner.gmv,
    inviter: merchant,
  }))
  // What is passed in more comes last and replaces the defaults, such as paid and the name taken
  // from the account.
  const addPartner = (me: Person, role: number, more: Partial<Partner> = {}) =>
    partners.push({ me, role, username: me.nickName, mobile: me.mobile, joined: me.joined, paid: true, ...more })
  // The merchant holds every role but the delivery centre, which goes to two others whom the
  // merchant invited.
  for (const role of [PIONEER, MERCHANT, COMPANY]) addPartner(merchant, role)
  for (const mobile of ['13800000002', '13800000003'])
    addPartner(people.withMobile(mobile)!, DELIVERY_CENTRE, { inviter: merchant })
  // A role that is missing or not a number matches nobody. CheckLog/add refuses a second
  // application, which keeps one record per person and role.
  const inRole = (me: Person, role?: number) => partners.find(partner => partner.me === me && partner.role === role)

  /** Whom somebody brought in for a role, by phone number; the newest first unless "asc" is asked for. */
  function broughtIn(inviter: Person, role: number, { mobile = '', order }: Record<string, string>) {
    // The filter makes a new array, so sorting here and reversing below leave partners in their
    // own order. Part of a number is enough to match, and a search without one keeps everybody.
    // The second sum is worked out from turnover: 865.9 gives 2770.88. An upgraded outlet turns
    // the type into 2, even for a merchant who did not apply with supply.
    const found = partners
      .filter(partner => partner.inviter === inviter && partner.role === role && partner.mobile.includes(mobile))
      .sort((one, other) => other.joined - one.joined)
      .map(({ me, username, mobile, joined, gmv = 0, paid, isSupplied, shareholder }) => ({
        user: { avatarUrl: picture(username.slice(-1), 'face') },
        username,
        mobile,
        create_time: timeOf(joined),
        gmv: yuan(gmv),
        count_money: yuan(gmv * 3.2),
        status: Number(paid),
        is_pay: Number(paid),
        type: isSupplied || outlets.some(outlet => outlet.me === me && outlet.type === 2) ? 2 : 1,
        invite: shareholder,
      }))
    return order === 'asc' ? found.reverse() : found
  }

  // Deposits that were paid, by everybody in this programme, newest first. Inside broughtIn and
  // roleRecord the same name means a partner's flag instead.
  const paid: { me: Person; create_time: string; title: string; price: string }[] = []
  const outletsOf = (me: Person) => outlets.filter(outlet => outlet.me === me)
  // Leaves out outlets under first review or failed. One that waits for its upgrade stays, as it
  // was approved before.
  const openOutlets = (me: Person) =>
    outletsOf(me)
      .filter(({ status }) => status !== 2 && status !== 3)
      .map(({ id, name }) => ({ id, name }))

  const roleRecord =
    (record: (call: Parameters<Answer>[0]) => object, role?: number): Answer =>
    call => {
      // The role is fixed by the route or, where none is given, read from the type in the call.
      const { mobile, username, paid } = need(inRole(call.me, role ?? Number(call.data.type)), '您还没有开通该身份')
      // The record is spread last, so a route may replace the fields before it.
      return done({ mobile, username, is_pay: Number(paid), status: 1, grade: 1, ...record(call) })
    }
  /** Nobody else has earned anything yet. */
  const scaleOf = (me: Person) => Number(me === merchant)
  // Days may be fractions: 0.02 is about 29 minutes. The times are fixed when the programme is set
  // up, so they do not move on with later calls.
  const earned = pioneered.map(({ days, ...line }) => ({ ...line, at: daysAgo(days) }))
  const earnedBy = (me: Person) => (me === merchant ? earned : [])

  // The routes below are written without their programme. The first space in each name is
  // replaced, so that "POST CheckLog/add" becomes "POST takeaway.CheckLog/add", and each handler
  // is wrapped in needsLogin. A new route added to this object gets both.
  answer(
    '/api',
    Object.fromEntries(
      Object.entries<Answer>({
        'POST CheckLog/getStatus': ({ me, data }) => {
          const partner = inRole(me, Number(data.type))
          // 0 has not applied, 1 is in the role, 4 still owes the deposit.
          return done(!partner ? 0 : partner.paid ? 1 : 4)
        },
        'POST CheckLog/getStatusLists': ({ me }) => {
          const flags = { salesman: PIONEER, delivery: DELIVERY_CENTRE, company: COMPANY, shop: MERCHANT }
          const states = Object.entries(flags).map(([flag, role]) => {
            const held = inRole(me, role)
            // The bare flag is true while the role is not held, the opposite of its status_ field.
            // A delivery centre that has not paid gives delivery false, status_delivery 1 and
            // is_pay_delivery 0.
            return { [flag]: !held, [`status_${flag}`]: held ? 1 : 0, [`is_pay_${flag}`]: held?.paid ? 1 : 0 }
          })
          return done(Object.assign({}, ...states))
        },
        'POST CheckLog/add': ({ me, data }) => {
          const role = Number(data.type)
          if (inRole(me, role)) return refused('您已申请过该身份')
          const { username = me.nickName, mobile = me.mobile, invitecode } = data
          const inviter = people.withId(Number(invitecode))
          // A role without a deposit works at once. A pioneer is paid from the start, while a
          // delivery centre owes 20000 first.
          const more = { username, mobile, joined: now(), paid: !deposits[role] }
          // Naming oneself as the inviter leaves the partner without one.
          addPartner(me, role, { ...more, inviter: inviter === me ? undefined : inviter })
          // The first outlet of a merchant starts approved, unlike those from Outlets/add, which
          // wait for review.
          if (role === MERCHANT) addOutlet(me, data.name ?? '', 1)
          return done(null, '提交成功')
        },
        'POST CheckLog/makeQrcode': ({ me, data: { type, where } }) =>
          done(`llqv://${kind}_invitecode/type/${type}/${me.user_id}/${where}`),

        'POST Shop/createOrder': ({ me, data: { type, id } }) => {
          // Called from the payment callbacks alone, so an order that was started and not paid
          // leaves no record.
          const record = (title: string, fee: number) => paid.unshift({ me, create_time: timeOf(now()), title, price: yuan(fee) })
          if (type === '2') {
            // Searched among the caller's own outlets, so an id of somebody else's is refused like
            // an unknown one.
            const outlet = outletsOf(me).find(outlet => outlet.id === Number(id))
            // Only an approved outlet without supply can be upgraded. Once paid for it has status
            // 5, and a further request is refused.
            if (outlet?.type !== 1 || outlet.status !== 1) return refused('该店铺暂不能升级')
            return done(
              payments.ticket(
                me,
                5000,
                () => {
                  // Payment starts the review, and its end sets status and type together. Both are
                  // needed: openOutlets goes by the status, broughtIn by the type.
                  outlet.status = 5
                  after(delays.review, () => Object.assign(outlet, { status: 4, type: 2 }))
                  record('升级保证金', 5000)
                },
                { only: outlet },
              ),
            )
          }
          const partner = inRole(me, Number(type))
          const fee = deposits[Number(type)]
          // Refuses who has not applied, who has paid, and roles that ask for no deposit.
          if (!partner || partner.paid || !fee) return refused('没有需要支付的保证金')
          return done(
            payments.ticket(
              me,
              fee,
              () => {
                // From here on CheckLog/getStatus answers 1 instead of 4.
                partner.paid = true
                record('入驻保证金', fee)
              },
              { only: partner },
            ),
          )
        },
        'POST Order/lists': ({ me, data }) => {
          // The records are shared by the whole programme, so they are narrowed to the caller
          // before paging.
          const own = paid.filter(payment => payment.me === me)
          return done(paged(own, data))
        },

        'POST Outlets/lists': ({ me, data }) =>
          done(paged<object>(data.type === '3' ? broughtIn(me, MERCHANT, data) : outletsOf(me), data)),
        'POST Outlets/add': ({ me, data }) => {
          if (!data.name) return refused('请填写名称')
          const outlet = addOutlet(me, data.name, 2)
          // Until the review ends the outlet shows in its owner's list and is missing from
          // openOutlets.
          after(delays.review, () => (outlet.status = 1))
          return done(null, '添加成功')
        },

        'POST Company/getMyDetail': roleRecord(({ me, data }) => ({
          count_money: yuan(68_420 * scaleOf(me)),
          stock: countOf(stockOf(me, Number(data.type))),
          today_money: yuan(1890 * scaleOf(me)),
          gmvList: chartOf('营业额', turnover(210 * scaleOf(me))),
        })),
        'POST Salesman/getMydetail': roleRecord(({ me, data: { flag } }) => {
          // Sums own and team income together, 102.35 for the merchant, whichever flag is sent.
          // The flag splits only today's sum and the chart.
          const all = yuan(sumOf(earnedBy(me)))
          const ofTeam = flag === '2'
          // Lines of the merchant's own orders carry no isOfTeam, hence the default of false in
          // the comparison. Days are compared as dates, so the hour of an entry does not matter.
          const on = (day: string) =>
            sumOf(earnedBy(me).filter(({ at, isOfTeam = false }) => isOfTeam === ofTeam && dateOf(at) === day))
          return {
            // Nothing can be paid out yet.
            count_cash: all,
            count_income: all,
            count_profit: all,
            today_money: yuan(on(dateOf(now()))),
            gmvList: chartOf(ofTeam ? '团队收益' : '订单收益', on),
          }
        }, PIONEER),
        'POST shop/getMydetail': roleRecord(({ me, data: { outlets_id } }) => {
          const list = openOutlets(me)
          const of = Number(outlets_id)
          // Makes outlets differ: outlet 2 gives 3 and an income of 3859.5, while no outlet gives
          // 10 and 12865. Today's sum uses the same 9 that ends the turnover chart, so the two
          // agree.
          const scale = (of ? of + 1 : 10) * scaleOf(me)
          return {
            count_cash: yuan(86.4 * scale),
            count_income: yuan(1286.5 * scale),
            count_profit: yuan(402.8 * scale),
            today_money: yuan(9 * scale),
            gmvList: chartOf('店铺收益', turnover(scale)),
            list,
            outlets_list: list,
          }
        }, MERCHANT),

        'GET Company/getShareholderLists': ({ me }) => done(me === merchant ? shareholders : []),
        'POST Company/getCompanyLists': ({ me, data }) => done(paged(broughtIn(me, DELIVERY_CENTRE, data), data)),
        'POST Salesman/getTeamLists': ({ me, data }) => done(paged(broughtIn(me, Number(data.type), data), data)),
        'POST Salesman/getMylists': ({ me, data }) => done(paged(broughtIn(me, PIONEER, data), data)),
        'POST Salesman/lists': ({ me, data }) => {
          // Without a user_id all pioneers stay. With one, those who belong to no shareholder drop
          // out.
          const found = broughtIn(me, PIONEER, data).filter(
            ({ invite }) => !data.user_id || invite?.user_id === Number(data.user_id),
          )
          return done(paged(found, data))
        },
        'POST SalesmanMoney/lists': ({ me, data }) =>
          done(paged(earnedBy(me), data, ({ at, type, amount }) => ({ create_time: timeOf(at), type, money: yuan(amount) }))),
      }).map(([name, reply]) => [name.replace(' ', ` ${kind}.`), needsLogin(reply)]),
    ),
  )
  return {
    // Looks through the outlets of everybody in the programme, not those of one person.
    outletWith: (id: number) => outlets.find(outlet => outlet.id === id),
    stockOf,
    inRole,
    /** Who invited somebody into a role, if they hold another one. */
    inviterOf(me: Person, role: number, as?: number) {
      // Follows the invitation for one role and then asks whether the inviter holds the role given
      // in as. It yields undefined when there is no inviter or the inviter lacks that role.
      const inviter = inRole(me, role)?.inviter
      return inviter && inRole(inviter, as) ? inviter : undefined
    },
  }
}

export type Programme = ReturnType<typeof programme>

export function channel(world: World) {
  // Stock is handled for the takeaway programme alone. The hotel one is called for the routes it
  // registers, and its result is not used.
  channelStock(world, programme(world, 'takeaway'))
  programme(world, 'hotel')
}
