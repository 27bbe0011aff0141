/*
 * Describes the general shop in one record: its back end and login key, spread in from servers,
 * its tabs, one page of its own and the components that stand for named blocks. The category page
 * is listed among the tabs but marked as none.
 */
import { CircleUserRound, House, LayoutGrid, ShoppingCart } from '@lucide/vue'
import { servers } from '../servers'
import GoodsList from '../template/blocks/GoodsList.vue'
import LiveBlock from '../template/blocks/LiveBlock.vue'
import type { ShopBuild } from '../template/core/build'
import ShopInfo from './ShopInfo.vue'

export const build: ShopBuild = {
  name: 'Zubo商城',
  ...servers.shop,
  home: 'pages/index/index',
  tabBar: [
    { pagePath: 'pages/index/index', text: '首页', icon: House },
    // Links open it with a category.
    { pagePath: 'pages/index/category', text: '分类', icon: LayoutGrid, tab: false },
    { pagePath: 'pages/index/cart', text: '购物车', icon: ShoppingCart },
    { pagePath: 'pages/index/user', text: '我的', icon: CircleUserRound },
  ],
  pages: [
    {
      path: 'pages/shop/index',
      title: '店铺首页',
      pullDown: true,
      meta: { sync: true },
      // Loaded when the page is first needed, unlike the blocks, which are imported above and come
      // with the record.
      component: () => import('./ShopHomePage.vue'),
    },
  ],
  goodsBar: ['shop', 'collect', 'service'],
  blocks: {
    shopInfo: ShopInfo,
    goodsList: GoodsList,
    mplive: LiveBlock,
  },
  messages: {},
}
