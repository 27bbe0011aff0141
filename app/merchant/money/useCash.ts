import { onShow } from '../../../host/page'
import { useRecord } from '../../../ui/useRecord'
import { officeGet } from '../../shell/merchant'
import { askQuietly } from '../../shell/requests'

/** A merchant's money in yuan, as the back office writes it. */
export interface SentCash {
  /** The balance, all of which can be withdrawn, and all income so far. */
  supplier?: { money?: string; total_money?: string }
  /** What is still to come in. */
  tj_data?: { nosettled_money?: string }
}

/** What a merchant has, read anew each time the page shows. */
export function useCash() {
  const cash = useRecord(async () => {
    const sent = await askQuietly<SentCash>(officeGet, 'cash.cash/index', {}, {})
    return (
      sent && {
        balance: sent.supplier?.money ?? '0',
        awaited: sent.tj_data?.nosettled_money ?? '0',
        income: sent.supplier?.total_money ?? '0',
      }
    )
  })
  onShow(cash.refresh)
  return cash
}
