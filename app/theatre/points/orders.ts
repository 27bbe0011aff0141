import { open } from '../../../host/navigate'
import { usePage } from '../../../host/page'
import { kept } from '../../shell/session'
import { openSeries } from '../series'

/** Something that the user has bought at the theatre. */
export interface TheatreOrder {
  id: number
  /** 1 a series or an episode, 2 and 3 something to listen to or to read, 4 a picture. */
  type: number
  vid: number
  mid: number
  title: string
  img: string
  /** In coins. */
  money: number | string
  time: number
}

const KEY = 'theatre_order'

export function openOrder(order: TheatreOrder) {
  const { id, type, vid, mid } = order
  if (type === 1) return openSeries(vid, mid)
  kept.set(KEY, order)
  if (type === 4) open('pages/client/tuan/infotp', { id, mid: 0 })
  else open('pages/client/tuan/info', { id, mid })
}

/** The order that the page was opened for; none when another has been opened since. */
export function openedOrder() {
  const order = kept.value<TheatreOrder>(KEY)
  return String(order?.id) === usePage().query.id ? order : undefined
}
