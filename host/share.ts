import { toast } from './say'
import { oneOf } from './standIn'

/** To a chat, or to the moments that all friends see. */
type ShareScene = 'WXSceneSession' | 'WXSceneTimeline'

/** A card that opens a web page or a mini-program; with nothing but its image it is a picture. */
export interface ShareCard {
  title?: string
  summary?: string
  image: string
  link?: string
  /** `link` opens where the mini-program can't. */
  miniProgram?: { id: string; path: string }
}

type SystemOutcome = 'sent' | 'cancelled' | 'failed'
type ShareOutcome = SystemOutcome | 'noWeChat'

/** Opens the phone's own share menu; some browsers have none, or none for files. */
async function openShareMenu(data: ShareData): Promise<SystemOutcome> {
  if (!('share' in navigator)) return 'failed'
  return navigator.share(data).then(
    () => 'sent',
    (error: Error) => (error.name === 'AbortError' ? 'cancelled' : 'failed'),
  )
}

export const shareFiles = (files: File[]) => openShareMenu({ files })

/** The user learns that a card didn't go; a page may say it in its own words after that. */
function tellFailure<Outcome extends ShareOutcome>(outcome: Outcome) {
  if (outcome === 'failed' || outcome === 'noWeChat') toast('分享失败')
  return outcome
}

export const shareBySystem = async ({ title, summary, image, link = image }: ShareCard) =>
  tellFailure(await openShareMenu({ title, text: summary, url: new URL(link, location.href).href }))

/** Hands a card to WeChat. A browser has the phone's own share menu, which leads there too. */
export async function shareToWeChat(scene: ShareScene, card: ShareCard): Promise<ShareOutcome> {
  if (!import.meta.env.DEV && 'share' in navigator) return shareBySystem(card)
  const { title, summary, miniProgram } = card
  const { outcome } = await oneOf<{ outcome: ShareOutcome }>(
    scene === 'WXSceneSession' ? '微信好友' : '朋友圈',
    [
      { name: '发送', outcome: 'sent' },
      { name: '取消分享', outcome: 'cancelled' },
      { name: '分享失败', outcome: 'failed' },
      { name: '客户端未安装', outcome: 'noWeChat' },
    ],
    [
      title,
      summary,
      miniProgram && `小程序 ${miniProgram.id} ${miniProgram.path}`,
      new URL(card.link ?? card.image, location.href).href,
    ],
  )
  return tellFailure(outcome)
}
