/*
 * Describes the pet shop in one record: where its back end is, which tabs and pages it has and
 * which block it adds for live streams. The home tab opens a page of its own, while
 * pages/index/index serves as the mall and gets only props here.
 */
import { CircleUserRound, Crown, House, LayoutGrid, Store } from '@lucide/vue'
import { servers } from '../servers'
import LiveBlock from '../template/blocks/LiveBlock.vue'
import type { ShopBuild } from '../template/core/build'
import HomePage from './home/HomePage.vue'

export const build: ShopBuild = {
  name: 'Miravo',
  accent: '#087a63',
  ...servers.pet,
  home: 'pages/index/home',
  tabBar: [
    { pagePath: 'pages/index/category', text: '分类', icon: LayoutGrid },
    { pagePath: 'pages/index/home', text: '首页', icon: House },
    { pagePath: 'pages/index/index', text: '商城', icon: Store },
    { pagePath: 'pages/index/vip', text: '会员', icon: Crown },
    { pagePath: 'pages/index/user', text: '我的', icon: CircleUserRound },
  ],
  pages: [
    { path: 'pages/index/index', props: { title: 'Miravo商城', navbar: 'inner' } },
    {
      path: 'pages/index/home',
      title: '首页',
      pullDown: true,
      meta: { sync: true, title: '首页', group: '商城' },
      // Wrapped to look like the result of import(), though the page is already loaded with this
      // record.
      component: () => ({ default: HomePage }),
    },
    {
      path: 'pages/index/vip',
      title: '会员',
      pullDown: true,
      meta: { sync: true, title: '会员', group: '商城' },
      // Fetched when the function is called, not with the record.
      component: () => import('./VipPage.vue'),
    },
  ],
  goodsBar: ['collect', 'service', 'share'],
  blocks: { mplive: LiveBlock },
  messages: {},
}
