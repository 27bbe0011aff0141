/** Schemes that would run in, or read from, the app's own origin. */
const refused = ['javascript:', 'data:', 'blob:', 'file:', 'vbscript:']

/** Opens an address from outside in the system's browser. Says why when it can't be opened. */
export function openOutside(address: string): string {
  // A path leads to the app's own server; any other text needs a scheme to be an address.
  const whole = address.startsWith('/') ? location.origin + address : address
  if (!URL.canParse(whole) || refused.includes(new URL(whole).protocol)) return '无法打开该链接'
  window.open(whole, '_blank', 'noopener,noreferrer')
  return ''
}
