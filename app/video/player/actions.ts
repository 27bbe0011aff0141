import { ref } from 'vue'
import { open } from '../../../host/navigate'
import { openLocation } from '../../../host/openLocation'
import { toast } from '../../../host/say'
import { markTap } from '../../../ui/markTap'
import { oneAtATime } from '../../../ui/useSubmit'
import { cloud } from '../../shell/cloud/cloud'
import type { Advert } from '../../shell/cloud/videos'
import { asUser } from '../../shell/login'
import { currentUser, type User } from '../../shell/session'
import type { PlayableVideo } from './videos'

function marker(mark: 'isPraise' | 'isCollect', count: 'praise' | 'collect', says: Record<'on' | 'off' | 'failed', string>) {
  const tap = markTap<PlayableVideo, [uid: number]>({
    isOn: video => !!video[mark],
    flip(video) {
      video[mark] = !video[mark]
      video[count] = (video[count] ?? 0) + (video[mark] ? 1 : -1)
    },
    async store({ _id: vid }, on, uid) {
      try {
        await cloud.call('show', { action: `${count}/add`, data: { action: on ? 1 : -1, vid, uid } })
        toast(on ? says.on : says.off)
        return true
      } catch {
        toast(on ? says.failed : '取消失败')
        return false
      }
    },
  })
  return asUser(({ user_id }, video: PlayableVideo) => tap(video, user_id))
}

export const tapPraise = marker('isPraise', 'praise', { on: '谢谢点赞！', off: '取消点赞', failed: '点赞失败' })
export const tapCollect = marker('isCollect', 'collect', { on: '收藏成功', off: '取消收藏', failed: '收藏失败' })

/** Counts that a user shared the video. Guests share it uncounted. */
export async function setShare(video: PlayableVideo, type: string) {
  const user = currentUser()
  if (!user) return
  video.share = (video.share ?? 0) + 1
  try {
    const data = { type, action: 1, vid: video._id, uid: user.user_id }
    const { count } = await cloud.call<{ count: { total: number } }>('show', { action: 'share/add', data })
    video.share = count.total
  } catch {
    video.share--
    toast('分享失败')
  }
}

/** Follows somebody, or no longer. Tells whether it is done. */
export const setFollow = (on: boolean, myUid: number, fUid: number) =>
  cloud.call('userdbset', { type: on ? 0 : -1, dotpye: 'addfriends', myUid, fUid }).then(
    () => true,
    () => false,
  )

/** Follows the authors of videos. */
export function useFollow() {
  /** Whom the user is just about to follow. */
  const asked = ref<number>()
  const { submit } = oneAtATime(async ({ user_id }: User, video: PlayableVideo) => {
    asked.value = video.userInfo.Uid
    video.isFocus = await setFollow(true, user_id, video.userInfo.Uid)
    if (!video.isFocus) toast('关注失败，请重试')
    asked.value = undefined
  })
  return { asked, addFriend: asUser(submit) }
}

/** The author's own space. */
export const tapAvater = ({ isFocus, userInfo: { uni_id, Uid, avatar, nickname } }: PlayableVideo) =>
  open('pages/vdplay/member', { isFocus: String(!!isFocus), uni_id, Uid, avatar, nickname })

/** Where the picture or the title of an advert leads. A browser opens no mini-program. */
export function openAd({ address, adapp, ...advert }: Advert, part: 'adimgtpye' | 'adtitle') {
  if (advert[part] === 0 && address) openLocation({ ...address, name: address.dresstitle })
  else if (adapp) toast(`请在微信中打开小程序“${adapp.name}”`)
}
