/*
 * Lists the commission pages of the shop: centre, application, goods to promote, orders, share log
 * and team. Each asks for a signed-in user and is offered as a link target in the same group of
 * the back end's editor.
 */
import type { ShopPage } from '../core/build'

export const pages: ShopPage[] = [
  {
    path: 'pages/commission/index',
    title: '分销',
    meta: { auth: true, sync: true, title: '分销中心', group: '分销商城' },
    // A function, so the page's code is fetched when this is called, not when the list is read.
    component: () => import('./IndexPage.vue'),
  },
  {
    path: 'pages/commission/apply',
    title: '申请分销商',
    meta: { auth: true, sync: true, title: '申请分销商', group: '分销商城' },
    component: () => import('./ApplyPage.vue'),
  },
  {
    path: 'pages/commission/goods',
    title: '推广商品',
    meta: { auth: true, sync: true, title: '推广商品', group: '分销商城' },
    component: () => import('./GoodsToSharePage.vue'),
  },
  {
    path: 'pages/commission/order',
    title: '分销订单',
    meta: { auth: true, sync: true, title: '分销订单', group: '分销商城' },
    component: () => import('./OrderPage.vue'),
  },
  {
    path: 'pages/commission/share-log',
    title: '分享记录',
    meta: { auth: true, sync: true, title: '分享记录', group: '分销商城' },
    component: () => import('./ShareLogPage.vue'),
  },
  {
    path: 'pages/commission/team',
    title: '我的团队',
    meta: { auth: true, sync: true, title: '我的团队', group: '分销商城' },
    component: () => import('./TeamPage.vue'),
  },
]
