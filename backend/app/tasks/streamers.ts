/*
 * Answers requests about streamers' cards and gold coins. The cards live in one in-memory list,
 * seeded at start and read afresh by each helper, so a new or deleted card shows in the next
 * answer. A card with an owner can be managed by that owner, while one without can still be found
 * in the directory, which leaves out cards whose status is 0. Coins aren't kept here: balance and
 * history come from the ledger, and buying goes through a payment ticket whose callback makes the
 * entry.
 */
import { html } from 'hono/html'
import { asked, done, inSeconds, need, needOne, needsLogin, paged, refused } from '../../kit.ts'
import { after, DAY, daysAgo, delays } from '../../world/clock.ts'
import { enter, entriesOf, held, type Entry } from '../../world/ledger.ts'
import type { Person } from '../../world/people.ts'
import { outsidePage } from '../../outside/outsidePage.ts'
import { picture } from '../../outside/pictures.ts'
import { review } from '../../world/shops.ts'
import type { World } from '../../world/world.ts'

/** Name, followers, whether on air, what is special about them. */
const rooms: [string, number, boolean, object?][] = [
  ['小鱼探店', 86_400, true],
  ['阿May吃杭州', 432_000, true],
  ['老陈说美食', 12_345, true, { live_address: '' }],
  ['糖糖好物', 1500, false],
  ['江南小厨', 999, true],
  ['一只柠檬', 10_000_000, true],
  ['大胃王浩浩', 58_200, false],
  ['钱塘夜话', 3600, true, { kouling: '' }],
  ['栗子穿搭', 27_800, false],
  ['木子生活记', 8800, true],
  ['橙子遛娃', 46_100, true],
  ['阿北测评', 19_300, false],
]

/** So many coins, and what they cost. */
const packages = Object.entries({ 1000: 10, 3000: 30, 5000: 48, 10000: 90, 20000: 170, 50000: 400 }).map(([name, price], at) => ({
  id: at + 1,
  name,
  value: String(price),
}))

const CHARGED = 1
const SPENT = 2
const GIVEN = 3

