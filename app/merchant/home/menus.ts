/*
 * Defines the entries of a merchant's menu and arranges them in two layouts, one for the tab and
 * one for the back office. Both layouts take the same entry objects, so a change to an entry shows
 * in both. The inner arrays carry the grouping: the team stands alone in the tab but shares a
 * group with the invitation entries in the office, where membership comes last.
 */
import {
  BadgeCheck,
  CircleUserRound,
  ClipboardList,
  Crown,
  FilePenLine,
  Megaphone,
  QrCode,
  Store,
  UserRoundPlus,
  UsersRound,
  UserStar,
} from '@lucide/vue'
import type { Component } from 'vue'
import { tileColours as colours } from '../../../ui/tiles'

export interface MenuEntry {
  name: string
  icon: Component
  colour: string
  /** What has no page is not open yet. */
  path?: string
  /** The page gets to know which shop it is about. */
  ofShop?: true
}

/**
 * The only entry with ofShop; the type allows just true, so the other entries leave the field out.
 */
const shop: MenuEntry = {
  name: '修改店铺资料',
  icon: FilePenLine,
  colour: colours.orange,
  path: 'methes/pages/my/dpgl/dpgl',
  ofShop: true,
}
const credentials: MenuEntry = {
  name: '店铺资质认证',
  icon: BadgeCheck,
  colour: colours.green,
  path: 'methes/pages/my/dpzzrz/dpzzrz',
}
/**
 * Has no annotation, so it is checked against MenuEntry only where menus takes it in, and an extra
 * or misspelt field would go unreported there.
 */
const accounts = { name: '子账号管理', icon: UsersRound, colour: colours.blue, path: 'methes/pages/my/zzhgl/zzhgl' }
const chain = { name: '连锁店管理', icon: Store, colour: colours.amber, path: 'methes/pages/my/lsdgl/lsdgl' }
const membership = { name: '会员中心', icon: Crown, colour: colours.amber, path: 'methes/pages/my/kthy/kthy' }
const team = { name: '我的团队', icon: UserRoundPlus, colour: colours.violet, path: 'pages/reindex/team' }
const tasks = { name: '任务中心', icon: ClipboardList, colour: colours.red, path: 'pages/remy/task_center' }
const influencers = {
  name: '我的达人',
  icon: UserStar,
  colour: colours.violet,
  path: 'pages/pages/merchant_master/merchant_master',
}
const person = { name: '个人中心', icon: CircleUserRound, colour: colours.blue, path: 'methes/pages/my/grxx/grxx' }
const invitation = { name: '邀请好友', icon: Megaphone, colour: colours.red, path: 'pages/remy/invitation/index' }
/**
 * The only entry without a path, and listed for the office alone.
 */
const code = { name: '我的邀请码', icon: QrCode, colour: colours.green }

/** What the merchants' own page leads to, as their tab and as a page of the back office. */
export const menus: Record<'tab' | 'office', MenuEntry[][]> = {
  tab: [[shop, credentials], [accounts, chain], [membership], [team], [tasks, influencers, person]],
  office: [[shop, credentials], [accounts, chain], [team, invitation, code], [tasks, influencers, person], [membership]],
}
