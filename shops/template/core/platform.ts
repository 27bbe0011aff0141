import { isInWeChat, platform } from '../../../host/system'

export type Container = 'H5' | 'App' | 'WechatOfficialAccount' | 'WechatMiniProgram'

/** Set when the phone app shows the shop in a frame. */
const inApp = window.parent !== window

/** What pages know of the container they run in. */
export const $platform = {
  /** Browsers but WeChat's are "H5". While developing, VITE_SHOP_CONTAINER shows what a shop does in the others. */
  name: ((import.meta.env.DEV && import.meta.env.VITE_SHOP_CONTAINER) ||
    (isInWeChat() && !inApp ? 'WechatOfficialAccount' : 'H5')) as Container,
  /** WeChat can be asked who the user is. */
  get isWechatInstalled() {
    return this.name !== 'H5'
  },
  os: platform(),
  /** The container draws a capsule over the top right corner. */
  inApp,
  /** Height of a navigation bar. */
  navbar: 44,
  /** The address that the document was opened at. */
  landingPage: location.href,
}
