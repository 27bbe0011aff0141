import dayjs from 'dayjs'
import { defineStore } from 'pinia'
import { open } from '../../../host/navigate'
import { hideLoading, toast } from '../../../host/say'
import { token } from '../session'
import { uploadFiles, type FileKind } from '../uploadFile'
import { im } from './im'
import type { Conversation, Message, Said } from './records'
import { untilReady, useMessaging } from './store'

const PAGE = 15

/** What a chat list shows for a time in seconds. */
export function formatTime(seconds: number) {
  const time = dayjs.unix(seconds)
  const now = dayjs()
  if (time.isSame(now, 'day')) return time.format('HH:mm')
  if (time.isSame(now.subtract(1, 'day'), 'day')) return time.format('昨天 HH:mm')
  return time.format(time.isSame(now, 'year') ? 'MM-DD' : 'YYYY-MM-DD')
}

const addTime = (message: Message) => Object.assign(message, { newtime: formatTime(message.time) })

const noConversation = () => ({
  currentConversationID: '',
  currentConversation: {} as Partial<Conversation>,
  /** Oldest first. Each opening of a chat has a list of its own, which tells late answers from due ones. */
  currentMessageList: [] as Message[],
  nextReqMessageID: '',
  isCompleted: false,
  isLoading: false,
})

/** Whom or what a conversation is with. */
export function nameOf({ type, userProfile, groupProfile }: Conversation) {
  if (type === 'C2C') return userProfile?.nick || userProfile?.userID
  if (type === 'GROUP') return groupProfile?.name || groupProfile?.groupID
  return '系统通知'
}

/** A message about a file that still has to be stored. `says` gives it once there is an address. */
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

