import { asked, done, inSeconds, need, needsLogin, paged, refused, stampOf } from '../../kit.ts'
import { picture } from '../../outside/pictures.ts'
import { after, daysAgo, delays } from '../../world/clock.ts'
import { isNew, type Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

const PURCHASE = 1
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

interface Application {
  id: number
  me: Person
  /** The roles of who asks and who decides. */
  from: number
  to: number
  outlets_id: number
  goods_type: number
  status: number
  create_time: number
  check_time?: number
  old: Line[]
  now: Line[]
}

/** Merchants get their goods from delivery centres, these from company partners, and those from the app. */
const suppliers: Record<number, number> = { 2: 3, 3: 4 }

/** The stock that partners of the takeaway programme hold, and what they ask each other for. */
export function channelStock(
  { answer, people }: World,
  { outletWith, isPlayed }: { outletWith: (id: number) => { name: string } | undefined; isPlayed: (role: number) => boolean },
) {
  const applications: Application[] = []

  const held = new Map<string, Map<number, number>>()
  function stockOf(me: Person, role: number, outlet = 0) {
    const key = [me.user_id, role, outlet].join('/')
    if (!held.has(key)) held.set(key, new Map(goods.map(({ id, stock }) => [id, isNew(me) ? 0 : stock])))
    return held.get(key)!
  }

  function apply(me: Person, from: number, outlets_id: number, goods_type: number, lines: Line[], create_time = inSeconds()) {
    const id = applications.length + 1
    const to = suppliers[from] ?? 0
    const application = { id, me, from, to, outlets_id, goods_type, status: 0, create_time, old: lines, now: lines }
    applications.unshift(application)
    return application
  }
  const linesOf = (...stocks: number[]) => stocks.map((stock, at) => ({ goods_id: at + 1, stock }))
  apply(people.withMobile('13800000002')!, 3, 0, PURCHASE, linesOf(20, 2), inSeconds(daysAgo(2)))
  apply(people.withMobile('13800000003')!, 3, 0, 2, linesOf(0, 1, 4).slice(1), inSeconds(daysAgo(1)))
  apply(people.withMobile('13800000002')!, 2, 0, PURCHASE, linesOf(10, 1, 2), inSeconds(daysAgo(1)))

  const rowOf = ({ me, old, now, outlets_id, ...application }: Application) => {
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
      name: me.nickName,
      image: me.avatarUrl,
      mobile: me.mobile,
      status_text: statusTexts[application.status],
      stock_count: now.reduce((sum, { stock }) => sum + stock, 0),
      outlets_id,
      outlets: outletWith(outlets_id),
      goods: shown(now.filter(({ stock }) => stock)),
      old_goods: shown(old),
      edit_goods: shown(now),
    }
  }
  function decide(application: Application, status: number, by?: Person) {
    application.status = status
    application.check_time = inSeconds()
    if (status !== 1) return
    const { me, from, to, outlets_id, goods_type, now: lines } = application
    const sign = goods_type === PURCHASE ? 1 : -1
    const move = (stock: Map<number, number>, sign: number) => {
      for (const line of lines) stock.set(line.goods_id, stock.get(line.goods_id)! + sign * line.stock)
    }
    move(stockOf(me, from, outlets_id), sign)
    // The app itself and partners whom nobody plays never run out.
    if (by) move(stockOf(by, to), -sign)
  }
  const open = (id?: string) => applications.find(application => application.id === Number(id) && !application.status)

  answer('/api', {
    'POST takeaway.Goods/lists': ({ me, data: { type, outlets_id } }) => {
      const stock = stockOf(me, Number(type), Number(outlets_id))
      return done(goods.map(item => ({ ...item, stock: stock.get(item.id), new_stock: 0 })))
    },
    'POST takeaway.GoodsApply/addApply': ({ me, data }) => {
      const lines = JSON.parse(data.goods ?? '[]') as Line[]
      if (!lines.length) return refused('请选择商品')
      const sent = apply(me, Number(data.type), Number(data.outlets_id), Number(data.goods_type), lines)
      // Among partners it is for them to decide, where somebody plays them.
      after(delays.review, () => !sent.status && !isPlayed(sent.to) && decide(sent, 1))
      return done(null, '提交成功')
    },
    'POST takeaway.GoodsApply/lists': ({ me, data }) => {
      const role = Number(data.type)
      const found = applications
        .filter(({ goods_type }) => goods_type === Number(data.goods_type))
        .filter(sent => (data.status === '2' ? sent.to === role : sent.me === me && sent.from === role))
      return done(paged(found.map(rowOf), data))
    },
    'POST takeaway.GoodsApply/detail': needsLogin(({ data }) => done(rowOf(need(asked(applications, 'id', data), '申请不存在')))),
    'POST takeaway.GoodsApply/edit': needsLogin(({ data }) => {
      const application = need(open(data.id), '申请已处理')
      application.now = JSON.parse(data.goods ?? '[]') as Line[]
      return done(null, '修改成功')
    }),
    'POST takeaway.GoodsApply/audit': ({ me, data }) => {
      const application = need(open(data.id), '申请已处理')
      decide(application, Number(data.status), me)
    },
  })
}
