import type { Douyin } from '../../outside/douyin.ts'
import { dateOf, timeOf, yuan } from '../../kit.ts'
import { picture } from '../../outside/pictures.ts'
import { placesOf } from '../../world/regions.ts'
import { after, daysAgo, delays, now } from '../../world/clock.ts'
import { earn, enter } from '../../world/ledger.ts'
import type { People, Person } from '../../world/people.ts'

/** Shop, category, district, metres away, reward, what is special about it. */
const shops: [string, string, string, number, number, object?][] = [
  ['蜀香里老火锅', '美食', '萧山区', 650, 128],
  ['山间小院民宿', '住宿', '西湖区', 1200, 268, { tag: { value: 2 } }],
  ['有间面馆', '美食', '萧山区', 420, 46.5],
  ['云朵烘焙坊', '甜品', '滨江区', 3100, 58],
  ['青禾瑜伽', '运动', '余杭区', 18_600, 99, { isSameCity: false }],
  ['阿强海鲜大排档', '美食', '滨江区', 860, 156, { tag: { value: 2 } }],
  ['一剪美发沙龙', '丽人', '上城区', 5400, 88, { times: 0 }],
  ['南巷咖啡', '饮品', '上城区', 4700, 36],
  ['小熊亲子乐园', '亲子', '萧山区', 2300, 120, { is_upload_video: 0 }],
  ['拾光照相馆', '摄影', '拱墅区', 7800, 199],
  ['老城根涮羊肉', '美食', '拱墅区', 8200, 138],
  ['沐野足道', '休闲', '萧山区', 1500, 108, { tag: { value: 3 } }],
]
export const jobCategories = [...new Set(shops.map(([, category]) => category))]

/** In yuan, as the feed says beside each job. */
const RED_PACKET = 1

const copiesFor = (title: string, area: string) =>
  [
    `周末就约在${title}！人均不贵，味道在线 #${title}##杭州探店#`,
    `藏在${area}的宝藏小店，第一次来就爱上了 #同城好店#`,
    `朋友问我今天去哪儿，我说：${title}`,
  ].join('|')

/** What a shop pays influencers for: they publish a video of it at Douyin. */
export const createJob = (job_id: number, title: string, area: string) => ({
  job_id,
  title,
  province: '浙江省',
  city: '杭州市',
  area,
  category: '',
  shop_address: '',
  /** How many more videos it takes. */
  times: 20,
  /** 2: it is bound to a distance. 3: it needs an approved card. */
  tag: { value: 1 },
  metres: 800,
  /** In yuan. */
  task_reward: 0,
  /** Percent. */
  rebate_ratio: 0,
  image_url: picture(title, 'shop', '400x300'),
  is_upload_video: 1,
  isSameCity: true,
  looks: 0,
  take_note: '<p>视频里要出现<b>门头和招牌菜</b>，时长不少于 15 秒。</p><p>发布后请保留 3 天。</p>',
  take_copywriting: copiesFor(title, area || '身边'),
  poiId: `66${job_id}0917`,
  mobile: '13900000008',
  created: now(),
  starts: now(),
  ends: now(),
  /** The merchant who published it in the app, and whether the platform has looked at it. */
  owner: undefined as Person | undefined,
  approved: true,
  takenBy: new Set<Person>(),
})
export type Job = ReturnType<typeof createJob>

const seeds = () =>
  Array.from({ length: 24 }, (_, at): Job => {
    const [shop, category, area, metres, task_reward, special] = shops[at % shops.length]!
    return {
      ...createJob(5001 + at, at < shops.length ? shop : `${shop}（二店）`, area),
      category,
      shop_address: `浙江省杭州市${area}市心中路${((5001 + at) % 90) + 8}号`,
      times: 3 + (at % 5),
      metres,
      task_reward,
      rebate_ratio: 5 + (at % 4) * 5,
      looks: 320 + at * 17,
      created: daysAgo(1 + at),
      starts: daysAgo(1 + at),
      ends: daysAgo(at - 60),
      ...special,
    }
  })

/** The jobs of the home feed, those among them that merchants publish in the app, and who has published their videos. */
export function createJobs(people: People, douyin: Douyin) {
  const jobs = seeds()
  const withId = (id = '') => jobs.find(({ job_id }) => String(job_id) === id)

  /** A merchant's activity, by the fields of its form. */
  function add(owner: Person, form: Record<string, string>, [first, last]: [first: number, last: number]) {
    const { province, city, region } = placesOf(form)
    const { take_copywriting, mobile = owner.mobile, title = '', shop_address = '', take_note = '', poiId = '' } = form
    const job = createJob(5601 + jobs.length, title, region?.name ?? '')
    Object.assign(job, {
      province: province?.name ?? '',
      city: city?.name ?? '',
      shop_address,
      times: Number(form.times) || job.times,
      tag: { value: Number(form.tag) },
      task_reward: Number(form.task_reward ?? 0),
      rebate_ratio: Number(form.rebate_ratio ?? 0),
      take_note,
      take_copywriting: take_copywriting || job.take_copywriting,
      poiId,
      mobile,
      starts: first,
      ends: last,
      owner,
      approved: false,
    })
    jobs.unshift(job)
    after(delays.review, () => (job.approved = true))
    return job
  }
  for (const [title, first, last] of [
    ['国庆家居焕新探店', 90, 83],
    ['香薰蜡烛新品体验', 10, -10],
  ] as const) {
    const form = { title, tag: '2', task_reward: '60' }
    Object.assign(add(people.regular, form, [daysAgo(first), daysAgo(last)]), { approved: true, created: daysAgo(first) })
  }

  /** The video is out: that brings the platform's red packet, and once it was looked at the reward. Once for each influencer. */
  function take(me: Person, job: Job, at = now()) {
    if (job.takenBy.has(me) || !job.times || job.owner === me) return
    job.takenBy.add(me)
    job.times--
    enter(me, 'balance', 'prize', RED_PACKET, '接单红包', { at })
    earn(me, job.task_reward, job.title, { at, from: job.owner })
  }
  douyin.whenPublished((me, job_id) => {
    const job = withId(job_id)
    if (job) take(me, job)
  })
  for (const id of ['5001', '5004']) take(people.regular, withId(id)!, daysAgo(1))

  return {
    withId,
    add,
    all: () => jobs,
    open: () => jobs.filter(({ approved, starts, ends }) => approved && starts <= now() && now() < ends),
    shown: (job: Job, user?: Person) => ({
      ...job,
      task_reward: yuan(job.task_reward),
      distance_str: job.metres < 1000 ? `${job.metres}m` : `${(job.metres / 1000).toFixed(1)}km`,
      create_time: timeOf(job.created),
      start_time: dateOf(job.starts),
      end_time: dateOf(job.ends - 1),
      province_limit: { text: '不限地区' },
      dy_link: `https://v.example.com/${job.job_id}`,
      is_publish: Number(!!user && job.takenBy.has(user)),
      takenBy: undefined,
    }),
  }
}

export type Jobs = ReturnType<typeof createJobs>
