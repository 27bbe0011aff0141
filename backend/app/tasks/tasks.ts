/*
 * Offers tasks to influencers and follows each sign-up of a card until it is paid. A sign-up
 * starts as waiting and can be cancelled while it waits. There are two ways to the fee: a
 * published clip, reported by the outside platform, or a cash request for a sign-up that was
 * agreed to; both end in the same payment step. Tasks, cards and sign-ups are in-memory lists that
 * refer to each other's objects, so they are compared by identity, and the seeding relies on the
 * order in which cards were added.
 */
import type { Douyin } from '../../outside/douyin.ts'
import { done, inSeconds, need, paged, refused } from '../../kit.ts'
import { createJob } from '../home/jobs.ts'
import { daysAgo } from '../../world/clock.ts'
import { earn } from '../../world/ledger.ts'
import type { Person } from '../../world/people.ts'
import { choose, states } from '../../world/signUps.ts'
import { picture, qrPicture } from '../../outside/pictures.ts'
import type { World } from '../../world/world.ts'

const LIVE = 1
const VISIT = 2
const CLIP = 3

/** What the tabs of the task list show: for live tasks, and for the others. */
const tabs = [
  ['本地生活直播', '电商带货直播'],
  ['图文任务', '视频任务'],
]
/**
 * These numbers are places in tabs counted from 1, as getOption sends them. Reordering the labels
 * there without changing these would put tasks under the wrong tab.
 */
const BROADCAST = 1
const SALES = 2
const PICTURES = 1
const VIDEO = 2

/** What the kinds of tasks ask of influencers. */
const terms: Record<number, { details: string; last: { key: string; value: string } }> = {
  [LIVE]: {
    details: '<p>到店后联系店长领取直播物料，<b>主推双人餐</b>。</p>开播前一天彩排;下播后 24 小时内回填链接',
    last: { key: '开播时长', value: '不少于 2 小时' },
  },
  [VISIT]: {
    details: '<p>到店体验后发布原创作品，<b>餐费凭小票报销</b>。</p>作品保留 30 天;发布后 24 小时内回填链接',
    last: { key: '作品要求', value: '不少于 30 秒，露出门头' },
  },
  [CLIP]: {
    details: '<p>视频由商家剪好，<b>报名后一键发布</b>。</p>发布时挂上团购链接;作品保留 30 天',
    last: { key: '发布时间', value: '' },
  },
}

