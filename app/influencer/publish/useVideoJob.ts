import { computed, ref } from 'vue'
import { useRecord } from '../../../ui/useRecord'
import { useSubmit } from '../../../ui/useSubmit'
import { _post, askRecord } from '../../shell/requests'
import { kept } from '../../shell/session'
import { shareIdFor } from './douyin'
import { shuffled } from './jobCopy'
import { publishToDouyin, type Publication } from './publishToDouyin'

/** A merchant's job whose video influencers publish, as its own page shows it. */
interface VideoJobDetail {
  title: string
  start_time?: string
  end_time?: string
  shop_address?: string
  task_reward?: string
  /** Percent. */
  rebate_ratio: number
  /** How many more orders it takes. */
  times: number
  take_note: string
  /** Texts to post, with "|" between them. */
  take_copywriting: string
  image_url: string
  /** The shop at Douyin. */
  poiId: string
  /** The goods at Douyin, to show beside the video. */
  dy_link?: string
  /** Of who published the job. */
  mobile: string
  /** 3: it needs an approved influencer card. */
  tag?: { value: number }
}

interface JobInfo {
  job_info_res: VideoJobDetail
  job_list?: { image_url: string }[]
}

/** A job with the texts that may be posted with its video, and the way to publish it. */
export function useVideoJob(job_id: () => string | number | undefined, route = 'user.job/jobInfo') {
  const copies = ref<string[]>([])
  const record = useRecord(async () => {
    const answer = await askRecord<JobInfo>(_post, route, { job_id: job_id() })
    if (!answer?.job_info_res) return
    const { take_copywriting, poiId } = answer.job_info_res
    copies.value = shuffled(take_copywriting?.split('|').filter(Boolean) ?? [])
    kept.set('poiId', poiId)
    return answer
  })
  const job = computed(() => record.data?.job_info_res)
  const copy = computed(() => copies.value[0])

  const shareId = shareIdFor({ need_callback: true })
  const { submit: publish, busy } = useSubmit(async (differing?: Partial<Publication>) => {
    // Who taps before the job is there, or after it failed to come, waits for it or reads why not.
    if (!job.value) await record.refresh()
    if (!job.value) return
    const { image_url: imgurl, poiId } = job.value
    const share = await shareId()
    if (!share) return
    await publishToDouyin({ job_id: job_id(), imgurl, poiId, copy: copy.value, share_id: share.share_id, ...differing })
  })

  return {
    /** The record doesn't say it. */
    job_id,
    record,
    job,
    copy,
    /** Puts another text in its place, if there is one. */
    changeText() {
      const [first, ...rest] = copies.value
      if (first) copies.value = [...rest, first]
    },
    publish,
    busy,
  }
}
