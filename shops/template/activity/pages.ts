/*
 * Lists the routes of the shop's group buying, seckills and other promotions for the build.
 * Components come through dynamic imports, so a page is loaded only when its route asks for it.
 * Only the user's own teams are marked with auth.
 */
import type { ShopPage } from '../core/build'

export const pages: ShopPage[] = [
  { path: 'pages/activity/groupon/detail', title: '拼团详情', component: () => import('./groupon/DetailPage.vue') },
  {
    path: 'pages/activity/groupon/order',
    title: '我的拼团',
    pullDown: true,
    meta: { auth: true, sync: true, title: '拼团订单', group: '营销活动' },
    component: () => import('./groupon/OrdersPage.vue'),
  },
  {
    path: 'pages/activity/index',
    title: '营销商品',
    meta: { sync: true, title: '营销商品', group: '营销活动' },
    component: () => import('./PromotionPage.vue'),
  },
  {
    path: 'pages/activity/groupon/list',
    title: '拼团活动',
    meta: { sync: true, title: '拼团活动', group: '营销活动' },
    // Two routes share this component, and the kind in props tells it which one was opened.
    component: () => import('./OffersPage.vue'),
    props: { kind: 'groupon' },
  },
  {
    path: 'pages/activity/seckill/list',
    title: '秒杀活动',
    meta: { sync: true, title: '秒杀活动', group: '营销活动' },
    component: () => import('./OffersPage.vue'),
    props: { kind: 'seckill' },
  },
]
