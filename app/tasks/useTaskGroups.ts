import { ref } from 'vue'
import { onLoad } from '../../host/page'
import { openGroupChat } from '../shell/messaging/openChat'
import { _get } from '../shell/requests'

type GroupId = string | number | undefined

/** The chats of tasks. The back end can close them all; until it has answered they count as closed. */
export function useTaskGroups() {
  const isopen = ref(false)
  onLoad(async () => {
    const reply = await _get<{ isopen: number } | undefined>('settings/checkGroupImStatus')
    if (reply.came !== 'answer') return
    const { code, data } = reply.envelope
    isopen.value = code === 1 && data?.isopen === 1
  })
  return {
    /** Whether there is a chat to go to: 0 stands for none. */
    has: (groupid: GroupId) => isopen.value && Number(groupid || 0) !== 0,
    open: (groupid: GroupId) => openGroupChat(groupid!),
  }
}
