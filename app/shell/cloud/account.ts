import { defineStore } from 'pinia'
import { config } from '../config'
import { askQuietly } from '../requests'
import { createService } from '../service'
import { kept } from '../session'

/** The user's record in the serverless cloud, with what the AI assistant grants them. */
export interface CloudAccount {
  uid: string
  mobile: string
  avatar_file: { extname: string; name: string; url: string }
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

/** The login of the cloud account. It ends with the kept values. */
const cloudToken = () => kept.text('cloud_token')

const service = createService(`${config.cloudUrl}/account`, cloudToken, { endings: {} })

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
      if (!this.record.uid) this.record = (await askQuietly<CloudAccount>(service, 'record')) ?? {}
      return this.record
    },
    async save(fields: Partial<CloudAccount>) {
      this.record = (await askQuietly<CloudAccount>(service, 'save', fields)) ?? this.record
    },
    logout() {
      kept.remove('cloud_token')
      this.$reset()
    },
  },
})
