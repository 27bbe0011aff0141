import { createClient } from '../../../host/client'
import { toast } from '../../../host/say'
import { config, mainRoute } from '../../shell/config'
import type { ResponseEnvelope } from '../../shell/replies'
import { _post, ask, NO_ANSWER } from '../../shell/requests'
import { token } from '../../shell/session'
import { addVideoExposure, getVideoSign, openDouyin, openDouyinPost } from './douyin'
import { postWords } from './jobCopy'

const direct = createClient({ address: mainRoute, body: 'json' })

/** The video that the back end has made for a job. Its refusals end no login. */
export async function getMergeVideoLink(job_id: string | number | undefined) {
  const data = { app_id: String(config.app_id), token: token(), job_id }
  const answer = await direct('POST', 'video.MergeVideo/getMergeVideoLink', data).catch(() => undefined)
  const envelope = answer?.body as Partial<ResponseEnvelope<{ tmp_effect: string }>> | undefined
  if (envelope?.code === 1) return envelope.data!.tmp_effect
  toast(envelope?.msg || NO_ANSWER)
}

export interface Publication {
  job_id: string | number | undefined
  /** The job's cover. */
  imgurl: string
  poiId: string
  /** The text to post, with its tags. */
  copy: string | undefined
  share_id: string
  /** What else decides whether the user may publish. */
  authStatus?: Record<string, unknown>
}

/** Hands a job's video to Douyin, where the user ends the post. Who hasn't let the app publish there yet is led to that. */
export async function publishToDouyin({ job_id, imgurl, poiId, copy, share_id, authStatus }: Publication) {
  const status = await ask<{ url: string }>(_post, 'video.mergeVideo/getAuthStatus', { job_id, imgurl, ...authStatus })
  if (!status) return
  if (status.url) return (await openDouyin(status.url)) && toast('请授权后尝试发布')

  const video_path = await getMergeVideoLink(job_id)
  const signature = video_path && (await getVideoSign())
  if (!signature) return
  if (!copy) return toast('该任务未上传文案!')

  const post = { video_path, poi_id: poiId, ...postWords(copy) }
  const { nonceStr, timestamp, sign } = signature
  const data = { share_id, client_key: '', nonceStr, timestamp, sign, ...post }
  const link = await ask<{ data: string }>(_post, 'video.douyin_video/createshareurl', data)
  if (link && (await addVideoExposure({ share_id, type: 1, url: video_path, job_id }))) {
    await openDouyinPost(link.data, config.douyinKey, share_id, signature, post)
  }
}
