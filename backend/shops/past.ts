/*
 * Gives a freshly created shop a past: a regular customer with orders, claims and withdrawals, and
 * a team of people who came through shares. Each step runs as of a given number of days ago and
 * mostly asks the shop's own answers, so the records come about as they would for real requests.
 * The steps depend on each other, since an order needs an address and a receipt needs an order. At
 * the end the opening amounts are corrected, so that the regular customer's wallet comes to fixed
 * sums.
 */
import type { RouteName } from '../../shops/template/core/routes.ts'
import { picture } from '../outside/pictures.ts'
import { at, daysAgo, settle } from '../world/clock.ts'
import { cents, enter, held, type Entry } from '../world/ledger.ts'
import { seeded } from '../world/people.ts'
import type { Call } from '../kit.ts'
import type { Answers, Shop } from './kit.ts'
import type { Member } from './members.ts'

/** What the regular customer has with each shop today. */
const wealth = { balance: 268.5, points: 1200, commission: 36.8 }

function addressOf(consignee: string, mobile: string, places: string, address: string) {
  const [province_name, city_name, district_name] = places.split(' ')
  return { consignee, mobile, province_name, city_name, district_name, address, is_default: false }
}
/**
 * The later keys win, so is_default ends up true here.
 */
const homeOf = ({ nickname, mobile }: Member) => ({
  ...addressOf(nickname, mobile, '浙江省 杭州市 西湖区', '文三路 478 号华星时代广场 A 座 1203'),
  type: 'waimai',
  is_default: true,
})

/** What happened at a shop before the start, by the same routes as whatever happens later. */
export function playPast({ name, catalogue, members, orders }: Shop, answers: Answers) {
  const { regular } = members
  const { nickname, mobile } = regular
  const on = (daysBack: number, act: () => void) => at(daysAgo(daysBack), act)
  // Only the member and the data are passed, without a request context, so a route that needs one
  // can't be played this way.
  const ask = (me: Member, route: RouteName, data: object = {}) => answers[route]!({ me, user: me, data } as Call<Member>)
  // The book puts new orders in front, so the first is the newest.
  const lastOf = (me: Member) => orders.of(me)[0]!

  function order(me: Member, place: number, invoice_id?: number) {
    const { id, sku_prices } = catalogue.goods[place]!
    const goods_list = [{ goods_id: id, goods_num: 1, goods_sku_price_id: sku_prices[0]!.id }]
    // Creating an order requires this address among the buyer's own, so every buyer here is given
    // one on an earlier day.
    ask(me, 'order.create', { goods_list, address_id: 1, invoice_id })
    return lastOf(me)
  }
  const buy = (...what: Parameters<typeof order>) => orders.pay(order(...what), 'alipay')
  // Confirming works only while the parcel is on its way. An order without a parcel never gets
  // that button and goes on by itself, so there the request is just refused.
  const receive = (me: Member) => ask(me, 'order.confirm', { id: lastOf(me).id })
  const apply = (me: Member) => ask(me, 'commission.apply', { data: [{ type: 'text', name: '真实姓名', value: me.nickname }] })
  // The claim is for the first line of the newest order. Line ids are the order's id times 10 plus
  // the position, so order 7 gives 70.
  const complain = (me: Member) =>
    ask(me, 'order.aftersale.apply', {
      type: 'refund',
      reason: '质量问题',
      content: '和图片上的不一样。',
      images: [picture('实物', 'scene'), picture('细节', 'scene')],
      mobile,
      order_id: lastOf(me).id,
      order_item_id: lastOf(me).id * 10,
    })

  /** What they had before makes up for all that follows. */
  let opening: Entry[] = []
  on(40, () => {
    // These amounts are provisional. The entries are kept so that they can be corrected once
    // everything else has happened.
    opening = (['balance', 'points', 'commission'] as const).map(account =>
      enter(regular, account, 'topUp', wealth[account], '期初余额'),
    )
    ask(regular, 'user.address.create', homeOf(regular))
    ask(regular, 'user.address.create', addressOf('许知夏', '13800000003', '江苏省 苏州市 姑苏区', '平江路 62 号'))
    const company = { type: 'company', name: '杭州小满文化传媒有限公司', tax_no: '91330106MA2KXYZ12B' }
    ask(regular, 'user.invoice.create', { type: 'person', name: nickname, mobile, tax_no: '' })
    ask(regular, 'user.invoice.create', { ...company, mobile })
    ask(regular, 'user.account.save', { type: 'alipay', account_name: nickname, account_no: mobile })
  })
  on(36, () => buy(regular, 0, 1))
  on(34, () => {
    receive(regular)
    // The purchase of day 36 is the first in the book and has id 1, so its first line is 1 * 10 +
    // 0 = 10. It must be received before it can be commented on.
    const comment = { item_id: 10, level: 5, content: '和介绍的一样，客服回复也快。', images: [] }
    ask(regular, 'order.comment', { id: 1, comments: [comment] })
    apply(regular)
  })
  on(33, () => complain(regular))
  on(30, () => buy(regular, 1, 2))
  on(28, () => receive(regular))
  // A parcel has come, and nobody has said so; a voucher is still to be used.
  on(name === 'takeaway' ? 0 : 26, () => buy(regular, 2))

  const friend = members.withAccount(seeded[1]!.mobile)!
  function bring(from: Member, days: number, me: Member) {
    // Joining stamped the present time, so the date is set back to the day of the share.
    me.joined = daysAgo(days)
    on(days, () => {
      // Day 23 isn't divisible by 3, so that share names the goods at 23 % 5 = 3; day 24 is, so it
      // names none.
      ask(me, 'user.share.add', { shareId: from.id, query: days % 3 ? { id: catalogue.goods[days % 5]!.id } : {} })
      ask(me, 'user.address.create', homeOf(me))
    })
    return me
  }
  const team = [
    bring(regular, 25, friend),
    ...['阿哲', '三月的风', 'momo', '周周', '陈一鸣', '小鱼'].map((one, at) =>
      bring(regular, 24 - at, members.join({ nickname: one })),
    ),
    ...['青柠', '小鹿', '老何', '木木'].map((one, at) => bring(friend, 18 - at, members.join({ nickname: one }))),
  ]
  // Six buyers order on days 14, 12, 10, 8, 6 and 4 and receive a day later. The third and the
  // sixth complain, on days 8 and 2. The sixth, team[7], was brought by the friend and not by the
  // regular customer.
  for (const [place, me] of team.slice(0, 5).concat(team[7]!).entries()) {
    const days = 14 - place * 2
    on(days, () => buy(me, place % 5))
    on(days - 1, () => receive(me))
    if (place % 3 === 2) on(days - 2, () => complain(me))
  }
  on(10, () => apply(team[1]!))
  // Nobody paid for it.
  on(1, () => order(friend, 1))

  on(11, () => ask(regular, 'pay.withdraw.apply', { type: 'alipay', account_name: nickname, account_no: mobile, money: 20 }))
  for (const days of [8, 5, 4, 2, 1]) on(days, () => ask(regular, 'activity.signAdd'))
  for (const { id } of catalogue.goods.slice(0, 3)) on(1, () => ask(regular, 'goods.detail', { id }))

  settle()
  // If 1200 points were put in and the rest of the history added 50, 1250 are held. The opening
  // becomes 2400 - 1250 = 1150, and with the 50 the total is 1200 again. This has to come last, as
  // any later entry would shift the total.
  for (const entry of opening) entry.amount = cents(2 * entry.amount - held(regular, entry.account))
}
