/*
 * Runs merchants' tasks from publishing to payment. Tasks and orders live in two lists for as long
 * as the program runs; an order points to its task and card and moves through the statuses of the
 * task's kind. An influencer applies with a card, hands in works directly or by sharing an
 * uploaded video, and handIn then sets the timers and the payment that lead to acceptance. Online
 * and offline tasks share most handlers. A merchant's new task joins the list after the review
 * delay.
 */
import type { Douyin } from '../../outside/douyin.ts'
import { asked, dateOf, done, having, inSeconds, need, needsLogin, paged, refused, type Answer } from '../../kit.ts'
import { after, DAY, daysAgo, delays, now } from '../../world/clock.ts'
import { earn } from '../../world/ledger.ts'
import type { Person } from '../../world/people.ts'
import { choose, states } from '../../world/signUps.ts'
import { picture, qrPicture, type PictureKind } from '../../outside/pictures.ts'
import type { World } from '../../world/world.ts'
import { influencers, type InfluencerCard } from './influencers.ts'

type TaskKind = 'online' | 'offline'

/** Shop, its street, what the task is called, commission. */
type Offer = [TaskKind, string, string, string, string, number]
/**
 * Positions matter: they become the ids 601 to 606, and the enrolments made at the start pick
 * positions 0, 3 and 5.
 */
const offers: Offer[] = [
  ['online', '蜀香里老火锅', '萧山区', '市心中路 68 号', '火锅双人餐云剪，素材已备好', 12],
  ['online', '云朵烘焙坊', '滨江区', '江南大道 228 号', '下午茶套餐云剪挂车', 15],
  ['online', '南巷咖啡', '上城区', '中山中路 15 号', '咖啡买一送一，剪一条就能发', 20],
  ['offline', '湖畔民宿', '西湖区', '龙井路 9 号', '周末民宿体验，到店拍摄', 8],
  ['offline', '椒麻记忆', '萧山区', '金城路 300 号', '椒麻火锅探店，车马费另算', 5],
  ['offline', '小熊亲子乐园', '萧山区', '建设一路 66 号', '亲子乐园半日探店', 10],
]

const tags = ['美食', '美妆', '宠物', '百货', '亲子']

/** What a merchant asks of influencers. */
interface Task {
  id: number
  kind: TaskKind
  title: string
  shop_name: string
  city_name?: string
  county_name?: string
  /** In percent. */
  brokerage: number
  /** The last day, as a date; a visit has an earlier one for who signs up. */
  end_time: string
  /**
   * Without it, signing up stays open until end_time.
   */
  time_limit?: string
  /** The lowest level it takes, how many influencers, and what each gets. Without them it takes all, and pays nothing. */
  level?: number
  num?: number
  price?: number
  /** Those who came before. */
  use_num: number
  /** What Douyin knows the place by. */
  poi_id?: string
  /** The merchant who published it in the app, and pays for it. */
  owner?: Person
}

const groupOf = (id: number) => qrPicture(`https://www.example.com/community/${id}`)

/**
 * Negative days lie ahead: the task ends in 20 days, and a visit closes for signing up in 10.
 */
const seedTask = ([kind, shop_name, county_name, shop_address, title, brokerage]: Offer, id: number) => ({
  id,
  kind,
  title,
  brokerage,
  shop_name,
  province_name: '浙江省',
  city_name: '杭州市',
  county_name,
  shop_address,
  contact: '陈店长',
  mobile: '13900000008',
  poi_id: `66012${id}0917`,
  begin_time: dateOf(daysAgo(3)),
  end_time: dateOf(daysAgo(-20)),
  ...(kind === 'offline' && { time_limit: dateOf(daysAgo(-10)), fans_limit: '1000 以上', sex_limit: '不限' }),
  advantage: '地铁口步行三分钟;周末停车免费',
  content: '视频不少于 15 秒\n露出门头和招牌菜',
  demand: '团购等级 LV2 以上\n发布后保留 7 天',
  attention: '不得使用绝对化用语\n评论区置顶店铺位置',
  qr_code_image: groupOf(id),
  level: 2,
  price: kind === 'offline' ? 80 : 36,
  num: 20,
  use_num: 6,
  ad_image: picture(shop_name, 'shop', '400x300'),
  tag: '美食',
})

/**
 * The name is percent-encoded, so that Chinese characters fit into a path.
 */
const drawn = (kind: PictureKind, name: string) => ({
  file_url: `/picture/${kind}/400x400`,
  file_name: `${encodeURIComponent(name)}.svg`,
  file_type: 'image',
})
const materials = (shop: string) => [
  { name: '门店环境', child: ['门头', '大堂', '包间'].map(name => drawn('shop', shop + name)) },
  { name: '招牌菜', child: [{ file_url: '', file_name: 'clip.webm', file_type: 'video' }, drawn('food', '招牌菜')] },
]

