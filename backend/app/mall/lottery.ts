/*
 * Lets people draw red packets and help each other to goods, with the state of both kept per
 * person in `players`. A draw takes the next prize of a fixed cycle, records it and enters the
 * money in the ledger; the log and the draws left are worked out from that same record. An
 * invitation link names its owner and an offer, and helping through it writes into the owner's
 * record, not the helper's. Offers are known by their position, with ids that start at 1.
 */
import type { Goods } from '../../world/goods.ts'
import { done, inSeconds, need, paged, refused, yuan } from '../../kit.ts'
import { now } from '../../world/clock.ts'
import { cents, enter } from '../../world/ledger.ts'
import { isNew, perPerson, type Person } from '../../world/people.ts'
import { picture } from '../../outside/pictures.ts'
import type { World } from '../../world/world.ts'

/** How often everybody may draw, and once more for each friend whom they bring. */
const DRAWS = 3
/** In yuan. */
const redPackets = [0.58, 1.88, 0.88, 5.88, 0.66, 18.8, 1.18, 8.88]
/**
 * The ids follow the position, 41 to 48, so reordering the amounts gives them other ids.
 */
const prizes = redPackets.map((money, at) => ({
  id: 41 + at,
  name: `${money}元红包`,
  cover: picture(`${money}元红包`, 'food'),
  money,
}))

/** The headline of goods that friends help to get, which goods they are, and how many friends it takes. */
const offers: [content: string, goods: string, num: number][] = [
  ['喊上好友，一分钱带走香薰蜡烛', '香薰蜡烛 雪松', 5],
  ['三位好友助力，马克杯送到家', '陶瓷马克杯', 3],
]

const share = {
  title: '双十一盛典，现金红包抽不停',
  sub_title: '点开就能抽，抽到就能提现',
  image: picture('红包', 'food'),
}
const news = ['小鱼探店 抽中 18.8元红包', '阿May吃杭州 抽中 5.88元红包', '邀请好友助力，好物一分钱带走']

interface Player {
  /** The latest first. */
  drawn: { prize: (typeof prizes)[number]; at: number }[]
  /** For each offer, who has helped, and since when. */
  helpers: Map<Person, number>[]
}

/** Draws for red packets, and goods that friends help to get. */
export function lottery({ answer, people, goods }: World) {
  // The helpers lie at the same index as their offer, so both lists must keep the same order and
  // length.
  const players = perPerson<Person, Player>(() => ({ drawn: [], helpers: offers.map(() => new Map()) }))

  // With two invited friends who count as new and four draws made, 3 + 2 - 4 leaves one.
  const drawsLeft = (me: Person) => DRAWS + people.invitedBy(me).filter(isNew).length - players(me).drawn.length

  const shown = ({ product_id, product_image: image, product_price: price }: Goods) => ({ image, price, product_id })
  // Here `at` is the index of the offer, one less than its id. For user 7 and the second offer the
  // link is `7-2`, which the help request splits at the dash.
  const invitation = (me: Person, at: number) => {
    const [content, title, num] = offers[at]!
    const helpers = [...players(me).helpers[at]!].toReversed()
    return {
      ...shown(goods.named(title)),
      id: at + 1,
      content,
      title,
      num,
      use_num: helpers.length,
      user_list: helpers.map(([{ avatarUrl, mobile }, since]) => ({ avatarUrl, mobile, create_time: inSeconds(since) })),
      invite_link: `${me.user_id}-${at + 1}`,
    }
  }

  answer('/api', {
    'GET user.Activity/list': ({ me }) =>
      done({
        news: news.map(title => ({ title })),
        lottery: prizes,
        share_code: `ZB${me.user_id}`,
        times: drawsLeft(me),
      }),
    'GET user.Activity/productList': ({ me }) =>
      done({
        product_list: goods.all.slice(0, 8).map(item => ({ ...shown(item), id: item.product_id, title: item.product_name })),
        invite_product_list: offers.map((_, at) => invitation(me, at)),
        share,
      }),
    'POST user.Activity/draw': ({ me }) => {
      const { drawn } = players(me)
      if (!drawsLeft(me)) return refused('您暂无抽奖次数')
      // No chance is involved: the number of earlier draws decides. The first four draws give
      // indexes 1, 4, 7 and 2, that is 1.88, 0.66, 8.88 and 0.88. As 3 and 8 share no factor,
      // eight draws in a row hit each prize once; a number of prizes divisible by 3 would leave
      // some out.
      const prize = prizes[(drawn.length * 3 + 1) % prizes.length]!
      // Must come after the prize is picked, because that reads the length of this list.
      drawn.unshift({ prize, at: now() })
      enter(me, 'balance', 'prize', prize.money, '抽奖红包')
      return done({ id: prize.id })
    },
    'GET user.Activity/drawLog': ({ me, data }) => {
      const { drawn } = players(me)
      // Numbered from the oldest, so an entry keeps its id when later draws are put before it.
      const log = drawn.map(({ prize: { name, money }, at }, place) => ({
        id: drawn.length - place,
        name,
        create_time: inSeconds(at),
        money: yuan(money),
      }))
      // The total covers every draw, not just those on the page asked for.
      return done({ ...paged(log, data), total_money: yuan(cents(drawn.reduce((sum, { prize }) => sum + prize.money, 0))) })
    },

    'GET user.Activity/inviteDetails': ({ me, data: { id } }) => {
      const at = Number(id) - 1
      // A missing or malformed id becomes NaN, which finds no offer either.
      if (!offers[at]) return refused('助力活动不存在')
      const { user_list, invite_link, ...product } = invitation(me, at)
      return done({ product, user_list, invite_link, share })
    },
    'GET user.Activity/help': ({ me, data: { link = '' } }) => {
      // An empty link gives 0 for both numbers, and index -1 has no helpers, so it ends as an
      // invalid invitation.
      const [user_id = 0, id = 0] = link.split('-').map(Number)
      const owner = people.withId(user_id)
      const helpers = need(owner && players(owner).helpers[id - 1], '邀请已失效')
      if (owner === me) return refused('不能给自己助力哦')
      if (helpers.has(me)) return refused('您已经助力过了')
      // The goods can be bought with just as many.
      if (helpers.size === offers[id - 1]![2]) return refused('好友已经集齐，不用再助力了')
      helpers.set(me, now())
      return done(null, '助力成功')
    },
  })
}
