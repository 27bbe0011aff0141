/*
 * Keeps the visits that merchants plan for influencers, in one list in memory with the newest
 * first. Merchants see and hand out their own activities, and a new one starts under review. The
 * two added at the start give one merchant something to look at.
 */
import type { Hono } from 'hono'
import { answer, done, refused } from './kit.ts'
import type { People, Person } from './people.ts'
import { picture } from './pictures.ts'

interface Activity {
  job_id: number
  owner: Person
  title: string
  image_url: string
  /** "1" under review, "2" running, "3" over. */
  status: string
  tag: string
  activity_time: string
  /** The influencers that it was given to. */
  given: Set<string>
}

const tags: Record<string, string> = { 2: '的士任务', 3: '巴士任务' }

/** What merchants have influencers visit their shops for. */
export function shopVisits(app: Hono, people: People) {
  const activities: Activity[] = []
  // The number is taken before the entry goes in, giving 5601, then 5602; it stays unique because
  // nothing is removed.
  const add = (owner: Person, title: string, status: string, tag: string, activity_time: string) =>
    activities.unshift({
      job_id: 5601 + activities.length,
      owner,
      title,
      image_url: picture(title, 'shop'),
      status,
      tag,
      activity_time,
      given: new Set(),
    })
  const merchant = people.withMobile('13800000001')!
  add(merchant, '国庆家居焕新探店', '3', '的士任务', '2026-10-01 至 2026-10-08')
  add(merchant, '香薰蜡烛新品体验', '2', '的士任务', '2026-12-20 至 2027-01-10')

  answer(app, '/api', people, {
    'GET test.DouyinSupperMan/jobList': ({ me }) =>
      done(
        activities
          .filter(({ owner }) => owner === me)
          .map(activity => ({ ...activity, owner: undefined, given: undefined })),
      ),
    'POST test.DouyinSupperMan/applyJob': ({ me, data: { job_id, supper_id = '' } }) => {
      // The number comes as text, and an activity of another merchant counts as not found.
      const activity = activities.find(other => String(other.job_id) === job_id && other.owner === me)
      if (!activity) return refused('活动不存在')
      if (activity.status === '3') return refused('活动已结束')
      if (activity.given.has(supper_id)) return refused('该活动已派发给这位达人')
      activity.given.add(supper_id)
      return done()
    },
    'POST merchant.job/complete': ({
      me,
      data: { title = '', tag = '', activity_time = '[]', take_material = '[]' },
    }) => {
      if (!title.trim()) return refused('请填写活动名称')
      // Videos and dates both arrive as JSON text of a list.
      if ((JSON.parse(take_material) as unknown[]).length < 3) return refused('请上传三个内容视频')
      // The dates ["2026-10-01","2026-10-08"] become "2026-10-01 至 2026-10-08". An unknown tag is
      // stored as empty text.
      add(me, title, '1', tags[tag] ?? '', (JSON.parse(activity_time) as string[]).join(' 至 '))
      return done(null, '提交成功，等待平台审核')
    },
  })
}
