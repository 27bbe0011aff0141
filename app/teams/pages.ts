/*
 * Ties each route path to a title and to the component that draws the page, in the array that the
 * host's registry type describes. Every component sits behind a dynamic import inside a function,
 * so a page's code is fetched when that function is called and not when this list is read. Two
 * entries share one component and differ in the props they pass.
 */
import type { PageEntry } from '../../host/registry'

/**
 * A page is found by its path: several entries bear the title 我的团队 and two bear 团队详情. Whoever
 * renames a path has to change the places that open it by that string.
 */
export const pages: PageEntry[] = [
  { path: 'pages/reindex/share', title: '我要分享', component: () => import('./InvitationPosterPage.vue') },
  { path: 'pages/reindex/team_leader', title: '我是团队长', ownBar: true, component: () => import('./TeamLeaderPage.vue') },
  { path: 'pages/reindex/my_team_details', title: '我的团队', component: () => import('./TeamDetailsPage.vue') },
  { path: 'pages/reindex/create_team', title: '创建团队', ownBar: true, component: () => import('./CreateTeamPage.vue') },
  { path: 'pages/reindex/team-list', title: '团队列表', ownBar: true, component: () => import('./TeamListPage.vue') },
  {
    path: 'pages/reindex/team-details',
    title: '团队详情',
    ownBar: true,
    // Gives no people, unlike the next entry with the same component, so that prop has to stay
    // optional there.
    component: () => import('./TeamSalesPage.vue'),
    props: { title: '团队带货详情', money: '2000' },
  },
  {
    path: 'pages/reindex/team-details-person',
    title: '团队详情',
    ownBar: true,
    // The amount is text with its unit in it, 2.5w, and can't be reckoned with.
    component: () => import('./TeamSalesPage.vue'),
    props: { title: '探店先锋队', people: '20人', money: '2.5w' },
  },
  { path: 'pages/reindex/my_team', title: '我的团队', ownBar: true, component: () => import('./LedTeamsPage.vue') },
  { path: 'pages/reindex/team', title: '我的团队', component: () => import('./MyTeamPage.vue') },

  // Douyin shop
  { path: 'pages/reindex/gmv-details', title: '我的GMV', component: () => import('./doudian/GmvPage.vue') },
  { path: 'pages/reindex/my_team_doudian', title: '我的团队', component: () => import('./doudian/DoudianTeamPage.vue') },
  { path: 'pages/reindex/my_doudian', title: '我的抖店', ownBar: true, component: () => import('./doudian/MyDoudianPage.vue') },
  { path: 'pages/reindex/gmv-list', title: '我的GMV', component: () => import('./doudian/GmvListPage.vue') },
  {
    path: 'pages/reindex/carrying_data',
    title: '带货数据榜',
    ownBar: true,
    component: () => import('./doudian/SalesRankingPage.vue'),
  },
  { path: 'pages/reindex/commissionDetail', title: '佣金明细', component: () => import('./CommissionPage.vue') },

  // Managed influencers
  { path: 'pages/reindex/talent_information', title: '达人信息', component: () => import('./masters/MasterFormPage.vue') },
  { path: 'pages/reindex/master', title: '达人管理', ownBar: true, component: () => import('./masters/MastersPage.vue') },
]
