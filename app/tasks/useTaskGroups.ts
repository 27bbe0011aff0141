import { onLoad } from '../../host/page'
import { useRecord } from '../../ui/useRecord'
import { openGroupChat } from '../shell/messaging/openChat'
import { _get, askQuietly } from '../shell/requests'

type GroupId = string | number | undefined

/** The chats of tasks. The back end can close them all; until it has answered they count as closed. */
export function useTaskGroups() {
  const groups = useRecord(() => askQuietly<{ isopen?: number }>(_get, 'settings/checkGroupImStatus', {}, {}))
  onLoad(groups.refresh)
  return {
    /** Whether there is a chat to go to: 0 stands for none. */
    has: (groupid: GroupId) => groups.data?.isopen === 1 && Number(groupid || 0) !== 0,
    open: (groupid: GroupId) => openGroupChat(groupid!),
  }
}
