import { ref } from 'vue'
import { onShow } from '../../../host/page'
import { $SRequest } from '../../shell/merchant'

/** A merchant's money in yuan, as the back office writes it. */
interface Cash {
  /** The balance, all of which can be withdrawn, and all income so far. */
  supplier: { money: string; total_money: string }
  /** What is still to come in. */
  tj_data: { nosettled_money?: string }
}

/** Read anew each time the page shows. A failure leaves the figures as they were. */
export function useCash() {
  const cash = ref<Cash>()
  onShow(() => $SRequest<Cash>('GET', 'cash.cash/index', {}, ({ data }) => (cash.value = data)))
  return cash
}
