import { defineStore } from 'pinia'
import { open } from '../../../host/navigate'
import { momentOf, today } from '../../../ui/time'
import { uploadFiles, type FileKind } from '../uploadFile'
import { im } from './im'
import type { Conversation, Message, Said } from './records'
import { useMessaging } from './store'

/** What a chat list shows for a time in seconds; nothing where there is none. */
export function formatTime(seconds: number) {
  if (!seconds) return ''
  const time = momentOf(seconds)
  const now = today()
  if (time.isSame(now, 'day')) return time.format('HH:mm')
  if (time.isSame(now.subtract(1, 'day'), 'day')) return time.format('昨天 HH:mm')
  return time.format(time.isSame(now, 'year') ? 'MM-DD' : 'YYYY-MM-DD')
}

/** Whom or what a conversation is with. */
export function nameOf({ type, userProfile, groupProfile }: Conversation) {
  if (type === 'C2C') return userProfile?.nick || userProfile?.userID
  if (type === 'GROUP') return groupProfile?.name
  return '系统通知'
}

/** Whether a group's messages come without a sign. */
export const isSilent = ({ groupProfile }: Conversation) =>
  !!groupProfile?.selfInfo && groupProfile.selfInfo.messageRemindType !== 'AcceptAndNotify'

/** A message about a file that still has to be stored: `says` gives it for the address of the file. */
export interface Attachment {
  file: File
  kind: FileKind
  says: (address: string) => Said
}

interface Unsent {
  message: Message
  attachment?: Attachment
  /** Where the file can be seen until it is stored. */
  preview?: string
}

/** The conversations as the messaging server reports them, and what is still to be sent to them. */
export const useConversations = defineStore('conversation', {
  state: () => ({
    allConversation: [] as Conversation[],
    /** The user's own messages that haven't arrived, of all conversations. They stay until they are sent again. */
    unsent: [] as Unsent[],
  }),
  getters: {
    totalUnreadCount: ({ allConversation }) => allConversation.reduce((sum, { unreadCount }) => sum + unreadCount, 0),
  },
  actions: {
    /** Their senders needn't send them again, even where the answer was lost. */
    arrived(messages: Message[]) {
      const ids = new Set(messages.map(({ ID }) => ID))
      this.unsent = this.unsent.filter(({ message }) => !ids.has(message.ID))
    },

    /** Shows a message of the user's own and sends it, with its file if it has one. */
    async sendMessage(conversationID: string, said: Said | Attachment) {
      const attachment = 'file' in said ? said : undefined
      const preview = attachment && URL.createObjectURL(attachment.file)
      const { userID = '', nick = '', avatar = '' } = useMessaging().myInfo
      const message: Message = {
        ...('file' in said ? said.says(preview!) : said),
        ID: `${userID}-${Date.now()}-${Math.random().toString(36).slice(2)}`,
        conversationID,
        flow: 'out',
        from: userID,
        nick,
        nameCard: '',
        avatar,
        time: Math.floor(Date.now() / 1000),
        status: 'sending',
        isRevoked: false,
        isPeerRead: false,
      }
      this.unsent.push({ message, attachment, preview })
      await this.deliver(message.ID)
    },

    /** Sends a message that hasn't arrived yet. One that fails stays and says why. */
    async deliver(ID: string) {
      const waiting = this.unsent.find(({ message }) => message.ID === ID)
      if (!waiting) return
      const { message, attachment, preview = '' } = waiting
      Object.assign(message, { status: 'sending', failure: undefined, progress: attachment && 0 })
      try {
        if (attachment) {
          const onProgress = (gone: number) => (message.progress = gone)
          const {
            stored: [stored],
            msg,
          } = await uploadFiles([attachment.file], attachment.kind, { onProgress })
          // Whoever has signed in since doesn't send it.
          if (!this.unsent.includes(waiting)) return
          if (!stored) throw new Error(msg)
          Object.assign(message, attachment.says(stored.file_path), { progress: undefined })
          waiting.attachment = undefined
          URL.revokeObjectURL(preview)
        }
        await im.send(message)
      } catch (reason) {
        Object.assign(message, { status: 'fail', failure: (reason as Error).message, progress: undefined })
      }
    },

    /** Gives up a message that hasn't arrived. */
    discard(ID: string) {
      this.unsent = this.unsent.filter(({ message }) => message.ID !== ID)
    },

    /** Opens a chat: "C2C" and a user id, or "GROUP" and a group id. It loads in its own page. */
    checkoutConversation(conversationID: string) {
      const chat = this.allConversation.find(held => held.conversationID === conversationID)
      open('pages_im/index/chat', { conversationID, toAccount: chat && nameOf(chat), type: chat?.type, isPinned: chat?.isPinned })
    },
  },
})
