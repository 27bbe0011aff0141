import { open } from '../../host/navigate'
import { toast } from '../../host/say'
import { userOrQuestion } from '../shell/login'

/** A shop's job for influencers, as the feed and the search list it. */
export interface VideoJob {
  job_id: number
  title: string
  city: string
  category: string
  /** How many more visits it takes; at 0 the job has ended. */
  times: number
  /** 2: the job is bound to a distance. 3: it needs an approved Douyin card. */
  tag: { value: number }
  distance_str: string
  /** Begins with YYYY-MM-DD. */
  create_time?: string
  task_reward: string
  /** Percent. */
  rebate_ratio: number
  image_url: string
  /** 0 until the merchant has uploaded the material. */
  is_upload_video: number
  /** 1: the user has taken the job. */
  is_publish: number
  /** The user is near enough to take it. Without a position the back end may not tell. */
  isSameCity?: boolean
  /** Who may take it. */
  province_limit?: { text: string }
  /** How often it was looked at. */
  looks: number
}

type JobState = 'ended' | 'noMaterial' | 'open'

export function stateOf({ times, is_upload_video }: VideoJob): JobState | undefined {
  if (!times) return 'ended'
  if (!is_upload_video) return 'noMaterial'
  return times > 0 && is_upload_video > 0 ? 'open' : undefined
}

/** The feed and the search refuse in words of their own; "near" is what counts when the back end doesn't tell. */
const manners = {
  feed: { ended: '此任务已结束！', noMaterial: '此任务未上传素材', needsLogin: true, near: false },
  search: { ended: '任务结束', noMaterial: '未上传素材', needsLogin: false, near: true },
}

/** What a tap on a job does, by where the job is listed. */
export async function openJob(job: VideoJob, listed: keyof typeof manners = 'feed') {
  const manner = manners[listed]
  const state = stateOf(job)
  if (!state) return
  if (state !== 'open') return toast(manner[state])
  if (manner.needsLogin && !(await userOrQuestion())) return
  if (job.isSameCity ?? manner.near) {
    open('pages/reindex/details', { job_id: job.job_id, img_url: job.image_url })
  } else toast('超出接单范围！')
}
