import { computed } from 'vue'
import { onShow } from '../../../host/page'
import { UNKNOWN } from '../../../ui/numbers'
import { useRecord } from '../../../ui/useRecord'
import { askQuietly, coinGet } from '../../shell/requests'

/** What gifts earned somebody, the user themselves when nobody is named. What can't be had leaves the figure as it is. */
export function usePoints(user_id?: number) {
  const route = user_id ? 'gift.gift/getPoints' : 'gift.gift/get'
  const earned = useRecord(() => askQuietly<{ gift_points?: number | string }>(coinGet, route, { user_id }))
  onShow(earned.refresh)
  return computed(() => earned.data?.gift_points ?? UNKNOWN)
}
