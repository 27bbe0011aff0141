import { takePayment } from './payment'
import { oneOf } from './standIn'

/*
 * What WeChat does for a web page that it shows. A browser can't: while developing, lists of what can come of it stand
 * in, and in a build for users it fails.
 */

interface WeChatAddress {
  userName: string
  telNumber: string
  provinceName: string
  cityName: string
  countryName: string
  detailInfo: string
}

/** The user's address book while developing. */
const addresses: WeChatAddress[] = import.meta.env.DEV
  ? [
      {
        userName: '周野',
        telNumber: '13800000002',
        provinceName: '浙江省',
        cityName: '杭州市',
        countryName: '萧山区',
        detailInfo: '市心北路108号2幢601室',
      },
    ]
  : []

/** What a page tells WeChat without asking the user. */
interface Told {
  /** WeChat listens to the page once it has accepted this signature of its address. */
  config: (signature: object) => Promise<void>
  /** What the page gives to friends and to the timeline. */
  updateShareInfo: (info: { title: string; desc: string; link: string; image: string }) => Promise<void>
}
const told: Told = { config: async () => {}, updateShareInfo: async () => {} }

export const weChatKit = {
  ...told,
  /** An entry of the user's address book; nothing when they closed it. */
  async openAddress() {
    const entries = addresses.map(address => ({ name: address.detailInfo, address }))
    return (await oneOf<{ address?: WeChatAddress }>('微信收货地址', [...entries, { name: '取消' }])).address
  },
  wxpay: (payData: object) => takePayment('微信支付', payData),
}
