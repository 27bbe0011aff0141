import { until } from '@vueuse/core'
import { computed } from 'vue'
import { onShow, usePage } from '../../host/page'
import { currentPage } from '../../host/stack'
import { useConversations } from '../shell/messaging/conversations'
import { useMessaging } from '../shell/messaging/store'

/**
 * The conversation that a page is about. Another chat may be opened on top of the page, and is the current one until the
 * page shows again.
 */
export function useOwnConversation() {
  const page = usePage()
  const chat = useConversations()
  const messaging = useMessaging()
  const conversationID = page.query.conversationID ?? chat.currentConversationID

  const isCurrent = computed(() => chat.currentConversationID === conversationID)
  onShow(async () => {
    await until(() => messaging.isSdkReady).toBe(true)
    if (!isCurrent.value && currentPage.value === page) await chat.enterConversation(conversationID)
  })

  const group = computed(() => (isCurrent.value ? chat.currentConversation.groupProfile : undefined))
  return { conversationID, isCurrent, group }
}
