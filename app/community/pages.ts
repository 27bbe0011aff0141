/*
 * Registers the pages of the community: videos and people, the settings of the video side, and the
 * user centre. An entry ties a path to a title, the look of its bar and a function that imports
 * the component, so a page's code is loaded only when that function is called. Where several paths
 * share a component, props say which variant to show.
 */
import type { PageEntry } from '../../host/registry'

const followList = () => import('./people/FollowList.vue')
/**
 * The kinds passed with it, liked and collected, are also keys of grids, which holds what differs
 * between them.
 */
const markedVideos = () => import('./spaces/MarkedPage.vue')
/**
 * The `of` passed with it matches a key of settings in rows.ts, so renaming one means renaming the
 * other.
 */
const settings = () => import('./settings/RowsPage.vue')
const changeByCode = () => import('./settings/CodePage.vue')

/**
 * Other code opens these pages by the same strings, as the tiles, the settings rows and the grids
 * do, so a changed path has to be changed there too.
 */
export const pages: PageEntry[] = [
  {
    path: 'pages/vdplay/find',
    title: '发现',
    ownBar: true,
    pullDown: true,
    component: () => import('./feed/CommunityPage.vue'),
  },
  { path: 'pages/vdplay/nearby', title: '附近的人', pullDown: true, component: () => import('./people/NearbyPage.vue') },
  {
    path: 'pages/vdplay/my',
    title: '个人中心',
    ownBar: true,
    pullDown: true,
    component: () => import('./spaces/MySpacePage.vue'),
  },
  { path: 'pages/vdplay/my-fans', title: '粉丝', bar: { look: 'dark' }, component: followList, props: { kind: 'fans' } },
  { path: 'pages/vdplay/my-focus', title: '关注', bar: { look: 'dark' }, component: followList, props: { kind: 'focus' } },
  { path: 'pages/vdplay/my-praise', title: '赞过', bar: { look: 'dark' }, component: markedVideos, props: { kind: 'liked' } },
  {
    path: 'pages/vdplay/my-collect',
    title: '收藏',
    bar: { look: 'dark' },
    component: markedVideos,
    props: { kind: 'collected' },
  },
  { path: 'pages/vdplay/member', pullDown: true, bar: { look: 'dark' }, component: () => import('./spaces/MemberPage.vue') },

  // Settings of the video side
  { path: 'pages/vdplay/set', title: '设置', bar: { look: 'dark' }, component: settings, props: { of: 'menu' } },
  { path: 'pages/vdplay/set-user', title: '个人信息', bar: { look: 'dark' }, component: settings, props: { of: 'user' } },
  { path: 'pages/vdplay/set-account', title: '账号管理', bar: { look: 'dark' }, component: settings, props: { of: 'account' } },
  {
    path: 'pages/vdplay/set-account-mobile',
    title: '手机号管理',
    bar: { look: 'dark' },
    component: changeByCode,
    props: { changes: 'mobile' },
  },
  {
    path: 'pages/vdplay/set-account-password',
    title: '修改密码',
    bar: { look: 'dark' },
    component: changeByCode,
    props: { changes: 'password' },
  },

  // User centre
  {
    path: 'pages/userinfo/userinfo',
    title: '个人中心',
    pullDown: true,
    bar: { look: 'dark' },
    // Has the same title as pages/vdplay/my but is a separate page, so go by the path when looking
    // for one of them.
    component: () => import('./centre/CentrePage.vue'),
  },
  {
    path: 'pages/userinfo/rechargeVIP',
    title: 'VIP充值',
    pullDown: true,
    bar: { look: 'dark' },
    component: () => import('./centre/VipPage.vue'),
  },
  {
    path: 'pages/userinfo/getMoney',
    title: '余额明细',
    pullDown: true,
    bar: { look: 'dark' },
    component: () => import('./centre/BalancePage.vue'),
  },
  {
    path: 'pages/userinfo/takeMoney',
    title: '红包提现',
    pullDown: true,
    bar: { look: 'dark' },
    component: () => import('./centre/WithdrawPage.vue'),
  },
  {
    path: 'pages/userinfo/agreement',
    title: '《用户服务协议》及《隐私政策》',
    bar: { look: 'dark' },
    component: () => import('./centre/AgreementPage.vue'),
  },
  {
    path: 'pages/userinfo/complaint',
    title: '投诉建议',
    bar: { look: 'dark' },
    component: () => import('./centre/FeedbackPage.vue'),
  },
]