/** The conversations as the messaging server reports them, and the open one with its messages. */
export const useConversations = defineStore('conversation', {
  state: () => ({
    allConversation: [] as Conversation[],
    /** The user's own messages that haven't arrived, of all conversations. They stay until they are sent again. */
    unsent: [] as Unsent[],
    ...noConversation(),
  }),
  getters: {
    currentConversationType: ({ currentConversationID: id }) =>
      (['C2C', 'GROUP'] as const).find(type => id.startsWith(type)) ?? '',
    /** The other's user id or the group's id. */
    toAccount(): string | undefined {
      const type = this.currentConversationType
      return type ? this.currentConversationID.slice(type.length) : undefined
    },
    toName: ({ currentConversation: { userProfile, groupProfile } }) => userProfile?.userID ?? groupProfile?.name,
    totalUnreadCount: ({ allConversation }) => allConversation.reduce((sum, { unreadCount }) => sum + unreadCount, 0),
  },
  actions: {
    unshiftMessageList(messages: Message[]) {
      this.currentMessageList.unshift(...this.fresh(messages))
    },
    receiveMessage(messages: Message[]) {
      this.currentMessageList.push(...this.fresh(messages))
    },
    /** Pages and events overlap: a message that is loaded already doesn't come again. */
    fresh(messages: Message[]) {
      const held = new Set(this.currentMessageList.map(({ ID }) => ID))
      return messages.filter(({ ID }) => !held.has(ID)).map(addTime)
    },
    /** Messages that were read or taken back meanwhile. */
    changeMessages(messages: Message[]) {
      for (const { ID, isRevoked, isPeerRead } of messages) {
        const held = this.currentMessageList.find(message => message.ID === ID)
        if (held) Object.assign(held, { isRevoked, isPeerRead })
      }
    },
    removeMessage({ ID }: Message) {
      const at = this.currentMessageList.findIndex(message => message.ID === ID)
      if (at >= 0) this.currentMessageList.splice(at, 1)
    },
    updateCurrentConversation(conversation: Conversation) {
      this.currentConversation = conversation
      this.currentConversationID = conversation.conversationID
    },
    updateAllConversation(conversations: Conversation[]) {
      for (const { lastMessage } of conversations) {
        if (lastMessage) lastMessage._lastTime = formatTime(lastMessage.lastTime)
      }
      this.allConversation = conversations
      const open = conversations.find(({ conversationID }) => conversationID === this.currentConversationID)
      if (open) this.currentConversation = open
    },
    resetCurrentConversation() {
      Object.assign(this, noConversation())
    },
    resetAllConversation() {
      this.allConversation = []
    },

    onMessageEvent(messages: Message[]) {
      this.receiveMessage(messages.filter(({ conversationID }) => conversationID === this.currentConversationID))
    },

    /** Loads the next older page of the open conversation. */
    async getMessageList() {
      if (this.isCompleted) return toast('没有更多啦', { ms: 1500 })
      if (this.isLoading) return toast('你拉的太快了', { ms: 500 })
      this.isLoading = true
      const opening = this.currentMessageList
      const page = await im.messages(this.currentConversationID, this.nextReqMessageID, PAGE).catch(() => undefined)
      if (this.currentMessageList !== opening) return
      this.isLoading = false
      if (!page) return
      const isNewest = !this.nextReqMessageID
      this.nextReqMessageID = page.nextReqMessageID
      this.isCompleted = page.isCompleted
      this.unshiftMessageList(page.messageList)
      if (isNewest) this.onMessageEvent(this.unsent.map(({ message }) => message))
    },

    /** Shows a message of the user's own and sends it, also when another chat has been opened meanwhile. */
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
        to: conversationID.replace(/^(C2C|GROUP)/, ''),
        time: Math.floor(Date.now() / 1000),
        status: 'sending',
        isRevoked: false,
        isPeerRead: false,
      }
      this.unsent.push({ message, attachment, preview })
      this.onMessageEvent([message])
      await this.deliver(message.ID)
    },

    /** Sends a message that hasn't arrived yet. One that fails stays, marked. */
    async deliver(ID: string) {
      const waiting = this.unsent.find(({ message }) => message.ID === ID)
      if (!waiting) return
      const { message, attachment, preview = '' } = waiting
      if (message.status === 'fail') {
        // It arrives after what has been said since.
        this.removeMessage(message)
        this.onMessageEvent([message])
      }
      message.status = 'sending'
      try {
        if (attachment) {
          const onProgress = (gone: number) => (message.progress = gone)
          const { stored: [stored], msg } = await uploadFiles([attachment.file], attachment.kind, { onProgress })
          // Whoever has signed in since doesn't send it.
          if (!this.unsent.includes(waiting)) return
          if (!stored) throw new Error(msg)
          Object.assign(message, attachment.says(stored.file_path), { progress: undefined })
          waiting.attachment = undefined
          URL.revokeObjectURL(preview)
        }
        const { time, status } = await im.send(message)
        Object.assign(message, { time, status })
        this.unsent = this.unsent.filter(other => other.message.ID !== ID)
      } catch {
        message.status = 'fail'
      }
    },

    /** Makes a conversation the open one and loads its newest messages. Nothing comes back when another was opened since. */
    async enterConversation(conversationID: string): Promise<Conversation | undefined> {
      await untilReady()
      this.resetCurrentConversation()
      const opening = this.currentMessageList
      im.setRead(conversationID)
      const conversation = await im.conversation(conversationID).catch(() => undefined)
      if (this.currentMessageList !== opening) return
      hideLoading()
      if (!conversation) return void toast('没有找到可聊天对象')
      this.updateCurrentConversation(conversation)
      void this.getMessageList()
      return conversation
    },

    /** Opens a chat: "C2C" and a user id, or "GROUP" and a group id. Settles once its page was asked to open. */
    async checkoutConversation(conversationID: string) {
      if (!token()) {
        hideLoading()
        return open('pages/login/openlogin')
      }
      const conversation = await this.enterConversation(conversationID)
      if (!conversation) return
      const { type, isPinned } = conversation
      open('pages_im/index/chat', { toAccount: nameOf(conversation), type, isPinned, conversationID })
    },
  },
})
