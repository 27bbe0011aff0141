import { idOfPhone } from '../../shell/parameters'

/** A yearly membership. Higher numbers are higher grades. */
export interface VipGrade {
  grade_id: number
  vip_file_url: string
  /** In yuan, as are the others. */
  pay_money: string
  original_price: string
  /** What an upgrade to it costs; nothing where there is nothing to buy. */
  now_money: string
}

/** Sold by negotiation. */
export const CITY_PARTNER = 4

export interface Grades {
  /** What the user holds. */
  grade_id?: number
  /** How long still. */
  day?: number | string
  list: VipGrade[]
  /** The rules of each grade, in their order. */
  array?: Record<string, { txt: string }[]>
}

/** What the back end knows a phone by. */
export const deviceNumbers = () => ({ deviceId: idOfPhone('deviceId'), oaid: idOfPhone('oaid') })
