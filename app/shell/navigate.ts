import { readAddress } from '../../host/address'
import { isTabPath, push, relaunch, replace, switchTab } from '../../host/stack'

/** These always start the app anew. */
const roots = ['pages/index/index', 'pages/product/category', 'pages/cart/cart']

/** Opens an address that may name any page; a tab is switched to. */
export function gotoPage(url: string, mode?: 'redirect' | 'reLaunch') {
  if (!url) return false
  const { path } = readAddress(url)
  if (mode === 'reLaunch' || roots.includes(path)) relaunch(url)
  else if (isTabPath(path)) switchTab(url)
  else if (mode === 'redirect') replace(url)
  else push(url)
}

/** Opens an address on top of the current page; one that names no page opens nothing. */
export function navTo(url: string) {
  try {
    push(url)
  } catch {
    // The page stays.
  }
}
