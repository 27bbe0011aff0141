import { useDocumentVisibility } from '@vueuse/core'
import { computed, onScopeDispose, reactive, ref, toRefs, watch } from 'vue'
import { usePage } from '../../host/page'
import { currentPage } from '../../host/stack'
import { usePagedList, type PagedList } from '../../ui/usePagedList'
import { useConversations } from '../shell/messaging/conversations'
import { im } from '../shell/messaging/im'
import type { Message } from '../shell/messaging/records'

const PAGE = 15

/**
 * The messages of a conversation, the newest first: those that are still to be sent, what has come since the page
 * opened, and what was there, page by page. Who has them in view has read them.
 */
export function useMessages(conversationID: () => string) {
  const chats = useConversations()
  let next = ''
  /** What has become of messages since the page was asked for that is on its way: it may not tell. */
  const changed = new Map<string, Pick<Message, 'isRevoked' | 'isPeerRead'>>()
  const earlier = usePagedList<Message>(
    ({ ID }) => ID,
    async page => {
      changed.clear()
      const answer = await im.messages(conversationID(), page > 1 ? next : '', PAGE).catch(() => undefined)
      if (!answer) return
      next = answer.nextReqMessageID
      chats.arrived(answer.messageList)
      for (const message of answer.messageList) Object.assign(message, changed.get(message.ID))
      return { rows: answer.messageList.toReversed(), more: !answer.isCompleted }
    },
  )
  watch(conversationID, id => id && earlier.restart(), { immediate: true })

  const since = ref<Message[]>([])
  const isOwn = (message: Message) => message.conversationID === conversationID()
  const stops = [
    // While there was no line, some may have been read or taken back, and those of a chat that was opened didn't come.
    im.on('ready', () => (earlier.page || earlier.status === 'failed') && earlier.refresh()),
    // One that was sent from here comes as its answer and by the line.
    im.on('received', messages => {
      const fresh = messages.filter(message => isOwn(message) && !since.value.some(({ ID }) => ID === message.ID))
      since.value.unshift(...fresh.reverse())
    }),
    im.on('changed', messages => {
      for (const { ID, isRevoked, isPeerRead } of messages.filter(isOwn)) {
        changed.set(ID, { isRevoked, isPeerRead })
        const held = rows.value.find(message => message.ID === ID)
        if (held) Object.assign(held, { isRevoked, isPeerRead })
      }
    }),
  ]
  onScopeDispose(() => stops.forEach(stop => stop()))

  const rows = computed(() => {
    const unsent = chats.unsent.map(({ message }) => message).filter(isOwn)
    const paged = new Set(earlier.rows.map(({ ID }) => ID))
    return [...unsent.reverse(), ...since.value.filter(({ ID }) => !paged.has(ID)), ...earlier.rows]
  })

  const page = usePage()
  const visibility = useDocumentVisibility()
  const unread = computed(() => chats.allConversation.find(held => held.conversationID === conversationID())?.unreadCount)
  watch(
    () => (currentPage.value === page && visibility.value === 'visible' ? unread.value : 0),
    count => count && im.setRead(conversationID()),
    { immediate: true },
  )

  function remove({ ID }: Message) {
    for (const list of [since.value, earlier.rows]) {
      const at = list.findIndex(message => message.ID === ID)
      if (at >= 0) list.splice(at, 1)
    }
  }
  return reactive({ ...toRefs(earlier), rows, remove }) as PagedList<Message> & { remove: typeof remove }
}
