/*
 * Holds the tiles of the user's page as plain data in three lists: the orders, the recommended
 * services and the rest. A tile says what it leads to through a path with its query or through the
 * name of an action, and the page that shows it does the work. The page's test finds tiles by
 * their names, so a new name has to be changed there too.
 */
import {
  BadgePercent,
  Banknote,
  Bike,
  Box,
  ChartPie,
  ClipboardList,
  Crown,
  GraduationCap,
  Handshake,
  Headset,
  Heart,
  Hotel,
  Link,
  RotateCcw,
  ShieldCheck,
  Store,
  TicketCheck,
  Truck,
  UserRoundCheck,
  UserRoundCog,
  Warehouse,
} from '@lucide/vue'
import { tileColours as colours, type Tile } from '../../../ui/tiles'
import type { UserInfoRecord } from '../../shell/userInfo'

/**
 * Path and action are both optional and nothing forces one of them: a tile with neither, such as
 * 商业合作, leaves the user where they are.
 */
export interface ServiceTile extends Tile {
  /** The page that it opens; others do what the user's page knows. */
  path?: string
  /**
   * Numbers turn into text on the way: type 2 is read as '2' by the page that opens.
   */
  query?: Record<string, string | number>
  /**
   * Only names; a new one does nothing until the page that shows the tiles handles it.
   */
  action?: 'download' | 'tutor' | 'agents' | 'ownService' | 'takeaway'
  /** Which of the user's orders it counts. */
  counts?: keyof NonNullable<UserInfoRecord['order_num']>
  /** An iOS review sees it too. */
  inReview?: true
}

/**
 * Three tiles share this page and differ in dataType alone.
 */
const list = 'pages/order/myorder'
/**
 * Those with counts name a field of the user's order numbers; 收藏 is no order and has none.
 */
export const orderTiles: ServiceTile[] = [
  { name: '待付款', icon: Banknote, colour: colours.orange, path: list, query: { dataType: 'payment' }, counts: 'wait' },
  { name: '待发货', icon: Box, colour: colours.orange, path: list, query: { dataType: 'delivery' }, counts: 'delivery' },
  { name: '待收货', icon: Truck, colour: colours.orange, path: list, query: { dataType: 'received' }, counts: 'received' },
  { name: '售后', icon: RotateCcw, colour: colours.orange, path: 'pages/order/refund/index/index', counts: 'refund' },
  { name: '收藏', icon: Heart, colour: colours.orange, path: 'pages/shoppingMall/goodsCollect' },
]

/**
 * None is marked inReview, so an iOS review loses the whole section and not just some tiles.
 */
export const recommendedTiles: ServiceTile[] = [
  { name: '会员中心', icon: Crown, colour: colours.amber, path: 'pages/my-member/my-member' },
  { name: '我的店铺', icon: Store, colour: colours.blue, path: 'pages/reindex/my_doudian', query: { type: 1 } },
  { name: '抖店渠道商', icon: Handshake, colour: colours.red, path: 'pages/reindex/my_doudian', query: { type: 2 } },
  { name: '我是供应链', icon: Warehouse, colour: colours.green, path: 'pages/remy/mySupply/mySupply' },
  { name: '抖音账号', icon: ShieldCheck, colour: colours.violet, path: 'pages/remy/administration/index' },
]

/**
 * The order here is the one given to the page. Marking another tile inReview shows it in an iOS
 * review and breaks the test that expects two.
 */
export const moreTiles: ServiceTile[] = [
  { name: '下载链接', icon: Link, colour: colours.blue, action: 'download', inReview: true },
  { name: '数币渠道商', icon: BadgePercent, colour: colours.amber, path: 'pages/my/channelm/channelm' },
  { name: '官方导师', icon: UserRoundCheck, colour: colours.orange, action: 'tutor' },
  { name: 'Zubo商学园', icon: GraduationCap, colour: colours.violet, path: 'pages/article/list/list' },
  // Not open yet.
  { name: '商业合作', icon: Handshake, colour: colours.blue },
  { name: '任务中心', icon: ClipboardList, colour: colours.red, path: 'pages/remy/task_center' },
  { name: '佣金统计', icon: ChartPie, colour: colours.green, path: 'pages/remy/share/statistics' },
  { name: '我是客服', icon: UserRoundCog, colour: colours.violet, action: 'ownService' },
  { name: '客服', icon: Headset, colour: colours.green, action: 'agents', inReview: true },
  { name: '团购核销', icon: TicketCheck, colour: colours.orange, path: 'pages/remy/writeoff' },
  { name: '门店管理', icon: Store, colour: colours.blue, path: 'pages/remy/writeoffstore' },
  { name: '外卖渠道商', icon: Bike, colour: colours.amber, action: 'takeaway' },
  { name: '酒店渠道商', icon: Hotel, colour: colours.violet, path: 'pages/miniProgram/index', query: { page: 'jiudian' } },
]
