/*
 * Lists the goods pages by path, with the titles and settings that go with them. Their components
 * stand behind import() calls, so a page's code is loaded when its function is called and not with
 * this list.
 */
import type { ShopPage } from '../core/build'

export const pages: ShopPage[] = [
  {
    path: 'pages/goods/index',
    title: '商品详情',
    meta: { sync: true, title: '普通商品', group: '商品' },
    component: () => import('./detail/IndexPage.vue'),
  },
  {
    path: 'pages/goods/groupon',
    title: '拼团商品',
    meta: { sync: true, title: '拼团商品', group: '商品' },
    // The group and flash sale pages share this component and differ by kind, whose value is a key
    // of offers.
    component: () => import('./detail/ActivityPage.vue'),
    props: { kind: 'groupon' },
  },
  {
    path: 'pages/goods/seckill',
    title: '秒杀商品',
    meta: { sync: true, title: '秒杀商品', group: '商品' },
    component: () => import('./detail/ActivityPage.vue'),
    props: { kind: 'seckill' },
  },
  {
    path: 'pages/goods/score',
    title: '积分商品',
    meta: { sync: true, title: '积分商品', group: '商品' },
    component: () => import('./detail/ScorePage.vue'),
  },
  {
    path: 'pages/goods/list',
    title: '商品列表',
    meta: { sync: true, title: '商品列表', group: '商品' },
    component: () => import('./ListPage.vue'),
  },
  {
    path: 'pages/goods/comment/add',
    title: '评价商品',
    meta: { auth: true },
    component: () => import('./comment/AddPage.vue'),
  },
  { path: 'pages/goods/comment/list', title: '商品评价', component: () => import('./comment/ListPage.vue') },
]
