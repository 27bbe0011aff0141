import { useRecord } from '../../../ui/useRecord'
import { _get, askRows } from '../../shell/requests'

/** A Douyin account that its owner works as an influencer with. */
export interface InfluencerCard {
  id: number
  account: string
  /** Its number at the platform. */
  platform_id: string
  fans: string
  praise: string
  level: string
  sex: string
  /** 0: under review, 1: approved, -1: rejected. Only an approved card counts. */
  status: number
}

/** The user's own cards. */
export const useInfluencerCards = () => useRecord(() => askRows<InfluencerCard>(_get, 'daren.daren/index', { page: 1 }))
