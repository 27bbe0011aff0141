import { defineStore } from 'pinia'
import { createCloudService } from '../cloud/account'
import { config } from '../config'

const ask = createCloudService(`${config.messagingUrl}/kit`)

/** What waits for the user, as the chat kit of their cloud account counts it. */
export const useChatKit = defineStore('chatKit', {
  state: () => ({ unread: 0, notices: 0 }),
  actions: {
    /** The counts stay as they are when none can be had. */
    async loadConversations() {
      const counts = await ask<{ unread: number; notices: number }>('waiting').catch(() => undefined)
      this.$patch({ ...counts })
    },
  },
})
