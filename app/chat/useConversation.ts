import { computed, onScopeDispose, ref, watch } from 'vue'
import { onLoad, usePage } from '../../host/page'
import { Refusal } from '../../ui/outcome'
import { useRecord } from '../../ui/useRecord'
import { useConversations } from '../shell/messaging/conversations'
import { im } from '../shell/messaging/im'
import { useMessaging } from '../shell/messaging/store'
import { useUser } from '../shell/login'

/** The conversation that a page is about, by its id, by its group's or by the cloud account of whom it is with. */
export function useConversation() {
  const { group_id, conversationID = group_id ? `GROUP${group_id}` : '', uni_id = '' } = usePage().query
  const id = ref(conversationID)

  const opening = useRecord(async () => {
    try {
      if (!id.value) id.value = await im.conversationWith(uni_id)
      return await im.conversation(id.value)
    } catch (reason) {
      if (reason instanceof Refusal) throw reason
    }
  })
  onLoad(opening.refresh)
  // It may have been asked for while there was no line.
  onScopeDispose(im.on('ready', () => opening.failed && !opening.refusal && opening.refresh()))
  useUser()

  const chats = useConversations()
  const messaging = useMessaging()
  /** The list hears of changes. */
  const conversation = computed(() => chats.allConversation.find(held => held.conversationID === id.value) ?? opening.data)
  const group = computed(() => conversation.value?.groupProfile)
  const isIn = computed(() => messaging.groupList.some(({ groupID }) => groupID === group.value?.groupID))
  /** A group that was just joined may be missing there for a while. */
  const wasIn = ref(false)
  watch(isIn, now => (wasIn.value ||= now), { immediate: true })
  /** The user was in the group while the page was open, and isn't any more. */
  const isOut = computed(() => wasIn.value && messaging.state === 'ready' && !isIn.value)
  return { id, opening, conversation, group, isOut }
}
