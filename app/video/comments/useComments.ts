import { confirm, toast } from '../../../host/say'
import { markTap } from '../../../ui/markTap'
import { useRecord } from '../../../ui/useRecord'
import { cloud } from '../../shell/cloud/cloud'
import { readComments, type VideoComment } from './comments'

/** One that was sent just now has no id until the list is read again. */
export type Comment = Omit<VideoComment, '_id'> & { _id?: string; islike?: boolean }

/** The comments of a video, the newest first. */
export function useComments(vdoc: () => string) {
  const comments = useRecord<Comment[]>(async () => {
    try {
      return readComments(await cloud.query('qx_vdcomment', { where: { vdoc: vdoc() } })).reverse()
    } catch (error) {
      void confirm({ text: (error as Error).message || '请求服务失败', cancel: '', confirm: '确定' })
    }
  })

  /** The cloud is told the same to like a comment and to take the like back. */
  const like = markTap<Comment>({
    isOn: row => !!row.islike,
    flip(row) {
      row.islike = !row.islike
      row.love_count += row.islike ? 1 : -1
    },
    async store({ _id: cid }, on) {
      try {
        await cloud.call('userdbset', { dotpye: 'addplnumb', cid })
        return true
      } catch {
        toast(on ? '点赞失败' : '取消失败')
        return false
      }
    },
  })

  /** Shows a comment at its place while it is stored. Gives whether it was; the user has been told. */
  async function add(plData: Comment, place = 0) {
    comments.data?.splice(place, 0, plData)
    const { code } = await cloud.call<{ code: number }>('userdbset', { dotpye: 'addpl', plData }).catch(() => ({ code: 0 }))
    if (code !== 1) comments.data = comments.data?.filter(row => row.create_time !== plData.create_time)
    toast(code === 1 ? '评论成功' : '评论失败，请重试')
    return code === 1
  }

  return { comments, like, add }
}
