import { onUnmounted, ref } from 'vue'
import type { ListStatus } from '../../../ui/usePagedList'
import { globalEvents } from '../../shell/buses'
import { cloudSend } from '../../shell/cloud/cloud'
import { gridKey, leaveNewest, preloadVideos } from '../../shell/cloud/handOver'
import { callVideos, type Video } from '../../shell/cloud/videos'
import { askQuietly } from '../../shell/requests'
import { currentUser, kept } from '../../shell/session'
import { unknownMarks, type PlayableVideo } from './videos'

/**
 * The videos of a player: a list to begin with, then page after page of the cloud. `ask` gives the page of a number,
 * which only goes up when there was something. What can't be had changes nothing.
 */
export function useVideoList(
  ask: (pageindex: number) => Promise<Video[] | undefined>,
  marks: Partial<PlayableVideo> = unknownMarks,
) {
  const videos = ref<PlayableVideo[]>([])
  const pageindex = ref(0)
  const status = ref<ListStatus>('more')
  const prepare = (list: Video[]) => list.map(video => ({ ...video, ...marks }))
  onUnmounted(
    globalEvents.on('followChange', ({ Uid, on }) => {
      for (const video of videos.value) if (video.userInfo.Uid === Uid) video.isFocus = on
    }),
  )

  /** Counts the lists, so that the answer to a question about an earlier one is dropped. */
  let list = 0
  /** The list that a further page is being asked for. */
  let growing = -1

  function play(given: PlayableVideo[], next: number) {
    list++
    status.value = 'more'
    videos.value = given
    pageindex.value = next
  }

  /** Puts a page in place of the list, as `arrange` has it. Gives whether there was one; nothing when that isn't known. */
  async function reload(page = pageindex.value, arrange: (found: Video[]) => Video[] | Promise<Video[]> = found => found) {
    const mine = ++list
    status.value = 'loading'
    const sent = await ask(page)
    const found = sent && (await arrange(sent))
    if (mine !== list) return
    status.value = found ? 'end' : 'failed'
    if (!found) return
    if (found.length) play(prepare(found), page + 1)
    return found.length > 0
  }

  async function more() {
    if (growing === list) return
    const mine = (growing = list)
    status.value = 'loading'
    const found = await ask(pageindex.value)
    if (mine !== list) return
    growing = -1
    status.value = found ? (found.length ? 'more' : 'end') : 'failed'
    if (!found?.length) return
    // Whoever publishes meanwhile moves the pages on; none shows again what was just seen.
    const isSeen = found[0]!._id === videos.value.at(-1)?._id
    videos.value.push(...prepare(found.slice(isSeen ? 1 : 0)))
    pageindex.value++
  }

  return { videos, pageindex, status, prepare, play, reload, more }
}

/** A page of the general list, of some skills only where they are named. */
export const playList = (pageindex: number, skill?: string[]) =>
  callVideos('show', { action: 'play/list', data: { vdoc: '', pageindex, skill } })

interface VideoState {
  focus: number
  collect: number
  praise: number
  share: number
  comment: number
  /** What the user did themselves; a cloud that doesn't tell leaves it to the totals. */
  isPraise?: boolean
  isCollect?: boolean
}

/** Brings a video's counters and the user's marks up to date. What they tapped meanwhile is newer. */
export async function loadState(video: PlayableVideo) {
  const before = { ...video }
  const data = { uid: currentUser()?.user_id, vid: video._id, fid: video.userInfo.Uid }
  const state = await askQuietly<VideoState>(cloudSend, 'show', { action: 'vState/state', data })
  if (!state) return
  const { focus, praise, collect, share, comment } = state
  Object.assign(video, { share, comment })
  if (video.isFocus === before.isFocus) video.isFocus = focus > 0
  if (video.isPraise === before.isPraise) Object.assign(video, { praise, isPraise: state.isPraise ?? praise > 0 })
  if (video.isCollect === before.isCollect) Object.assign(video, { collect, isCollect: state.isCollect ?? collect > 0 })
}

/** Whoever has published or deleted a video finds everybody's lists as they are by then. */
export async function renewLists() {
  globalEvents.emit('videoChange', undefined)
  // Until the phone has the new list, the feed asks for it by itself.
  kept.remove(gridKey(1))
  void preloadVideos()
  // Players that have nothing else begin with these.
  const found = await playList(0)
  if (found?.length) leaveNewest(found.map(video => ({ ...video, ...unknownMarks })))
}
