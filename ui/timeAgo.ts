/*
 * Words the distance between a sent time and now in Chinese.
 */
import dayjs from 'dayjs'
import 'dayjs/locale/zh-cn'
import relativeTime from 'dayjs/plugin/relativeTime'
import { momentOf, type SentTime } from './time'

// Adds `fromNow` to dayjs.
dayjs.extend(relativeTime)

/** Such as "3 分钟前". */
export const timeAgo = (time: SentTime) => momentOf(time).locale('zh-cn').fromNow()
