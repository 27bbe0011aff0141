import { confirm } from './say'

/** Schemes that would run in, or read from, the app's own origin. */
const refused = ['javascript:', 'data:', 'blob:', 'file:', 'vbscript:']

/** Opens an address from outside in the system's browser. Says why when it can't be opened. */
export function openOutside(address: string): string {
  // A path leads to the app's own server; any other text needs a scheme to be an address.
  const whole = address.startsWith('/') ? location.origin + address : address
  if (!URL.canParse(whole) || refused.includes(new URL(whole).protocol)) return '无法打开该链接'
  const open = () => window.open(whole, '_blank', 'noopener,noreferrer')
  // A browser opens a window only right after a tap. Later, as after a scan, it takes another one.
  if (navigator.userActivation?.isActive ?? true) open()
  else void confirm({ title: '打开链接', text: whole, confirm: '打开' }).then(wanted => wanted && open())
  return ''
}
