import { useConversations } from './conversations'
import { im } from './im'

/** Each way settles once the chat opens, or once the user has read that there is nobody to chat with. */
export const openChat = (mobile: string) => useConversations().checkoutConversation(`C2C${mobile}`)

export const openGroupChat = (groupID: string | number) => useConversations().checkoutConversation(`GROUP${groupID}`)

/** For who is known by a cloud account alone, as the author of a video or the customer service of a shop. */
export async function openAccountChat(uniId: string) {
  const conversationID = await im.conversationWith(uniId).catch(() => '')
  await useConversations().checkoutConversation(conversationID)
}
