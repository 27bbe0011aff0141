import { readAddress, writeAddress } from '../../../host/address'
import { openOutside } from '../../../host/outside'
import { back, isTabPath, openPages, push, replace, switchTab } from '../../../host/stack'
import { build, pageMap } from './build'
import { $platform } from './platform'
import { useModalStore } from './stores/modal'
import { useUserStore } from './stores/user'

export { back }

type Values = NonNullable<Parameters<typeof writeAddress>[1]>

/** A link as templates and pages give it. */
type Link = string | { url: string; params?: Values }

/** Leaves for somebody else's page, and tells whether. Most refuse to be framed: from within the phone app they open outside. */
export async function leaveShop(address: string, opening?: Parameters<typeof openOutside>[1]) {
  if (!$platform.inApp) {
    location.assign(address)
    return true
  }
  return openOutside(address, opening)
}

/**
 * Opens a page, or follows a link out of the shop or to an action. Who is signed out gets the login popup
 * in place of a page that needs a login.
 */
export function go(link: Link, params: Values = {}, { redirect = false } = {}) {
  if (typeof link === 'string') {
    if (link.startsWith('http')) return void leaveShop(link)
    if (link.startsWith('action:')) {
      if (link.split(':')[1] === 'showShareModal') useModalStore().showShareModal()
      return
    }
  }
  const [path, query] =
    typeof link === 'string' ? [link.split('?')[0]!, { ...readAddress(link).query, ...params }] : [link.url, link.params]
  const page = pageMap.get(path)
  if (!page) return console.warn(`跳转路径参数错误<${path || 'EMPTY'}>`)
  if (page.meta?.auth && !useUserStore().isLogin) return useModalStore().showAuthModal()
  if (isTabPath(page.path)) switchTab(path)
  else (redirect ? replace : push)(writeAddress(path, query))
}

/** Opens a page in place of the current one. */
export const redirect = (link: Link, params?: Values) => go(link, params, { redirect: true })

/** Follows a link that anybody may have written: it opens pages of the shop and nothing else. */
export function goInside(link: string) {
  if (pageMap.has(link.split('?')[0]!)) go(link)
}

export const goHome = () => switchTab(build.home)
/** A page that was opened alone has the home page beneath it, which isn't drawn yet. */
export function hasHistory() {
  const beneath = openPages().at(-2)
  return !!beneath && (beneath.seen || beneath.entry.path !== build.home)
}

/** Shows why the shop can't go on. */
export const error = (errCode: 'NetworkError' | 'TemplateError' | 'InitError', errMsg = '') =>
  go('/pages/public/error', { errCode, errMsg })
