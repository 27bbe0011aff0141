import { onUnmounted, ref } from 'vue'
import { download } from '../../../host/download'
import { onBackPress } from '../../../host/page'
import { confirm, toast } from '../../../host/say'
import { cloudSend, queryCloud, storeInCloud } from '../../shell/cloud/cloud'
import type { Video } from '../../shell/cloud/videos'
import type { Reply } from '../../shell/replies'
import type { User } from '../../shell/session'
import { useVideoQuestion } from '../../shell/useVideoQuestion'
import type { VdInfo, Work } from './work'

const MOST_BYTES = 104_857_600

/** Such as ".mp4". */
const extensionOf = ({ name, type }: File) => /\.\w+$/.exec(name)?.[0] ?? `.${type.split('/')[1]}`

class Failure extends Error {}

/** `edit`: 1 keeps it as a draft among the user's own videos. */
type NewVideo = Omit<Video, '_id'> & { edit: 0 | 1 }

/** What was answered. Of a login that has ended the user has read. */
function answerOf<T>(reply: Reply<T>, failure: string) {
  if (reply.came === 'answer' && reply.envelope.data) return reply.envelope.data
  throw new Failure(reply.came === 'ending' ? '' : failure)
}

export const removeVideo = (vdoc: string) => cloudSend('userdbset', { dotpye: 'removvdieo', tpye: 0, vdoc })

/** Stores a video with its cover, then its record. Whoever leaves the page meanwhile sends no more of them. */
export function useRelease() {
  /** What is under way, and how much of it is done where that is known. */
  const stage = ref<{ message: string; done?: number }>()
  const left = new AbortController()
  onUnmounted(() => left.abort())
  let isSaving = false
  onBackPress(() => isSaving)
  const leaves = useVideoQuestion(() => !!stage.value && !isSaving)

  /** Shows how far something is that ends when the page is left. `first` stands there until some of it is done. */
  function follow(message: string, done?: number, first = message) {
    stage.value = { message: first, done }
    return { signal: left.signal, onProgress: (done: number) => (stage.value = { message, done }) }
  }

  /** What was fetched and stored before a try failed is there for the next one. */
  const fetched = new Map<string, File>()
  const ids = new Map<File, string>()

  async function fetchFile(address: string) {
    const file = fetched.get(address) ?? (await download(address, undefined, follow('获取中...')))
    if (!file) throw new Failure('视频获取失败，请重试')
    fetched.set(address, file)
    return file
  }

  async function store(file: File, message: string, { user_id }: User, first?: string) {
    if (left.signal.aborted) throw new Failure()
    const sending = follow(message, 0, first)
    const id = ids.get(file) ?? answerOf(await storeInCloud(user_id + extensionOf(file), file, sending), '上传失败，请重试')
    ids.set(file, id)
    return id
  }

  /** The record whose answer was lost, as it was sent: the cloud may have it. */
  let unsure = ''
  /** Those that it is known to have. They may show the same video. */
  const known: string[] = []

  /** Gives the id of a record; who tries again doesn't publish the same video twice. */
  async function put(record: NewVideo, zcfw: number) {
    const sent = { ...record, top: false, pass: 2, categorie: [], zcfw }
    const text = JSON.stringify(sent)
    const where = { _id: { notIn: known }, 'vdInfo.playurl': record.vdInfo.playurl }
    const held = unsure ? await queryCloud<Video>('qx_vdList', { where, limit: 1 }) : []
    if (!held) throw new Failure('保存失败')
    const [found] = held
    if (found && text === unsure) return found._id
    // The user has changed it since.
    if (found && (await removeVideo(found._id)).came !== 'answer') throw new Failure('保存失败')
    const reply = await cloudSend<{ vdoc: string }>('addvdInfo', sent)
    unsure = reply.came === 'nothing' ? text : ''
    return answerOf(reply, '保存失败').vdoc
  }

  async function save(record: NewVideo, zcfw: number): Promise<Video> {
    if ((await leaves()) || left.signal.aborted) throw new Failure()
    stage.value = { message: '正在保存' }
    isSaving = true
    const _id = await put(record, zcfw)
    known.push(_id)
    return { ...record, _id }
  }

  interface Files {
    video?: File
    cover?: File
  }
  /** Gives the record; nothing when it failed, and says why. */
  async function release({ vdInfo, ...work }: Partial<Work> & { vdInfo: VdInfo }, files: Files, user: User, edit: 0 | 1) {
    try {
      const video = files.video ?? (await fetchFile(vdInfo.playurl))
      const cover = files.cover ?? (await fetchFile(vdInfo.vdposter))
      if (video.size > MOST_BYTES) {
        void confirm({ text: '视频不能超过100M', cancel: '', confirm: '知道了' })
        return
      }
      const { user_id: Uid, uni_id = '', avatarUrl: avatar, nickName: nickname } = user
      const vdposter = await store(cover, '上传封面', user)
      const playurl = await store(video, '已上传', user, '开始上传')
      const info: VdInfo = { ...vdInfo, playurl, vdposter, vduser: nickname, size: video.size }
      const record = {
        ...work,
        edit,
        userInfo: { uni_id, Uid, avatar, nickname },
        vdInfo: info,
        adInfo: { showad: 0 },
        collect: 0,
        praise: 0,
      }
      // Both lie in the app's own cloud now; 2 tells that the video came from the album.
      return await save(record, vdInfo.vdurl ? 1 : 2)
    } catch (error) {
      if (!(error instanceof Failure)) throw error
      if (!left.signal.aborted) toast(error.message, { icon: 'fail' })
    } finally {
      isSaving = false
      stage.value = undefined
    }
  }

  return { release, stage }
}
