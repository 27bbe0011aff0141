/*
 * Carries out what a user taps beside a video: liking, collecting, sharing, following, and opening
 * its author's space or its advert. For marks, `markTap` is told how to read, show and store one,
 * and `asUser` puts the user before the video that the caller passes. Storing goes through
 * `commit` to the cloud, and a changed follow is also announced on `globalEvents` for others that
 * show it.
 */
import { open } from '../../../host/navigate'
import { openLocation } from '../../../host/openLocation'
import { openOutside } from '../../../host/outside'
import { toast } from '../../../host/say'
import { markTap } from '../../../ui/markTap'
import { globalEvents } from '../../shell/buses'
import { cloudSend } from '../../shell/cloud/cloud'
import type { Advert } from '../../shell/cloud/videos'
import { asUser } from '../../shell/login'
import { commit, commitFor } from '../../shell/requests'
import { currentUser } from '../../shell/session'
import type { PlayableVideo } from './videos'

/**
 * The keys are more than names for texts: each is also the first part of the cloud's action, as in
 * `praise/add`, and the field of the video that holds the count.
 */
const says = {
  praise: { on: '谢谢点赞！', off: '取消点赞', failed: '点赞失败' },
  collect: { on: '收藏成功', off: '取消收藏', failed: '收藏失败' },
}

/** Stores whether a user likes or collects a video, and tells them. */
export async function setMark(kind: keyof typeof says, on: boolean, vid: string, uid: number) {
  const words = says[kind]
  const sent = { action: `${kind}/add`, data: { action: on ? 1 : -1, vid, uid } }
  // Taking a mark back has one text for both kinds when it fails.
  const refused = () => (on ? words.failed : '取消失败')
  const done = await commit(cloudSend, 'show', sent, { again: true, refused })
  if (done) toast(on ? words.on : words.off)
  return done
}

function marker(mark: 'isPraise' | 'isCollect', count: keyof typeof says) {
  const tap = markTap<PlayableVideo, [uid: number]>({
    isOn: video => !!video[mark],
    show(video, on) {
      video[mark] = on
      // A video without a count is taken to have 0, so its first like shows 1.
      video[count] = (video[count] ?? 0) + (on ? 1 : -1)
    },
    set: ({ _id }, on, uid) => setMark(count, on, _id, uid),
  })
  return asUser(({ user_id }, video: PlayableVideo) => tap(video, user_id))
}

export const tapPraise = marker('isPraise', 'praise')
export const tapCollect = marker('isCollect', 'collect')

/** Counts that a user shared the video. Guests share it uncounted. */
export async function setShare(video: PlayableVideo, type: string) {
  const user = currentUser()
  if (!user) return
  // Counts ahead of the answer. From 7 it shows 8 at once, then the cloud's total, or 7 again when
  // the share wasn't counted.
  video.share = (video.share ?? 0) + 1
  const sent = { action: 'share/add', data: { type, action: 1, vid: video._id, uid: user.user_id } }
  const how = { again: true, refused: () => '分享失败' }
  const counted = await commitFor<{ count: { total: number } }>(cloudSend, 'show', sent, how)
  video.share = counted ? counted.count.total : video.share - 1
}

/**
 * Says nothing to the user, so that `follow` can store without a toast; `setFollow` adds one. The
 * event goes out only after the change is stored.
 */
async function storeFollow(on: boolean, myUid: number, fUid: number) {
  const done = await commit(cloudSend, 'userdbset', { type: on ? 0 : -1, dotpye: 'addfriends', myUid, fUid }, { again: true })
  if (done) globalEvents.emit('followChange', { Uid: fUid, on })
  return done
}

/** Has the user follow somebody, or no longer, and tells them. */
export async function setFollow(on: boolean, myUid: number, fUid: number) {
  const done = await storeFollow(on, myUid, fUid)
  if (done) toast(on ? '关注成功' : '取消关注', { icon: on ? 'success' : undefined })
  return done
}

const follow = markTap<PlayableVideo, [uid: number]>({
  isOn: video => !!video.isFocus,
  show: (video, on) => (video.isFocus = on),
  set: ({ userInfo }, on, uid) => storeFollow(on, uid, userInfo.Uid),
})
/** Follows the author of a video. */
export const addFriend = asUser(({ user_id }, video: PlayableVideo) => follow(video, user_id))

/** The author's own space. */
export const tapAvater = ({ isFocus, userInfo: { uni_id, Uid, avatar, nickname } }: PlayableVideo) =>
  open('pages/vdplay/member', { isFocus: String(!!isFocus), uni_id, Uid, avatar, nickname })

function openMiniProgram({ appid, apppage, name }: NonNullable<Advert['adapp']>) {
  const say = () => toast(`请在微信中打开小程序“${name}”`)
  const [path, query] = apppage.split('?')
  // `URLSearchParams` encodes the values, so the page's own query stays in one piece:
  // `pages/a?id=1&b=2` gives the path `pages/a` and the query `id=1&b=2`.
  const address = `weixin://dl/business/?${new URLSearchParams({ appid, path: path!, ...(query && { query }) })}`
  if (appid.startsWith('wx')) void openOutside(address, { named: `小程序“${name}”`, tell: say })
  // Nothing tells whether WeChat is there.
  say()
}

/** Where the picture or the title of an advert leads. */
export function openAd({ address, adapp, ...advert }: Advert, part: 'adimgtpye' | 'adtitle') {
  // A part marked 0 leads to the address if there is one. Otherwise the mini-program is opened,
  // and an advert with neither does nothing.
  if (advert[part] === 0 && address) openLocation({ ...address, name: address.dresstitle })
  else if (adapp) openMiniProgram(adapp)
}
