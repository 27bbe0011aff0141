import { defineStore } from 'pinia'
import type { Data } from '../../../host/client'
import { config } from '../config'
import { askQuietly } from '../requests'
import { createService } from '../service'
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

/** The record, if it can be had. An answer that comes after the user left is nobody's. */
async function ask(route: string, data?: Data) {
  const asker = cloudToken()
  const record = asker ? await askQuietly<CloudAccount>(service, route, data) : undefined
  return cloudToken() === asker ? record : undefined
}

/** The app's copy of that record. */
export const useCloudAccount = defineStore('cloudAccount', {
  state: () => ({ record: {} as Partial<CloudAccount> }),
  actions: {
    async login(token: string) {
      this.$reset()
      kept.set('cloud_token', token)
      await this.known()
    },
    /** The record, also after a new start of the app. */
    async known() {
      if (!this.record.uid) this.record = (await ask('record')) ?? {}
      return this.record
    },
    async save(fields: Partial<CloudAccount>) {
      this.record = (await ask('save', fields)) ?? this.record
    },
    logout() {
      kept.remove('cloud_token')
      this.$reset()
    },
  },
})
