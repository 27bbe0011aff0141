import { onScopeDispose, watch } from 'vue'
import { toast } from '../../../host/say'
import { setIconBadge } from '../../../host/system'
import { tabBar } from '../../../host/tabBar'
import { badgeOf } from '../../../ui/numbers'
import { MESSAGES_TAB, MY_TAB } from '../tabs'
import { useConversations } from './conversations'
import { im } from './im'
import { useMessaging } from './store'

/** The server being out of reach, and a question asked before the login: neither is the user's concern. */
const quiet = [2800, 2999]

/** Keeps the stores and the unread badges as the messaging server tells, until the calling scope ends. */
export function startMessaging() {
  const messaging = useMessaging()
  const conversations = useConversations()

  const stops = [
    im.on('ready', () => {
      im.profile().then(
        myInfo => (messaging.myInfo = myInfo),
        () => {},
      )
      im.blacklist().then(
        blacklist => (messaging.blacklist = blacklist),
        () => {},
      )
    }),
    // Nothing of the user's chats is left to the next one. What they haven't sent waits for them alone.
    im.on('left', isExpected => {
      const { unsent } = conversations
      messaging.$reset()
      conversations.$reset()
      if (isExpected) conversations.unsent = unsent
    }),
    im.on('error', ({ code, message }) => {
      if (message && code && !quiet.includes(code)) toast(message)
    }),
    im.on('received', conversations.arrived),
    im.on('conversations', all => (conversations.allConversation = all)),
    im.on('groups', groups => (messaging.groupList = groups)),
    im.on('blacklist', blacklist => (messaging.blacklist = blacklist)),
  ]
  watch(
    () => conversations.totalUnreadCount,
    total => {
      tabBar.badge(MESSAGES_TAB, badgeOf(total))
      tabBar.badge(MY_TAB, total ? String(total) : '')
      setIconBadge(total)
    },
    // The icon still has the number of the last time.
    { immediate: true },
  )
  onScopeDispose(() => {
    stops.forEach(stop => stop())
    im.logout()
  })
}
