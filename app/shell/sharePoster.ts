import { copyText } from '../../host/copyText'
import { saveToAlbum } from '../../host/saveToAlbum'
import { toast } from '../../host/say'
import { shareToWeChat } from '../../host/share'
import type { ShareWay } from '../../ui/ShareWays.vue'

interface PosterShare {
  /** Nothing while it is being drawn, and where that failed. */
  poster?: File
  title: string
  text: string
  /** The address of the picture on the card. */
  picture: string
  link: string
}

/** Saves a poster, or sends a card that leads to what it is about. */
export async function sharePoster(way: ShareWay, { poster, title, text, picture, link }: PosterShare) {
  if (way === '保存图片') {
    if (!poster) return toast('海报还没有画好')
    saveToAlbum(poster)
    return toast('保存成功', { ms: 1000 })
  }
  if (way === '朋友圈') await copyText(text, '文案已复制')
  const outcome = await shareToWeChat(way === '朋友圈' ? 'WXSceneTimeline' : 'WXSceneSession', {
    title,
    summary: title + text,
    image: `${picture}?x-oss-process=image/resize,w_200,h_200`,
    link,
  })
  if (outcome !== 'cancelled') toast(outcome === 'sent' ? '分享成功' : '分享失败', { ms: 1000 })
}
