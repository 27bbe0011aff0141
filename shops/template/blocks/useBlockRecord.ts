import { onPullDown, onShow } from '../../../host/page'
import { useRecord } from '../../../ui/useRecord'
import { askRecord } from '../core/api'
import type { Answer } from '../core/request'

/**
 * What the back end gives a block to show. Who pulls the page down gets it anew; a failure leaves it as it was. What didn't
 * come is asked for again when the page shows.
 */
export function useBlockRecord<T>(load: () => Answer<T> | undefined) {
  const record = useRecord(() => askRecord(load()))
  void record.refresh()
  onPullDown(record.refresh)
  onShow(() => record.failed && record.refresh())
  return record
}
