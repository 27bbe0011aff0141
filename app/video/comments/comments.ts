import dayjs from 'dayjs'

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

/** How long ago something was written, by a time in seconds or milliseconds. */
export function getDateDiff(written: number) {
  const time = Number(String(written).padEnd(13, '0'))
  const past = Date.now() - time
  if (past < 0) return '不久前'
  if (past > 4 * MONTH) return dayjs(time).format('YYYY年MM月DD日')
  const span = spans.find(([length]) => past >= length)
  return span ? Math.floor(past / span[0]) + span[1] : '刚刚'
}
