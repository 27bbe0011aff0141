import type { Job, Jobs } from '../home/jobs.ts'
import { dateOf, done, refused } from '../../kit.ts'
import { now } from '../../world/clock.ts'
import type { World } from '../../world/world.ts'

const tags: Record<number, string> = { 2: '的士任务', 3: '巴士任务' }
const [UNDER_REVIEW, RUNNING, OVER] = ['1', '2', '3']
const statusOf = ({ approved, ends }: Job) => (now() >= ends ? OVER : approved ? RUNNING : UNDER_REVIEW)

/** What merchants have influencers visit their shops for: jobs of the home feed, once the platform has looked at them. */
export function shopVisits({ answer }: World, jobs: Jobs) {
  /** The influencers that each was given to. */
  const given = new Set<string>()

  answer('/api', {
    'GET test.DouyinSupperMan/jobList': ({ me }) => {
      const own = jobs.all().filter(({ owner }) => owner === me)
      const shown = (job: Job) => ({
        ...jobs.shown(job),
        status: statusOf(job),
        tag: tags[job.tag.value] ?? '',
        activity_time: [job.starts, job.ends - 1].map(dateOf).join(' 至 '),
      })
      return done({ data: own.map(shown) })
    },
    'POST test.DouyinSupperMan/applyJob': ({ me, data: { job_id, supper_id } }) => {
      const job = jobs.withId(job_id)
      if (job?.owner !== me) return refused('活动不存在')
      if (statusOf(job) === OVER) return refused('活动已结束')
      const key = `${job_id}/${supper_id}`
      if (given.has(key)) return refused('该活动已派发给这位达人')
      given.add(key)
    },
    'POST merchant.job/complete': ({ me, data }) => {
      if (!data.title?.trim()) return refused('请填写活动名称')
      // It comes from the merchant's income, never the other way.
      if (!(Number(data.task_reward ?? 0) >= 0)) return refused('请输入正确的任务奖励')
      if ((JSON.parse(data.take_material ?? '[]') as unknown[]).length < 3) return refused('请上传三个内容视频')
      const [first = '', last = ''] = JSON.parse(data.activity_time ?? '[]') as string[]
      jobs.add(me, data, [Date.parse(`${first}T00:00+08:00`), Date.parse(`${last}T24:00+08:00`)])
      return done(null, '提交成功，等待平台审核')
    },
  })
}
