import { reactive } from 'vue'
import { useSubmit } from '../../../ui/useSubmit'
import { _post, commit, showSuccess, type MaybeEmpty } from '../../shell/requests'

/** A coupon of the mall as the main back end sends it. */
export interface Coupon {
  coupon_id: number
  name: string
  /** Names the colours of its card. */
  color?: { text: string }
  /** 10: an amount off, 20: a discount. */
  coupon_type: { value: number; text: string }
  /** In yuan. */
  reduce_price: string
  /** In tenths of the price: 8.5 leaves 85 %. */
  discount: string
  min_price: string
  /** 10: for some days after it was received, 20: between two dates. */
  expire_type: number
  expire_day: number
  start_time?: { text: string }
  end_time?: { text: string }
  /** 10: for all goods, 20: for some, 30: for some categories. */
  apply_range: number
  /** 1: can be received. */
  state: { value: number; text: string }
  is_receive?: number
  is_expire?: number
  is_use?: number
  /** Whose it is; nobody's holds in the whole mall. */
  supplier?: MaybeEmpty<{ name: string; shop_supplier_id?: number }>
  /** Drawn in grey. */
  is_get?: number
}

/** White words stand on them. */
const colours = new Map([
  ['red', 'var(--color-bad)'],
  ['orange', 'var(--text-color-accent)'],
  ['yellow', 'var(--color-wait)'],
  ['green', 'var(--color-good)'],
  ['blue', 'var(--color-info)'],
  ['violet', '#6a4ae0'],
  ['gray', 'var(--color-faint)'],
])
/** One that is used or over is grey. */
export const colourOf = ({ color, is_get, is_use, is_expire }: Coupon) =>
  colours.get(is_get || is_use || is_expire ? 'gray' : (color?.text ?? '')) ?? colours.get('orange')!

/** Receives coupons for the user and knows which of them are. */
export function useReceiveCoupon() {
  const received = reactive(new Set<number>())
  const { submit: receive } = useSubmit(async ({ coupon_id }: Coupon) => {
    if (!(await commit(_post, 'user.coupon/receive', { coupon_id }))) return
    received.add(coupon_id)
    showSuccess('领取成功')
  })
  return { received, receive }
}
