import { useTimeoutFn } from '@vueuse/core'
import { ref } from 'vue'
import { onLoad, usePage } from '../../../../host/page'
import { toast } from '../../../../host/say'
import { useSubmit } from '../../../../ui/useSubmit'
import { $api } from '../../core/api'
import type { ShopCoupon } from '../../coupon/coupon'

/** The coupons for the goods of the page, and the way to take one. */
export function useCoupons() {
  const { id } = usePage().query
  const coupons = ref<ShopCoupon[]>([])

  async function load() {
    const answer = id && (await $api.coupon.listByGoods<ShopCoupon[]>(id))
    if (answer && answer.error === 0) coupons.value = answer.data
  }
  onLoad(load)

  // The user reads first that it worked.
  const later = useTimeoutFn(load, 1000, { immediate: false })
  const { submit: take } = useSubmit(async (coupon: number) => {
    const answer = await $api.coupon.get(coupon)
    if (!answer || answer.error !== 0) return
    toast(answer.msg)
    later.start()
  })
  return { coupons, take }
}
