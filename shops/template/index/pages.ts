/*
 * Lists the main pages of the shop with their titles and settings. The home page is imported
 * directly and is there as soon as this list is, while the other components are loaded when their
 * import() function is called.
 */
import type { ShopPage } from '../core/build'
import HomePage from './HomePage.vue'

/**
 * HomePage is wrapped in an object with default, the shape that import() resolves to, so both
 * kinds of entry can be read alike.
 */
export const pages: ShopPage[] = [
  {
    path: 'pages/index/index',
    title: '首页',
    pullDown: true,
    meta: { sync: true, title: '首页', group: '商城' },
    // It comes with the shop and is drawn in one go with it.
    component: () => ({ default: HomePage }),
  },
  {
    path: 'pages/index/user',
    title: '个人中心',
    pullDown: true,
    meta: { sync: true, title: '个人中心', group: '商城' },
    component: () => import('./UserPage.vue'),
  },
  {
    path: 'pages/index/category',
    title: '商品分类',
    meta: { sync: true, title: '商品分类', group: '商城' },
    component: () => import('./CategoryPage.vue'),
  },
  {
    path: 'pages/index/cart',
    title: '购物车',
    meta: { sync: true, title: '购物车', group: '商城' },
    component: () => import('./CartPage.vue'),
  },
  { path: 'pages/index/login', title: '登录', component: () => import('./LoginPage.vue') },
  {
    path: 'pages/index/search',
    title: '搜索',
    meta: { sync: true, title: '搜索', group: '商城' },
    component: () => import('./SearchPage.vue'),
  },
  {
    path: 'pages/index/page',
    meta: { sync: true, title: '自定义页面', group: '商城' },
    // This entry has no title of its own beside the path; the one in meta is all it brings.
    component: () => import('./CustomPage.vue'),
  },
]
