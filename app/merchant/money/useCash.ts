import { onShow } from '../../../host/page'
import { useRecord } from '../../../ui/useRecord'
import { askOfficeQuietly } from '../../shell/merchant'

/** A merchant's money in yuan, as the back office writes it. */
export interface Cash {
  /** The balance, all of which can be withdrawn, and all income so far. */
  supplier?: { money?: string; total_money?: string }
  /** What is still to come in. */
  tj_data?: { nosettled_money?: string }
}

/** Read anew each time the page shows. */
export function useCash() {
  const cash = useRecord(() => askOfficeQuietly<Cash>('GET', 'cash.cash/index'))
  onShow(cash.refresh)
  return cash
}
