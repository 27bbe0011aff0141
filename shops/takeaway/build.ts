/*
 * Describes the takeaway shop in one record: its back end, tabs, pages, blocks and the way goods
 * are shared. Some pages bring a component, others only props, and those of the film part are
 * spread in from their own list. Messages from the phone app arrive at the handlers of the same
 * name, which pass them on to the stores. The type kept in the app store then decides through
 * listQuery whether goods are asked for as delivery.
 */
import { BedDouble, CircleUserRound, Clapperboard, House, Sparkles } from '@lucide/vue'
import { until } from '@vueuse/core'
import { defineAsyncComponent } from 'vue'
import { currentPage } from '../../host/stack'
import { servers } from '../servers'
import type { ShopBuild } from '../template/core/build'
import { useAppStore } from '../template/core/stores/app'
import { useUserStore } from '../template/core/stores/user'
import GoodsList from './blocks/GoodsList.vue'
import OrderCard from './blocks/OrderCard.vue'
import PositionBlock from './blocks/PositionBlock.vue'
import SearchBlock from './blocks/SearchBlock.vue'
import { pages as film } from './film/pages'
import { useFilmStore } from './film/store'
import HomePage from './HomePage.vue'
import { sharedGoods } from './sharedGoods'

/**
 * Only the home page and the blocks are imported with the record; the other pages load when their
 * function is called, which keeps the first download small.
 */
export const build: ShopBuild = {
  name: 'Vantrel',
  ...servers.takeaway,
  home: 'pages/index/index',
  tabBar: [
    { pagePath: 'pages/index/index', text: '首页', icon: House },
    { pagePath: 'pages/index/inndemo', text: '客栈', icon: BedDouble },
    { pagePath: 'pages/index/movieticket', text: '电影票', icon: Clapperboard },
    { pagePath: 'pages/index/selected', text: '精选', icon: Sparkles },
    { pagePath: 'pages/index/user', text: '我的', icon: CircleUserRound },
  ],
  pages: [
    { path: 'pages/index/index', component: () => ({ default: HomePage }) },
    {
      path: 'pages/index/app',
      title: 'APP引导下载',
      pullDown: true,
      meta: { sync: true, title: 'app下载引导页', group: '商城' },
      component: () => import('./AppPage.vue'),
    },
    {
      path: 'pages/index/inndemo',
      title: '客栈',
      pullDown: true,
      meta: { sync: true, title: '客栈', group: '商城' },
      component: () => import('./browse/InnPage.vue'),
    },
    {
      path: 'pages/index/selected',
      title: '精选',
      meta: { sync: true, title: '精选', group: '商城' },
      component: () => import('./SelectedPage.vue'),
    },
    {
      path: 'pages/index/shopcategory',
      title: '商品分类',
      pullDown: true,
      meta: { sync: true, title: '商品分类', group: '商城' },
      component: () => import('./browse/CategoryPage.vue'),
    },
    ...film,
    {
      path: 'pages/order/takeawayOrder/list',
      title: '我的订单',
      pullDown: true,
      meta: { auth: true, sync: true, title: '用户订单', group: '订单中心' },
      // The same list page serves two paths, told apart by props. Here it is limited to set meals
      // and goods, and a tab may gather several states: 进行中 shows both nosend and noget. The first
      // tab names no states, as it shows all.
      component: () => import('../template/order/ListPage.vue'),
      props: {
        searches: true,
        types: ['set_meal', 'goods'],
        tabs: [
          { type: '0', text: '全部' },
          { type: '1', text: '进行中', states: ['nosend', 'noget'] },
          { type: '2', text: '待评价', states: ['nocomment'] },
          { type: '3', text: '退款', states: ['aftersale', 'refund_agree'] },
        ],
      },
    },
    {
      path: 'pages/order/list',
      props: {
        searches: true,
        tabs: [
          { type: '0', text: '全部' },
          { type: '1', text: '待付款', states: ['unpaid'] },
          { type: '2', text: '待使用', states: ['nosend', 'noget'] },
          { type: '3', text: '待评价', states: ['nocomment'] },
        ],
      },
    },
    { path: 'pages/goods/index', component: () => import('./goods/SetMealPage.vue') },
    { path: 'pages/order/confirm', component: () => import('./order/ConfirmPage.vue') },
    { path: 'pages/order/detail', component: () => import('./order/DetailPage.vue') },
    { path: 'pages/pay/index', component: () => import('./pay/CashierPage.vue') },
    {
      path: 'pages/user/address/edit',
      title: '编辑个人信息',
      meta: { auth: true, title: '编辑个人信息' },
      props: { kind: 'contact' },
    },
  ],
  goodsBar: ['collect', 'service', 'share'],
  shareInfo: sharedGoods,
  shareInApp: 'link',
  cardAction: defineAsyncComponent(() => import('./goods/ShareToEarn.vue')),
  blocks: {
    searchBlock: SearchBlock,
    positionBlock: PositionBlock,
    orderCard: OrderCard,
    takeawayOrderCard: OrderCard,
    goodsList: GoodsList,
  },
  messages: {
    // Switches to the design with this id. init is not waited for, so the type is set while the
    // design may still be on its way; from then on listQuery gives waimai as 1.
    templateId(id: number) {
      const app = useAppStore()
      void app.init(id)
      app.getshoptype('waimai')
    },
    // The coordinates may come as numbers or as text, and the place may be missing altogether; the
    // film store takes it as it is.
    latandlon: (place: { longitude?: string | number; latitude?: string | number } | undefined) => useFilmStore().setPlace(place),
    /** The login comes after this message. Who has gone elsewhere by then stays there. */
    async movie() {
      // Remembered before the wait, because by the time the login arrives another page may be the
      // current one. The replacement is then asked of this page and not of the one in front.
      const page = currentPage.value
      // Goes on at once if the user is signed in already. There is no time limit: without a login
      // the page is never replaced.
      await until(() => useUserStore().isLogin).toBe(true)
      page?.replace('pages/index/movieticket')
    },
  },
  // A function, so that the type is read from the store at each call and a change by templateId
  // counts for the next request. Any type but waimai gives 0.
  listQuery: () => ({ waimai: useAppStore().type === 'waimai' ? 1 : 0 }),
}
