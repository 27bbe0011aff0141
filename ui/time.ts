import dayjs from 'dayjs'
import utc from 'dayjs/plugin/utc'

dayjs.extend(utc)

/** A time as back ends send it: seconds, milliseconds or a date, as a number or a text. */
export type SentTime = number | string | undefined

const CHINA = 8

/** In China's time, which back ends mean where they name no zone. Not valid when there is none. */
export function momentOf(time: SentTime) {
  const text = String(time ?? '')
  const moment = /^\d+$/.test(text)
    ? dayjs(Number(text) * (text.length <= 10 ? 1000 : 1) || null)
    : /:.*(Z|[+-]\d\d:?\d\d)$/i.test(text)
      ? dayjs(text)
      : dayjs.utc(text).subtract(CHINA, 'hour')
  return moment.utcOffset(CHINA)
}

/** The day that it is in China, from its beginning. */
export const today = () => momentOf(Date.now()).startOf('day')

export function timeText(time: SentTime, pattern = 'YYYY-MM-DD') {
  const moment = momentOf(time)
  return moment.isValid() ? moment.format(pattern) : ''
}
