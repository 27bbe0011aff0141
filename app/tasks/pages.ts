/*
 * Joins the paths of the task, card and live room pages to their titles, bar settings and
 * components, as entries for the host's registry. Each component sits behind a function that
 * imports it, so its code is loaded when the function is called and not with this list. The paths
 * are also written out where pages are opened, as in the tests, so both have to change together.
 */
import type { PageEntry } from '../../host/registry'

export const pages: PageEntry[] = [
  // Finding a task
  {
    path: 'pages/live/liveTask',
    title: '直播任务',
    pullDown: true,
    bar: { buttons: [{ text: '我的' }] },
    // The button 我的 in the bar leads on to pages/remy/task_center when the tab 商家任务 is open.
    component: () => import('./browse/TaskListPage.vue'),
  },
  {
    path: 'pages/live/taskDetails',
    title: '任务详情',
    ownBar: true,
    pullDown: true,
    component: () => import('./browse/TaskDetailPage.vue'),
  },
  {
    path: 'pages/live/ds_task_destails',
    title: '任务详情',
    pullDown: true,
    // Clips of the tab 视频任务 open here, while those of the first tab open at pages/live/taskDetails
    // under the same title. The spelling of the path is the one that callers use.
    component: () => import('./browse/ClipTaskPage.vue'),
  },

  // Signing up and what follows
  { path: 'pages/live/live/card', title: '选择名片', component: () => import('./cards/CardsPage.vue') },
  {
    path: 'pages/live/live/registrationList',
    title: '报名清单',
    opening: 'slideUp',
    component: () => import('./signup/SignUpListPage.vue'),
  },
  { path: 'pages/live/myTask', title: '任务中心', pullDown: true, component: () => import('./signup/MyTasksPage.vue') },
  {
    path: 'pages/live/live/addLiveTaskCard',
    title: '信息填写',
    component: () => import('./cards/TaskCardFormPage.vue'),
  },
  { path: 'pages/taster/feedback', title: '回填信息', component: () => import('./signup/VisitCostsPage.vue') },

  // Live rooms, streamer cards and gold coins
  {
    path: 'pages/live/addLiveCard',
    title: '添加主播名片',
    component: () => import('./streamers/StreamerFormPage.vue'),
  },
  { path: 'pages/live/addDouKe', title: '我是抖客', component: () => import('./streamers/SharerFormPage.vue') },
  {
    path: 'pages/live/toLive',
    title: '直播上下线',
    ownBar: true,
    component: () => import('./streamers/OnlinePage.vue'),
  },
  {
    path: 'pages/live/goldFlow',
    title: '金币明细',
    pullDown: true,
    component: () => import('./streamers/CoinLogPage.vue'),
  },
  {
    path: 'pages/live/liveCard',
    title: '我的名片',
    ownBar: true,
    pullDown: true,
    component: () => import('./streamers/StreamerCardsPage.vue'),
  },
  {
    path: 'pages/live/livebroadcast',
    title: '抖音直播间',
    ownBar: true,
    pullDown: true,
    component: () => import('./streamers/LiveRoomsPage.vue'),
  },
  {
    path: 'pages/live/index',
    title: '直播',
    ownBar: true,
    pullDown: true,
    // The same component as at pages/live/livebroadcast; apart from path and title, only the prop
    // whole tells the two entries apart.
    component: () => import('./streamers/LiveRoomsPage.vue'),
    props: { whole: true },
  },
]
