import { showLoading, toast } from '../../../host/say'
import { useConversations } from './conversations'
import { im } from './im'
import { untilReady } from './store'

/** Each way settles once the chat opens, or once the user has read that there is nobody to chat with. */
export const openChat = (mobile: string) => useConversations().checkoutConversation(`C2C${mobile}`)

export const openGroupChat = (groupID: string | number) => useConversations().checkoutConversation(`GROUP${groupID}`)

/** For who is known by a cloud account alone, as the author of a video or the customer service of a shop. */
export async function openAccountChat(uniId: string) {
  await untilReady()
  const conversationID = await im.conversationWith(uniId).catch(() => '')
  await useConversations().checkoutConversation(conversationID)
}

/** How customer service is reached: by its cloud account, else by its number. Back ends write "null" for none. */
export interface ServiceContact {
  uni_id?: string | null
  mobile?: string | null
}

export async function openServiceChat({ uni_id, mobile }: ServiceContact) {
  const isSet = (id?: string | null): id is string => !!id && id !== 'null'
  if (!isSet(uni_id) && !isSet(mobile)) return toast('未绑定客服IM')
  showLoading('连接客服中...')
  await (isSet(uni_id) ? openAccountChat(uni_id) : openChat(mobile!))
}
