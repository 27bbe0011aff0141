import type { Video } from '../shell/cloud/videos'

/** What other pages leave for the players. */
export const handedOver = {
  /** The category whose videos it begins with when its address names none. */
  pid: '1',
  /** Videos to play in place of its own. */
  tempvdList: [] as Video[],
  /** The video that the video page begins with. */
  tempvdoc: '',
}
