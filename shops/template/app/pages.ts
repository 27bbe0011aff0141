/*
 * Lists the routes of the sign-in calendar and the points shop, each loading its component on
 * demand through a dynamic import.
 */
import type { ShopPage } from '../core/build'

export const pages: ShopPage[] = [
  {
    path: 'pages/app/sign',
    title: '签到中心',
    meta: { auth: true, sync: true, title: '签到中心', group: '应用' },
    component: () => import('./SignPage.vue'),
  },
  {
    path: 'pages/app/score-shop',
    title: '积分商城',
    meta: { sync: true, title: '积分商城', group: '应用' },
    component: () => import('./ScoreShopPage.vue'),
  },
]
