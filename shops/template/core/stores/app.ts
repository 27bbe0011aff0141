import { defineStore } from 'pinia'
import { $api } from '../api'
import type { Answer } from '../request'
import type { DiyBlock, NavbarStyle, PageBackground } from '../template'

interface RichTextLink {
  id: number
  title: string
}

/** A page as the shop's operator designed it. */
export interface PageDesign {
  data?: DiyBlock[]
  style?: { background?: PageBackground; navbar?: NavbarStyle }
}

export interface PopupPicture {
  src: string
  url: string
  /** 1: once for each user. */
  show: number
}

interface AppTemplate {
  home: PageDesign
  user: PageDesign
  /** What every page shows. */
  basic: {
    floatMenu?: {
      show: number
      /** 1 opens upwards, anything else sideways. */
      mode: number
      /** 0 leaves the titles out. */
      isText: number
      list: { src: string; url: string; title?: { text: string; color?: string } }[]
    }
    popupImage?: { list: PopupPicture[] }
  }
}

interface AppSettings {
  info: {
    name: string
    logo: string
    version: string
    user_protocol: RichTextLink
    privacy_protocol: RichTextLink
    about_us: RichTextLink
    copyright: string
    copytime: string
  }
  platform: {
    share: {
      methods: ('forward' | 'poster' | 'link')[]
      forwardInfo: { title: string; image: string; subtitle: string }
      linkAddress: string
      posterInfo: { user_bg: string; goods_bg: string; groupon_bg: string }
    }
    payment: string[]
    recharge_payment: string[]
    auto_login: number
  }
  template: AppTemplate
  /** Where the customer service is reached; further settings are those of the connection. */
  chat: { chat_domain?: string; room_id?: string }
}

let newest: Answer<AppSettings>

/** The shop's settings and page designs. */
export const useAppStore = defineStore('app', {
  state: () => ({
    info: {} as Partial<AppSettings['info']>,
    platform: {} as Partial<AppSettings['platform']>,
    template: {} as Partial<AppTemplate>,
    chat: {} as AppSettings['chat'],
    /** "waimai" while the phone app shows the shop for takeaway; it holds for one opening. */
    type: '' as '' | 'waimai',
    /** The shop is being started, and tells itself if that fails. */
    isStarting: false,
  }),
  actions: {
    /** Loads everything but the type; what fails leaves all as it was. Gives the answer to the last call of all. */
    async init(templateId?: string | number): Answer<AppSettings> {
      const asked = (newest = $api.app.init<AppSettings>(templateId))
      const answer = await asked
      if (asked !== newest) return newest
      if (answer && answer.error === 0) {
        const { info, platform, template, chat } = answer.data ?? {}
        Object.assign(this, { info: info ?? {}, platform: platform ?? {}, template: template ?? {}, chat: chat ?? {} })
      }
      return answer
    },
    getshoptype(type: 'waimai') {
      this.type = type
    },
  },
})
