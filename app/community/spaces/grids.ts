import { open } from '../../../host/navigate'
import { toast } from '../../../host/say'
import type { Outcome } from '../../../ui/outcome'
import { cloudSend, queryCloud } from '../../shell/cloud/cloud'
import { handedOver, leaveToPlay } from '../../shell/cloud/handOver'
import { queryVideos, type Video } from '../../shell/cloud/videos'
import { commit } from '../../shell/requests'
import { renewLists, setMark } from '../../video'

/** What differs between the grids of somebody's videos. */
export interface VideoGridKind {
  /** What the phone keeps the list under. */
  key: (uid: number) => string
  load: (uid: number) => Promise<Video[] | undefined>
  columns: number
  /** Stands under each cover. */
  caption?: string
  play: (videos: Video[], index: number) => void
  /** Who comes back from playing finds it as they left it. */
  stays?: true
  /** What holding a cover offers. */
  removal?: {
    question: string
    /** Gives whether the video has left the grid; the user has been told. */
    run: (video: Video, uid: number) => Promise<Outcome<unknown>>
  }
  empty: string
}

const newestBy = 'update'
const shown = { state: { atLeast: 0 } }

const videosOf = (uid: number, where: { edit?: 0 | 1 } = {}) =>
  queryVideos({ where: { 'userInfo.Uid': uid, ...shown, ...where }, newestBy })

async function videosIn(ids?: string[], where = {}) {
  return ids?.length ? queryVideos({ where: { _id: { in: ids }, ...where }, newestBy }) : ids && []
}

/** A row of likes or collections may name several videos. */
async function markedBy(uid: number, marks: 'qx_praise' | 'qx_collect', where?: typeof shown) {
  const rows = await queryCloud<{ vid: string | string[] }>(marks, { where: { uid } })
  const ids = rows?.flatMap(({ vid }) => vid)
  return videosIn(ids, where)
}

/** Has a list player begin with one of some videos. */
const playIn = (player: 'vdlistapp' | 'memberplay', title: string) => (videos: Video[], index: number) => {
  leaveToPlay(videos)
  open(`pages/vdplay/${player}`, { title, index })
}

/** The feed begins with the tapped one, which stands first from then on. */
function playInFeed(videos: Video[], index: number) {
  videos.unshift(...videos.splice(index, 1))
  handedOver.tempvdList = [...videos]
  open('pages/vdplay/indexapp')
}

/** The video page begins with the tapped one, too, when it shows again. */
const remembered =
  (play: VideoGridKind['play']): VideoGridKind['play'] =>
  (videos, index) => {
    handedOver.tempvdoc = videos[index]!._id
    play(videos, index)
  }

const remove = (question: string, tpye: 0 | 1) => ({
  question,
  async run({ _id: vdoc }: Video) {
    const removed = await commit(cloudSend, 'userdbset', { dotpye: 'removvdieo', tpye, vdoc }, { again: true })
    if (!removed) return
    toast(removed.msg)
    if (tpye === 0) void renewLists()
    return removed
  },
})

const unmark = (question: string, mark: 'praise' | 'collect') => ({
  question,
  run: ({ _id }: Video, uid: number) => setMark(mark, false, _id, uid),
})

const own = { columns: 3, play: remembered(playIn('vdlistapp', '我发布的作品')) }
const deletion = remove('确定删除当前视频吗？', 0)

export const grids = {
  member: {
    ...own,
    key: uid => `${uid}video_member`,
    load: uid => videosOf(uid, { edit: 0 }),
    play: playIn('memberplay', '我发布的作品'),
    empty: '还没有发布作品',
  },
  works: { ...own, key: uid => `my_${uid}0`, load: uid => videosOf(uid, { edit: 0 }), removal: deletion, empty: '没有作品' },
  drafts: { ...own, key: uid => `my_${uid}1`, load: uid => videosOf(uid, { edit: 1 }), removal: deletion, empty: '没有草稿' },
  collections: {
    ...own,
    key: uid => `my_${uid}2`,
    load: uid => markedBy(uid, 'qx_collect'),
    removal: unmark('确定移出收藏吗？', 'collect'),
    empty: '没有收藏',
  },
  liked: {
    columns: 2,
    key: uid => `${uid}video_praise_list`,
    load: uid => markedBy(uid, 'qx_praise', shown),
    play: playIn('memberplay', '我的作品'),
    removal: unmark('确定要移出当前视频的点赞吗？', 'praise'),
    empty: '还没有赞过视频',
  },
  collected: {
    columns: 2,
    key: uid => `${uid}video_collect_list`,
    load: uid => markedBy(uid, 'qx_collect', shown),
    play: remembered(playIn('memberplay', '我发布的作品')),
    removal: unmark('确定移出收藏吗？', 'collect'),
    empty: '还没有收藏视频',
  },
  centreWorks: {
    columns: 4,
    caption: '长按删除',
    key: uid => `${uid}video_centre_works`,
    load: uid => videosOf(uid),
    play: remembered(playInFeed),
    stays: true,
    removal: remove('确定要删除当前视频吗？', 0),
    empty: '还没有作品',
  },
  centreLikes: {
    columns: 4,
    caption: '长按移除',
    key: uid => `${uid}video_centre_likes`,
    load: async uid => {
      const likes = await queryCloud<{ _id: string }>('qx_vdlike', { where: { Uid: uid } })
      const ids = likes?.map(({ _id }) => _id)
      return videosIn(ids, shown)
    },
    play: remembered(playInFeed),
    stays: true,
    removal: remove('确定要移出当前视频的点赞吗？', 1),
    empty: '还没有喜欢的视频',
  },
} satisfies Record<string, VideoGridKind>
