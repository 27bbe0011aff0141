/*
 * Turns a small table of shops into 24 jobs and serves them as a filtered, sorted and paged list,
 * as a title search and as single details. The jobs are built once, when the routes are added, and
 * the routes only read them. Filter and sort ids are positions in arrays counted from 1: one route
 * hands them out with the options, and the list route turns them back into a category or a sorting
 * key. Details of an id that isn't among the jobs are looked up in the supply goods.
 */
import type { Hono } from 'hono'
import { answer, done, paged, refused } from './kit.ts'
import type { People } from './people.ts'
import { picture } from './pictures.ts'
import { goodsJob } from './supply.ts'

/** Shop, category, district, metres away, reward, what is special about it. */
const shops: [string, string, string, number, string, object?][] = [
  ['蜀香里老火锅', '美食', '萧山区', 650, '128.00'],
  ['山间小院民宿', '住宿', '西湖区', 1200, '268.00', { tag: { value: 2 } }],
  ['有间面馆', '美食', '萧山区', 420, '46.50', { is_publish: 1 }],
  ['云朵烘焙坊', '甜品', '滨江区', 3100, '58.00'],
  ['青禾瑜伽', '运动', '余杭区', 18600, '99.00', { isSameCity: false }],
  ['阿强海鲜大排档', '美食', '滨江区', 860, '156.00', { tag: { value: 2 } }],
  ['一剪美发沙龙', '丽人', '上城区', 5400, '88.00', { times: 0 }],
  ['南巷咖啡', '饮品', '上城区', 4700, '36.00'],
  ['小熊亲子乐园', '亲子', '萧山区', 2300, '120.00', { is_upload_video: 0 }],
  ['拾光照相馆', '摄影', '拱墅区', 7800, '199.00'],
  ['老城根涮羊肉', '美食', '拱墅区', 8200, '138.00'],
  ['沐野足道', '休闲', '萧山区', 1500, '108.00', { tag: { value: 3 } }],
]

/**
 * Categories in the order in which the shops first name them. Their ids follow from it: 美食 is 1,
 * 住宿 is 2, 饮品 is 6. Reordering the shops can therefore change the ids.
 */
const kinds = [...new Set(shops.map(([, category]) => category))]
/**
 * A name that no shop has would get id 0, which the list route takes as no filter.
 */
const categories = (names: string[]) =>
  names.map(category_name => ({ category_name, category_id: kinds.indexOf(category_name) + 1 }))

const task_type = [
  { task_name: '探店任务', task_id: 2, shop_type: categories(kinds) },
  { task_name: '图文任务', task_id: 3, shop_type: categories(['美食', '饮品', '住宿']) },
  { task_name: '直播任务', task_id: 4, shop_type: [] },
]

/**
 * Goes through the twelve shops twice; the second round gets a suffix to its title and its own
 * ids, 5013 to 5024.
 */
const makeJobs = () =>
  Array.from({ length: 24 }, (_, at) => {
    const [title, category, area, metres, task_reward, special] = shops[at % shops.length]!
    // What is special about a shop is spread last, so it replaces the defaults above it, as
    // `times: 0` does. Dates count down from the 28th to the 5th; more than 27 jobs would run out
    // of days.
    return {
      job_id: 5001 + at,
      title: at < shops.length ? title : `${title}（二店）`,
      province: '浙江省',
      city: '杭州市',
      area,
      category,
      times: 3 + (at % 5),
      tag: { value: 1 },
      metres,
      distance_str: metres < 1000 ? `${metres}m` : `${(metres / 1000).toFixed(1)}km`,
      create_time: `2026-12-${String(28 - at).padStart(2, '0')} 10:30:00`,
      task_reward,
      rebate_ratio: 5 + (at % 4) * 5,
      image_url: picture(title, 'shop', '400x300'),
      is_upload_video: 1,
      is_publish: 0,
      isSameCity: true,
      province_limit: { text: '不限地区' },
      looks: 320 + at * 17,
      ...special,
    }
  })
type Job = ReturnType<typeof makeJobs>[number]

/**
 * Works on a copy, so the shared job stays as it is. The three suggested texts travel as one
 * string split by "|", so a title must not contain that sign. Job 5001 gets house number 5001 % 90
 * + 8 = 59.
 */
const detailOf = (job: Job) => ({
  ...job,
  start_time: '2026-12-20',
  end_time: '2027-01-31',
  shop_address: `${job.province}${job.city}${job.area}市心中路${(job.job_id % 90) + 8}号`,
  take_note: '<p>视频里要出现<b>门头和招牌菜</b>，时长不少于 15 秒。</p><p>发布后请保留 3 天。</p>',
  take_copywriting: [
    `周末就约在${job.title}！人均不贵，味道在线 #${job.title}##杭州探店#`,
    `藏在${job.area}的宝藏小店，第一次来就爱上了 #同城好店#`,
    `朋友问我今天去哪儿，我说：${job.title}`,
  ].join('|'),
  poiId: `66${job.job_id}0917`,
  dy_link: `https://v.example.com/${job.job_id}`,
  mobile: '13900000008',
})

/**
 * Keys sort upwards, so those where the highest comes first are negated. The minus also makes a
 * number of the reward, which is text.
 */
const sorts: { sort_name: string; by: (job: Job) => number }[] = [
  { sort_name: '智能排序', by: job => job.job_id },
  { sort_name: '离我最近', by: job => job.metres },
  { sort_name: '奖励最高', by: job => -job.task_reward },
  { sort_name: '佣金最高', by: job => -job.rebate_ratio },
]

const banner = [
  { title: '探店达人榜', image_url: picture('探店达人榜', 'food', '750x300'), link_url: '/pages/reindex/rank' },
  { title: '源头好货', image_url: picture('源头好货', 'goods', '750x300'), link_url: '/pages/live/supply/productSupply' },
  { title: '今晚看直播', image_url: picture('今晚看直播', 'scene', '750x300'), link_url: '/pages/live/index' },
]

export const home = (app: Hono, people: People) => {
  const jobs = makeJobs()
  answer(app, '/api', people, {
    'GET user.user/index': ({ data }) => {
      // No id, or 0, finds no category, and the filter below lets every job through.
      const kind = kinds[Number(data.category_id) - 1]
      const { by } = sorts[Number(data.sort_id) - 1] ?? sorts[0]!
      // Sorting is stable: both branches of a shop are equally far away and keep the order of
      // their ids.
      const found = jobs
        .filter(job => !kind || job.category === kind)
        .filter(job => !data.city || job.city === data.city)
        .filter(job => !data.area || job.area === data.area)
        .toSorted((a, b) => by(a) - by(b))
      return done({ jobs: paged(found, data), banner })
    },
    'POST user.user/index': ({ data }) =>
      done({ jobs: paged(jobs.filter(({ title }) => title.includes(data.search!)), data) }),
    'POST user.job/jobInfo': ({ data }) => {
      // Ids arrive as text. "332" stands for the first job, as no job has that number.
      const job = jobs.find(({ job_id }) => String(job_id) === data.job_id) ?? (data.job_id === '332' && jobs[0])
      const detail = job ? detailOf(job) : goodsJob(data.job_id)
      return detail ? done({ job_info_res: detail, job_list: [{ image_url: detail.image_url }] }) : refused('任务不存在')
    },
    'POST product.product/collection': () => done(),
    'GET user.user/getOption2': () => ({
      code: 1,
      msg: { task_type, sort: sorts.map(({ sort_name }, at) => ({ sort_name, sort_id: at + 1 })) },
    }),
    'POST user.Useropen/updatePushToken': () => done(),
  })
}
