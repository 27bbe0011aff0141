/*
 * Answers the home feed with its banners, a search by title, the detail of one job and the options
 * to filter and sort by. Jobs come from the store handed in, and the detail route counts a look on
 * them. The options number categories and sorts by position plus one, and the feed subtracts one
 * again, so both must read the same lists.
 */
import { jobCategories, type Job, type Jobs } from './jobs.ts'
import { done, paged, refused } from '../../kit.ts'
import { picture } from '../../outside/pictures.ts'
import { goodsJob } from '../supply/supply.ts'
import type { World } from '../../world/world.ts'

/**
 * The id is the place in the full list, even for a shorter choice: 美食, 饮品 and 住宿 get 1, 6 and 2.
 */
const categories = (names: string[]) =>
  names.map(category_name => ({ category_name, category_id: jobCategories.indexOf(category_name) + 1 }))

const task_type = [
  { task_name: '探店任务', task_id: 2, shop_type: categories(jobCategories) },
  { task_name: '图文任务', task_id: 3, shop_type: categories(['美食', '饮品', '住宿']) },
  { task_name: '直播任务', task_id: 4, shop_type: [] },
]

/**
 * The feed sorts by the smallest number first, so what should be highest or latest on top is
 * negated.
 */
const sorts: { sort_name: string; by: (job: Job) => number }[] = [
  { sort_name: '智能排序', by: job => -job.created },
  { sort_name: '离我最近', by: job => job.metres },
  { sort_name: '奖励最高', by: job => -job.task_reward },
  { sort_name: '佣金最高', by: job => -job.rebate_ratio },
]

const banner = [
  { title: '探店达人榜', image_url: picture('探店达人榜', 'food', '750x300'), link_url: '/pages/reindex/rank' },
  { title: '源头好货', image_url: picture('源头好货', 'goods', '750x300'), link_url: '/pages/live/supply/productSupply' },
  { title: '今晚看直播', image_url: picture('今晚看直播', 'scene', '750x300'), link_url: '/pages/live/index' },
]

export const home = ({ answer }: World, jobs: Jobs, clipJob: (id?: string) => Job | undefined) => {
  answer('/api', {
    'GET user.user/index': ({ user, data }) => {
      const kind = jobCategories[Number(data.category_id) - 1]
      // A missing or unknown sort_id finds no entry and falls back to the first, the newest jobs
      // on top.
      const { by } = sorts[Number(data.sort_id) - 1] ?? sorts[0]!
      const found = jobs
        .open()
        .filter(job => !kind || job.category === kind)
        // Who names no region wants influencers from everywhere.
        .filter(job => !data.city || !job.city || job.city === data.city)
        .filter(job => !data.area || !job.area || job.area === data.area)
        .toSorted((a, b) => by(a) - by(b))
      return done({ jobs: paged(found, data, job => jobs.shown(job, user)), banner })
    },
    'POST user.user/index': ({ user, data }) => {
      const found = jobs.open().filter(({ title }) => title.includes(data.search!))
      return done({ jobs: paged(found, data, job => jobs.shown(job, user)) })
    },
    'POST user.job/jobInfo': ({ user, data }) => {
      const job = jobs.withId(data.job_id === '332' ? '5001' : data.job_id) ?? clipJob(data.job_id)
      // Counted before the job is copied by shown, so the answer includes this look.
      if (job) job.looks++
      const detail = job ? jobs.shown(job, user) : goodsJob(data.job_id)
      return detail ? done({ job_info_res: detail, job_list: [{ image_url: detail.image_url }] }) : refused('任务不存在')
    },
    'GET user.user/getOption2': () => ({
      code: 1,
      msg: { task_type, sort: sorts.map(({ sort_name }, at) => ({ sort_name, sort_id: at + 1 })) },
    }),
    'POST user.Useropen/updatePushToken': () => done(),
  })
}
