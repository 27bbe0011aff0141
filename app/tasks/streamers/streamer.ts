import { openOutside } from '../../../host/outside'
import { currentPage } from '../../../host/stack'
import { _get, ask } from '../../shell/requests'

/** A streamer's account, which the back end reviews and lists with its live room. */
export interface StreamerCard {
  id: number
  account: string
  avatarUrl: string
  platform: string
  platform_id: string
  fans: number
  /** Pasted into Douyin it opens the room. */
  kouling: string
  level: string
  is_default: 0 | 1
  /** 0 or absent while it is under review. */
  status?: number
  /** 1 on air. */
  online_status: 0 | 1
  /** Empty until the room can be entered. */
  live_address: string
}

export async function openHomePage(id: number) {
  const page = currentPage.value
  const answer = await ask<{ home_page: string }>(_get, 'user.card/getHomeOrLivePage', { id })
  if (answer && currentPage.value === page) await openOutside(answer.home_page)
}
