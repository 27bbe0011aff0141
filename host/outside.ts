import { askNoMore, confirm, toast } from './say'
import { platform } from './system'
import { parseUrl } from './text'

/** Schemes that would run in, or read from, the app's own origin. */
const refused = ['javascript:', 'data:', 'blob:', 'file:', 'vbscript:']

interface Opening {
  /** What a user is asked about who has to be asked first, in place of the address itself. */
  named?: string
  /** Says why it can't be opened; a short message does unless a page needs more. */
  tell?: (fault: string) => unknown
  /** In a browser without windows a web page takes the app's place, also from a frame of its own. The app begins anew after it. */
  takesPlace?: boolean
}

/** Whether the browser let it open. It tells only those who hold the new window, which must not hold this one in turn. */
function openWindow(address: string) {
  const opened = window.open(address, '_blank')
  if (opened) opened.opener = null
  return !!opened
}

/** Whether the app is left at once: some browsers show the address in its place, and say that nothing opened. */
const isLeft = () =>
  new Promise<boolean>(resolve => {
    document.addEventListener('visibilitychange', () => resolve(true), { once: true })
    setTimeout(resolve, 1000, false)
  })

/** Asks whether to open it. Nothing comes of that where the user went elsewhere and comes back. */
async function mayOpen(text: string) {
  const answered = new AbortController()
  let isBack = false
  const hear = () => {
    isBack = document.visibilityState === 'visible'
    if (isBack) askNoMore()
  }
  document.addEventListener('visibilitychange', hear, { signal: answered.signal })
  const may = await confirm({ title: '打开链接', text, confirm: '打开' })
  answered.abort()
  return isBack ? undefined : may
}

/**
 * Opens an address from outside in the system's browser, and tells whether. Nothing where the browser says that it didn't: it
 * may show the address in place of the app, even later. The user knows why not.
 */
export async function openOutside(address: string, { named, tell = toast, takesPlace }: Opening = {}) {
  // A path leads to the app's own server; any other text needs a scheme to be an address.
  const whole = address.startsWith('/') ? location.origin + address : address
  const protocol = parseUrl(whole)?.protocol
  const isAllowed = protocol && !refused.includes(protocol)
  if (isAllowed) {
    // A browser opens a window only right after a tap, an iPhone none once a back end was asked. Later it takes another tap.
    const mayAlready = navigator.userActivation?.isActive ?? true
    if (mayAlready && openWindow(whole)) return true
    const may = await mayOpen(named ?? whole)
    // Who comes back while it is asked has been there.
    if (!may) return mayAlready && may === undefined
    if (openWindow(whole) || (await isLeft())) return true
    // Only a frame whose page is of the same origin knows the element that it lies in.
    const isOurs = window.parent === window || window.frameElement
    if (takesPlace && protocol.startsWith('http') && isOurs) return window.parent.location.assign(whole)
  }
  tell('无法打开该链接')
  return isAllowed ? undefined : false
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
