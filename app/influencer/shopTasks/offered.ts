import type { Ref } from 'vue'
import type { SentTime } from '../../../ui/time'
import { usePagedList } from '../../../ui/usePagedList'
import { _get, askPage } from '../../shell/requests'

/** What merchants ask of influencers, as lists tell it. */
export interface OfferedTask {
  id: number
  shop_name: string
  ad_image: string
  tag: string
  /** What each influencer gets, if anything. */
  price?: number | ''
  /** So many influencers are wanted, unless any number is, and so many have enrolled. */
  num?: number
  use_num: number
  /** The level that a visit asks for. */
  level: number
  /** When a cut video is wanted. */
  begin_time: SentTime
  end_time: SentTime
  /** Until when a visit takes enrolments. */
  time_limit: SentTime
}

const routes = { clipTask: 'task.task/index', offLineTask: 'task.taskOffline/index' }
export type TaskKind = keyof typeof routes

export const useOfferedTasks = (kind: Ref<TaskKind>) =>
  usePagedList<OfferedTask>(
    task => task.id,
    page => askPage(_get, routes[kind.value], { page }),
  )
