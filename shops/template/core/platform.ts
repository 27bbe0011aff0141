import { platform } from '../../../host/system'

/** Set when the phone app shows the shop in a frame. */
const inApp = window.parent !== window

/** What pages know of the container they run in. */
export const $platform = {
  name: 'H5' as 'H5' | 'App' | 'WechatOfficialAccount' | 'WechatMiniProgram',
  os: platform(),
  /** The container draws a capsule over the top right corner. */
  inApp,
  capsule: inApp ? { width: 88, height: 32, right: 8 } : { width: 0, height: 32, right: 0 },
  /** Height of a navigation bar. */
  navbar: 44,
  /** The address that the document was opened at. */
  landingPage: location.href,
}
