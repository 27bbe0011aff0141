import { parseUrl } from '../host/text'

/** An http(s) address; a path leads to the app's own server. Nothing for any other text. */
export function webAddress(text: string) {
  const address = text ? parseUrl(text, location.href) : undefined
  if (address && /^https?:$/.test(address.protocol)) return address
}

/** The host of an address, unless that is the app's own or belongs to the given server. Any address may stand in a link: what comes from elsewhere doesn't speak for the app. */
export function foreignHost(text: string, server: string) {
  const address = webAddress(text)
  if (address && ![location.origin, webAddress(server)?.origin].includes(address.origin)) return address.host
}

/** What a page from elsewhere may do in its frame: all but put itself in the app's place. Payments open other apps. */
export const FOREIGN_FRAME =
  'allow-scripts allow-same-origin allow-forms allow-modals allow-downloads allow-popups allow-popups-to-escape-sandbox ' +
  'allow-top-navigation-to-custom-protocols'
