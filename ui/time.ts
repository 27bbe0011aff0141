import dayjs from 'dayjs'

/** A time as back ends send it: seconds, milliseconds or a date, as a number or a text. */
export type SentTime = number | string | undefined | null

/** Not valid when there is none. */
export function momentOf(time: SentTime) {
  const digits = /^\d+$/.test(String(time)) ? String(time) : ''
  return dayjs(digits && time ? Number(time) * (digits.length <= 10 ? 1000 : 1) : time || null)
}

export function timeText(time: SentTime, pattern = 'YYYY-MM-DD') {
  const moment = momentOf(time)
  return moment.isValid() ? moment.format(pattern) : ''
}
