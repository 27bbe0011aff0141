import { defineStore } from 'pinia'
import { useConversations } from './conversations'
import type { Group, Profile } from './records'

/** What the messaging server says about the user. */
export const useMessaging = defineStore('messaging', {
  state: () => ({
    isSdkReady: false,
    myInfo: {} as Partial<Profile>,
    /** User ids. */
    blacklist: [] as string[],
    groupList: [] as Group[],
  }),
})

/** Leaves nothing of the user's chats to the next one. */
export function resetStore() {
  useMessaging().$reset()
  useConversations().$reset()
}
