import type { Video } from '../../shell/cloud/videos'
import { currentUser } from '../../shell/session'

/** A video in a player, with what its user thinks of it. */
export interface PlayableVideo extends Video {
  isFocus?: boolean
  isPraise?: boolean
  isCollect?: boolean
  /** Points that gifts brought it. */
  videoCoin?: number
}

/** What a list knows of its videos before the cloud tells each one's state: no button asks to follow until then. */
export const unknownMarks = { isFocus: true, isPraise: false, isCollect: false, videoCoin: 0 }

/** Nobody follows themselves or gives themselves a gift. */
export const isOwn = ({ userInfo }: Video) => userInfo.Uid === currentUser()?.user_id

/** Below a button: how many did it, or its name while nobody has. */
export function countLabel(count = 0, label: string) {
  if (count <= 0) return label
  return count < 10_000 ? String(count) : `${Math.floor(count / 1000) / 10}W`
}

/** Such as "01:05". */
export function clock(seconds: number) {
  const whole = Math.floor(seconds)
  return [Math.floor(whole / 60), whole % 60].map(part => String(part).padStart(2, '0')).join(':')
}
