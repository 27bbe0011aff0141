import { readClipboard } from '../../../host/clipboard'
import { hideLoading, showLoading } from '../../../host/say'
import { cloud } from '../../shell/cloud/cloud'
import { modeOf, type VdInfo } from './work'

/** Every address in a text that somebody copied from another app, with commas between them. */
export const linksIn = (text: string) => (text.match(/(https?|ftp|file):\/\/[-\w+&@#/%?=~|!:,.;]+[-\w+&@#/%=~|]/g) ?? []).join()

/** What the cloud finds behind such a link. */
interface SharedVideo {
  playUrl: string
  coverUrl: string
  awemeId: string
  description: string
  width: number
  height: number
  duration: number
}

async function analyze(url: string) {
  showLoading('正在解析')
  const answer = await cloud.call<{ code: number; msg: string; data?: SharedVideo } | null>('analyze', { url }).catch(() => null)
  hideLoading()
  if (answer?.code === 0 && answer.data) return answer.data
  throw new Error(answer?.msg || '解析失败，请重试')
}

/** The video behind the link that the user copied. Rejects with words for the user. */
export async function analyzeCopied(): Promise<Partial<VdInfo> & { playurl: string }> {
  const vdurl = linksIn(await readClipboard('粘贴抖音或快手的分享链接'))
  if (!vdurl) throw new Error('无效的地址')
  const { playUrl, coverUrl, awemeId, description, width, height, duration } = await analyze(vdurl)
  return {
    vdurl,
    playurl: playUrl,
    vdposter: coverUrl,
    VID: awemeId,
    vdtitle: description,
    vdmode: modeOf(width, height),
    width,
    height,
    duration,
  }
}