/** Kind, tab, title, shop, district, commission, fees by level, wanted, what is special about it. */
const offers: [number, number, string, string, string, number, Record<number, number>, number, object?][] = [
  [LIVE, BROADCAST, '老码头火锅双人餐专场直播', '老码头火锅', '萧山区', 12, { 3: 200, 4: 300, 5: 500 }, 10],
  [LIVE, BROADCAST, '有间面馆新店开业，一碗面的直播', '有间面馆', '滨江区', 8, { 2: 100 }, 6],
  [LIVE, BROADCAST, '云朵烘焙坊下午茶套餐', '云朵烘焙坊', '滨江区', 15, { 3: 150, 5: 260 }, 8],
  [LIVE, BROADCAST, '山间小院民宿亲子周末', '山间小院民宿', '西湖区', 10, { 4: 400, 6: 800 }, 5],
  [LIVE, BROADCAST, '阿强海鲜大排档夜宵直播', '阿强海鲜大排档', '滨江区', 12, { 3: 220, 4: 320 }, 8],
  [LIVE, BROADCAST, '小熊亲子乐园年卡团购', '小熊亲子乐园', '萧山区', 18, { 2: 120, 4: 260 }, 12],
  [LIVE, BROADCAST, '南巷咖啡买一送一', '南巷咖啡', '上城区', 20, { 1: 60, 3: 120 }, 10],
  [LIVE, BROADCAST, '一剪美发冬季护理套餐', '一剪美发沙龙', '上城区', 16, { 3: 180 }, 4],
  [LIVE, BROADCAST, '沐野足道新春福利场', '沐野足道', '萧山区', 14, { 3: 200, 5: 380 }, 6],
  [LIVE, BROADCAST, '青禾瑜伽体验课', '青禾瑜伽', '余杭区', 25, {}, 10, { platform: 'shipinhao' }],
  [LIVE, BROADCAST, '老城根涮羊肉四人餐', '老城根涮羊肉', '拱墅区', 10, { 4: 350 }, 5, { platform: 'kuaishou' }],
  [LIVE, BROADCAST, '拾光照相馆全家福', '拾光照相馆', '拱墅区', 12, { 2: 100, 4: 240 }, 8],
  [LIVE, SALES, '明前龙井茶叶礼盒带货', '梅家坞茶社', '西湖区', 22, { 4: 500, 7: 1500 }, 6],
  [LIVE, SALES, '每日坚果年货节专场', '果然坚果', '余杭区', 18, { 3: 300 }, 10, { platform: 'taobao' }],
  [VISIT, VIDEO, '椒麻火锅探店，报销餐费', '椒麻记忆', '萧山区', 5, { 2: 80, 4: 160 }, 10],
  [VISIT, VIDEO, '湖畔民宿一日体验', '湖畔民宿', '西湖区', 6, { 3: 200 }, 4],
  [VISIT, PICTURES, '南巷咖啡图文种草', '南巷咖啡', '上城区', 0, { 1: 50 }, 20, { platform: 'xhs' }],
  [VISIT, PICTURES, '山间小院民宿图文笔记', '山间小院民宿', '西湖区', 0, { 2: 120, 4: 260 }, 8, { platform: 'xhs' }],
  [VISIT, PICTURES, '云朵烘焙坊新品图文', '云朵烘焙坊', '滨江区', 4, { 1: 40, 3: 90 }, 15],
  [CLIP, VIDEO, '蜀香里老火锅云剪挂车', '蜀香里老火锅', '萧山区', 10, { 3: 30 }, 50, { job_id: 7001 }],
  [CLIP, VIDEO, '云朵烘焙坊云剪挂车', '云朵烘焙坊', '滨江区', 12, { 1: 20, 3: 40 }, 40, { job_id: 7002 }],
  [CLIP, PICTURES, '有间面馆图文混剪', '有间面馆', '萧山区', 8, { 1: 15 }, 30, { job_id: 7003 }],
]

/**
 * Object.entries lists whole-number keys in ascending order, so bonus is sorted by level however
 * the fees were written, and the fee helpers below depend on that. What is special about an offer
 * is spread last, so it can replace the platform or the job_id of 0.
 */
const makeTasks = () =>
  offers.map(([task_type, tab, title, owner, area, cps, fees, num, special], at) => ({
    id: 301 + at,
    task_type,
    tab,
    title,
    owner,
    area,
    address: `杭州市${area}市心中路${68 + at * 7}号`,
    cover: picture(owner, 'shop', '400x400'),
    platform: 'douyin',
    form: task_type === LIVE ? 'live' : 'video',
    cps,
    bonus: Object.entries(fees).map(([level, money]) => ({ level: Number(level), money })),
    num,
    end_time: inSeconds(daysAgo(-5 - at)),
    groupid: at % 3 === 2 ? 0 : '@TGS#TANDIAN01',
    advantage: '地铁口步行三分钟;单独包间，灯光和网络齐全\n主推套餐好评率 98%',
    rule: [{ key: '粉丝数', value: '1000 以上' }, terms[task_type]!.last],
    details: terms[task_type]!.details,
    /** Of what publishes a clip. No home feed has it: the task alone pays for its video. */
    job_id: 0,
    share_img: picture(owner, 'food', '600x1036'),
    qrcode: qrPicture(`https://www.example.com/task/${301 + at}`),
    share_copywriting: '',
    ...special,
  }))
type Task = ReturnType<typeof makeTasks>[number]

/**
 * The helpers read bonus from its ends: with { 3: 200, 4: 300, 5: 500 } the lowest level is 3 and
 * the highest fee 500. A card of level 4 earns 300 and one of level 2 earns 0, as no step reaches
 * down to it. A task without fees gives 0 throughout.
 */
const lowestLevel = ({ bonus }: Task) => bonus[0]?.level ?? 0
/**
 * Takes the fee of the highest level, which is the highest fee as long as fees rise with the
 * level, as they do in offers.
 */
