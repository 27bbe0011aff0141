import { ref } from 'vue'
import { confirm, toast } from '../../../host/say'
import { cloud } from '../../shell/cloud/cloud'
import type { VideoComment } from './comments'

/** One that was sent just now has no id until the list is read again. */
export type Comment = Omit<VideoComment, '_id'> & { _id?: string; islike?: boolean }

/** The comments of a video, the newest first. */
export function useComments(vdoc: () => string) {
  const rows = ref<Comment[]>([])
  const state = ref<'loading' | 'ready'>('loading')

  let latest = 0
  async function load() {
    const mine = ++latest
    try {
      const found = await cloud.query<VideoComment>('qx_vdcomment', { where: { vdoc: vdoc() } })
      if (mine === latest) rows.value = found.reverse()
    } catch (error) {
      if (mine === latest) void confirm({ text: (error as Error).message || '请求服务失败', cancel: '', confirm: '确定' })
    }
    if (mine === latest) state.value = 'ready'
  }

  function clear() {
    rows.value = []
    state.value = 'loading'
  }

  /** The cloud is told the same to like a comment and to take the like back. */
  function like(row: Comment) {
    row.islike = !row.islike
    row.love_count += row.islike ? 1 : -1
    void cloud.call('userdbset', { dotpye: 'addplnumb', cid: row._id }).catch(() => {})
  }

  /** Shows a comment at its place while it is stored. Gives whether it was; the user has been told. */
  async function add(plData: Comment, place = 0) {
    rows.value.splice(place, 0, plData)
    const { code } = await cloud
      .call<{ code: number }>('userdbset', { dotpye: 'addpl', plData })
      .catch(() => ({ code: 0 }))
    if (code !== 1) rows.value = rows.value.filter(row => row.create_time !== plData.create_time)
    toast(code === 1 ? '评论成功' : '评论失败，请重试')
    return code === 1
  }

  return { rows, state, load, clear, like, add }
}
