import dayjs from 'dayjs'
import { defineStore } from 'pinia'
import { open } from '../../../host/navigate'
import { scrollTo } from '../../../host/page'
import { hideLoading, toast } from '../../../host/say'
import { currentPage } from '../../../host/stack'
import { im, type Conversation, type Message } from './im'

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

function nameOf({ type, userProfile, groupProfile }: Conversation) {
  if (type === 'C2C') return userProfile?.nick || userProfile?.userID
  if (type === 'GROUP') return groupProfile?.name || groupProfile?.groupID
  return '系统通知'
}

/** The conversations as the messaging server reports them, and the open one with its messages. */
export const useConversations = defineStore('conversation', {
  state: () => ({ allConversation: [] as Conversation[], ...noConversation() }),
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
    /** Shows a message of the user's own. */
    sendMessage(message: Message) {
      this.receiveMessage([message])
      const page = currentPage.value
      setTimeout(() => {
        if (currentPage.value === page) scrollTo(99999)
      }, 800)
    },
    removeMessage({ ID }: Message) {
      const at = this.currentMessageList.findIndex(message => message.ID === ID)
      if (at >= 0) this.currentMessageList.splice(at, 1)
    },
    changeMessageStatus(index: number) {
      this.currentMessageList[index]!.status = 'fail'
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
      this.nextReqMessageID = page.nextReqMessageID
      this.isCompleted = page.isCompleted
      this.unshiftMessageList(page.messageList)
    },

    /** Opens a chat: "C2C" and a user id, or "GROUP" and a group id. Settles once its page was asked to open. */
    async checkoutConversation(conversationID: string) {
      this.resetCurrentConversation()
      const opening = this.currentMessageList
      im.setRead(conversationID)
      const conversation = await im.conversation(conversationID).catch(() => undefined)
      if (this.currentMessageList !== opening) return
      hideLoading()
      if (!conversation) return toast('没有找到可聊天对象')
      this.updateCurrentConversation(conversation)
      void this.getMessageList()
      const { type, isPinned } = conversation
      open('pages_im/index/chat', { toAccount: nameOf(conversation), type, isPinned })
    },
  },
})
