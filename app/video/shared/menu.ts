/*
 * Reads and changes the like and call counters in a video's own menuInfo and tells the cloud about
 * it. The icon of the like counter doubles as the mark that the user liked it, so a tap and
 * loadLike both write the same field.
 */
import { openOutside } from '../../../host/outside'
import { markTap } from '../../../ui/markTap'
import { cloudSend } from '../../shell/cloud/cloud'
import type { Video } from '../../shell/cloud/videos'
import { asUser } from '../../shell/login'
import { askQuietly, commit } from '../../shell/requests'
import { currentUser } from '../../shell/session'

export const LIKED = 'dianzan1.png'

/** The counters of a video, in the order of its buttons. */
export const menuOf = ({ menuInfo }: Video) => {
  // Position alone tells which is which. These are the video's own objects, not copies, so
  // changing one changes the video.
  const [like, call, comments, share] = menuInfo!
  return { like, call, comments, share }
}

const like = markTap<Video, [myUid: number]>({
  isOn: video => menuOf(video).like.icon === LIKED,
  show(video, on) {
    const { like } = menuOf(video)
    like.icon = on ? LIKED : 'dianzan0.png'
    like.sum += on ? 1 : -1
  },
  set({ _id: vdoc, vdInfo: { vdposter } }, on, myUid) {
    const sent = { dotpye: 'addlike', tpye: on ? 1 : -1, vdoc, vdposter, myUid }
    return commit(cloudSend, 'userdbset', sent, { again: true })
  },
})
export const tapLike = asUser(({ user_id }, video: Video) => like(video, user_id))

/** Whether the user liked it. What they tapped meanwhile is newer. */
export async function loadLike(video: Video) {
  const myUid = currentUser()?.user_id
  if (!myUid) return
  const { like } = menuOf(video)
  // Differs from the icon after the wait when a tap came between: dianzan0.png here, LIKED then,
  // and the answer is dropped.
  const before = like.icon
  const data = { dotpye: 'getsum', vdoc: video._id, myUid, vdUid: video.userInfo.Uid }
  const icon = (await askQuietly<string[]>(cloudSend, 'dboption', data))?.[1]
  if (icon && like.icon === before) like.icon = icon
}

export function callAdvertiser(video: Video) {
  openOutside(`tel:${video.adInfo.adphone}`)
  menuOf(video).call.sum++
  void askQuietly(cloudSend, 'userdbset', { dotpye: 'addcell', tpye: 1, vdoc: video._id })
}
