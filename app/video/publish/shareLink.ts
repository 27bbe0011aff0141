import { readClipboard } from '../../../host/clipboard'
import { hideLoading, showLoading, toast } from '../../../host/say'
import { cloudSend } from '../../shell/cloud/cloud'
import { ask } from '../../shell/requests'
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

/** The video behind the link that the user copied. Nothing when there is none; the user has been told. */
export async function analyzeCopied(): Promise<(Partial<VdInfo> & { playurl: string }) | undefined> {
  const vdurl = linksIn(await readClipboard('粘贴抖音或快手的分享链接'))
  if (!vdurl) return void toast('无效的地址')
  showLoading('正在解析')
  const answer = await ask<SharedVideo>(cloudSend, 'analyze', { url: vdurl })
  hideLoading()
  if (!answer) return
  const { playUrl, coverUrl, awemeId, description, width, height, duration } = answer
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
