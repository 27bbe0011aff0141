import { useSubmit } from '../../../ui/useSubmit'
import { $api, commit } from '../core/api'
import type { ShopCoupon } from './coupon'

/** Takes coupons of a list. Whether another of them can be had only the list tells, which may come anew meanwhile. */
export const useTakeCoupon = (coupons: () => ShopCoupon[], refresh: () => unknown) =>
  useSubmit(async ({ id }: ShopCoupon) => {
    if (!(await commit($api.coupon.get(id)))) return
    for (const coupon of coupons()) if (coupon.id === id) coupon.get_status = ''
    void refresh()
  })
