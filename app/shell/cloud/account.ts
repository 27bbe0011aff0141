import { defineStore } from 'pinia'
import type { Data } from '../../../host/client'
import { config } from '../config'
import { createService, dataOf } from '../service'
import { kept } from '../session'

/** What the AI assistant grants the user. */
interface Allowances {
  /** Questions left. */
  number: number
  /** Conversations held. */
  openNum: number
  isvip: 0 | 1
  inviteCode: string | 0
  /** Reward videos watched. */
  broadNumber: number
  /** When the membership ends. */
  endTime: number | null
}

/** The user's record in the serverless cloud. */
export interface CloudAccount extends Allowances {
  uid: string
  mobile: string
  avatar_file: { extname: string; name: string; url: string }
}

/** The login of the cloud account. It ends with the kept values. */
const cloudToken = () => kept.text('cloud_token')

const service = createService(`${config.cloudUrl}/account`, cloudToken, { endings: {} })

/** An answer that comes after the user left is nobody's. */
async function ask(route: string, data?: Data) {
  const asker = cloudToken()
  if (!asker) throw new Error('not signed in')
  const record = await dataOf(service<CloudAccount>(route, data))
  if (cloudToken() !== asker) throw new Error('signed out')
  return record
}

/** The app's copy of that record. */
export const useCloudAccount = defineStore('cloudAccount', {
  state: () => ({ record: {} as Partial<CloudAccount> }),
  actions: {
    async login(token: string) {
      kept.set('cloud_token', token)
      this.record = await ask('record')
    },
    /** The record, also after a new start of the app. */
    async known() {
      if (!this.record.uid) this.record = await ask('record').catch(() => ({}))
      return this.record
    },
    async save(fields: Partial<CloudAccount>) {
      this.record = await ask('save', fields)
    },
    logout() {
      kept.remove('cloud_token')
      this.$reset()
    },
  },
})
