/*
 * Registers the pages that influencers use, from their cards through shop tasks to publishing
 * videos. Each entry ties a path to a title, a component and options for its bar or behaviour.
 * Other code opens pages by these paths as plain strings, so a changed path has to be changed
 * there too.
 */
import type { PageEntry } from '../../host/registry'
import { identity } from '../shell/session'

/** Where influencers look for tasks, and merchants for influencers. */
const beneath = () => (identity() === '商家' ? 'pages/pages/merchant_master/merchant_master' : 'pages/reindex/rank')

/**
 * `beneath` is handed over as a function, so the identity is read when it is called and not while
 * this list is built.
 */
export const pages: PageEntry[] = [
  // Cards
  {
    path: 'pages/taster/register',
    title: '达人入驻',
    beneath,
    // Imported inside a function, a component is loaded once its page needs it.
    component: () => import('./cards/RegisterPage.vue'),
  },
  { path: 'pages/taster/tasterCard', title: '我的名片', component: () => import('./cards/CardsPage.vue') },
  {
    path: 'pages/taster/selectCard',
    title: '选择名片',
    bar: { buttons: [{ text: '管理名片' }] },
    component: () => import('./cards/CardPickerPage.vue'),
  },

  // Shop tasks
  {
    path: 'pages/taster/clipTask',
    title: '任务详情',
    beneath,
    component: () => import('./shopTasks/ShopTaskPage.vue'),
    props: { name: 'clipTask' },
  },
  {
    path: 'pages/taster/offLineTask',
    title: '任务详情',
    beneath,
    // The same component as for clipTask; `name` tells it which kind of task it shows.
    component: () => import('./shopTasks/ShopTaskPage.vue'),
    props: { name: 'offLineTask' },
  },
  {
    path: 'pages/remy/task_center',
    title: '任务中心',
    pullDown: true,
    component: () => import('./shopTasks/orders/TaskOrdersPage.vue'),
  },
  { path: 'pages/taster/taskEnroll', title: '报名', component: () => import('./shopTasks/EnrollPage.vue') },
  { path: 'pages/taster/upWorks', title: '上传作品', component: () => import('./shopTasks/WorksPage.vue') },
  { path: 'pages/taster/release', title: '发布作品', component: () => import('./shopTasks/ReleasePage.vue') },

  // Videos to publish
  {
    path: 'pages/reindex/details',
    title: '任务详情',
    component: () => import('./publish/VideoJobPage.vue'),
  },
  {
    path: 'pages/live/details',
    title: '任务详情',
    // Shares its component with pages/reindex/details, and `demo` sets the two apart.
    component: () => import('./publish/VideoJobPage.vue'),
    props: { demo: true },
  },
  {
    path: 'pages/videoRelease/index',
    title: '视频发布',
    ownBar: true,
    component: () => import('./publish/CameraReleasePage.vue'),
  },
  {
    path: 'pages/videoRelease/takeVideo',
    title: '热门同款',
    ownBar: true,
    component: () => import('./publish/TemplatesPage.vue'),
  },
]
