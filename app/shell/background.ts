import { watch } from 'vue'
import { setIconBadge } from '../../host/iconBadge'
import { tabBar } from '../../host/tabBar'
import { preloadVideos } from './cloud/videos'
import { useChatKit } from './messaging/chatKit'
import { useConversations } from './messaging/conversations'
import { startMessaging } from './messaging/events'
import { imLogin } from './messaging/im'
import { currentUser } from './session'
import { MY_TAB } from './tabs'

/** What runs behind the pages. The first of them doesn't wait for it, so it is a chunk of its own. */
export function startBackground() {
  startMessaging()
  void preloadVideos()

  const kit = useChatKit()
  watch(
    () => kit.unread,
    unread => {
      tabBar.badge(MY_TAB, unread > 99 ? '99+' : String(unread || ''))
      setIconBadge(unread)
    },
    { immediate: true },
  )
  watch(() => useConversations().totalUnreadCount, kit.loadConversations, { immediate: true })

  const user = currentUser()
  if (user?.mobile) void imLogin(user)
}