/** Streamers' cards, the directory of their live rooms, and the gold coins that keep them listed. */
export const streamers = ({ answer, app, people, payments }: World) => {
  let lastCard = 600
  // The id is raised first and the fields below it read the raised number, so the first card gets
  // 601 and zubo_live601. The spread of more comes last and replaces these defaults, which is how
  // callers set status to 0 or give a live_address of their own.
  const newCard = (account: string, more: object, me?: Person) => ({
    id: ++lastCard,
    me,
    account,
    avatarUrl: picture(account[0]!, 'face'),
    platform: 'douyin',
    platform_id: `zubo_live${lastCard}`,
    fans: 0,
    kouling: `7.99 复制打开抖音，看看【${account}的直播间】 https://v.douyin.com/${lastCard}`,
    level: '3',
    is_default: 0,
    /** 1: approved. */
    status: 1,
    online_status: 0,
    live_address: `snssdk1128://lynxview?surl=${lastCard}`,
    ...more,
  })
  let cards = [
    newCard('小满爱探店', { fans: 23_600, level: '4', is_default: 1, online_status: 1 }, people.regular),
    newCard('小满的厨房', { fans: 4800 }, people.regular),
    newCard('小满周末去哪', { fans: 860, status: 0 }, people.regular),
    ...rooms.map(([account, fans, on, more]) => newCard(account, { fans, online_status: Number(on), ...more })),
  ]

  // Reads cards at each call, since delCard puts a new array in its place.
  const ownCards = (me: Person) => cards.filter(card => card.me === me)
  // Looks among the user's own cards, so the id of somebody else's card finds nothing here.
  const own = (me: Person, id?: string) => ownCards(me).find(card => String(card.id) === id)

  const past: [days: number, kind: Entry['kind'], amount: number, text: string][] = [
    [3, 'prize', 1000, '新主播奖励'],
    [2, 'topUp', 3000, '购买金币 3000 个'],
    [1, 'purchase', -500, '直播推荐位 4 小时'],
    [0.1, 'purchase', -240, '直播推荐位 2 小时'],
  ]
  // These add up to 1000 + 3000 - 500 - 240 = 3260 coins. Spending goes in as a negative amount,
  // and logs relies on that sign.
  for (const [days, kind, amount, text] of past) enter(people.regular, 'coins', kind, amount, text, { at: daysAgo(days) })

  /** Where rooms lead that are off air. */
  app.get('/douyin/streamer', context => {
    const { account = '主播不存在', fans = 0 } = asked(cards, 'id', context.req.query()) ?? {}
    // The html tag of hono escapes what is put into it, which matters because accounts can come
    // from what users typed into addCard.
    return context.html(
      outsidePage(
        '抖音主页',
        `<p>开发环境抖音</p>${html`<strong>${account}</strong>
          <p>粉丝 ${fans}</p>`}`,
      ),
    )
  })

  answer('/api', {
    'GET user.Card/getLiveList': ({ data }) => {
      // With 1 the most followers come first, with -1 the fewest. Any other sort gives 0, so all
      // cards compare as equal and the stable sort keeps the order of the list, where cards added
      // later stand in front.
      const way = { '0': 1, '1': -1, '-1': 1 }[data.sort ?? ''] ?? 0
      const found = cards
        .filter(({ status, account }) => status && account.includes(data.keyword ?? ''))
        .toSorted((one, other) => (other.fans - one.fans) * way)
      const links = { 新主播流量扶持: '#', 直播任务赚佣金: '/pages/live/liveTask?task_type=1' }
      const banner = Object.entries(links).map(([title, link_url]) => ({
        title,
        link_url,
        image_url: picture(title, 'scene', '750x300'),
      }))
      return done({ banner, list: paged(found, data) })
    },
    'GET user.Card/getHomeOrLivePage': ({ data }) => done({ home_page: `/douyin/streamer?id=${data.id}` }),
    'GET user.Card/addClickData': () => done(),

    'GET user.Card/getList': ({ me, data }) => done({ list: paged(ownCards(me), data) }),
    'GET user.Card/toggleLive': ({ me, data }) => {
      const online_status = Number(data.online_status)
      const approved = ownCards(me).filter(({ id, status }) => status && (!data.id || String(id) === data.id))
      // Has to come before the choice below, which takes for granted that there is a first
      // approved card.
      if (!approved.length) return refused('名片还没有通过审核')
      // Who names no card goes on air with the default one where it can, and off air with all.
      const chosen = online_status ? [approved.find(({ is_default }) => is_default) ?? approved[0]!] : approved
      for (const card of chosen) card.online_status = online_status
    },
    'GET user.Card/setDefaultCard': ({ me, data }) => {
      const chosen = need(own(me, data.id), '名片不存在')
      // Sets the flag on all the user's cards in one pass, so exactly one of them ends up as the
      // default.
      for (const card of ownCards(me)) card.is_default = Number(card === chosen)
      chosen.online_status = Number(data.online_status)
    },
    'POST user.Card/delCard': ({ me, data }) => {
      const gone = need(own(me, data.id), '名片不存在')
      // Deleting the default card makes no other one the default. toggleLive then falls back on
      // the first approved card.
      cards = cards.filter(card => card !== gone)
      return done(null, '删除成功')
    },
    'GET user.Card/getTags': () =>
      done(['美食', '探店', '穿搭', '美妆', '母婴', '家居', '旅行', '数码'].map((name, at) => ({ id: at + 1, name }))),
    'POST user.UserDouyin/getDyUserInfo': ({ me }) => done({ avatar: me.avatarUrl, nickname: `${me.nickName}的抖音` }),
    'POST user.Card/addCard': ({ me, data }) => {
      // The old default has to be cleared before the new card joins the list, or two cards would
      // carry the flag.
      if (data.is_default === '1') for (const card of ownCards(me)) card.is_default = 0
      const { account = '', avatarUrl, platform_id, kouling, level } = data
      const numbers = { fans: Number(data.fans), is_default: Number(data.is_default), status: 0 }
      const added = newCard(account, { avatarUrl, platform_id, kouling, level, ...numbers, live_address: '' }, me)
      cards.unshift(added)
      review(added)
      return done(null, '提交成功')
    },
    'POST user.Card/putDeepLink': needsLogin(({ data }) => {
      const { account = '', avatarUrl, kouling, level, time = '' } = data
      // It is copied with the words around it.
      const [live_address] = need(/snssdk1128:\/\/lynxview\?surl=[!-~]+/.exec(data.live_address ?? ''), '推广链接格式错误')
      // No owner is passed, so this room never turns up among the user's own cards in getList. Its
      // status of 0 keeps it out of the directory as well until that changes.
      const room = newCard(account, { avatarUrl, kouling, level, fans: Number(data.fans), status: 0, live_address })
      cards.unshift(room)
      review(room)
      after(delays.review, () => (room.online_status = 1))
      // The time counts in hours from going on air, hence the review delay is in both timers: "2"
      // takes the room off 2 * DAY / 24 after the timer above has put it on.
      after(delays.review + (parseInt(time) * DAY) / 24, () => (room.online_status = 0))
      return done(null, '提交成功')
    }),

    'GET tcoin.gcoin/get': ({ me }) => done({ gold_coin: held(me, 'coins') }),
    'GET tcoin.gcoin/getGcoin': () => done(packages),
    'POST tcoin.gcoin/createOrder': ({ me, data }) => {
      // The names of packages are object keys and therefore text, so they compare directly with
      // what was sent: "3000" finds the package that costs "30" and brings 3000 coins.
      const bought = needOne(packages, ({ name }) => name === data.num, '请选择充值金额')
      const money = Number(bought.name)
      return done(
        payments.ticket(me, Number(bought.value), () => void enter(me, 'coins', 'topUp', money, `购买金币 ${money} 个`)),
      )
    },
    'GET tcoin.gcoin/logs': ({ me, data }) => {
      // The sign is looked at first: -500 becomes SPENT with 500, a top-up of 3000 becomes
      // CHARGED, and any other income, such as the prize of 1000, becomes GIVEN.
      const lines = entriesOf(me, 'coins').map(({ kind, text, amount, at }) => ({
        scene: amount < 0 ? SPENT : kind === 'topUp' ? CHARGED : GIVEN,
        describe: text,
        money: Math.abs(amount),
        create_time: inSeconds(at),
      }))
      return done(paged(lines, data))
    },
  })
}
