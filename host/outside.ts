import { confirm } from './say'
import { platform } from './system'

/** Schemes that would run in, or read from, the app's own origin. */
const refused = ['javascript:', 'data:', 'blob:', 'file:', 'vbscript:']

/**
 * Opens an address from outside in the system's browser. Says why when it can't be opened. Who has to be asked first is
 * asked about `named`, else about the address itself.
 */
export function openOutside(address: string, named?: string): string {
  // A path leads to the app's own server; any other text needs a scheme to be an address.
  const whole = address.startsWith('/') ? location.origin + address : address
  if (!URL.canParse(whole) || refused.includes(new URL(whole).protocol)) return '无法打开该链接'
  const open = () => window.open(whole, '_blank', 'noopener,noreferrer')
  // A browser opens a window only right after a tap. Later, as after a scan, it takes another one.
  if (navigator.userActivation?.isActive ?? true) open()
  else void confirm({ title: '打开链接', text: named ?? whole, confirm: '打开' }).then(wanted => wanted && open())
  return ''
}

/**
 * An address for a page that takes the values of its query as they stand: only what would begin another one is
 * escaped. An iPhone opens it encoded as a whole.
 */
export function plainAddress(start: string, values: Record<string, string>) {
  const write = platform() === 'ios' ? encodeURI : String
  const pairs = Object.entries(values).map(([name, value]) => `${name}=${write(value).replaceAll('&', '%26')}`)
  return write(start) + pairs.join('&')
}
