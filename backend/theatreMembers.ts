/*
 * Keeps each person's theatre account, with coins, points, VIP time and logs, and serves the
 * routes that read and change it. Theatre calls pass through memberOf, which turns a prefixed
 * token into a member or throws, whereas the routes under /api get the person from the kit and use
 * ofPerson. Balances change through move, which also writes the log, and coins are paid out
 * through spend. Everything is in memory, and other code gets the four functions returned at the
 * end.
 */
import type { Hono } from 'hono'
import { answer, done, NoSession, refused, yuan, type Call } from './kit.ts'
import type { Payments } from './payments.ts'
import type { People, Person } from './people.ts'
import { picture } from './pictures.ts'

/** A movement of coins, points or commission. */
interface Movement {
  id: number
  memo: string
  /** Below 0 for what was spent. */
  money: number
  /**
   * In seconds, whereas vipUntil and the times in watched, followed and liked are in milliseconds.
   */
  createtime: number
}

interface Order {
  id: number
  type: number
  vid: number
  mid: number
  title: string
  img: string
  money: number
  time: number
}

export interface Member {
  person: Person
  nickname: string
  avatar: string
  coins: number
  points: number
  gender: number
  realname: string
  wechat: string
  /** When the VIP membership ends; 0 without one. */
  vipUntil: number
  /**
   * One entry per key, so a later episode of the same series replaces the earlier one.
   */
  watched: Map<number, { mid: number; time: number }>
  followed: Map<number, { mid: number; time: number }>
  /**
   * The key joins vid and mid: '15-2' stands for vid 15 and mid 2.
   */
  liked: Map<string, { vid: number; mid: number; time: number }>
  /** Series, and episodes as "series-episode". */
  bought: Set<string>
  orders: Order[]
  logs: Record<'money' | 'score' | 'commission', Movement[]>
  withdrawals: (Movement & { status: string })[]
}

const DAY = 86_400_000
/** Points for a coin. */
const RATE = 10
const LEAST_WITHDRAWAL = 10

/**
 * money is a price in coins and time a number of days.
 */
const vipOffers = [
  { id: 1, title: '月度VIP', money: 30, description: '30天内畅看全部VIP剧集', time: 30 },
  { id: 2, title: '季度VIP', money: 78, description: '90天，平均每月26币', time: 90 },
  { id: 3, title: '年度VIP', money: 258, description: '365天，低至每天0.7币', time: 365 },
]
/**
 * money is the price in yuan and coin the number of coins credited for it.
 */
const coinOffers = [
  { id: 1, money: '6.00', coin: 60, description: '可解锁约20集' },
  { id: 2, money: '30.00', coin: 320, description: '多送20币，够开一个月VIP' },
  { id: 3, money: '68.00', coin: 750, description: '多送70币' },
  { id: 4, money: '128.00', coin: 1480, description: '多送200币，追剧一整季' },
]

const hoursAgo = (hours: number) => Date.now() - hours * 3_600_000
const inSeconds = (time: number) => Math.floor(time / 1000)

/** A part of a list in the form that the theatre pages its lists. */
export const listed = <T>(rows: T[], { limit = '10', offset = '0' }: Record<string, string>) => ({
  total: rows.length,
  rows: rows.slice(Number(offset), Number(offset) + Number(limit)),
})

/** Entries with the latest first. */
const seededLog = (entries: [memo: string, money: number][]): Movement[] =>
  entries.map(([memo, money], at) => ({ id: 900 - at, memo, money, createtime: inSeconds(hoursAgo(3 + at * 31)) }))

const COINS = 2
/**
 * Has to equal the sum of the seeded score log: 12 × 5 + 100 + 100 = 260. COINS matches its single
 * log entry in the same way.
 */
const POINTS = 260

function newMember(person: Person): Member {
  return {
    person,
    nickname: person.nickName,
    avatar: person.avatarUrl.slice(1),
    coins: COINS,
    points: POINTS,
    gender: Number(person.gender ?? 0),
    realname: '',
    wechat: '',
    vipUntil: 0,
    watched: new Map(),
    followed: new Map(),
    liked: new Map(),
    bought: new Set(),
    orders: [],
    logs: {
      money: seededLog([['新人礼包', COINS]]),
      score: seededLog([...Array(12).fill(['每日看剧', 5]), ['邀请好友注册', 100], ['注册完善资料', 100]] as [string, number][]),
      commission: [],
    },
    withdrawals: [],
  }
}

