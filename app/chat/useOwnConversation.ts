import { computed } from 'vue'
import { onShow, usePage } from '../../host/page'
import { useRecord } from '../../ui/useRecord'
import { useConversations } from '../shell/messaging/conversations'
import { doLogin } from '../shell/requests'
import { token } from '../shell/session'

/**
 * The conversation that a page is about. Another chat may be opened on top of the page, and is the current one until the
 * page shows again.
 */
export function useOwnConversation() {
  const chat = useConversations()
  const conversationID = usePage().query.conversationID ?? chat.currentConversationID

  const isCurrent = computed(() => !!conversationID && chat.currentConversationID === conversationID)
  const opening = useRecord(() => chat.enterConversation(conversationID))
  onShow(() => {
    if (!token()) return doLogin()
    if (!isCurrent.value) void opening.refresh()
  })

  const group = computed(() => (isCurrent.value ? chat.currentConversation.groupProfile : undefined))
  return { conversationID, isCurrent, opening, group }
}
