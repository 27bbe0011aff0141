/*
 * Sets up the shop's promotions, works out what goods cost in them, and runs the teams of group
 * buying. Promotions are built once from the catalogue, and their prices are put on copies, so the
 * goods themselves stay unchanged. Teams gather paid orders: a full team releases the orders that
 * waited, and one that runs out of time has its orders refunded by a timer. The answers at the end
 * read both and add the state of a team at the moment of asking.
 */
import { dateOf, yuan } from '../kit.ts'
import { picture } from '../outside/pictures.ts'
import type { Catalogue, Goods } from './catalogue.ts'
import { at, DAY, now } from '../world/clock.ts'
import { listed, needId, ok, time, withId, type Answers, type Shop } from './kit.ts'
import type { Member } from './members.ts'
import type { createOrderBook, Order } from './orderBook.ts'
import { promotion } from './pricing.ts'

const GROUPON = 42
/** What a groupon takes, and how long a team may form. */
const SIZE = 2
const TEAM_TIME = DAY

/** The shop's promotions, and what goods cost in those that have prices of their own. */
export function createActivities(catalogue: Catalogue) {
  // Goods without a former price drop out, and so does the first that has one.
  const reduced = catalogue.goods.filter(({ original_price }) => Number(original_price)).slice(1)
  // Splits the reduced goods by position, even places to groupon and odd ones to seckill, so none
  // is in both.
  const everyOther = (first: number) => reduced.filter((_, at) => at % 2 === first)
  const full = `满${promotion.full}元减${promotion.discount}元`
  const inPromotion = catalogue.goods.filter(({ promos }) => promos.length)
  /** The last of each row is what goods cost of their price. */
  const rows: [number, string, string, string, string, Goods[], number][] = [
    [31, 'full_reduce', '满减', '满100减10', full, inPromotion, 1],
    [41, 'seckill', '秒杀', '限时秒杀', '每天十点，低价开抢', everyOther(1), 0.7],
    [GROUPON, 'groupon', '拼团', '两人成团', '两人成团，未成团自动退款', everyOther(0), 0.8],
  ]
  const all = rows.map(([id, type, type_text, title, text, goods, off]) => ({
    ...{ id, type, type_text, title, texts: [text], status: 'ing', status_text: '进行中', goods, off },
    /** They begin anew every day. */
    get end_time() {
      return `${dateOf(now())} 23:59:59`
    },
  }))
  type Activity = (typeof all)[number]

  // Rounds down to a tenth of a yuan: "99.90" at 0.7 is 69.93 and becomes 69.9.
  const priced = (price: string, { off }: Activity) => yuan(Math.floor(Number(price) * off * 10) / 10)

  /** Ten points for each yuan; what is dearer also costs money. */
  const inPoints = (price: string) => ({ price: Number(price) > 50 ? '9.90' : '0.00', score: Math.round(Number(price)) * 10 })

  return {
    all,
    find: (id?: string | number) => withId(all, id),
    priced,
    inPoints,
    /** The same for points. */
    forPoints(goods: Goods) {
      // The first variant stands for the goods, so there must be at least one. At "39.90" it costs
      // 400 points and no money, at "88.00" 880 points and 9.90.
      const [cheapest] = goods.sku_prices.map(({ price }) => price)
      const { price, score } = inPoints(cheapest!)
      const sku_prices = goods.sku_prices.map(sku => ({ ...sku, ...inPoints(sku.price) }))
      return { ...goods, price: [price], score, sku_prices, promos: [] }
    },
    offer(goods: Goods, activity: Activity) {
      // With a factor of 1 this is false and the spread below adds nothing, so such goods keep
      // their prices and promos.
      const reduced = activity.off < 1 && {
        promos: [],
        original_price: goods.price[0]!,
        price: goods.price.slice(0, 1).map(price => priced(price, activity)),
        sku_prices: goods.sku_prices.map(sku => ({ ...sku, original_price: sku.price, price: priced(sku.price, activity) })),
      }
      // The activity's own list of goods is blanked, or each item would carry the whole list with
      // it.
      return { ...goods, ...reduced, activity: { ...activity, goods: undefined }, activity_type: activity.type }
    },
  }
}

/**
 * A buyer without an order is the one who waits from the start; there is nothing to enter or
 * refund for them. The first buyer is shown as leader.
 */
interface Team {
  id: number
  goods: Goods
  expires: number
  buyers: { avatar: string; order?: Order }[]
}

