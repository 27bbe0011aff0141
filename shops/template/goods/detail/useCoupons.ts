import { useTimeoutFn } from '@vueuse/core'
import { ref } from 'vue'
import { onLoad, usePage } from '../../../../host/page'
import { useSubmit } from '../../../../ui/useSubmit'
import { $api, ask, commit } from '../../core/api'
import { onSignIn } from '../../core/onSignIn'
import type { ShopCoupon } from '../../coupon/coupon'

/** The coupons for the goods of the page, and the way to take one. */
export function useCoupons() {
  const { id } = usePage().query
  const coupons = ref<ShopCoupon[]>([])

  async function load() {
    if (id) coupons.value = (await ask($api.coupon.listByGoods<ShopCoupon[]>(id))) ?? coupons.value
  }
  onLoad(load)
  onSignIn(load)

  // The user reads first that it worked.
  const later = useTimeoutFn(load, 1000, { immediate: false })
  const { submit: take } = useSubmit(async (coupon: number) => {
    if (await commit($api.coupon.get(coupon))) later.start()
  })
  return { coupons, take }
}
