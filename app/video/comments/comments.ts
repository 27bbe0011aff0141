import { timeText } from '../../../ui/time'
import { number, rows, text, type Raw } from '../../shell/whole'

/** A comment on a video, as the cloud keeps it. */
export interface VideoComment {
  _id: string
  vdoc: string
  nickname: string
  create_time: number
  user_id: number
  love_count: number
  comment_content: string
  avatar: string
  /** Whose comment it answers; empty for one that stands by itself. */
  reply?: string
  /** The comment that a reply lies under, and whom it answers, where replies have threads. */
  p_id?: string
  be_commented_user_id?: number
  be_commented_nickname?: string
}

/** Replies may lie within the comment that they answer. */
const withReplies = (row: Raw): Raw[] => [row, ...rows(row.children).map(reply => ({ ...reply, p_id: row._id }))]

/** Whatever their writers have left out, the others stay in sight. */
export const readComments = (sent: unknown): VideoComment[] =>
  rows(sent)
    .flatMap(withReplies)
    .map(row => ({
      _id: text(row._id),
      vdoc: text(row.vdoc),
      nickname: text(row.nickname),
      create_time: number(row.create_time),
      user_id: number(row.user_id),
      love_count: number(row.love_count),
      comment_content: text(row.comment_content),
      avatar: text(row.avatar),
      reply: text(row.reply),
      p_id: text(row.p_id),
      be_commented_user_id: number(row.be_commented_user_id),
      be_commented_nickname: text(row.be_commented_nickname),
    }))

const MINUTE = 60_000
const DAY = 86_400_000
const MONTH = 30 * DAY
const spans = [
  [MONTH, '月前'],
  [7 * DAY, '周前'],
  [DAY, '天前'],
  [60 * MINUTE, '小时前'],
  [MINUTE, '分钟前'],
] as const

/** How long ago something was written, by a time in seconds or milliseconds; one that isn't known is taken for now. */
export function getDateDiff(written: number) {
  const time = Number(String(written).padEnd(13, '0'))
  if (!time) return '刚刚'
  const past = Date.now() - time
  if (past < 0) return '不久前'
  if (past > 4 * MONTH) return timeText(time, 'YYYY年MM月DD日')
  const span = spans.find(([length]) => past >= length)
  return span ? Math.floor(past / span[0]) + span[1] : '刚刚'
}
