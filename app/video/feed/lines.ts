import { queryCloud } from '../../shell/cloud/cloud'
import { PAGE, queryVideos } from '../../shell/cloud/videos'
import { currentUser } from '../../shell/session'
import { playList } from '../player/useVideoList'

const best = (newestBy: 'update' | 'praise', pageindex: number, where = {}) =>
  queryVideos({ where: { edit: 0, state: { atLeast: 0 }, ...where }, newestBy, skip: pageindex * PAGE, limit: PAGE })

/** What the feed can list, by the names of its tabs: all of it, or only videos of some skills. */
export const lines = {
  async 关注(pageindex: number, skill: string[]) {
    const followed = await queryCloud<{ fUid: number }>('qx_friends', { where: { Uid: currentUser()?.user_id ?? 0 } })
    if (!followed?.length) return followed && []
    const authors = { 'userInfo.Uid': { in: followed.map(({ fUid }) => fUid) } }
    return best('update', pageindex, skill.length ? { ...authors, skill: { in: skill } } : authors)
  },
  推荐: playList,
  /** What most people like. */
  发现: (pageindex: number) => best('praise', pageindex),
}
export type Line = keyof typeof lines