const highestFee = ({ bonus }: Task) => bonus.at(-1)?.money ?? 0
/** What a card of this level earns. */
const feeFor = ({ bonus }: Task, level: string) => bonus.findLast(step => step.level <= Number(level))?.money ?? 0

/** Orders by the keys that are set: "1" the highest first, "-1" the lowest. */
const sorted = (tasks: Task[], { cps_sort, date_sort, max_bonus }: Record<string, string>) =>
  tasks.toSorted(
    (one, other) =>
      (other.cps - one.cps) * Number(cps_sort || 0) ||
      (other.id - one.id) * Number(date_sort || 0) ||
      (highestFee(other) - highestFee(one)) * Number(max_bonus || 0),
  )

/**
 * The index signature lets a card carry further fields, such as image and platform_id, that are
 * just passed on to the client. The level is text and has to go through Number before it is
 * compared.
 */
interface Account extends Record<string, unknown> {
  id: number
  account: string
  platform: string
  level: string
  /** Whose it is. */
  me?: Person
}

/**
 * Renamed here because refused is already the imported function that turns a request down.
 */
const { waiting, agreed, refused: passedOver, cancelled, handedIn, published, accepted } = states.platform

interface SignUp {
  id: number
  task: Task
  card: Account
  status: number
  /** In seconds. */
  time: number
}

const others = ['小鱼探店', '阿May吃杭州', '老陈说美食', '糖糖好物', '江南小厨', '一只柠檬', '大胃王浩浩']

