import { useObjectUrl } from '@vueuse/core'
import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { pickedFile } from '../../../host/pickedFiles'
import { hideLoading, showLoading, toast } from '../../../host/say'
import { frameAt } from '../../../host/video'
import { findPosition } from '../../shell/locate'
import { kept } from '../../shell/session'
import { modeOf, newWork, place, type VdInfo, type Work } from './work'

/** A video on its way to being published, and the draft of it that the phone keeps under the video's path. */
export function useWork() {
  const work = reactive(newWork())
  /** Files of the phone; those behind a shared link are fetched when they are published. */
  const video = shallowRef<File>()
  const cover = shallowRef<File>()
  const videoUrl = useObjectUrl(video)
  const coverUrl = useObjectUrl(cover)
  const path = ref('')

  /** Takes up a video with what is known of it; what its draft says is newer. */
  function begin(at: string, known: Partial<VdInfo>) {
    Object.assign(work.vdInfo, known)
    // Nothing else that the phone keeps lies under a name with a slash.
    if (!at.includes('/')) return
    Object.assign(work, kept.value<Work>(at))
    path.value = at
    void locate()
  }
  const keep = () => path.value && kept.set(path.value, work)
  watch(work, keep, { deep: true })
  // Its page may close right after it was stored.
  watch(() => work.draft, keep, { flush: 'sync' })

  async function beginWithFile(at: string, known: Partial<VdInfo>) {
    video.value = await pickedFile(at)
    if (!video.value) return
    begin(at, known)
    await takeCover()
  }

  let latest = 0
  /** The second that the cover shows. */
  let shown = 0
  /** The one that was asked for last. */
  let asked = 0
  let taken: Promise<unknown> | undefined
  const takeCover = () => (taken = take())
  /** The cover is the picture at the chosen second; past the end of the video it stays as it was. */
  async function take() {
    const { duration } = work.vdInfo
    if (duration && work.vdInfo.position >= duration) {
      toast('超出视频长度')
      work.vdInfo.position = shown
      if (cover.value) return
    }
    const { position } = work.vdInfo
    const mine = ++latest
    asked = position
    showLoading('封面提取')
    const frame = await frameAt(video.value!, position).catch(() => undefined)
    if (mine !== latest) return
    hideLoading()
    if (!frame) return toast('封面提取失败')
    const { image, width, height } = frame
    cover.value = image
    shown = position
    Object.assign(work.vdInfo, { width, height, vdmode: modeOf(width, height), VID: Date.now() })
  }

  /** Without a position the place stays as it was. */
  async function locate() {
    const fix = await findPosition().catch(() => undefined)
    if (fix) work.vdInfo.location = place(fix.latitude, fix.longitude, fix.address)
    return !!fix
  }

  return {
    work,
    video,
    cover,
    videoUrl: computed(() => videoUrl.value ?? work.vdInfo.playurl),
    coverUrl: computed(() => coverUrl.value ?? work.vdInfo.vdposter),
    begin,
    beginWithFile,
    takeCover,
    /** Ends once the cover is the one that was chosen last, also while the ruler still glides. */
    coverTaken: () => (video.value && work.vdInfo.position !== asked ? takeCover() : taken),
    locate,
  }
}