/** The theatre's members with what they own there. */
export function createMembers(app: Hono, people: People, payments: Payments) {
  const members = new Map<Person, Member>()
  const PREFIX = 'theatre-'
  const tokenOf = (person: Person) => PREFIX + people.signIn(person).token

  // Creates the account at first use and returns the same object from then on, so changes made by
  // one route are seen by the others.
  function ofPerson(person: Person) {
    const member = members.get(person) ?? newMember(person)
    members.set(person, member)
    return member
  }
  const xiaoman = ofPerson(people.withMobile('13800000001')!)
  xiaoman.watched.set(12, { mid: 2, time: hoursAgo(20) }).set(15, { mid: 3, time: hoursAgo(50) })
  xiaoman.followed.set(12, { mid: 2, time: hoursAgo(22) }).set(19, { mid: 1, time: hoursAgo(75) })
  xiaoman.liked.set('15-2', { vid: 15, mid: 2, time: hoursAgo(51) })
  xiaoman.logs.commission = seededLog([['许知夏 开通月度VIP', 3], ['周野 购买短剧', 0.3]])

  function withToken(token = '') {
    // A token without the prefix is refused before people is asked, so an ordinary sign-in token
    // doesn't work here.
    const person = token.startsWith(PREFIX) && people.withToken(token.slice(PREFIX.length))
    return person ? ofPerson(person) : undefined
  }
  /** Who a call is from; nobody acts for another. */
  function memberOf({ data }: Call) {
    const member = withToken(data.token)
    // uid is optional, but if sent it must be the id from record, not its user_id, which is 60000
    // higher. For person 5, uid 5 passes and 60005 throws.
    if (!member || (data.uid && Number(data.uid) !== member.person.user_id)) throw new NoSession()
    return member
  }
  const isVip = ({ vipUntil }: Member) => vipUntil > Date.now()

  // Changes the balance and its log together, so that they keep agreeing; amount is negative for
  // what is spent. New ids start above the seeded ones, which run down from 900: with one entry in
  // the log, the next id is 902.
  function move(member: Member, kind: 'money' | 'score', amount: number, memo: string) {
    const owned = kind === 'money' ? 'coins' : 'points'
    member[owned] += amount
    member.logs[kind].unshift({ id: 901 + member.logs[kind].length, memo, money: amount, createtime: inSeconds(Date.now()) })
  }
  /** Takes coins, unless there are too few. */
  function spend(member: Member, coins: number, memo: string) {
    // Having exactly enough is fine. NaN would pass this comparison, so callers must rule it out
    // beforehand, and they must look at the result before they grant anything.
    if (member.coins < coins) return false
    move(member, 'money', -coins, memo)
    return true
  }

  const avatars: File[] = []
  const record = (member: Member) => ({
    id: member.person.user_id,
    token: tokenOf(member.person),
    nickname: member.nickname,
    user_id: 60_000 + member.person.user_id,
    avatar: member.avatar,
    group_id: member.vipUntil ? 2 : 1,
    dqts: Math.ceil((member.vipUntil - Date.now()) / DAY),
    money: member.coins,
    score: member.points,
    gender: member.gender,
    realname: member.realname,
    wechat: member.wechat,
    config: { iskq: 1, jfdhsm: `每${RATE}积分可兑换1个Zubo币，兑换后立即到账。` },
  })

  answer(app, '/api', people, {
    'POST user.useropen/getTheaterUserInfo': ({ me }) =>
      done({ data: { userinfo: record(ofPerson(me)) } }),
    'POST tcoin.tcoin/createOrder': ({ me, data }) => {
      // Nothing is credited in this route itself: the coins move in the callback handed to
      // payments.ticket. Offer 2 charges 30 yuan and credits 320 coins.
      const offer = coinOffers.find(({ id }) => id === Number(data.id))
      if (!offer) return refused('请选择充值金额')
      return done(payments.ticket(me, Number(offer.money), () => move(ofPerson(me), 'money', offer.coin, `充值 ¥${offer.money}`)))
    },
  })

  answer(app, '/theatre/api', people, {
    'GET user/index': call => done(record(memberOf(call))),
    'GET user/vipsetting': () => done(vipOffers),
    'GET user/vipsj': call => {
      const member = memberOf(call)
      const offer = vipOffers.find(({ id }) => id === Number(call.data.id))
      if (!offer) return refused('请选择会员套餐')
      if (!spend(member, offer.money, `开通 ${offer.title}`)) return refused('Zubo币不足')
      // A running membership is extended from its end, an expired one from now. With 10 days left,
      // the monthly offer leads to 40 days; without any left, to 30.
      member.vipUntil = Math.max(Date.now(), member.vipUntil) + offer.time * DAY
      return done(null, `${offer.title}开通成功`)
    },
    'GET Pay/rechargeSetting': () => done(coinOffers),

    'GET user/usermoneyinfo': call => listed(memberOf(call).logs.money, call.data),
    'GET user/userscoreinfo': call => listed(memberOf(call).logs.score, call.data),
    'GET user/userfxinfo': call => listed(memberOf(call).logs.commission, call.data),
    'GET user/txinfo': call => listed(memberOf(call).withdrawals, call.data),
    'POST user/tx': call => {
      const member = memberOf(call)
      const { money: asked = '', name, account } = call.data
      const money = Number(asked)
      // Written as a negation so that NaN, from text that isn't a number, is refused as well.
      if (!(money >= LEAST_WITHDRAWAL)) return refused(`单笔最低提现${LEAST_WITHDRAWAL}币`)
      if (!name || !account) return refused('请填写收款人信息')
      // Comes after the other checks because it takes the coins at once; a refusal further down
      // would keep them.
      if (!spend(member, money, '提现')) return refused('Zubo币不足')
      member.withdrawals.unshift({
        id: 1 + member.withdrawals.length,
        memo: `提现到支付宝 ${account}`,
        money: -money,
        status: '审核中',
        createtime: inSeconds(Date.now()),
      })
      return done(null, '提现申请已提交')
    },
    'GET user/duihuan': call => {
      const member = memberOf(call)
      const sum = Number(call.data.sum)
      // 120 points pass and become 12 coins, while 125 is refused, as are 0, negative numbers and
      // text.
      if (!Number.isInteger(sum) || sum <= 0 || sum % RATE) return refused(`请输入${RATE}的整数倍`)
      // Checked before both moves, because move itself lets a balance fall below 0.
      if (sum > member.points) return refused('积分不足')
      move(member, 'score', -sum, '兑换Zubo币')
      move(member, 'money', sum / RATE, '积分兑换')
      return done(null, '兑换成功')
    },

    'GET user/mytuandui': call => {
      // Called only because it throws without a valid session; the list is the same for every
      // member.
      memberOf(call)
      return done(
        [['周野', 0.3], ['许知夏', 3]].map(([nickname, money], at) => ({
          id: 1002 + at,
          nickname,
          avatar: picture(String(nickname).slice(-1), 'face').slice(1),
          createtime: inSeconds(hoursAgo(200 + at * 70)),
          money: yuan(Number(money)),
        })),
      )
    },
    'POST user/edituser': call => {
      const member = memberOf(call)
      // A field that isn't sent keeps its value, but an empty one that is sent replaces it.
      const { sex = member.gender, nickname = member.nickname, realname = member.realname, wechat = member.wechat } = call.data
      Object.assign(member, { gender: Number(sex), nickname, realname, wechat })
      return done()
    },
    'POST user/avatar': call => {
      const member = memberOf(call)
      const { file } = call.files
      if (!file?.type.startsWith('image/')) return refused('请选择图片')
      // push returns the new length, so the first file becomes avatar/1 and the image route
      // subtracts 1 to find it. Files must stay in the array, or the numbers of later ones would
      // shift.
      member.avatar = `avatar/${avatars.push(file)}`
      return done({ url: member.avatar })
    },
  })
  app.get('/images/avatar/:id', ({ req, notFound }) => {
    // An id that isn't a number gives the index NaN, finds nothing and ends in a 404.
    const file = avatars[Number(req.param('id')) - 1]
    return file ? new Response(file, { headers: { 'content-type': file.type } }) : notFound()
  })

  return { withToken, memberOf, isVip, spend }
}
