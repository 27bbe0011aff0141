import { until } from '@vueuse/core'
import { defineStore } from 'pinia'
import { token } from '../session'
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

/** The login comes a moment after the first page, later on a bad line. Whoever asks without it is refused. */
export async function untilReady() {
  if (token()) await until(() => useMessaging().isSdkReady).toBe(true, { timeout: 10_000 })
}

/** Leaves nothing of the user's chats to the next one. */
export function resetStore() {
  useMessaging().$reset()
  useConversations().$reset()
}
