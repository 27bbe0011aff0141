import { CircleUserRound, GraduationCap, House, MessageCircle, ShoppingBag, Store, UsersRound, Wallet } from '@lucide/vue'
import { platform } from '../../host/system'
import { tabBar, type TabBarItem } from '../../host/tabBar'
import { identity } from './session'
import { useStore } from './store'

export const HOME = 'pages/reindex/reindex'
export const MERCHANT_HOME = 'pages/pages/index/index'
/** The home tab of the stored identity. */
export const ownHome = () => (identity() === '商家' ? MERCHANT_HOME : HOME)
export const MESSAGES_TAB = 3
export const MY_TAB = 4

/** Entries 0 to 4 are the influencers', 5 to 8 the merchants'. */
export const tabs: TabBarItem[] = [
  { pagePath: HOME, text: '首页', icon: House },
  { pagePath: 'pages/shoppingMall/recommend', text: '商城', icon: ShoppingBag },
  { pagePath: 'pages/vdplay/find', text: '社群', icon: UsersRound },
  { pagePath: 'pages_im/index/index', text: '消息', icon: MessageCircle },
  { pagePath: 'pages/remy/remy', text: '我的', icon: CircleUserRound },
  { pagePath: MERCHANT_HOME, text: '首页', icon: Store },
  { pagePath: 'pages/pages/property/property', text: '资产', icon: Wallet },
  { pagePath: 'pages/pages/college/college', text: '学院', icon: GraduationCap },
  { pagePath: 'pages/pages/my/my', text: '我的', icon: CircleUserRound },
]

export const tabStyle = { background: '#ffffff', color: 'var(--color-muted)', selectedColor: 'var(--text-color-accent)' }

/** The numbers of the entries that the identity sees. The community is hidden from an iOS review. */
export function tabSet(who: string, system: 'ios' | 'android', inReview: boolean) {
  if (who === '商家') return [5, 6, 7, 8]
  return system === 'ios' && inReview ? [0, 1, 3, 4] : [0, 1, 2, 3, 4]
}

/** Shows the tab set of the stored identity, in its colour. */
export function BottomComponent() {
  const who = identity()
  tabBar.style = who === '商家' ? { ...tabStyle, selectedColor: '#212330' } : tabStyle
  const set = tabSet(who, platform(), useStore().isIosShow)
  tabs.forEach((_, number) => (set.includes(number) ? tabBar.show(number) : tabBar.hide(number)))
}