interface Order {
  id: number
  task: Task
  card: InfluencerCard
  /**
   * To be read with states[task.kind], as each kind has its own table. Below zero the order no
   * longer takes a place.
   */
  status: number
  /** In seconds. */
  creat_time: number
  /** The video cut for it. */
  video?: string
}

/** Merchants' tasks for influencers, and who takes them with which card. */
export function shopTasks(world: World, douyin: Douyin) {
  const { answer, answerMerchants } = world
  const tasks: Task[] = offers.map((offer, at) => seedTask(offer, 601 + at))
  // A counter of its own, because a published task gets its id at once but joins the list later,
  // and at the front. The first one gets 607.
  let lastId = tasks.at(-1)!.id
  // Orders are added and never removed, even when given up. The ids count on the length, so
  // removing one would make an id come twice.
  const orders: Order[] = []
  const isRunning = ({ status, task }: Order) => {
    // These are status numbers; in here refused hides the imported function of that name.
    const { refused, cancelled, accepted } = states[task.kind]
    return ![refused, cancelled, accepted].includes(status)
  }
  // This call also sets up the card routes. Cards are compared as objects, so a card can't be
  // removed while an order with it is running; a finished order keeps its card after the removal.
  const cardWith = influencers(world, douyin, card => orders.some(order => order.card === card && isRunning(order)))
  function enrol(task: Task, card: InfluencerCard, status = states[task.kind].waiting, days = 0) {
    const order: Order = { id: 8001 + orders.length, task, card, status, creat_time: inSeconds(daysAgo(days)) }
    orders.push(order)
    choose(order, task.kind, Number(card.level), task.level ?? 0)
  }
  const regular = cardWith(1)!
  // The last two arguments are the status and how many days ago it was.
  enrol(tasks[0]!, regular, 14, 1)
  enrol(tasks[3]!, regular, 1, 2)
  enrol(tasks[5]!, regular, 2, 12)

  // Without a person it finds nothing, so the details also work for somebody who isn't logged in.
  const ordersOf = (me?: Person) => orders.filter(({ card }) => card.owner === me)
  /** The enrolment of somebody who is still in. */
  const taken = (task: Task, me?: Person) => ordersOf(me).find(order => order.task === task && order.status >= 0)
  const withOrder = having(({ me, data }) => asked(ordersOf(me), 'id', data), '报名不存在')

  /** Who gave up or was passed over leaves a place to others. */
  const placesTaken = (task: Task) => task.use_num + orders.filter(order => order.task === task && order.status >= 0).length
  // A task without num is never full. A seeded one counts 6 from before, so 14 orders still in
  // fill its 20 places.
  const isFull = (task: Task) => !!task.num && placesTaken(task) >= task.num
  // Compares dates as text, so both must be written as dateOf writes them. The last day itself
  // still counts as open.
  const isOver = ({ end_time, time_limit = end_time }: Task) => time_limit < dateOf(now())
  // Works on a copy: the stored use_num must stay the number from before, or the orders would be
  // counted twice.
  const shown = (task: Task) => ({ ...task, use_num: placesTaken(task) })
  const detail = (task: Task, order?: Order) => ({
    task: { ...shown(task), is: order ? 0 : 1 },
    order: order && { id: order.id, status: order.status, type: task.kind },
    daren: order?.card,
    // Who publishes a task in the app adds none.
    list: task.kind === 'online' && !task.owner ? materials(task.shop_name) : undefined,
  })
  const details: Answer = ({ user, data }) => {
    const task = need(asked(tasks, 'id', data), '任务不存在')
    return done(detail(task, taken(task, user)))
  }
  const applyFor: Answer = ({ me, data }) => {
    const task = need(asked(tasks, 'id', { id: data.task_id }), '任务不存在')
    if (task.owner === me) return refused('不能报名自己发布的任务')
    const card = cardWith(Number(data.daren_id))
    // Covers both an unknown card and one that belongs to somebody else.
    if (card?.owner !== me) return refused('名片不存在')
    if (isOver(task)) return refused('报名已截止')
    // Comes before the check for free places, so that who is already in reads that and not that
    // the task is full.
    if (taken(task, me)) return refused('您已报名该任务')
    if (isFull(task)) return refused('名额已满')
    enrol(task, card)
    return done(null, '报名成功')
  }
  const giveUp = withOrder(order => {
    const { waiting, agreed, cancelled } = states[order.task.kind]
    if (![waiting, agreed].includes(order.status)) return refused('任务进行中，不能取消')
    order.status = cancelled
    return done(null, '取消成功')
  })
  // Handing in changes the status, so this holds only once for an order. It keeps a second
  // submission from paying again.
  const takesWorks = ({ status, task }: Order) => status === states[task.kind].agreed
  const notNow = '当前不能提交作品'
  /** The merchant looks at the works, and pays. */
  function handIn(order: Order) {
    const { card, task } = order
    const { handedIn, published, accepted } = states[task.kind]
    order.status = handedIn
    // The review delay has to run out before accept is called, or published would overwrite
    // accepted.
    after(delays.review, () => (order.status = published))
    const accept = () => (order.status = accepted)
    // With a price, accept goes along with the payment: 36 yuan for a seeded online task, 80 for a
    // visit. Without one nothing is paid and only the handling delay passes.
    if (task.price) earn(card.owner, task.price, task.title, { from: task.owner }, accept)
    else after(delays.handling, accept)
  }
  /** Works are told with the task's id, a video with the enrolment's. */
  const submit: Answer = ({ me, data }) => {
    const order = need(
      ordersOf(me).findLast(({ task }) => String(task.id) === data.id),
      '报名不存在',
    )
    if (!takesWorks(order)) return refused(notNow)
    handIn(order)
    return done(null, '提交成功，等待审核')
  }

  const offered =
    (kind: TaskKind): Answer =>
    ({ data }) =>
      done(paged(tasks.filter(task => task.kind === kind && !isOver(task)).map(shown), data))

  answer('/api', {
    'GET task.task/index': offered('online'),
    'GET task.taskOffline/index': offered('offline'),
    'GET task.task/details': details,
    'GET task.taskOffline/details': details,
    'GET task.taskOrder/details': withOrder(order => done(detail(order.task, order))),
    'GET task.taskOrder/index': ({ me, data: { page = '1', order_type, begin_time, end_time } }) => {
      // Midnight in China, in seconds like creat_time. The slashes give a form that Date.parse
      // takes together with the time zone.
      const dayOf = (date: string) => Date.parse(`${date.replaceAll('-', '/')} GMT+0800`) / 1000
      // A missing order_type means both kinds. The end day is included by adding one day, and the
      // last enrolment comes first.
      const found = ordersOf(me)
        .filter(({ task }) => [undefined, 'all', task.kind].includes(order_type))
        .filter(({ creat_time }) => !begin_time || creat_time >= dayOf(begin_time))
        .filter(({ creat_time }) => !end_time || creat_time < dayOf(end_time) + DAY / 1000)
        .toReversed()
      return done(
        found.slice((Number(page) - 1) * 10, Number(page) * 10).map(({ id, task, status, creat_time, card }) => ({
          ...shown(task),
          order_id: id,
          type: task.kind,
          status,
          creat_time,
          money: task.price,
          area: task.kind === 'online' ? '' : `${task.city_name}${task.county_name}`,
          task_level: card.level,
        })),
      )
    },
    'POST task.task/applyFor': applyFor,
    'POST task.taskOffline/applyFor': applyFor,
    'POST task.task/back': giveUp,
    'POST task.taskOffline/back': giveUp,
    'POST task.task/submit': submit,
    'POST task.taskOffline/submit': submit,
    'POST task.task/submitVideo': withOrder((order, { data }) => {
      if (!takesWorks(order)) return refused(notNow)
      // Only stores the video and leaves the status alone, so another upload replaces it until the
      // works are handed in.
      order.video = data.video_url
      return done(null, '提交成功')
    }),
    // Who doesn't publish the video there can begin again.
    'POST video.douyinVideoDaren/getShareId': withOrder(order => {
      if (!order.video) return refused('请先上传作品')
      // The callback runs later, so it checks the status again: the order may have been given up
      // or handed in meanwhile.
      return douyin.share(() => takesWorks(order) && handIn(order), order.task.poi_id)
    }),
  })

  answerMerchants({
    'GET task.task/tags': needsLogin(() => done(tags.map((name, at) => ({ id: at + 1, name })))),
    'GET task.task/add': ({ me, data }) => {
      const { title = '', shop_name = '', end_time = '' } = data
      const brokerage = Number(data.brokerage)
      // Asked the positive way and negated, so that a missing or unreadable number, which is NaN,
      // is refused too.
      if (!(brokerage >= 0 && brokerage <= 100)) return refused('佣金比例应在0到100之间')
      // A missing date is an empty text, which sorts before today and is refused as well.
      if (end_time < dateOf(now())) return refused('活动结束时间不能早于今天')
      // Which influencers it takes, how many, and for how much.
      const [rule] = JSON.parse(data.rule ?? '[]') as Record<'level' | 'num' | 'price', number | string>[]
      // Without a rule there are no limits, and the checks on number and price are skipped.
      const limits = rule && { level: Number(rule.level), num: Number(rule.num), price: Number(rule.price) }
      if (limits && !(limits.num >= 1 && limits.price >= 0)) return refused('请填写有效的接单限制')
      const id = ++lastId
      const about = { title, shop_name, end_time, brokerage, tag: tags[Number(data.tag) - 1], qr_code_image: groupOf(id) }
      // Later parts win, so id, kind, use_num and owner are set here whatever the form sends under
      // these names.
      const task: Task = { ...data, ...about, ...limits, id, kind: 'online', use_num: 0, owner: me }
      // Until the delay is over the task is in no list, and its details can't be found.
      after(delays.review, () => tasks.unshift(task))
      return done(null, '发布成功，等待平台审核')
    },
  })
}