/** The platform's tasks. Gives the way to find the job of a clip. */
export function tasks({ answer, people }: World, douyin: Douyin) {
  const all = makeTasks()
  let cards: Account[] = []
  let lastCard = 900
  // The extra fields come last, so a card added by a user keeps its own platform, platform_id and
  // image instead of the defaults.
  function addCard(account: string, level: string, me?: Person, more?: object) {
    cards.push({
      id: ++lastCard,
      me,
      platform: 'douyin',
      account,
      platform_id: `zubo_${lastCard * 37}`,
      level,
      image: picture('抖音主页', 'scene', '300x400'),
      ...more,
    })
  }
  addCard('小满爱探店', '4', people.regular)
  addCard('小满的厨房', '2', people.regular)
  for (const [at, name] of others.entries()) addCard(name, String(7 - (at % 5)))

  const signUps: SignUp[] = []
  function signUp(task: Task, card: Account, status = waiting, days = 0) {
    // Counting the list gives unique ids because sign-ups are never taken out of it; cancelling
    // just changes their status.
    const one = { id: signUps.length + 1, task, card, status, time: inSeconds(daysAgo(days)) }
    signUps.push(one)
    choose(one, 'platform', Number(card.level), lowestLevel(task))
  }
  /** The platform looks at what was handed in, and pays the fee with what the influencer has spent. */
  function payFor(one: SignUp, costs = 0) {
    const { task, card } = one
    // Both callers find the sign-up through a card of the user, so the owner is there. A card of
    // level 4 on the visit that pays { 2: 80, 4: 160 }, with costs of 58, brings 160 + 58 = 218.
    // The status becomes accepted in the callback given to earn, not here.
    earn(card.me!, feeFor(task, card.level) + costs, task.title, { platform: task.platform }, () => (one.status = accepted))
  }
  const isToPublish = ({ status }: SignUp) => [waiting, agreed].includes(status)
  // Each video is that of one card, and who has published it needn't be chosen any more.
  douyin.whenPublished((me, job_id) => {
    // Takes the earliest sign-up that can still be published. If two cards of one user are signed
    // up for the same clip, the second is left for the next publication.
    const one = signUps.find(one => one.card.me === me && String(one.task.job_id) === job_id && isToPublish(one))
    if (!one) return
    // Has to be set before paying: it keeps the same sign-up from being found again, and set
    // afterwards it could overwrite the accepted status.
    one.status = published
    payFor(one)
  })

  for (const [at, task] of all.entries()) {
    // The slice skips the first two cards, which belong to the regular user. Tasks get between two
    // and seven of the others: the first task takes cards 2 and 3, the sixth takes all seven.
    for (const card of cards.slice(2, 4 + (at % 6))) signUp(task, card, waiting, 1 + (at % 3))
  }
  // Gives the regular user sign-ups in different states. The numbers are places in offers and
  // cards, so an offer inserted further up would move these to other tasks.
  signUp(all[1]!, cards[0]!, agreed, 2)
  signUp(all[4]!, cards[0]!, accepted, 21)
  signUp(all[6]!, cards[1]!, passedOver, 9)
  signUp(all[14]!, cards[0]!, agreed, 4)

  // A card that was passed over still counts as signed up and can't apply for the task again,
  // whereas a cancelled one can.
  const isIn = ({ status }: SignUp) => status !== cancelled
  // Decides whether a card may be deleted, so it leaves out the three states in which a sign-up
  // has ended.
  const isRunning = ({ status }: SignUp) => ![cancelled, passedOver, accepted].includes(status)
  // Counts at each call, so sign_count follows new and cancelled sign-ups without being stored on
  // the task.
  const listed = (task: Task) => ({ ...task, sign_count: signUps.filter(one => one.task === task && isIn(one)).length })
  const withId = (id?: string) => all.find(task => String(task.id) === id)
  // Takes ids as sent, joined by commas: "901,902". Without any, it gives all the user's cards.
  // Ids of other people's cards drop out silently, so callers work on the user's own cards alone.
  const cardsOf = (me: Person, ids?: string) =>
    cards.filter(card => card.me === me && (!ids || ids.split(',').includes(String(card.id))))

  // The cards given here hide the outer list of that name. They have to be the very objects held
  // in sign-ups, as includes compares by identity.
  const signUpsOf = (cards: Account[], task_id: string | undefined, wanted: number) =>
    signUps.filter(({ task, card, status }) => String(task.id) === task_id && cards.includes(card) && status === wanted)

  /** What each tab of the user's own sign-ups shows. */
  const inTabs = [undefined, [waiting], [agreed, published, handedIn, accepted], [cancelled], [passedOver]]

  answer('/api', {
    'GET settings/checkGroupImStatus': () => done({ isopen: 1 }),
    'GET plus.live.Task/getOption': ({ data }) => {
      const words = data.type === '1' ? ['达人直播挑战赛', '新店开播补贴'] : ['探店赚佣金', '云剪一键发布']
      return done({
        option: [{ type: tabs[data.type === '1' ? 0 : 1]!.map((value, at) => ({ key: at + 1, value })) }],
        banner: words.map((title, at) => ({
          title,
          image_url: picture(title, at ? 'food' : 'scene', '750x300'),
          link_url: at ? '/pages/live/index' : '#',
        })),
      })
    },
    'GET plus.live.Task/getList': ({ data }) => {
      // Here type is the tab, unlike in getOption, where it picks between live tasks and the
      // others. The kind comes from task_type, and live is assumed when that is missing.
      const found = all.filter(({ task_type, tab }) => String(tab) === data.type && String(task_type) === (data.task_type || '1'))
      // Sorting goes by commission, then id, then highest fee, each key being asked when those
      // before it are unset or tie. With no key set the tasks stay in the order of offers.
      return done(paged(sorted(found, data).map(listed), data))
    },
    'GET plus.live.Task/getDetails': ({ user, data }) => {
      const task = need(withId(data.id), '任务不存在')
      // The test of user matters for guests: seeded cards of other influencers have no owner, and
      // undefined would equal undefined.
      const own = signUps.filter(one => one.task === task && user && one.card.me === user && isIn(one))
      return done({ ...listed(task), is_sign: own.length > 0, is_show_publish: Number(own.some(isToPublish)) })
    },

    'GET plus.live.Task/getCardList': ({ me, data }) =>
      done(
        cardsOf(me).map(card => {
          // The last sign-up counts, because a card can cancel and sign up again. A card that
          // never signed up for the task gets -1.
          const at = signUps.findLast(one => one.card === card && String(one.task.id) === data.task_id)
          return { ...card, status: at?.status ?? -1 }
        }),
      ),
    'POST plus.live.Task/addCard': ({ me, data: { account = '', level = '', platform, platform_id, image } }) => {
      addCard(account, level, me, { platform, platform_id, image })
      return done(null, '名片添加成功')
    },
    'POST plus.live.Task/delCard': ({ me, data }) => {
      const gone = cardsOf(me, data.card_ids)
      // One card with a running task stops the deletion of all that were chosen. Sign-ups that
      // have ended keep their card object, so they still show in taskCenter and signList after the
      // card is gone.
      if (signUps.some(one => gone.includes(one.card) && isRunning(one))) return refused('名片还有进行中的任务，不能删除')
      cards = cards.filter(card => !gone.includes(card))
      return done(null, '删除成功')
    },
    'POST plus.live.Task/submitSign': ({ me, data }) => {
      const task = need(withId(data.task_id), '任务不存在')
      const chosen = cardsOf(me, data.card_ids)
      // All the cards are checked before the first is signed up, so a request either goes through
      // as a whole or changes nothing.
      if (chosen.some(card => signUps.some(one => one.task === task && one.card === card && isIn(one)))) {
        return refused('名片已报名，请勿重复提交')
      }
      // Clips can be published at once: who wouldn't be paid for that doesn't get so far.
      const tooLow = task.task_type === CLIP && chosen.find(({ level }) => Number(level) < lowestLevel(task))
      // For the clip that pays { 3: 30 }, a card of level 2 is turned down with LV3 in the
      // message. Other kinds of tasks accept the card, even where its fee would be 0.
      if (tooLow) return refused(`${tooLow.account}的等级不足，该任务需要LV${lowestLevel(task)}以上`)
      for (const card of chosen) signUp(task, card)
      return done({ group_chat: qrPicture(`https://www.example.com/group/${task.id}`), task_id: task.id }, '报名成功')
    },
    'POST plus.live.Task/cancelSign': ({ me, data }) => {
      // Looks for waiting sign-ups alone, so one that was agreed to can't be cancelled any more.
      // Chosen cards in other states are passed by as long as at least one waits.
      const mine = signUpsOf(cardsOf(me, data.card_ids), data.task_id, waiting)
      if (!mine.length) return refused('所选名片没有可取消的报名')
      for (const one of mine) one.status = cancelled
      return done(null, '已取消报名')
    },
    'POST plus.live.Task/applyCash': ({ me, data }) => {
      const [mine] = signUpsOf(cardsOf(me, data.card_id), data.task_id, agreed)
      if (!mine) return refused('该名片暂时不能提现')
      // Once this is set, a second request finds no agreed sign-up and is refused, so the fee
      // isn't paid twice. It has to precede the payment, whose callback moves the status on.
      mine.status = handedIn
      // A meal is paid for by its receipt.
      payFor(mine, Number(data.go_price || 0) + Number((data.meal_image && data.meal_price) || 0))
      return done(null, '提现申请已提交')
    },
    'GET plus.live.Task/signList': ({ data }) => {
      const task = need(withId(data.task_id), '任务不存在')
      const list = signUps
        .filter(one => one.task === task)
        .map(({ card: { platform, account, level }, status, time }) => ({ platform, account, level, status, create_time: time }))
      return done({ list, taskInfo: listed(task) })
    },
    'GET plus.live.Task/taskCenter': ({ me, data }) => {
      // Tab 2 shows everything from agreed to accepted. Tab 0, a missing status or an unknown tab
      // has no list of states, and the fallback to true lets all sign-ups through. In the rows, id
      // is that of the sign-up and replaces the task's, which moves to task_id.
      const found = signUps
        .filter(({ card, status }) => card.me === me && (inTabs[Number(data.status)]?.includes(status) ?? true))
        .filter(({ task }) => !data.task_type || String(task.task_type) === data.task_type)
        .toSorted((one, other) => other.time - one.time)
        .map(({ id, task, status, time }) => ({ ...listed(task), id, task_id: task.id, status, create_time: time }))
      return done(paged(found, data))
    },
  })

  return (job_id?: string) => {
    // The first test skips tasks whose job_id is 0, so "0" finds no clip. For "7001" the job is
    // made from that task's shop and district; an unknown id gives undefined.
    const clip = all.find(task => task.job_id && String(task.job_id) === job_id)
    return clip && createJob(clip.job_id, clip.owner, clip.area)
  }
}
