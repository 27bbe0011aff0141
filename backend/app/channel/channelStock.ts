/*
 * Keeps track of who holds how many goods and moves stock between two partners when a request is
 * approved. A request enters through `apply`, waits in `applications` with status 0 and is settled
 * once, by its decider or by a timer when the decider is the app or somebody whom nobody plays.
 * Stock changes hands only in `approve`, which writes into the maps that `stockOf` gives, so these
 * have to be the live ones and not copies.
 */
import { asked, done, having, inSeconds, need, paged, refused, stampOf } from '../../kit.ts'
import { picture } from '../../outside/pictures.ts'
import { after, daysAgo, delays } from '../../world/clock.ts'
import type { Programme } from './channel.ts'
import { isNew, type Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

const PURCHASE = 1
const APPROVED = 1
const REJECTED = 2
const statusTexts = ['待审核', '已通过', '已驳回']

/** Name, line, how many a partner starts with. */
const goods = (
  [
    ['外卖餐盒套装', '100%可降解，500套/箱', 36],
    ['保温配送箱', '43升，防水加厚', 8],
    ['骑手头盔', '3C认证，四季通用', 12],
    ['一次性餐具包', '筷勺纸巾四件套，1000份/箱', 0],
    ['冷链冰袋', '重复使用，100只/箱', 3],
  ] as const
).map(([name, title, stock], at) => ({ id: at + 1, name, title, stock, image: picture(name.slice(0, 4), 'goods') }))

interface Line {
  goods_id: number
  stock: number
}

type Stock = Map<number, number>
export const countOf = (stock: Stock) => [...stock.values()].reduce((sum, count) => sum + count, 0)

/** What partners have of each goods: in each role, and merchants at each outlet. */
export function createStocks() {
  // The key is text because a fresh array would never match an earlier one in a map. User 7 in
  // role 3 without an outlet gets "7/3/0", apart from what they hold in another role or at outlet
  // 5.
  const held = new Map<string, Stock>()
  return (me: Person, role: number, outlet = 0) => {
    const key = [me.user_id, role, outlet].join('/')
    // Filled on first use, so whether somebody is new is settled then and not looked at again.
    // Later calls give the same map, and changes made to it stay.
    if (!held.has(key)) held.set(key, new Map(goods.map(({ id, stock }) => [id, isNew(me) ? 0 : stock])))
    return held.get(key)!
  }
}

interface Application {
  id: number
  me: Person
  /** The role in which they ask. */
  from: number
  /** Who decides; the app where nobody is named. */
  to?: Person
  outlets_id: number
  goods_type: number
  status: number
  create_time: number
  check_time?: number
  /**
   * What was asked for at first. It starts as the same array as `now`, so an edit must replace
   * `now` rather than change its lines in place.
   */
  old: Line[]
  now: Line[]
}

/** Merchants get their goods from delivery centres, these from company partners, and those from the app. */
const suppliers: Record<number, number> = { 2: 3, 3: 4 }

/** The stock that partners of the takeaway programme hold, and what they ask each other for. */
export function channelStock({ answer, people }: World, { outletWith, stockOf, inRole, inviterOf }: Programme) {
  const applications: Application[] = []

  function apply(me: Person, from: number, outlets_id: number, goods_type: number, lines: Line[], create_time = inSeconds()) {
    // Ids stay unique because applications are never taken out of the list, even when they are
    // settled. New ones go to the front, so the list runs from newest to oldest.
    const id = applications.length + 1
    const to = inviterOf(me, from, suppliers[from])
    const application = { id, me, from, to, outlets_id, goods_type, status: 0, create_time, old: lines, now: lines }
    applications.unshift(application)
    return application
  }
  const linesOf = (...stocks: number[]) => stocks.map((stock, at) => ({ goods_id: at + 1, stock }))
  apply(people.withMobile('13800000002')!, 3, 0, PURCHASE, linesOf(20, 2), inSeconds(daysAgo(2)))
  // The slice comes after the numbering, so what is left is 1 of goods 2 and 4 of goods 3.
  apply(people.withMobile('13800000003')!, 3, 0, 2, linesOf(0, 1, 4).slice(1), inSeconds(daysAgo(1)))

  const rowOf = ({ me, old, now, outlets_id, ...application }: Application) => {
    const { username, mobile } = inRole(me, application.from)!
    const shown = (lines: Line[]) =>
      JSON.stringify(
        lines.map(line => {
          const { name, title, image } = goods.find(({ id }) => id === line.goods_id)!
          return { ...line, name, title, image }
        }),
      )
    return {
      ...application,
      num: `CG${stampOf(application.create_time * 1000).slice(0, 8)}${1000 + application.id}`,
      name: username,
      image: me.avatarUrl,
      mobile,
      status_text: statusTexts[application.status],
      stock_count: now.reduce((sum, { stock }) => sum + stock, 0),
      outlets_id,
      outlets: outletWith(outlets_id),
      goods: shown(now.filter(({ stock }) => stock)),
      old_goods: shown(old),
      edit_goods: shown(now),
    }
  }

  /** Says why it can't be approved. */
  function approve(application: Application) {
    const { me, from, to, outlets_id, goods_type, now: lines } = application
    const asker = stockOf(me, from, outlets_id)
    // The app itself never runs out.
    const decider = to && stockOf(to, suppliers[from]!)
    // A purchase moves goods from the decider to the asker, any other type the opposite way. Where
    // the app decides, its side is undefined and is neither checked nor changed.
    const [giver, taker] = goods_type === PURCHASE ? [decider, asker] : [asker, decider]
    // All lines are checked before the first is moved, so a refusal leaves both stocks as they
    // were. This relies on one line for each goods: two lines of 20 against a stock of 36 would
    // both pass and end at -4.
    if (giver && lines.some(({ goods_id, stock }) => stock > giver.get(goods_id)!)) return '库存不足，请先修改数量'
    for (const { goods_id, stock } of lines) {
      giver?.set(goods_id, giver.get(goods_id)! - stock)
      taker?.set(goods_id, taker.get(goods_id)! + stock)
    }
    close(application, APPROVED)
  }
  const close = (application: Application, status: number) => Object.assign(application, { status, check_time: inSeconds() })
  /** What a partner can still decide on. */
  const toDecide = having(
    ({ me, data }) => applications.find(({ id, to, status }) => id === Number(data.id) && to === me && !status),
    '申请已处理',
  )
  /** One for each goods, however often they are named. */
  function sentLines(text = '[]') {
    const counts: Stock = new Map()
    // Unknown goods and negative counts are dropped without an error, while 0 is kept. Sending 5
    // and then 3 of goods 1 gives one line of 8.
    for (const { goods_id, stock } of JSON.parse(text) as Line[])
      if (goods[goods_id - 1] && stock >= 0) counts.set(goods_id, (counts.get(goods_id) ?? 0) + stock)
    return [...counts].map(([goods_id, stock]) => ({ goods_id, stock }))
  }

  answer('/api', {
    'POST takeaway.Goods/lists': ({ me, data: { type, outlets_id } }) => {
      const stock = stockOf(me, Number(type), Number(outlets_id))
      return done(goods.map(item => ({ ...item, stock: stock.get(item.id), new_stock: 0 })))
    },
    'POST takeaway.GoodsApply/addApply': ({ me, data }) => {
      need(inRole(me, Number(data.type))?.paid, '您还没有开通该身份')
      const lines = sentLines(data.goods)
      if (!lines.length) return refused('请选择商品')
      const sent = apply(me, Number(data.type), Number(data.outlets_id), Number(data.goods_type), lines)
      // A partner decides by themselves, where somebody plays them.
      after(delays.review, () => {
        // Looked at when the time is up and not when the request is sent, since it may have been
        // decided or edited meanwhile.
        if (sent.status || (sent.to && people.isPlayed(sent.to))) return
        // With nobody there to lower the numbers, short stock ends in a rejection.
        if (approve(sent)) close(sent, REJECTED)
      })
      return done(null, '提交成功')
    },
    'POST takeaway.GoodsApply/lists': ({ me, data }) => {
      const role = Number(data.type)
      // With status "2" callers see what is asked of them in this role, otherwise what they asked
      // for in it. For role 3 the former are requests made from role 2, since `suppliers[2]` is 3.
      const found = applications
        .filter(({ goods_type }) => goods_type === Number(data.goods_type))
        .filter(({ me: asker, from, to }) =>
          data.status === '2' ? to === me && suppliers[from] === role : asker === me && from === role,
        )
      return done(paged(found.map(rowOf), data))
    },
    'POST takeaway.GoodsApply/detail': ({ me, data }) => {
      const own = applications.filter(application => [application.me, application.to].includes(me))
      return done(rowOf(need(asked(own, 'id', data), '申请不存在')))
    },
    'POST takeaway.GoodsApply/edit': toDecide((application, { data }) => {
      application.now = sentLines(data.goods)
      return done(null, '修改成功')
    }),
    'POST takeaway.GoodsApply/audit': toDecide((application, { data }) => {
      // Short stock leaves the application open, so the decider can lower the counts and try
      // again. Any status but 1 rejects, and `void` makes sure that this counts as no fault.
      const fault = Number(data.status) === APPROVED ? approve(application) : void close(application, REJECTED)
      return fault ? refused(fault) : done()
    }),
  })
}
