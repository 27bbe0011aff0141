/*
 * Works out what members earn from buyers they have brought, and lets them apply to become agents.
 * Opening a share puts a row in the sharer's list and may make the sharer the opener's parent;
 * teams are read from members.broughtBy. Earnings aren't stored: salesOf goes through the paid
 * orders on request, finds the member in order.agents and gives a commission and a reward state
 * per line, from which totals, order lists and the log are made. A member has to meet the shop's
 * condition before applying, and a delayed task then sets isAgent.
 */
import { yuan } from '../kit.ts'
import { picture } from '../outside/pictures.ts'
import { after, delays, now } from '../world/clock.ts'
import { listed, ok, refused, time, withId, type Answers, type Shop } from './kit.ts'
import type { Catalogue } from './catalogue.ts'
import { perPerson } from '../world/people.ts'
import type { createMembers, Member } from './members.ts'
import { commissionOn, isPaid, shownOrder, spentOn, type Order, type OrderLine } from './orderBook.ts'

/**
 * The same shape serves the blank form, which has no values, and the answers that an applicant
 * sends back.
 */
interface Field {
  type: string
  name: string
  value?: string
}

/** What an agent tells of themselves. */
const form: Field[] = [
  { type: 'text', name: '真实姓名' },
  { type: 'tel', name: '联系电话' },
  { type: 'image', name: '身份证正面' },
]

/** The numbers stand for the states of somebody who isn't an agent, or not yet. */
const CONDITION = 100
const INCOMPLETE = 103
const PENDING = 104

const silver = { name: '银牌分销商', image: picture('银', 'shop') }

/** Paid, and not given back wholly. */
const isKept = (order: Order) => spentOn([order]) > 0

/**
 * The keys are the reward states that rewardOf gives and that commission.order filters by, so
 * renaming one changes what a page has to ask for.
 */
const texts = { wait: '待计入', yes: '已计入', back: '已扣除', cancel: '已取消' }
type Reward = keyof typeof texts

/** What a shop's pages tell of an opened share; nothing when there was none. */
export interface OpenedShare {
  shareId?: string
  query?: { id?: string }
}

/**
 * The user is copied when the share is opened, so a later change of nickname leaves older rows as
 * they were.
 */
interface Share {
  id: number
  user: Pick<Member, 'avatar' | 'nickname'>
  ext: { image?: string; memo: string }
  at: number
}

/**
 * Swaps the raw moment for a readable one just before a row goes out; until then rows keep "at",
 * which commission.log sorts by.
 */
const timed = <T extends { at: number }>({ at, ...row }: T) => ({ ...row, create_time: time(at) })

/** What each member has shared and others have opened, the newest first. */
export function createShares({ goods }: Catalogue, members: ReturnType<typeof createMembers>) {
  const shares = perPerson((): Share[] => [])
  return {
    of: shares,
    /** Whoever is new here belongs to the team of who shared it from now on. */
    open(me: Member, { shareId, query }: OpenedShare = {}, isNew = true) {
      // Without a known sharer, or when members open their own share, nothing is recorded and no
      // parent is set.
      const from = members.withId(shareId)
      if (!from || from === me) return
      const shared = withId(goods, query?.id)
      const { avatar, nickname } = me
      const ext = { image: shared?.image, memo: `通过您分享的${shared?.title ?? '海报'}进入商城` }
      // The length is read before the row goes in, so the first share gets id 1 and the next one
      // 2, while the newest stands in front.
      shares(from).unshift({ id: shares(from).length + 1, user: { avatar, nickname }, ext, at: now() })
      // A parent once set stays, whoever shares later. The check on from.parent keeps two members
      // from being each other's parent.
      if (isNew && from.parent !== me) me.parent ??= from
    },
  }
}

