import type { Coupon } from './coupon'

/** What makes goods cheaper without a coupon. */
export interface GoodsDiscount {
  product_reduce?: {
    /** 1: from an amount in yuan, 2: from a number of pieces. */
    full_type: number
    full_value: number
    /** 1: so many yuan off, 2: so many per cent. */
    reduce_type: number
    reduce_value: number
  }[]
  give_points: number
  product_coupon?: Coupon[]
}

export const reductionText = ({
  full_type,
  full_value,
  reduce_type,
  reduce_value,
}: NonNullable<GoodsDiscount['product_reduce']>[number]) =>
  `满${full_value}${full_type === 1 ? '元' : '件'}${reduce_type === 1 ? `减${reduce_value}元` : `${(100 - reduce_value) / 10}折`}`

const only: Record<number, string> = { 20: '仅可购买指定部分商品', 30: '仅可购买指定分类商品' }

/** How long a coupon holds and for what, as each page words it. */
export const wordings = {
  centre: { days: (days: number) => `有效期：领取${days}天内有效`, dates: ['有效期：', '至'], only },
  detail: { days: (days: number) => `有效期：领取后${days}天有效`, dates: ['有效期：', ' 至 '], only: {} },
  own: { days: (days: number) => `有效期：剩余${days}天`, dates: ['有效期：', '至'], only },
  goods: { days: (days: number) => `领取${days}天内有效`, dates: ['', '~'], only: { 20: '限购店铺部分商品' } },
} satisfies Record<string, { days: (days: number) => string; dates: [string, string]; only: typeof only }>

export function validityOf({ expire_type, expire_day, start_time, end_time }: Coupon, on: keyof typeof wordings) {
  const {
    days,
    dates: [before, between],
  } = wordings[on]
  if (expire_type === 10) return days(expire_day)
  const period = [start_time?.text, end_time?.text]
  return period.every(Boolean) ? before + period.join(between) : ''
}
