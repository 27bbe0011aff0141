import { useTimeoutFn } from '@vueuse/core'
import { onLoad, usePage } from '../../../../host/page'
import { useRecord } from '../../../../ui/useRecord'
import { useSubmit } from '../../../../ui/useSubmit'
import { $api, commit, askRecord } from '../../core/api'
import { onSignIn } from '../../core/onSignIn'
import type { ShopCoupon } from '../../coupon/coupon'

/** The coupons for the goods of the page, and the way to take one. */
export function useCoupons() {
  const { id } = usePage().query
  const coupons = useRecord(() => askRecord(id ? $api.coupon.listByGoods<ShopCoupon[]>(id) : undefined, []))
  onLoad(coupons.refresh)
  onSignIn(coupons.refresh)

  // The user reads first that it worked.
  const later = useTimeoutFn(coupons.refresh, 1000, { immediate: false })
  const { submit: take } = useSubmit(async (coupon: number) => {
    if (await commit($api.coupon.get(coupon))) later.start()
  })
  return { coupons, take }
}
