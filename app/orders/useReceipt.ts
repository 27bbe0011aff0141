import { ref } from 'vue'
import { _get, _post, ask, commit } from '../shell/requests'
import { changeOrder, type Ending } from './change'
import type { MallOrder, OrderLine } from './order'

/** A station on a parcel's way, the last one first. */
export interface Station {
  status: string
  context: string
  time: string
}

export interface Tracking {
  express: { express_name: string; express_no: string; list?: Station[] }
}

/** A buyer confirms that a parcel came: only once its courier says so too, else `IsSign` tells them to wait. */
export function useReceipt() {
  const popupShow = ref(false)
  const product = ref<OrderLine>()

  async function confirmReceipt({ order_id, product: lines }: MallOrder): Promise<Ending> {
    const answer = await ask<Tracking>(_get, 'user.order/express', { order_id })
    if (!answer) return 'refused'
    if (answer.data.express?.list?.[0]?.status === '签收') {
      return changeOrder('您确定要收货吗?', () => commit(_post, 'user.order/receipt', { order_id }))
    }
    product.value = lines[0]
    popupShow.value = true
    return 'refused'
  }

  return { confirmReceipt, popupShow, product }
}
