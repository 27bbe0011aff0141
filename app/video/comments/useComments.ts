import { ref, watch, type Ref } from 'vue'
import { confirm, toast } from '../../../host/say'
import { markTap } from '../../../ui/markTap'
import { useRecord, type PageRecord } from '../../../ui/useRecord'
import { oneAtATime } from '../../../ui/useSubmit'
import { cloudSend } from '../../shell/cloud/cloud'
import type { Video } from '../../shell/cloud/videos'
import { ask, commit } from '../../shell/requests'
import type { User } from '../../shell/session'
import { readComments, type VideoComment } from './comments'

/** One that was sent just now has no id until the list is read again. */
export type Comment = Omit<VideoComment, '_id'> & { _id?: string; islike?: boolean }

/** What its row is known by, also before it is stored: a tap that begins on a row and ends on its successor would be lost. */
export const keyOf = ({ _id, user_id, create_time }: Comment) => (create_time ? `${user_id} ${create_time}` : _id)

/**
 * The comments of a video, and what the user is writing, perhaps as an answer to one of them. `arrange` puts those that were
 * sent in order, which it may do by those that show until then.
 */
export function useComments(
  video: () => Video,
  show: Ref<boolean>,
  saved: (video: Video) => void,
  arrange: (sent: Comment[], shown?: Comment[]) => Comment[],
) {
  const comments: PageRecord<Comment[]> = useRecord(async () => {
    const reply = await cloudSend('collection/qx_vdcomment', { where: { vdoc: video()._id } })
    if (reply.came === 'answer') {
      // The cloud doesn't tell whose likes it counts: those that were tapped here stay as the user sees them.
      const tapped = comments.data?.filter(({ islike }) => islike !== undefined)
      const sent = readComments(reply.envelope.data).map(row => tapped?.find(({ _id }) => _id === row._id) ?? row)
      // What is being stored isn't among them yet.
      const known = new Set(sent.map(keyOf))
      const written = comments.data?.filter(row => busy.value && !row._id && !known.has(keyOf(row))) ?? []
      return arrange([...sent, ...written], comments.data)
    }
    if (reply.came === 'ending' || comments.data || !show.value) return
    const text = (reply.came === 'refusal' && reply.envelope.msg) || '请求服务失败'
    void confirm({ text, cancel: '', confirm: '确定' })
  })
  const message = ref('')
  const answered = ref<Comment>()
  watch(
    () => video()._id,
    () => {
      comments.data = undefined
      message.value = ''
      answered.value = undefined
    },
  )
  watch(
    show,
    shown => {
      // What is still in the field answers whom it was written to.
      if (!message.value) answered.value = undefined
      if (shown) void comments.refresh()
    },
    { immediate: true },
  )

  const like = markTap<Comment>({
    isOn: row => !!row.islike,
    show(row, on) {
      row.islike = on
      row.love_count += on ? 1 : -1
    },
    turn: ({ _id: cid }) => commit(cloudSend, 'userdbset', { dotpye: 'addplnumb', cid }, { again: true }),
    /** One like more than those of others is the user's. */
    async read(row) {
      const answer = await ask<object[]>(cloudSend, 'collection/qx_vdcomment', { where: { _id: row._id } }, { empty: [] })
      return answer && readComments(answer).some(({ love_count }) => love_count > row.love_count - (row.islike ? 1 : 0))
    },
  })

  /**
   * Shows what was written at its place while it is stored; else it is in the field again. Gives whether it is stored, unless
   * the user has gone on to another video.
   */
  const { submit: send, busy } = oneAtATime(async (user: User, more: Partial<VideoComment>, place: number) => {
    const [commented, text, to] = [video(), message.value, answered.value]
    const plData: Comment = {
      vdoc: commented._id,
      nickname: user.nickName,
      create_time: Date.now(),
      user_id: user.user_id,
      love_count: 0,
      comment_content: text,
      avatar: user.avatarUrl,
      ...more,
    }
    message.value = ''
    answered.value = undefined
    // One whose answer was lost may stand there already.
    const stands = comments.data?.some(row => row.user_id === user.user_id && row.comment_content === text)
    if (!stands) comments.data?.splice(place, 0, plData)
    const isStored = !!(await commit(
      cloudSend,
      'userdbset',
      { dotpye: 'addpl', plData },
      { same: { ...plData, create_time: 0 } },
    ))
    if (isStored) {
      toast('评论成功')
      saved(commented)
    } else comments.data = comments.data?.filter(row => row._id || row.create_time !== plData.create_time)
    if (commented !== video()) return
    if (!isStored) {
      message.value ||= text
      answered.value ??= to
    }
    return isStored
  })

  return { comments, message, answered, like, send, busy }
}
