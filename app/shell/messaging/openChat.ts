import { open } from '../../../host/navigate'
import { toast } from '../../../host/say'
import { useConversations } from './conversations'

export const openChat = (mobile: string) => useConversations().checkoutConversation(`C2C${mobile}`)

export const openGroupChat = (groupID: string | number) => useConversations().checkoutConversation(`GROUP${groupID}`)

/** For who is known by a cloud account alone, as the author of a video or the customer service of a shop. */
export const openAccountChat = (uni_id: string) => open('pages_im/index/chat', { uni_id })

/** Opens one of these chats with customer service, which may have no id for it: back ends write "null" then. */
export function openServiceChat(chat: (id: string) => void, id?: string) {
  if (id && id !== 'null') chat(id)
  else toast('未绑定客服IM', { position: 'bottom' })
}