/** Who sells the shop's goods for a commission: their state, team, orders and earnings. */
export function agents({ name, catalogue, members, orders, shares }: Shop): Answers {
  /** What each has told of themselves, once they have applied. */
  const applications = perPerson((): Field[] => [])

  // The type tells the page how to read the value: a sum to spend in the pet shop, elsewhere three
  // goods of which one has to be bought.
  const condition = name === 'pet' ? { type: 'consume', value: 80 } : { type: 'goods', value: catalogue.goods.slice(0, 3) }
  function meetsCondition(me: Member) {
    // Orders that were given back wholly don't count, so a refund can take the condition away
    // again as long as nobody has applied.
    const bought = orders.of(me).filter(isKept)
    const { value } = condition
    if (typeof value === 'number') return spentOn(bought) >= value
    return bought.some(({ items }) => items.some(line => value.some(({ id }) => id === line.goods_id)))
  }
  // The order of the checks matters. An application stays stored after approval, so isAgent has to
  // be asked first, or an agent would remain pending. 0 stands for an agent, which lets callers
  // test the code for truth.
  function stateOf(me: Member) {
    if (me.isAgent) return 0
    if (applications(me).length) return PENDING
    return meetsCondition(me) ? INCOMPLETE : CONDITION
  }

  /** Those whom somebody has brought, and then those whom these have. */
  const teamOf = (me: Member) => [...members.broughtBy(me), ...members.broughtBy(me).flatMap(members.broughtBy)]
  /** What became of the commission on a line. */
  function rewardOf({ state }: Order, line: OrderLine): Reward {
    // Two questions give four outcomes. A refunded line is "back" if its commission had been
    // earned and "cancel" if not; a line without a refund is "yes" or "wait" in the same way.
    const isBack = line.refund !== undefined || state === 'refund_agree'
    if (orders.hasEarned(line)) return isBack ? 'back' : 'yes'
    return isBack ? 'cancel' : 'wait'
  }
  /** Every line that somebody earns with. */
  const salesOf = (me: Member) =>
    orders.all.filter(isPaid).flatMap(order => {
      // The place in order.agents is the level that the commission is worked out for. Whoever
      // isn't in it gets -1 and earns nothing from this order.
      const level = order.agents.indexOf(me)
      if (level < 0) return []
      // The index of the line is kept, as it becomes part of the ids in commission.order and
      // commission.log.
      return order.items.map((line, at) => {
        const commission = commissionOn(line, level)
        return { order, line, at, reward: rewardOf(order, line), commission }
      })
    })

  return {
    'commission.agent': ({ me }) => {
      const code = stateOf(me)
      // Somebody who isn't an agent gets a refusal whose code tells the page what to show. The
      // condition goes along just when it is still unmet.
      if (code) return { ...refused('', code), data: code === CONDITION ? condition : null }
      const earned = (wanted: Reward) =>
        yuan(salesOf(me).reduce((sum, { reward, commission }) => sum + (reward === wanted ? commission : 0), 0))
      const first = members.broughtBy(me)
      const second = first.flatMap(members.broughtBy)
      // Each key becomes the ending of four field names, so "all" gives child_user_count_all. The
      // records are merged into one flat answer below.
      const figures = Object.entries({ 0: [me], 1: first, 2: second, all: teamOf(me) }).map(([level, team]) => {
        // Being in the team isn't enough: the order must also name this member among its agents.
        // Orders from before somebody joined the team thus stay out unless they do.
        const theirs = orders.all.filter(order => isKept(order) && order.agents.includes(me) && team.includes(order.me))
        return {
          [`child_user_count_${level}`]: team.length,
          [`child_agent_count_${level}`]: team.filter(({ isAgent }) => isAgent).length,
          [`child_order_count_${level}`]: theirs.length,
          [`child_order_money_${level}`]: yuan(spentOn(theirs)),
        }
      })
      return ok({
        level_info: silver,
        total_income: earned('yes'),
        pending_reward: earned('wait'),
        ...Object.assign({}, ...figures),
      })
    },
    'commission.form': ({ me }) =>
      ok({
        status: me.isAgent ? 'normal' : 'needinfo',
        background: picture('分享好物 轻松赚佣金', 'shop', '750x560'),
        form,
        applyInfo: applications(me),
        protocol: { status: 1, id: 5, title: '分销商协议' },
      }),
    'commission.apply': ({ me, data }) => {
      if (stateOf(me) === CONDITION) return refused('还未满足成为分销商的条件')
      // Replaces the answers in place, so applying twice doesn't leave two sets of them.
      applications(me).splice(0, Infinity, ...(data.data as unknown as Field[]))
      // Until this runs, the stored answers make stateOf say PENDING.
      after(delays.handling, () => (me.isAgent = true))
      return ok(null, '提交成功')
    },
    'commission.goods': ({ data }) =>
      listed(catalogue.goods, data, goods => ({
        ...goods,
        commission: yuan(commissionOn({ goods_price: goods.price[0]!, goods_num: 1 })),
      })),
    'commission.order': ({ me, data: { type, ...page } }) => {
      // "all" lets every line through, and otherwise the type must equal a reward state. A missing
      // type matches nothing. It is taken out of the data so that listed gets the rest.
      const wanted = salesOf(me).filter(({ reward }) => type === 'all' || type === reward)
      return listed(wanted, page, ({ order, line, at, reward, commission }) => ({
        id: order.id * 10 + at,
        order: { order_sn: order.order_sn },
        order_item: { ...line, aftersale: undefined, status_text: shownOrder(order).status_text },
        buyer: { avatar: order.me.avatar, nickname: order.me.nickname },
        create_time: time(order.since.unpaid),
        rewards: [{ commission: yuan(commission) }],
        commission_order_status_text: texts[reward],
      }))
    },
    'commission.log': ({ me, data }) => {
      // The prefixes "order-" and "user-" keep ids apart when the two kinds of rows are mixed in
      // one list.
      const sold = salesOf(me).map(({ order, at, reward, commission }) => ({
        id: `order-${order.id}-${at}`,
        at: order.since.unpaid,
        oper_type: 'user',
        oper: { avatar: order.me.avatar },
        remark: `${order.me.nickname}下单，佣金 ${yuan(commission)} 元${texts[reward]}`,
      }))
      const came = teamOf(me).map(({ id, joined, nickname }) => ({
        id: `user-${id}`,
        at: joined,
        oper_type: 'system',
        remark: `恭喜您新增团队成员${nickname}`,
      }))
      // Sorting has to come before listed cuts out a page, or each page would be in order only
      // within itself.
      const rows = [...sold, ...came].sort((a, b) => b.at - a.at)
      return listed(rows, data, timed)
    },
    'commission.team': ({ me, data }) =>
      listed(teamOf(me), data, one => ({
        id: one.id,
        nickname: one.nickname,
        avatar: one.avatar,
        create_time: time(one.joined),
        agent: one.isAgent ? { child_user_count_1: members.broughtBy(one).length, level_info: silver } : null,
      })),

    'user.share.add': ({ me, data }) => {
      // Somebody without an order counts as new here, so a share can still win them for a team
      // until they have bought something.
      shares.open(me, data as unknown as OpenedShare, !orders.of(me).length)
      return ok()
    },
    'user.share.list': ({ me, data }) => listed(shares.of(me), data, timed),
  }
}
