/*
 * Lists the general pages of a shop, each with its path and a function that imports its component
 * when called, so that no page's code loads with this list. Only the feedback page is marked
 * `auth`; the error and web pages carry no `meta`.
 */
import type { ShopPage } from '../core/build'

export const pages: ShopPage[] = [
  {
    path: 'pages/public/setting',
    title: '系统设置',
    meta: { sync: true, title: '系统设置', group: '通用' },
    component: () => import('./SettingPage.vue'),
  },
  {
    path: 'pages/public/feedback',
    title: '问题反馈',
    meta: { auth: true, sync: true, title: '问题反馈', group: '通用' },
    component: () => import('./FeedbackPage.vue'),
  },
  {
    path: 'pages/public/richtext',
    title: '富文本',
    meta: { sync: true, title: '富文本', group: '通用' },
    component: () => import('./RichTextPage.vue'),
  },
  {
    path: 'pages/public/faq',
    title: '常见问题',
    meta: { sync: true, title: '常见问题', group: '通用' },
    component: () => import('./FaqPage.vue'),
  },
  { path: 'pages/public/error', title: '错误页面', component: () => import('./ErrorPage.vue') },
  { path: 'pages/public/webview', component: () => import('./WebViewPage.vue') },
]
