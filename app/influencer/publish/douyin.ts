import { openOutside, plainAddress } from '../../../host/outside'
import { confirm } from '../../../host/say'
import { platform } from '../../../host/system'
import { config } from '../../shell/config'
import { _post, ask, commit } from '../../shell/requests'

/** Douyin takes a post only with a signature made for the app. */
export interface VideoSign {
  nonceStr: string
  timestamp: string | number
  sign: string
}

/** What Douyin's page for a new post is filled with. */
interface DouyinPost {
  video_path: string
  /** The shop that the video is about. */
  poi_id?: string
  /** Texts as JSON. */
  hashtag_list?: string
  title: string
}

/** Opens what belongs to Douyin, and tells whether. */
export const openDouyin = async (address: string) =>
  !!(await openOutside(address, {
    named: '打开抖音',
    tell: fault => confirm({ title: '提示', text: `${fault}，请检查手机上是否存在抖音App`, cancel: '' }),
  }))

/** Opens Douyin's page for a new post, where the user ends it. `state` is the id under which Douyin reports it. */
export function openDouyinPost(start: string, client_key: string, state: string, signature: VideoSign, post: DouyinPost) {
  const values = {
    state,
    client_key,
    nonce_str: signature.nonceStr,
    timestamp: signature.timestamp,
    signature: signature.sign,
    share_type: 'h5',
    share_to_publish: '1',
    ...post,
  }
  // An iPhone's Douyin takes no blanks.
  const write = (value: unknown) => (platform() === 'ios' ? String(value).replace(/\s+/g, '') : String(value))
  return openDouyin(plainAddress(start, Object.fromEntries(Object.entries(values).map(([name, value]) => [name, write(value)]))))
}

export interface ShareId {
  share_id: string
  /** What the address of Douyin's page begins with. */
  url: string
}

/** Publishes a video with nothing but a title. Whether Douyin opened for it. */
export async function postVideo({ share_id, url }: ShareId, video_path: string, title: string) {
  const signature = await getVideoSign()
  return !!signature && openDouyinPost(`${url}?`, config.douyinKey, share_id, signature, { video_path, title })
}

export const getShareId = async (data?: { need_callback: true }) =>
  await ask<ShareId>(_post, 'video.douyin_video/getShareId?app_id=10001', data)

/** Asks for it at once, and again where it is needed and hasn't come. */
export function shareIdFor(data?: { need_callback: true }) {
  let asked = getShareId(data)
  return async () => (await asked) ?? (asked = getShareId(data))
}

export const getVideoSign = () => ask<VideoSign>(_post, 'video.douyin_video/getVideoSign?app_id=10001')

interface VideoExposure {
  share_id: string
  /** The merge that made the video from a template. */
  ali_job_id?: string
  /** 1: the back end made the video, 2: the user did. */
  type: 1 | 2
  url: string
  job_id: string | number | undefined
}

/** Records a publication, which the job's reward goes by: one for each share. */
export const addVideoExposure = ({ share_id, ali_job_id = '', type, url, job_id }: VideoExposure) =>
  commit(_post, 'video.douyin_video/addVideoExposure?app_id=10001', { share_id, ali_job_id, type, url, job_id }, { again: true })
