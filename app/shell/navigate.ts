import { readAddress } from '../../host/address'
import { openOutside } from '../../host/outside'
import { isTabPath, NavigationFailed, push, relaunch, replace, switchTab } from '../../host/stack'

/** These always start the app anew. */
const roots = ['pages/index/index', 'pages/product/category', 'pages/cart/cart']

/** Links come from back ends: one that names no page opens nothing, and the page stays. */
function attempt(open: (address: string) => void, url: string) {
  try {
    open(url)
  } catch (error) {
    if (!(error instanceof NavigationFailed)) throw error
  }
}

/** Opens an address that may name any page; a tab is switched to. */
export function gotoPage(url: string, mode?: 'redirect' | 'reLaunch') {
  if (!url) return false
  const { path } = readAddress(url)
  if (mode === 'reLaunch' || roots.includes(path)) attempt(relaunch, url)
  else if (isTabPath(path)) attempt(switchTab, url)
  else attempt(mode === 'redirect' ? replace : push, url)
}

/** Follows what the back office has set: a web address, or a page of the app with its query. */
export function openLink(link: string) {
  if (/^https?:\/\//i.test(link)) openOutside(link)
  else gotoPage(link)
}

/** Opens an address on top of the current page. */
export const navTo = (url: string) => attempt(push, url)
