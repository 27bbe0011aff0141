import { kept } from '../session'
import { newestVideos, readVideos, type Video } from './videos'

/** What pages leave in memory for the players. */
export const handedOver = {
  /** The category whose videos the feed begins with when its address names none. */
  pid: '1',
  /** Videos to play in place of a player's own. */
  tempvdList: [] as Video[],
  /** The video that the video page begins with. */
  tempvdoc: '',
}

/** Lets the list player that opens next play these. */
export const leaveToPlay = (videos: Video[]) => kept.set('dataList', videos)
/** What was left for it, the tapped one first; nothing where that isn't there. */
export function leftToPlay(index = 0) {
  const videos = readVideos(kept.value('dataList')) ?? []
  const [tapped] = videos.splice(index, 1)
  return tapped ? [tapped, ...videos] : []
}

/** The phone keeps the community's grids under their categories: they show at once, and the feed plays on from them. */
export const gridKey = (pid: string | number) => `video_find_list${pid}`
export const leaveGrid = (pid: string | number, videos: Video[]) => kept.setCopy(gridKey(pid), videos)
export const leftGrid = (pid: string | number) => readVideos(kept.value(gridKey(pid)))

/** Fetches the first page of the community's videos, so that the tab shows at once. */
export async function preloadVideos() {
  const videos = await newestVideos(undefined, 0)
  if (videos?.length) leaveGrid(1, videos)
}

/** The newest videos, for a player that has nothing else to begin with. */
export const leaveNewest = (videos: Video[]) => kept.set('video_init_list', videos)
export const leftNewest = () => readVideos(kept.value('video_init_list')) ?? []

/** The path of the picked video whose cover is chosen next. */
export const leaveForCover = (path?: string) => kept.set('add_video', path)
export const leftForCover = () => kept.text('add_video')
