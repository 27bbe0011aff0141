import { computed } from 'vue'
import { open } from '../../../host/navigate'
import { showLoading, toast } from '../../../host/say'
import { useRecord } from '../../../ui/useRecord'
import { useLookup } from '../../../ui/useSubmit'
import { _post, askRecord } from '../../shell/requests'
import { openStore } from '../goods/goods'

interface CartState {
  productList?: unknown[]
  user_info: {
    /** The user's own store, 0 for none. */
    shop_supplier_id: number
    /** How far the review of the user as a merchant is: 0 under way, 1 passed, 2 not applied for. */
    status: number
  }
}

/** What the cart's list tells beside its goods, and where it leads the user's own store. */
export function useCartState() {
  const state = useRecord(() => askRecord<CartState>(_post, 'order.cart/lists'))
  const count = computed(() => state.data?.productList?.length ?? 0)
  /** Not known before the first answer, nor to guests. */
  const status = computed(() => state.data?.user_info.status)

  const { submit: toshop } = useLookup(
    async () => {
      if (!state.data) {
        showLoading()
        await state.refresh()
      }
      return state.data
    },
    ({ user_info }) => {
      const store = Number(user_info.shop_supplier_id)
      if (store) return openStore(store)
      if (status.value === 0) {
        toast('商户审核中!')
        open('pages/live/supply/mysupply', { type: 0 })
      } else if (status.value === 1) toast('审核成功，已成为商户')
      else if (status.value === 2) open('pages/reindex/my_doudian', { type: 1 })
    },
  )

  return { count, status, refresh: state.refresh, toshop }
}
