import { parseJson } from '../../host/text'
import { timeText } from '../../ui/time'

/** What set meals and ticket packages have in common. Prices are in yuan. */
export interface Offer {
  meal_id: number
  title: string
  /** JSON text of a list of picture addresses. */
  banner_str: string
  price: string
  original_price: string
  stock: number
  /** How many were sold. */
  like_num: number
  /** JSON text of a list of short promises. */
  service_str: string
  /** The period of the sale, in seconds; both days belong to it. */
  start_time: number
  end_time: number
  /** HTML. */
  purchase_notes: string
  /** Goes back with an order as it came. */
  type: number
}

export interface SetMeal extends Offer {
  shop_supplier_id: number
  /** JSON text of a list of picture addresses. */
  detail: string
}

export interface TicketPackage extends Offer {
  /** A short condition. */
  restr?: string
  /** What it bundles, each with its discount: 5 stands for half the price. */
  list: (SetMeal & { discount: number | string })[]
}

/** Where a set meal can be used. */
export interface MealStore {
  store_name: string
  address: string
  phone: string
  latitude: number | string
  longitude: number | string
}

export interface MealGoods {
  class_name: string
  goods_num: number
  unit: string
  goods_price: string
}

/** The texts of a list that came as JSON text; none when it is something else. */
export function textsOf(json?: string) {
  const list = parseJson<unknown>(json ?? '')
  return Array.isArray(list) ? list.map(String) : []
}

/** Lists of addresses come with line breaks inside. */
export const picturesOf = (json = '') => textsOf(json.replace(/\s/g, ''))

/** Of such a list, or the address that stands in its place. */
export const firstPicture = (text = '') => (text.startsWith('[') ? picturesOf(text)[0] : text) ?? ''

/** "5折" stands for half the price. */
export function discountOf({ price, original_price }: Partial<Pick<Offer, 'price' | 'original_price'>>) {
  const tenths = Number(((10 * Number(price)) / Number(original_price)).toFixed(1))
  return tenths > 0 && tenths < 10 ? `${tenths}折` : ''
}

/** Whether an offer is on sale today, not yet, or no more. */
export function saleState({ start_time, end_time }: Pick<Offer, 'start_time' | 'end_time'>) {
  const day = timeText(Date.now())
  if (day < timeText(start_time)) return 'start'
  return day <= timeText(end_time) ? 'time' : 'end'
}
