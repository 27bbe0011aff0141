import { watch } from 'vue'
import { onShow } from '../../../host/page'
import { usePagedList } from '../../../ui/usePagedList'
import { im } from '../../shell/messaging/im'
import type { Member } from '../../shell/messaging/records'

const PAGE = 100

/** The members of a group, read once the group is known and whenever the page shows. */
export function useMembers(groupID: () => string | undefined) {
  const members = usePagedList<Member>(
    ({ userID }) => userID,
    async (_, offset) => {
      const rows = await im.members(groupID()!, { count: PAGE, offset }).catch(() => undefined)
      return rows && { rows, more: rows.length === PAGE }
    },
  )
  const load = () => groupID() && members.refresh()
  watch(groupID, load)
  onShow(load)
  return members
}
