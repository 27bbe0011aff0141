import type { ShareCard } from '../../../host/share'
import { config } from '../../shell/config'
import type { PlayableVideo } from './videos'

/** What differs between the pages that play videos. */
export interface PlayerLook {
  /** How well the seek bar shows before it is first touched. */
  seekOpacity: number
  author: (video: PlayableVideo) => string
  /** The author's picture leads to them, and they can be followed. */
  opensAuthor?: true
  /** Something turns around the author whose video plays. */
  ringsAuthor?: true
  /** The title of an advert has a line of its own. */
  adTitle?: true
  skills?: true
  /** The comments close once one was sent. */
  commentsClose?: true
  /** The video counts it. */
  countsComments?: true
}

const nickname = ({ userInfo }: PlayableVideo) => userInfo.nickname
const vduser = ({ vdInfo }: PlayableVideo) => vdInfo.vduser

export const looks = {
  indexapp: { seekOpacity: 0.2, author: nickname, opensAuthor: true, ringsAuthor: true, skills: true, countsComments: true },
  vdlistapp: {
    seekOpacity: 0.7,
    author: nickname,
    opensAuthor: true,
    adTitle: true,
    skills: true,
    commentsClose: true,
  },
  memberplay: { seekOpacity: 0.7, author: vduser, adTitle: true, commentsClose: true },
  index: { seekOpacity: 0.7, author: vduser, adTitle: true },
  tvplay: { seekOpacity: 0.2, author: nickname, opensAuthor: true, commentsClose: true, countsComments: true },
} satisfies Record<string, PlayerLook>

/** Players that share the app in place of a video. */
export const shareApp = (): ShareCard => ({
  title: '流量Zubo',
  summary: 'APP分享',
  link: config.webSite,
  image: config.invitationPicture,
})
