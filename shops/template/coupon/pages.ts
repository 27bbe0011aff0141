/*
 * Lists the coupon pages with their paths and titles; a page's component is imported only when its
 * loader is called.
 */
import type { ShopPage } from '../core/build'

export const pages: ShopPage[] = [
  {
    path: 'pages/coupon/list',
    title: '领券中心',
    meta: { sync: true, title: '领券中心', group: '优惠券' },
    component: () => import('./ListPage.vue'),
  },
  {
    path: 'pages/coupon/detail',
    title: '优惠券',
    meta: { sync: true, title: '优惠券详情', group: '优惠券' },
    component: () => import('./DetailPage.vue'),
  },
]
