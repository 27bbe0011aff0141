import { cookies } from '../../host/cookies'
import { onShow } from '../../host/page'
import { confirm, toast } from '../../host/say'
import * as pages from '../../host/stack'
import { readAgain } from '../../ui/outcome'
import { currentUser, dropSession, identity, kept, token, type User } from './session'
import { BottomComponent, HOME } from './tabs'

/*
 * The ways to the login and back. It lies over the page that asked for it, and who signs in there goes on with that
 * page. Who goes back without signing in gets to the last page that does without.
 */

export const LOGIN = 'pages/login/openlogin'
/** Signs in by the user's profile, where the phone gives one. */
export const PROFILE_LOGIN = 'pages/login/login'
const logins = [LOGIN, PROFILE_LOGIN, 'pages/login/weblogin']
export const BIND_MOBILE = 'pages/login/wxLoginBindMobile'
/** Where the phone is about to get its user. */
const arrivals = [...logins, 'pages/login/mobileLogin', BIND_MOBILE, 'pages/login/bindmobile']

const isOn = (paths: string[]) => paths.includes(pages.currentPage.value!.entry.path)

/** Keeps which page somebody leaves for the login. */
export function rememberPage() {
  const { entry, query } = pages.currentPage.value!
  kept.set('currentPage', entry.path)
  kept.set('currentPageOptions', query)
}

/** Opens a login page over the current page, unless one lies there already. One of the two runs once the user is back. */
function openLogin(login: string, signedIn: () => void, declined: () => void) {
  if (isOn(logins)) return
  rememberPage()
  pages.push(login)
  pages.currentPage.value!.answer = () => (token() ? signedIn() : declined())
}

/** Where who didn't sign in got to. A page that asks for the login there by itself is left in turn. */
let returned: pages.OpenPage | undefined

function leave(page: pages.OpenPage, tab = HOME) {
  if (!pages.isTabPage(page)) page.close()
  else if (pages.currentPage.value === page) pages.switchTab(tab)
  returned = pages.currentPage.value
}

/** Leads to the login. What a page asks for before the user has touched it, it can't do without. */
export function doLogin(login = LOGIN, isNeeded = pages.isUntouched()) {
  const page = pages.currentPage.value!
  if (!isNeeded) return openLogin(login, readAgain, () => {})
  if (page === returned) return leave(page)
  const tab = pages.tabBefore() || HOME
  openLogin(
    login,
    () => pages.renewPage(page),
    () => leave(page, tab),
  )
}

/**
 * The back end takes the login no more, or there was none. Only who signs in again finds the pages as they were: they show
 * what is the user's.
 */
export function endLogin(reason = '登录失效, 重新登录', login = LOGIN) {
  const wasSignedIn = !!token()
  cookies.clear()
  dropSession()
  if (!wasSignedIn) return doLogin(login)
  toast(reason)
  openLogin(login, readAgain, () => {
    pages.renewPages()
    returned = pages.currentPage.value
  })
}

/** Who has just signed in goes on with the page that asked for it. Where none did, a home tab opens. */
export function goOn(home: string) {
  BottomComponent()
  if (!isOn(arrivals)) return
  const beneath = pages.openPages().at(-2)!
  // A page that waits is beneath, whichever another tab has kept since. After a reload none waits any more.
  if (pages.currentPage.value!.answer || beneath.entry.path === kept.text('currentPage')) pages.back()
  else pages.relaunch(home)
}

/** The user, for what nobody else may do: others get to the login. */
export function userOrLogin(login = LOGIN) {
  const user = currentUser()
  if (!user) doLogin(login)
  return user
}

/** The same, asking before it leads there. */
export async function userOrQuestion() {
  if (currentUser() || (await confirm({ text: '请先进行登录' }))) return userOrLogin()
}

/** The same as a way to handle taps. */
export const asUser =
  <Values extends unknown[]>(act: (user: User, ...values: Values) => unknown) =>
  (...values: Values) => {
    const user = userOrLogin()
    if (user) void act(user, ...values)
  }

/** The user, whom the page is about. For who signs in first, it begins anew. */
export function useUser() {
  onShow(() => {
    if (!currentUser()) doLogin(LOGIN, true)
  })
  return currentUser()
}

/** Who has none yet is an influencer. */
export function settleIdentity() {
  if (identity()) BottomComponent()
  else kept.set('identity', '达人')
}

/** A phone that nobody has used yet is asked to sign in, once. */
export function askNewcomer() {
  if (identity() || token() || isOn(arrivals)) return
  settleIdentity()
  doLogin(LOGIN, false)
}
