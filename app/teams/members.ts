import { useWholeList } from '../../ui/usePagedList'

/** Somebody whom the user invited. */
export interface InvitedMember {
  user_id: number
  avatarUrl: string
  nickName: string
  create_time: string
  /** Whether they have registered. */
  status: boolean
  /** Grades of four memberships. */
  level?: Record<`level_${1 | 2 | 3 | 4}`, number>
}

export const useMembers = (load: () => Promise<InvitedMember[] | undefined>) => useWholeList(member => member.user_id, load)
