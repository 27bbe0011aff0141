/*
 * Lets people draw red packets and collect friends' help for goods. What a person has drawn and
 * who helped them is kept in memory, set up by `playerOf` when it is first asked for. A draw takes
 * one of the turns, logs the prize and pays it out through the payments. An invitation carries a
 * link of the owner's id and the offer's number, which the help route takes apart again to add the
 * caller to the owner's helpers.
 */
import type { Hono } from 'hono'
import type { GoodsBook } from './goods.ts'
import { answer, done, paged, refused, yuan } from './kit.ts'
import type { Payments } from './payments.ts'
import type { People, Person } from './people.ts'
import { picture } from './pictures.ts'

/** In yuan. */
const redPackets = [0.58, 1.88, 0.88, 5.88, 0.66, 18.8, 1.18, 8.88]
/**
 * Ids run from 41 to 48. A draw answers with the id alone, which refers to this list.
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

interface Helper {
  avatarUrl: string
  mobile: string
  /** In seconds. */
  create_time: number
}

const now = () => Math.floor(Date.now() / 1000)

/** Draws for red packets, and goods that friends help to get. */
export function lottery(app: Hono, people: People, payments: Payments, goods: GoodsBook) {
  // Keyed by the person's object, not by an id. `helpers` has one list for each offer at the same
  // position, so another offer needs another list in `playerOf`.
  const players = new Map<Person, { times: number; log: object[]; total: number; helpers: Helper[][] }>()
  function playerOf(me: Person) {
    const friends = ['13800000002', '13800000003'].map(mobile => people.withMobile(mobile)!)
    // Two hours ago for the first friend, four for the second.
    const helped = friends.map(({ avatarUrl, mobile }, at) => ({
      avatarUrl,
      mobile,
      create_time: now() - 7200 * (at + 1),
    }))
    // Either friend may be the player, who must not appear among their own helpers.
    const player = players.get(me) ?? {
      times: 3,
      log: [],
      total: 0,
      helpers: [helped.filter(({ mobile }) => mobile !== me.mobile), []],
    }
    players.set(me, player)
    return player
  }

  const product_list = goods.all
    .slice(0, 8)
    .map(({ product_id: id, product_image: image, product_name: title, product_price: price }) => ({
      id,
      image,
      title,
      price,
    }))
  const share = {
    title: '双十一盛典，现金红包抽不停',
    sub_title: '点开就能抽，抽到就能提现',
    image: picture('红包', 'food'),
  }

  // `at` counts from 0, the id and the link from 1: the second offer of user 7 has the link "7-2".
  // The goods are found by their exact name, so an offer must use one that the book has.
  const invitation = (me: Person, at: number) => {
    const [content, name, num] = offers[at]!
    const {
      product_id,
      product_image: image,
      product_price: price,
    } = goods.all.find(({ product_name }) => product_name === name)!
    const user_list = playerOf(me).helpers[at]!
    const use_num = user_list.length
    return {
      id: at + 1,
      content,
      product_id,
      image,
      title: name,
      price,
      num,
      use_num,
      user_list,
      invite_link: `${me.user_id}-${at + 1}`,
    }
  }

  answer(app, '/api', people, {
    'GET user.Activity/list': ({ me }) =>
      done({
        news: ['小鱼探店 抽中 18.8元红包', '阿May吃杭州 抽中 5.88元红包', '邀请好友助力，好物一分钱带走'].map(
          title => ({ title }),
        ),
        lottery: prizes,
        share_code: `ZB${me.user_id}`,
        times: playerOf(me).times,
      }),
    'GET user.Activity/productList': ({ me }) =>
      done({ product_list, invite_product_list: offers.map((_, at) => invitation(me, at)), share }),
    'POST user.Activity/draw': ({ me }) => {
      const player = playerOf(me)
      if (!player.times) return refused('您暂无抽奖次数')
      player.times--
      // Not random: the number of earlier draws decides. The three turns give positions 1, 4 and
      // 7, which are 1.88, 0.66 and 8.88 yuan. It has to be read before the log grows.
      const { id, name, money } = prizes[(player.log.length * 3 + 1) % prizes.length]!
      // Newest first, as the pages of the log show it. The amount is text here, while `total` adds
      // up numbers and is only formatted when shown.
      player.log.unshift({ id: player.log.length + 1, name, create_time: now(), money: yuan(money) })
      player.total += money
      payments.give(me, money)
      return done({ id })
    },
    'GET user.Activity/drawLog': ({ me, data: { page = '1', size = '15' } }) => {
      const { log, total } = playerOf(me)
      // The size goes in as `rows`, so that the default of 15 counts instead of the 10 in `paged`.
      return done({ ...paged(log, { page, rows: size }), total_money: yuan(total) })
    },

    'GET user.Activity/inviteDetails': ({ me, data: { id } }) => {
      // An id that is missing or no number gives NaN, which finds no offer.
      const at = Number(id) - 1
      if (!offers[at]) return refused('助力活动不存在')
      const { user_list, invite_link, ...product } = invitation(me, at)
      return done({ product, user_list, invite_link, share, copywriting: '' })
    },
    'GET user.Activity/help': ({ me, data: { link = '' } }) => {
      // "7-2" gives user 7 and offer 2. An empty link gives zeros, and position -1 has no helpers,
      // so it is refused.
      const [user_id = 0, id = 0] = link.split('-').map(Number)
      const owner = people.withId(user_id)
      // Sets up the owner's record if need be, so friends can help before the owner has opened the
      // page.
      const helpers = owner && playerOf(owner).helpers[id - 1]
      if (!helpers) return refused('邀请已失效')
      if (owner === me) return refused('不能给自己助力哦')
      // Helpers are told apart by mobile number, for each offer separately: one friend may help
      // with both.
      if (helpers.some(({ mobile }) => mobile === me.mobile)) return refused('您已经助力过了')
      helpers.unshift({ avatarUrl: me.avatarUrl, mobile: me.mobile, create_time: now() })
      return done(null, '助力成功')
    },
  })
}
