/*
 * Keeps what each person owns in the theatre and answers the requests that read or change it. A
 * token leads to a person, and ofPerson turns that person into one Member record, made at first
 * use. Coins, points and commission aren't fields of it: they are entries in the ledger, written
 * with enter and read back with held. Whatever is sold goes through buy, which takes the coins and
 * rewards whoever brought the buyer. At the end a short history is scheduled through the same
 * functions, then settled.
 */
import { asked, done, inSeconds, keepFiles, need, NoSession, refused, yuan, type Call } from '../../kit.ts'
import { seeded, type Person } from '../../world/people.ts'
import { poster } from '../../outside/pictures.ts'
import { at, DAY, daysAgo, delays, now, settle } from '../../world/clock.ts'
import { enter, entriesOf, held, sumOf, withdrawable, type Account, type Entry, type Holder } from '../../world/ledger.ts'
import type { World } from '../../world/world.ts'

/** An episode that somebody has watched, likes or follows the series from. */
export interface Seen {
  /**
   * vid is the series and mid the episode, as with the key "15-2" beside see(15, 2) below.
   */
  vid: number
  mid: number
  time: number
}
interface Order extends Seen {
  id: number
  type: number
  title: string
  img: string
  money: number
}

export interface Member extends Holder {
  person: Person
  profile: { nickname: string; avatar: string; gender: number; realname: string; wechat: string }
  joined: number
  /** When the VIP membership ends; 0 without one. */
  vipUntil: number
  /** By their series. */
  watched: Map<number, Seen>
  followed: Map<number, Seen>
  /** By series and episode, as in "12-3"; so is what they bought, with "12" for a whole series. */
  liked: Map<string, Seen>
  bought: Set<string>
  /**
   * The newest first, since order puts each one at the front.
   */
  orders: Order[]
}

/** Points for a coin. */
const RATE = 10
/** Points for who tells about themselves, and for who brings somebody. */
const WELCOME = 10
/** What who brought a buyer earns of the price. */
const COMMISSION = 0.1
/**
 * In coins; exactly this much is accepted.
 */
const LEAST_WITHDRAWAL = 10

/**
 * The price is in coins and time is in days, which joinVip multiplies by DAY.
 */
const vipOffers = [
  { id: 1, title: '月度VIP', money: 30, description: '30天内畅看全部VIP剧集', time: 30 },
  { id: 2, title: '季度VIP', money: 78, description: '90天，平均每月26币', time: 90 },
  { id: 3, title: '年度VIP', money: 258, description: '365天，低至每天0.7币', time: 365 },
]
/**
 * Here money is yuan as text, turned into a number for the payment and the points, while coin is
 * what gets credited.
 */
const coinOffers = [
  { id: 1, money: '6.00', coin: 6, description: '可解锁2集' },
  { id: 2, money: '30.00', coin: 30, description: '够开一个月VIP' },
  { id: 3, money: '68.00', coin: 70, description: '多送2币' },
  { id: 4, money: '128.00', coin: 135, description: '多送7币，追剧一整季' },
]

/** A part of a list in the form that the theatre pages its lists. */
export const listed = <T>(rows: T[], { limit = '10', offset = '0' }: Record<string, string>) => ({
  total: rows.length,
  rows: rows.slice(Number(offset), Number(offset) + Number(limit)),
})

export const see = (vid: number, mid: number): Seen => ({ vid, mid, time: now() })

/**
 * The profile starts from the person's data and then goes its own way: later edits change only
 * this copy. A person without a gender gets 0.
 */
const newMember = (person: Person): Member => ({
  person,
  profile: {
    nickname: person.nickName,
    avatar: person.avatarUrl.slice(1),
    gender: Number(person.gender ?? 0),
    realname: '',
    wechat: '',
  },
  joined: now(),
  vipUntil: 0,
  watched: new Map(),
  followed: new Map(),
  liked: new Map(),
  bought: new Set(),
  orders: [],
  entries: [],
})

