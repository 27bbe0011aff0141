/** Schemes that would run in, or read from, the app's own origin. */
const refused = ['javascript:', 'data:', 'blob:', 'file:', 'vbscript:']

/** Opens an address from outside in the system's browser. Says why when it can't be opened. */
export function openOutside(address: string): string {
  if (!URL.canParse(address, location.href) || refused.includes(new URL(address, location.href).protocol)) {
    return '无法打开该链接'
  }
  window.open(address, '_blank', 'noopener,noreferrer')
  return ''
}
