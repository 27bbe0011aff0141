import { ref } from 'vue'
import { onShow } from '../../../host/page'
import { main } from '../../shell/mainClient'
import type { ResponseEnvelope } from '../../shell/replies'

type Points = { gift_points?: number | string } | null

/** What gifts earned somebody, the user themselves when nobody is named. What can't be had leaves the figure as it is. */
export function usePoints(user_id?: number) {
  const points = ref<number | string>(0)
  onShow(async () => {
    const asked = user_id ? main('GET', 'gift.gift/getPoints', { user_id }) : main('GET', 'gift.gift/get')
    const answer = await asked.catch(() => undefined)
    const { data } = (answer?.body ?? {}) as Partial<ResponseEnvelope<Points>>
    points.value = data?.gift_points ?? points.value
  })
  return points
}