/** The theatre's members with what they own there. */
export function createMembers({ answer, answerAs, app, people, payments }: World) {
  // Keyed by the Person object itself, so a copy of a person would open a second membership.
  const members = new Map<Person, Member>()
  const PREFIX = 'theatre-'
  // Every call signs the person in, and so does every record that is sent.
  const tokenOf = (person: Person) => PREFIX + people.signIn(person).token

  function ofPerson(person: Person): Member {
    const known = members.get(person)
    if (known) return known
    const member = newMember(person)
    // Stored before the referrer is looked up, so that referrals that lead back to this person
    // find the record instead of recursing forever.
    members.set(person, member)
    // A referrer without a membership gets one here, which can in turn reward the one who brought
    // them.
    if (person.referee) enter(ofPerson(person.referee), 'points', 'prize', WELCOME, '邀请好友注册')
    return member
  }

  /** Guests have no token. Nobody acts for another, and who has a session that ended isn't taken for a guest. */
  const answerMembers = (answers: Record<string, (call: Call<Member>) => unknown>) =>
    answerAs('/theatre/api', answers, (_, { token, uid }) => {
      if (!token) return
      const person = token.startsWith(PREFIX) && people.withToken(token.slice(PREFIX.length))
      // Refuses a token without the prefix, one that belongs to nobody, and a uid that differs
      // from the token's owner. Without a uid the token alone decides.
      if (!person || (uid && Number(uid) !== person.user_id)) throw new NoSession()
      return ofPerson(person)
    })
  const isVip = ({ vipUntil }: Member) => vipUntil > now()
  /** Begun days count: 1 on the last, -1 on the first after it. */
  function daysLeft({ vipUntil }: Member) {
    // With 1.2 days left this gives 2, and half a day after the end -0.5 becomes -1. Who never had
    // VIP gets a large negative number, as vipUntil is 0.
    const days = (vipUntil - now()) / DAY
    return days > 0 ? Math.ceil(days) : Math.floor(days)
  }

  // Gives a point per yuan besides the coins: the offer of 68.00 brings 70 coins and 68 points.
  // The referrer earns nothing yet, only when coins are spent in buy.
  function topUp(member: Member, { money, coin }: (typeof coinOffers)[number]) {
    enter(member, 'coins', 'topUp', coin, `充值 ¥${money}`)
    enter(member, 'points', 'prize', Number(money), '充值Zubo币')
  }
  /** Takes coins for something that is sold; who has too few is refused. */
  function buy(member: Member, coins: number, what: string) {
    // Has to precede the entries: a refusal ends the call here, so no coins move and the callers
    // neither extend VIP nor store an order.
    need(held(member, 'coins') >= coins, 'Zubo币不足')
    enter(member, 'coins', 'purchase', -coins, what)
    const { referee } = member.person
    if (!referee) return
    const more = { from: member.person }
    // The referrer gets the tenth twice: as coins to spend, and in the commission account, from
    // which mytuandui adds up what each buyer brought. A purchase of 30 coins enters 3 in both.
    for (const account of ['coins', 'commission'] as const)
      enter(ofPerson(referee), account, 'commission', coins * COMMISSION, `佣金：${member.profile.nickname} ${what}`, more)
  }
  function joinVip(member: Member, { title, money, time }: (typeof vipOffers)[number]) {
    buy(member, money, `开通 ${title}`)
    // A running membership is extended from its end, a lapsed one from now: 10 days left and 30
    // bought make 40.
    member.vipUntil = Math.max(now(), member.vipUntil) + time * DAY
  }
  function order(member: Member, bought: Omit<Order, 'id' | 'time'>) {
    buy(member, bought.money, `购买 ${bought.title}`)
    // The id is worked out before the order is added, so a member's first is 5000 and the next
    // 5001. Other members count from 5000 too.
    member.orders.unshift({ ...bought, id: 5000 + member.orders.length, time: now() })
  }

  const numberOf = keepFiles(app, '/images/avatar')
  // group_id is 2 for whoever has ever had VIP, even after it ended; dqts tells whether it still
  // runs.
  const record = (member: Member) => ({
    id: member.person.user_id,
    token: tokenOf(member.person),
    user_id: 60_000 + member.person.user_id,
    group_id: member.vipUntil ? 2 : 1,
    dqts: daysLeft(member),
    money: held(member, 'coins'),
    score: held(member, 'points'),
    ...member.profile,
    config: { iskq: 1, jfdhsm: `每${RATE}积分可兑换1个Zubo币，兑换后立即到账。` },
  })

  // In these answers me is a Person, not a Member as under /theatre/api, hence the calls of
  // ofPerson.
  answer('/api', {
    'POST user.useropen/getTheaterUserInfo': ({ me }) => done({ data: { userinfo: record(ofPerson(me)) } }),
    'POST tcoin.tcoin/createOrder': ({ me, data }) => {
      const offer = need(asked(coinOffers, 'id', data), '请选择充值金额')
      // Nothing is credited here: the coins are entered by the callback that goes along with the
      // ticket.
      return done(payments.ticket(me, Number(offer.money), () => topUp(ofPerson(me), offer)))
    },
  })

  // Makes the answer for one account's log. With a kind given, it lists only such entries and adds
  // a status, which changes once the handling delay has passed.
  const logOf =
    (account: Account, only?: Entry['kind']) =>
    ({ me, data }: Call<Member>) => {
      const entries = entriesOf(me, account).filter(({ kind }) => !only || kind === only)
      // Numbers run down, 3, 2, 1 for three entries, and are given before listed cuts out a page,
      // so they don't restart on each page. An entry without a memo shows its text.
      const lines = entries.map(({ text, memo = text, amount, at }, place) => ({
        id: entries.length - place,
        memo,
        money: amount,
        status: only && (now() < at + delays.handling ? '审核中' : '已到账'),
        createtime: inSeconds(at),
      }))
      return listed(lines, data)
    }

  answerMembers({
    'GET user/index': ({ me }) => done(record(me)),
    'GET user/vipsetting': () => done(vipOffers),
    'GET user/vipsj': ({ me, data }) => {
      const offer = need(asked(vipOffers, 'id', data), '请选择会员套餐')
      joinVip(me, offer)
      return done(null, `${offer.title}开通成功`)
    },
    'GET Pay/rechargeSetting': () => done(coinOffers),

    'GET user/usermoneyinfo': logOf('coins'),
    'GET user/userscoreinfo': logOf('points'),
    'GET user/userfxinfo': logOf('commission'),
    'GET user/txinfo': logOf('coins', 'withdrawal'),
    'POST user/tx': ({ me, data }) => {
      const { money: asked = '', name, account } = data
      const money = Number(asked)
      // Negated so that text that isn't a number is refused as well: NaN >= 10 is false, and so is
      // NaN < 10.
      if (!(money >= LEAST_WITHDRAWAL)) return refused(`单笔最低提现${LEAST_WITHDRAWAL}币`)
      if (!name || !account) return refused('请填写收款人信息')
      const most = withdrawable(me, 'coins')
      if (money > most) return refused(`充值的币只能在剧场使用，最多可提现${most}币`)
      // The coins leave at once, although txinfo shows the entry as being handled for a while. It
      // finds the entry by its kind.
      enter(me, 'coins', 'withdrawal', -money, '提现', { memo: `提现到支付宝 ${account}` })
      return done(null, '提现申请已提交')
    },
    'GET user/duihuan': ({ me, data }) => {
      const sum = Number(data.sum)
      // A missing sum becomes NaN and fails the first test. Multiples of RATE keep the coins
      // whole: 50 points make 5.
      if (!Number.isInteger(sum) || sum <= 0 || sum % RATE) return refused(`请输入${RATE}的整数倍`)
      if (sum > held(me, 'points')) return refused('积分不足')
      enter(me, 'points', 'purchase', -sum, '兑换Zubo币')
      enter(me, 'coins', 'prize', sum / RATE, '积分兑换')
      return done(null, '兑换成功')
    },

    'GET user/mytuandui': ({ me }) => {
      // Invited people who have no membership in the theatre yet are left out.
      const team = people.invitedBy(me.person).flatMap(person => members.get(person) ?? [])
      return done(
        team.map(({ person, joined, profile: { nickname, avatar } }) => ({
          id: person.user_id,
          nickname,
          avatar,
          createtime: inSeconds(joined),
          money: yuan(sumOf(entriesOf(me, 'commission').filter(({ from }) => from === person))),
        })),
      )
    },
    'POST user/edituser': ({ me, data }) => {
      // Later parts win: the stored profile fills in what wasn't sent, so a partial form leaves
      // the rest unchanged. An empty text counts as sent.
      const { sex, nickname, realname, wechat } = { sex: me.profile.gender, ...me.profile, ...data }
      Object.assign(me.profile, { gender: Number(sex), nickname, realname, wechat })
      const reward = '注册完善资料'
      // The entry's text doubles as the mark that the reward was given, so further edits earn
      // nothing.
      if (!me.entries.some(({ text }) => text === reward)) enter(me, 'points', 'prize', WELCOME, reward)
    },
    'POST user/avatar': ({ me, files: { file } }) => {
      // A missing file is refused here too, as the optional chain gives undefined.
      if (!file?.type.startsWith('image/')) return refused('请选择图片')
      me.profile.avatar = `avatar/${numberOf(file)}`
      return done({ url: me.profile.avatar })
    },
  })

  // What a regular viewer and those whom she has brought did before the start.
  const [regular, friend, member] = seeded.map(({ mobile }) => people.withMobile(mobile)!)
  // The membership is opened inside the act, so it begins when the act runs and not when it is
  // scheduled.
  const on = (days: number, person: Person | undefined, act: (member: Member) => unknown) =>
    at(daysAgo(days), () => act(ofPerson(person!)))
  // These 2 coins alone don't pay for the orders below, which cost 2 and 1. The commission of 3
  // from the VIP bought on day 20 comes in between.
  on(60, regular, me => {
    enter(me, 'coins', 'topUp', 2, '期初余额')
    enter(me, 'points', 'prize', 240, '期初积分')
  })
  // Does nothing but open the membership.
  on(30, friend, () => {})
  // Tops up 30 coins and spends all of them on 30 days of VIP.
  on(20, member, me => {
    topUp(me, coinOffers[1]!)
    joinVip(me, vipOffers[0]!)
  })
  const bought: [days: number, type: number, vid: number, series: string, what: string, money: number][] = [
    [15, 2, 14, '海边第七封信', '有声剧', 2],
    [12, 4, 12, '长安月下客', '剧照壁纸', 1],
  ]
  for (const [days, type, vid, name, what, money] of bought) {
    const img = poster(name, 390, 844).slice(1)
    on(days, regular, me => order(me, { type, vid, mid: 0, title: `${name} ${what}`, img, money }))
  }
  on(3, regular, me => {
    me.followed.set(19, see(19, 1))
    me.watched.set(15, see(15, 3))
    me.liked.set('15-2', see(15, 2))
  })
  on(1, regular, me => {
    me.followed.set(12, see(12, 2))
    me.watched.set(12, see(12, 2))
  })
  // Comes after the last act has been scheduled.
  settle()

  return { answerMembers, isVip, order }
}
