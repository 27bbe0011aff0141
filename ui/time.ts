import dayjs from 'dayjs'

/** A time from a back end as a text: seconds, milliseconds or a date, as a number or a text. */
export function timeText(time: number | string | undefined | null, pattern = 'YYYY-MM-DD') {
  if (!time) return ''
  const digits = /^\d+$/.test(String(time)) ? String(time) : ''
  const moment = dayjs(digits ? Number(time) * (digits.length <= 10 ? 1000 : 1) : time)
  return moment.isValid() ? moment.format(pattern) : ''
}
