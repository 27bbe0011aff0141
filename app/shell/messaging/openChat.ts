import { open } from '../../../host/navigate'
import { toast } from '../../../host/say'
import { useConversations } from './conversations'

export const openChat = (mobile: string) => useConversations().checkoutConversation(`C2C${mobile}`)

export const openGroupChat = (groupID: string | number) => useConversations().checkoutConversation(`GROUP${groupID}`)

/** For who is known by a cloud account alone, as the author of a video or the customer service of a shop. */
export const openAccountChat = (uni_id: string) => open('pages_im/index/chat', { uni_id })

/** How customer service is reached: by its cloud account, else by its number. Back ends write "null" for none. */
export interface ServiceContact {
  uni_id?: string | null
  mobile?: string | null
}

export function openServiceChat({ uni_id, mobile }: ServiceContact) {
  const isSet = (id?: string | null): id is string => !!id && id !== 'null'
  if (isSet(uni_id)) openAccountChat(uni_id)
  else if (isSet(mobile)) openChat(mobile)
  else toast('未绑定客服IM')
}