/** Buyers who buy together; their orders wait until the team is full, and are paid back when it doesn't fill in time. */
export function createTeams(catalogue: Catalogue, { enter, refund }: ReturnType<typeof createOrderBook>) {
  const teams: Team[] = []
  const isFull = ({ buyers }: Team) => buyers.length >= SIZE

  function open(goods: Goods, ...buyers: Team['buyers']) {
    const team = { id: teams.length + 1, goods, expires: now() + TEAM_TIME, buyers }
    teams.unshift(team)
    // `buyers` is the same array as the team's, so those who join later are refunded too. Whether
    // the team is full is asked when the time is up, not now.
    at(team.expires, () => {
      if (!isFull(team)) for (const { order } of buyers) if (order) refund(order)
    })
    return team
  }
  // Somebody waits for the first to join.
  open(catalogue.goods.filter(({ original_price }) => Number(original_price))[1]!, { avatar: picture('哲', 'face') })

  return {
    all: teams,
    isFull,
    /** Takes a paid order into a team, a new one without its number. */
    join(order: Order, id: number, goods: Goods) {
      // An id that is unknown, full or out of time opens a new team instead of failing.
      const team = teams.find(one => one.id === id && !isFull(one) && one.expires > now()) ?? open(goods)
      order.groupon_id = team.id
      // Gathered before the new order goes in, as that one is left to the caller.
      const others = team.buyers.flatMap(buyer => buyer.order ?? [])
      team.buyers.push({ avatar: order.me.avatar, order })
      // With a size of two, the first order gets 'groupon_ing'. The second fills the team: the
      // first is entered as 'nosend', and the caller gets undefined for the second.
      if (!isFull(team)) return 'groupon_ing' as const
      for (const other of others) enter(other, 'nosend')
    },
  }
}

export function activities({ catalogue, activities: book, teams }: Shop): Answers {
  // Full is asked first, so a team that filled up stays finished after its time has passed.
  const stateOf = (one: Team) => (teams.isFull(one) ? 'finish' : one.expires > now() ? 'ing' : 'invalid')
  const texts = { ing: '拼团中', finish: '拼团成功', invalid: '拼团失败' }

  // Buyers without an order are skipped, so a visitor who isn't logged in doesn't match them.
  const orderIn = ({ buyers }: Team, member?: Member) => buyers.find(({ order }) => order && order.me === member)?.order

  function shown(team: Team, member?: Member) {
    const order = orderIn(team, member)
    const activity = book.find(GROUPON)!
    const status = stateOf(team)
    return {
      id: team.id,
      num: SIZE,
      current_num: team.buyers.length,
      status,
      status_text: texts[status],
      activity_status: activity.status,
      expire_time: time(team.expires),
      my: order && { order_id: order.id, order: { order_sn: order.order_sn } },
      groupon_logs: team.buyers.map(({ avatar }, at) => ({ id: team.id * 10 + at, avatar, is_leader: at ? '0' : '1' })),
      activity: { id: activity.id, richtext_id: 6, richtext_title: '拼团规则' },
      goods: book.offer(team.goods, activity),
    }
  }

  return {
    'activity.activity': ({ data }) => {
      const activity = needId(book.all, data.id, '活动不存在或已结束')
      return ok({ ...activity, goods: undefined })
    },
    'goods.activityList': ({ data }) => {
      // An unknown activity gives an empty list rather than a refusal.
      const activity = book.find(data.activity_id)
      return listed(activity?.goods.map(goods => book.offer(goods, activity)) ?? [], data)
    },
    'goods.activity': ({ data }) => {
      const activity = book.find(data.activity_id)
      return ok(activity?.goods.slice(0, 3).map(goods => book.offer(goods, activity)) ?? [])
    },
    'activity.grouponDetail': ({ data, user }) => ok(shown(needId(teams.all, data.id, '拼团不存在'), user)),
    'activity.myGroupon': ({ me, data }) => {
      const mine = teams.all.flatMap(team => {
        const bought = orderIn(team, me)?.items[0]
        const { goods, ...about } = shown(team, me)
        // Teams without an order of this member drop out. The rest show the price on the order,
        // not the one the promotion would give now.
        return bought ? { ...about, goods: { ...goods, price: [bought.goods_price] } } : []
      })
      return listed(
        mine.filter(({ status }) => data.type === 'all' || data.type === status),
        data,
      )
    },
    'app.scoreShop.list': ({ data }) => listed(catalogue.goods.slice(0, 8), data, book.forPoints),
    'app.scoreShop.ids': ({ data }) => ok(catalogue.named(data.ids).map(book.forPoints)),
  }
}
