import { config, shopAddress } from '../../shell/config'
import { kept } from '../../shell/session'
import type { BridgeMessage } from './useBridge'

interface WebApp {
  address: string
  /** Answers with a login token of the web app's own back end. */
  tokenRoute: string
  /** What the web app hears before the token, in this order. */
  messages: BridgeMessage[]
}

const takeaway = { address: shopAddress('takeaway'), tokenRoute: 'user.useropen/getOmtpUserInfo' }
const templateId = { name: 'templateId', value: 17 }
const hangzhou = { name: 'latandlon', value: { longitude: '120.26457', latitude: '30.18534' } }

/** The web apps by the names that pages open them with, told the phone's position as it is now. */
export const webApps = () =>
  new Map<string | undefined, WebApp>([
    ['shop', { address: shopAddress('shop'), tokenRoute: 'user.useropen/getCountySpecialUserInfo', messages: [templateId] }],
    ['takeaway', { ...takeaway, messages: [templateId, { name: 'latandlon', value: kept.value('latandlon') ?? {} }] }],
    ['life', { ...takeaway, messages: [hangzhou] }],
    ['movie', { ...takeaway, messages: [hangzhou, { name: 'movie' }] }],
    ['myPet', { address: shopAddress('myPet'), tokenRoute: 'user.useropen/getMiravoUserInfo', messages: [] }],
    [
      'jiudian',
      {
        address: `${config.hotel_url}/H5/`,
        tokenRoute: 'user.useropen/getHotelUserInfo',
        messages: [{ name: 'jiudian' }],
      },
    ],
  ])
