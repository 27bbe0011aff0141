import { ref } from 'vue'
import { showLoading } from '../../host/say'
import { useLookup } from '../../ui/useSubmit'
import { _get, _post, ask, commit } from '../shell/requests'
import { useOrderChange, type Ending } from './change'
import type { MallOrder, OrderLine } from './order'

/** A station on a parcel's way, the last one first. */
interface Station {
  status: string
  context: string
  time: string
}

export interface Tracking {
  express: { express_name: string; express_no: string; list?: Station[] }
}

/** A buyer confirms that a parcel came: only once its courier says so too, else `IsSign` tells them to wait. */
export function useReceipt() {
  const changeOrder = useOrderChange()
  const popupShow = ref(false)
  const product = ref<OrderLine>()

  const { submit: confirmReceipt } = useLookup(
    async (order: MallOrder) => {
      showLoading()
      const answer = await ask<Tracking>(_get, 'user.order/express', { order_id: order.order_id })
      return answer && { order, hasCome: answer.express?.list?.[0]?.status === '签收' }
    },
    async ({ order: { order_id, product: lines }, hasCome }): Promise<Ending> => {
      if (hasCome) return changeOrder('您确定要收货吗?', () => commit(_post, 'user.order/receipt', { order_id }))
      product.value = lines[0]
      popupShow.value = true
    },
  )

  return { confirmReceipt, popupShow, product }
}
