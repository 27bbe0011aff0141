import type { PageEntry } from '../../host/registry'
import HomePage from './HomePage.vue'

export const pages: PageEntry[] = [
  {
    path: 'pages/reindex/reindex',
    title: '首页',
    ownBar: true,
    pullDown: true,
    // It comes with the app and is drawn in one go with it.
    component: () => ({ default: HomePage }),
  },
  { path: 'pages/reindex/city', title: '城市选择', component: () => import('./cities/CityPage.vue') },
  { path: 'pages/reindex/search', title: '搜索功能', component: () => import('./search/SearchPage.vue') },
  { path: 'pages/reindex/rank', title: '达人排行榜', component: () => import('./ranking/RankingPage.vue') },
  { path: 'pages/reindex/share', title: '我要分享', component: () => import('./team/InvitationPosterPage.vue') },
  { path: 'pages/reindex/city2', component: () => import('./cities/CityPage.vue'), props: { ranks: true } },

  // Teams and team leaders
  { path: 'pages/reindex/team_leader', title: '我是团队长', ownBar: true, component: () => import('./team/TeamLeaderPage.vue') },
  { path: 'pages/reindex/my_team_details', title: '我的团队', component: () => import('./team/TeamDetailsPage.vue') },
  { path: 'pages/reindex/create_team', title: '创建团队', ownBar: true, component: () => import('./team/CreateTeamPage.vue') },
  { path: 'pages/reindex/team-list', title: '团队列表', ownBar: true, component: () => import('./team/TeamListPage.vue') },
  {
    path: 'pages/reindex/team-details',
    title: '团队详情',
    ownBar: true,
    component: () => import('./team/TeamSalesPage.vue'),
    props: { title: '团队带货详情', money: '2000' },
  },
  {
    path: 'pages/reindex/team-details-person',
    title: '团队详情',
    ownBar: true,
    component: () => import('./team/TeamSalesPage.vue'),
    props: { title: '探店先锋队', people: '20人', money: '2.5w' },
  },
  { path: 'pages/reindex/my_team', title: '我的团队', ownBar: true, component: () => import('./team/LedTeamsPage.vue') },
  { path: 'pages/reindex/team', title: '我的团队', component: () => import('./team/MyTeamPage.vue') },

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
  { path: 'pages/reindex/commissionDetail', title: '佣金明细', component: () => import('./team/CommissionPage.vue') },

  // Managed influencers
  { path: 'pages/reindex/talent_information', title: '达人信息', component: () => import('./masters/MasterFormPage.vue') },
  { path: 'pages/reindex/master', title: '达人管理', ownBar: true, component: () => import('./masters/MastersPage.vue') },

  // The back-to-top button, which has an address of its own too
  { path: 'components/view-top/view-top' },
]
