import { defineStore } from 'pinia'
import { currentUser } from '../session'
import type { Group, Profile } from './records'

type MessagingState =
  /** Nobody is signed in, or somebody without a phone number, which is what people chat by. */
  | 'signedOut'
  | 'signingIn'
  /** The login was refused. Whatever is asked next tries it anew. */
  | 'refused'
  /** Signed in; the conversations are still on their way. */
  | 'syncing'
  | 'ready'

/** What the messaging server says about the user. */
export const useMessaging = defineStore('messaging', {
  state: () => ({
    // The login begins a moment after the first page.
    state: (currentUser()?.mobile ? 'signingIn' : 'signedOut') as MessagingState,
    myInfo: {} as Partial<Profile>,
    /** User ids. */
    blacklist: [] as string[],
    groupList: [] as Group[],
  }),
})
